import { itemHeightFn, temperatureSensors } from '../../domain/card-height';
import { isEmployee } from '../../domain/live-record';
import { isCashMachines, isEquipment } from '../../domain/product-mode';
import type { LiveVehicleRecord, TemperatureSensor } from '../../interfaces/live';
import type { ProductMode } from '../../interfaces/login';

/** A value on a vehicle's card. Label and unit are text keys. A missing value is shown as "--". */
export interface Figure {
  label?: string;
  value?: string | number;
  /** A name in place of a value: its digits are not translated. */
  name?: string;
  unit?: string;
}

/** The kinds of cards. They depend on the type of asset. */
type Kind = 'vehicle' | 'worker' | 'cold' | 'generator' | 'equipment' | 'machine';

export function kindOf(record: LiveVehicleRecord, mode: ProductMode): Kind {
  const { icon } = record;
  if (isEmployee(record)) return 'worker';
  if (icon === 'REFRIGERATOR' && temperatureSensors(record) !== 'unknown') return 'cold';
  if (isEquipment(mode) && temperatureSensors(record) !== 'some')
    return icon === 'DEEPSEA GENERATOR' ? 'generator' : 'equipment';
  return isCashMachines(mode) ? 'machine' : 'vehicle';
}

/** Whether the vehicle drives, and so has an odometer. Generators and cash machines don't. */
export const isDriven = (record: LiveVehicleRecord, mode: ProductMode) =>
  ['vehicle', 'cold'].includes(kindOf(record, mode));

const read = (value: unknown) => {
  const number = value === null || value === '' ? NaN : Number(value);
  return Number.isNaN(number) ? undefined : number;
};

/** The odometer in kilometres with one decimal. An exact half is rounded up. */
export function odometerText(odometer: unknown): string | undefined {
  const kilometres = read(odometer);
  return kilometres ? (Math.round(kilometres * 10) / 10).toFixed(1) : kilometres?.toString();
}

const hours = (record: LiveVehicleRecord) => record.CurrentHourNew;

/** The most important value on the card. A vehicle that has never reported has no speed. */
export function leadOf(record: LiveVehicleRecord, kind: Kind): Figure | undefined {
  if (kind === 'worker' || kind === 'machine') return undefined;
  if (kind === 'equipment') return { value: hours(record), unit: 'h' };
  if (kind === 'generator') return { value: read(record.engineSpeed), unit: 'rpm' };
  return { value: record.timeStamp ? read(record.speed) : undefined, unit: 'km/h' };
}

/** The values that stand beside the time. */
export function figuresOf(record: LiveVehicleRecord, kind: Kind): Figure[] {
  const hourMeter = { label: 'Hour meter', value: hours(record) };
  if (kind === 'vehicle') return [{ label: 'Odometer', value: odometerText(record.odometer), unit: 'km' }, hourMeter];
  if (kind === 'generator') return [hourMeter, { label: 'Fuel', value: read(record.fuelLeval), unit: '%' }];
  if (kind !== 'machine') return [];
  return [
    { label: 'Battery', value: read(record.batteryvoltage), unit: 'V' },
    { label: 'Operator', name: record.operatorName },
  ];
}

type Warmth = 'green' | 'orange' | 'red';
/** A temperature is near a limit if it differs by less than so many degrees. */
const NEAR = 3;

/** Whether a temperature is within the allowed range, near one of its limits, or outside. */
export function getTempStatusColor(
  current: number | string,
  minimum: number | string,
  maximum: number | string,
): Warmth {
  const [now, least, most] = [current, minimum, maximum].map(Number);
  if (Math.abs(now - least) <= NEAR || Math.abs(now - most) <= NEAR) return 'orange';
  return now < least || now > most ? 'red' : 'green';
}

export interface Temperature {
  name?: string;
  value?: number;
  min?: number;
  max?: number;
  warmth?: Warmth;
}

/** A sensor's reading, with the colour that its allowed range decides. */
export function readingOf(given: unknown, sensor?: TemperatureSensor): Temperature {
  const [value, min, max] = [given, sensor?.min, sensor?.max].map(read);
  const judged = value !== undefined && min !== undefined && max !== undefined;
  return { name: sensor?.name, value, min, max, warmth: judged ? getTempStatusColor(value, min, max) : undefined };
}

/**
 * The readings of a vehicle with temperature sensors. There is a second one only if the vehicle has a second sensor.
 */
export function temperaturesOf(record: LiveVehicleRecord): Temperature[] {
  if (temperatureSensors(record) !== 'some') return [];
  const first = readingOf(record.temprature1Val, record.TEMPERATURESENSOR1);
  return record.temprature2Val ? [first, readingOf(record.temprature2Val, record.TEMPERATURESENSOR2)] : [first];
}

/** The distance between two cards. */
const GAP = 10;
const LINE = 18;
const SENSOR = 36;
/** The height of a card without its address: one with all lines, and one with a single line for time and values. */
const FULL = 103;
const SLIM = 73;
const MOST_LINES = 3;

/** Whether the card has room for only one line below the address. */
export const isSlim = (kind: Kind) => kind === 'cold' || kind === 'equipment' || kind === 'worker';

/** The height of a card, and how many lines this leaves for the address and for an employee's zones. */
export function sizeOf(record: LiveVehicleRecord, mode: ProductMode) {
  const kind = kindOf(record, mode);
  const height = itemHeightFn(record, mode) - GAP;
  const room = height - (isSlim(kind) ? SLIM : FULL) - SENSOR * temperaturesOf(record).length;
  const lines = Math.floor(room / LINE);
  return kind === 'worker' ? { height, lines: 1, zones: lines - 1 } : { height, lines: Math.min(lines, MOST_LINES) };
}
