import type { LiveVehicleRecord, VehiclesByVin } from '../interfaces/live';
import type { ProductMode } from '../interfaces/login';
import { barePlate } from './fleet-list';
import { isEquipment } from './product-mode';
import { isRecord, parsed } from './reply';
import { reportedAt } from './report-age';
import { textOf } from './text';

/** Values that screens use as texts. The first four are always there, if only as an empty text. */
const TEXTS = ['plateNo', 'status', 'timeStamp', 'icon'] as const;
const MORE_TEXTS = [
  ...(['location', 'operatorName', 'group', 'subject', 'make', 'model', 'imeiNo'] as const),
  ...(['vehicleModel', 'vehicleType', 'height', 'timeDifference', 'warrantyExpiryDate'] as const),
];

interface Receipt {
  mode: ProductMode;
  now: Date;
  /** The record that a vehicle had before. */
  held?: (vin: string) => LiveVehicleRecord | undefined;
}

/**
 * Prepares the records of a live frame for the screens. Entries that are no records are left out. Converts texts and
 * numbers, changes metres to kilometres, and adds values that several screens derive from a record.
 */
export function receive(liveDatas: unknown, receipt: Receipt): VehiclesByVin | null {
  const steps = receiving(liveDatas, receipt);
  for (;;) {
    const { done, value } = steps.next();
    if (done) return value;
  }
}

/** So many records are prepared in a few milliseconds. */
const FEW = 1000;

/** Does the same in steps: for a large fleet, all at once would freeze the page. */
export function* receiving(liveDatas: unknown, receipt: Receipt): Generator<void, VehiclesByVin | null> {
  if (!isRecord(liveDatas)) return null;
  let taken = 0;
  for (const vin in liveDatas) {
    if (taken++ === FEW) {
      yield;
      taken = 1;
    }
    const record = liveDatas[vin];
    if (isRecord(record)) takeIn(record as unknown as LiveVehicleRecord, vin, receipt);
    else delete liveDatas[vin];
  }
  return liveDatas as VehiclesByVin;
}

function takeIn(record: LiveVehicleRecord, vin: string, { mode, now, held }: Receipt) {
  record.vin = vin;
  for (const field of TEXTS) if (typeof record[field] !== 'string') record[field] = textOf(record[field]);
  for (const field of MORE_TEXTS) {
    const value = record[field];
    if (value !== undefined && typeof value !== 'string') record[field] = textOf(value) || undefined;
  }
  record.latitude = degrees(record.latitude);
  record.longitude = degrees(record.longitude);
  record.odometer = kilometres(record.odometer);
  record.gsmSignalStrength = signalLevel(record);
  record.CurrentHourNew = hourMeter(record);
  record.reportedAt = reportedAt(record, held?.(vin), now);
  record.timeDifference ??= '00:00';
  // prepares the plate for searches: otherwise the first letter of a search would have to read all plates at once
  barePlate(record.plateNo);
  if (record.status === 'Yet_to_transmit') {
    // a vehicle that has never reported comes with zeros that nobody has measured
    record.speed ||= undefined;
    record.odometer ||= undefined;
  }
  if (isEquipment(mode)) record.status = engineStatus(record);
}

/** A coordinate, which some servers send as text. */
function degrees(value: unknown): number | undefined {
  if (typeof value === 'number') return value;
  const number = typeof value === 'string' && value.trim() ? Number(value) : NaN;
  return Number.isNaN(number) ? undefined : number;
}

/** Metres as kilometres. Undefined if the value is no number. */
export function kilometres(metres: unknown): number | undefined {
  const whole = typeof metres === 'number' ? Math.trunc(metres) : parseInt(String(metres), 10);
  return Number.isFinite(whole) ? whole / 1000 : undefined;
}

/** The engine's running time as text, from its seconds or, if there are none, from its minutes. */
export function hourMeter({ engineRunTime, totalRuntime }: Partial<LiveVehicleRecord>): string {
  const seconds = Number(engineRunTime) || 0;
  const minutes = seconds ? Math.floor(seconds / 60) : Math.max(0, parseInt(String(totalRuntime), 10) || 0);
  const hours = Math.floor(minutes / 60);
  return `${hours || seconds ? hours : '00'}:${String(minutes % 60).padStart(2, '0')}`;
}

/** The signal strength. Some devices use another scale, which is converted. */
export function signalLevel({ icon, model, gsmSignalStrength: raw }: Partial<LiveVehicleRecord>) {
  const value = parseInt(String(raw), 10);
  if (Number.isNaN(value)) return raw;
  if (icon === 'REFRIGERATOR') return Math.round(value / 25);
  if (model === 'AIS1402A' || model === 'AIS1401A') return Math.round(value / 6);
  if (model !== 'Halvo') return raw;
  if (value > 15) return 4;
  return value >= 10 ? 3 : 0;
}

/**
 * The status of an engine, which depends on its speed. If the vehicle does not transmit, or its values are missing, its
 * status stays.
 */
export function engineStatus({ status, subject }: Pick<LiveVehicleRecord, 'status' | 'subject'>): string {
  if (status === 'No Transmission' || !subject) return status;
  const values = subject.includes('{') ? parsed<unknown>(subject, null) : {};
  if (!isRecord(values)) return status;
  if (!('engineSpeed' in values)) return 'Stop';
  return Number(values['engineSpeed']) > 800 ? 'Running' : 'StandBy';
}

const QUIET_MS = 300_000;
const RIYADH_MS = 3 * 3_600_000;

/** Whether the record is at least five minutes away from the present. Its time is that of Riyadh. */
export function isQuiet({ timeStamp }: Pick<LiveVehicleRecord, 'timeStamp'>, now: Date): boolean {
  const heard = Date.parse(`${timeStamp?.replace(' ', 'T')}Z`);
  return Math.abs(+now + RIYADH_MS - heard) >= QUIET_MS;
}
