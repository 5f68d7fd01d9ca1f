import type { FleetSnapshot, LiveVehicleRecord, StatusCount, Vehicles } from '../interfaces/live';
import { parsed } from './reply';

type Received = Record<string, LiveVehicleRecord | null> | null | undefined;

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
  static of({ liveDatas, statusCount }: { liveDatas: Received; statusCount?: StatusCount | null }): Fleet {
    const known = Object.entries(liveDatas ?? {}).filter((entry): entry is [string, LiveVehicleRecord] => !!entry[1]);
    const list = known.map(([, record]) => record);
    return new Fleet(list, new Map(known.map(([vin], place) => [vin, place])), recount(list, statusCount ?? {}));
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
  merge(changed: Received): Fleet {
    let list: LiveVehicleRecord[] | undefined;
    for (const vin in changed) {
      const place = this.places.get(vin);
      const record = changed[vin];
      if (place !== undefined && record) (list ??= this.list.slice())[place] = record;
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

/** Takes records in, once each, as they come: kilometres for metres, and what several screens derive from a record. */
export function receive(liveDatas: Received): void {
  for (const vin in liveDatas) {
    const record = liveDatas[vin];
    if (!record) continue;
    record.vin ??= vin;
    record.odometer = kilometres(record.odometer);
    record.gsmSignalStrength = signalLevel(record);
    record['CurrentHourNew'] = hourMeter(record);
    record['timeDifference'] ??= '00:00';
  }
}

/** A whole number of metres in kilometres; nothing where none can be read. */
export function kilometres(metres: unknown): number | undefined {
  const whole = typeof metres === 'number' ? Math.trunc(metres) : parseInt(String(metres), 10);
  return Number.isFinite(whole) ? whole / 1000 : undefined;
}

/** The engine's hours and minutes, from its seconds or else from its total minutes. */
export function hourMeter({ engineRunTime, totalRuntime }: Partial<LiveVehicleRecord>): string {
  const seconds = Number(engineRunTime) || 0;
  const minutes = seconds ? Math.floor(seconds / 60) : Math.max(0, parseInt(String(totalRuntime), 10) || 0);
  const hours = Math.floor(minutes / 60);
  return `${hours || seconds ? hours : '00'}:${String(minutes % 60).padStart(2, '0')}`;
}

/** Some devices count their signal on a scale of their own; all others keep the value as it came. */
export function signalLevel({ icon, model, gsmSignalStrength: raw }: Partial<LiveVehicleRecord>) {
  const value = parseInt(String(raw), 10);
  if (Number.isNaN(value)) return raw;
  if (icon === 'REFRIGERATOR') return Math.round(value / 25);
  if (model === 'AIS1402A' || model === 'AIS1401A') return Math.round(value / 6);
  if (model === 'Halvo') return value > 15 ? 4 : value >= 10 ? 3 : 0;
  return raw;
}

/** What the status of an engine is by its speed. A vehicle that does not transmit, or tells no values, keeps its own. */
export function engineStatus({ status, subject }: Pick<LiveVehicleRecord, 'status' | 'subject'>): string {
  if (status === 'No Transmission' || !subject) return status;
  const values = subject.includes('{') ? parsed<Record<string, unknown> | null>(subject, null) : {};
  if (!values) return status;
  if (!('engineSpeed' in values)) return 'Stop';
  return Number(values['engineSpeed']) > 800 ? 'Running' : 'StandBy';
}

const QUIET_MS = 300_000;
const RIYADH_MS = 3 * 3_600_000;

/** Whether a record's time, which is Riyadh's, lies five minutes from now. */
export function isQuiet({ timeStamp }: Pick<LiveVehicleRecord, 'timeStamp'>, now: Date): boolean {
  const heard = Date.parse(`${timeStamp?.replace(' ', 'T')}Z`);
  return Math.abs(+now + RIYADH_MS - heard) >= QUIET_MS;
}
