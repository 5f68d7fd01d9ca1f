import type { FleetSnapshot, LiveVehicleRecord, StatusCount, VehiclesByVin } from '../interfaces/live';

/**
 * All vehicles at one moment. It is never changed: each live frame creates a new one, which shares the records that
 * have stayed the same.
 */
export class Fleet implements FleetSnapshot {
  private table?: VehiclesByVin;

  private constructor(
    readonly list: readonly LiveVehicleRecord[],
    /** The place of each vehicle in the list, by its id. */
    private readonly places: ReadonlyMap<string, number>,
    readonly statusCount: StatusCount,
  ) {}

  /** Creates the fleet from a complete frame. */
  static of({ liveDatas, statusCount }: { liveDatas: VehiclesByVin; statusCount?: StatusCount | null }): Fleet {
    const places = new Map<string, number>();
    const list: LiveVehicleRecord[] = [];
    for (const vin in liveDatas) places.set(vin, list.push(liveDatas[vin]) - 1);
    return new Fleet(list, places, recount(list, statusCount ?? {}));
  }

  /** The vehicles by their ids. Only created when it is needed: most frames are only read as a list. */
  get liveDatas(): VehiclesByVin {
    if (this.table) return this.table;
    const table: Record<string, LiveVehicleRecord> = {};
    for (const [vin, place] of this.places) table[vin] = this.list[place];
    return (this.table = table);
  }

  vehicle(vin: string): LiveVehicleRecord | undefined {
    return this.list[this.places.get(vin) ?? -1];
  }

  /**
   * This fleet, the answer to a question, as it is now: `asked` is the fleet of the moment of asking. What has changed
   * since then stays, unless the answer has a newer report or another device, of which the live connection learns late.
   * The age of a report is told by the answer alone, which therefore also counts if both have the same report and there
   * was no fleet yet.
   */
  upToDate(asked: Fleet | null, now: Fleet | null): Fleet {
    const changed: Record<string, LiveVehicleRecord> = {};
    for (const held of now && now !== asked ? now.list : []) {
      const { vin, timeStamp, imeiNo } = held;
      const told = this.vehicle(vin);
      if (!told || held === asked?.vehicle(vin) || timeStamp < told.timeStamp || imeiNo !== told.imeiNo) continue;
      if (timeStamp > told.timeStamp) changed[vin] = held;
      else if (asked) changed[vin] = { ...held, reportedAt: told.reportedAt };
    }
    return this.merge(changed);
  }

  /** A new fleet with the changed records. Vehicles that are not in the fleet are left out. */
  merge(changed: VehiclesByVin): Fleet {
    let list: LiveVehicleRecord[] | undefined;
    for (const vin in changed) {
      const place = this.places.get(vin);
      if (place !== undefined) (list ??= this.list.slice())[place] = changed[vin];
    }
    return list ? new Fleet(list, this.places, recount(list, this.statusCount)) : this;
  }
}

/**
 * Counts the vehicles by status. Known statuses keep their order, even if there are none left. New ones follow in
 * alphabetical order. `Total` is the number of all vehicles.
 */
export function recount(list: readonly LiveVehicleRecord[], before: StatusCount): StatusCount {
  const found: Record<string, number> = Object.create(null);
  for (const { status } of list) if (status) found[status] = (found[status] ?? 0) + 1;
  const statuses = [...Object.keys(before), ...Object.keys(found).sort()];
  return { ...Object.fromEntries(statuses.map(status => [status, found[status] ?? 0])), Total: list.length };
}
