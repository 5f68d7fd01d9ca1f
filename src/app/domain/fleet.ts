import type { FleetSnapshot, LiveVehicleRecord, StatusCount, Vehicles } from '../interfaces/live';

/** The held vehicles. It never changes: a frame makes a new one that shares every record which stayed the same. */
export class Fleet implements FleetSnapshot {
  private table?: Vehicles;

  private constructor(
    readonly list: readonly LiveVehicleRecord[],
    /** Vehicle id to place in the list. */
    private readonly places: ReadonlyMap<string, number>,
    readonly statusCount: StatusCount,
  ) {}

  /** The fleet that a full picture shows. */
  static of({ liveDatas, statusCount }: { liveDatas: Vehicles; statusCount?: StatusCount | null }): Fleet {
    const places = new Map<string, number>();
    const list: LiveVehicleRecord[] = [];
    for (const vin in liveDatas) places.set(vin, list.push(liveDatas[vin]) - 1);
    return new Fleet(list, places, recount(list, statusCount ?? {}));
  }

  /** By vehicle id. Made when somebody asks, because most frames are only read as a list. */
  get liveDatas(): Vehicles {
    if (this.table) return this.table;
    const table: Record<string, LiveVehicleRecord> = {};
    for (const [vin, place] of this.places) table[vin] = this.list[place];
    return (this.table = table);
  }

  vehicle(vin: string): LiveVehicleRecord | undefined {
    return this.list[this.places.get(vin) ?? -1];
  }

  /** With the changed records in their places. A vehicle that the fleet doesn't hold is passed over. */
  merge(changed: Vehicles): Fleet {
    let list: LiveVehicleRecord[] | undefined;
    for (const vin in changed) {
      const place = this.places.get(vin);
      if (place !== undefined) (list ??= this.list.slice())[place] = changed[vin];
    }
    return list ? new Fleet(list, this.places, recount(list, this.statusCount)) : this;
  }
}

/** Known statuses keep their order, also at 0; new ones follow by name, and `Total` counts every vehicle. */
export function recount(list: readonly LiveVehicleRecord[], before: StatusCount): StatusCount {
  const found: Record<string, number> = Object.create(null);
  for (const { status } of list) if (status) found[status] = (found[status] ?? 0) + 1;
  const statuses = [...Object.keys(before), ...Object.keys(found).sort()];
  return { ...Object.fromEntries(statuses.map(status => [status, found[status] ?? 0])), Total: list.length };
}
