import type { InputLabel } from '../../interfaces/vehicle-record';
import { BETWEEN_NAMES, textOf } from '../text';

/** The texts in which a vehicle's row joins several values. What can't be read is empty. */

const FOUR = [0, 1, 2, 3];

/** Reads `Plate Number`, which may have two languages: "KHB 1207@,@ك هـ ب 1207". */
export function readPlate(text: unknown) {
  const [plate, plateArabic] = textOf(text).split(BETWEEN_NAMES);
  return { plate, plateArabic };
}
export const writePlate = (plate = '', plateArabic?: string): string =>
  plateArabic ? plate + BETWEEN_NAMES + plateArabic : plate;

/** The analogue inputs with their pins on the device. The calibration uses the same names. */
export const ANALOG_INPUTS = [
  { pin: '9', name: 'Analog input 1' },
  { pin: '10', name: 'Analog input 2' },
  { pin: '11', name: 'Analog input 3' },
  { pin: '19', name: 'Analog input 4' },
] as const;

/** An input in `ioDetails`. A digital one has a label, an analogue one the type of its sensor. */
interface InputSetup {
  pin: string;
  label: string;
  min: string;
  max: string;
  unit: string;
  /** "null" if it is not set. */
  flag: string;
}

export const readInputs = (ioDetails: unknown): InputSetup[] =>
  textOf(ioDetails)
    .split(',')
    .filter(Boolean)
    .map(entry => {
      const [pin, label = '', min = '', max = '', unit = '', flag = 'null'] = entry.split('|');
      return { pin: pin.trim(), label, min, max, unit, flag };
    });
export const writeInputs = (setups: readonly InputSetup[]): string =>
  setups.map(({ pin, label, min, max, unit, flag }) => [pin, label, min, max, unit, flag].join('|')).join(',');

export const digitalInputs = (ioDetails: unknown): InputLabel[] => {
  const setups = readInputs(ioDetails);
  return FOUR.map(i => {
    const { label = '', flag = 'null' } = setups.find(({ pin }) => pin === String(i + 1)) ?? {};
    return { label, flag: flag !== 'null' };
  });
};

/** Reads `opreAre`. */
export const readLabels = (text: unknown): string[] => {
  const labels = textOf(text).split('|');
  return FOUR.map(i => labels[i] ?? '');
};
export const writeLabels = (labels: readonly string[] = []): string => FOUR.map(i => labels[i] ?? '').join('|');

/** The inputs and outputs in `reverseSetting`, in this order. Digital input 1 can't be reversed. */
export const REVERSIBLE = [
  { kind: 'input', number: 2 },
  { kind: 'input', number: 3 },
  { kind: 'input', number: 4 },
  { kind: 'output', number: 1 },
  { kind: 'output', number: 2 },
  { kind: 'output', number: 3 },
  { kind: 'output', number: 4 },
] as const;
/** Reads `reverseSetting`. Older texts only have the inputs. */
export const readReversed = (text: unknown): boolean[] => {
  const flags = textOf(text).split('|');
  return REVERSIBLE.map((_, i) => flags[i] === '1');
};
export const writeReversed = (reversed: readonly boolean[] = []): string =>
  REVERSIBLE.map((_, i) => (reversed[i] ? '1' : '0')).join('|');

export const FUELS = ['Petrol', 'Diesel', 'Gas'];
/** Reads `mileageInit`. Some fuels are stored in small letters. */
export function readMileage(text: unknown) {
  const [km, fuel = '', price = ''] = textOf(text).split('-');
  return {
    kmPerLitre: km === 'true' ? '' : km,
    fuelType: fuel.charAt(0).toUpperCase() + fuel.slice(1),
    pricePerLitre: price,
  };
}
export const writeMileage = (kmPerLitre?: string, fuelType?: string, pricePerLitre?: string): string =>
  [kmPerLitre || 'true', fuelType || FUELS[0], pricePerLitre || '0'].join('-');

const hoursOf = (minutes: string) => (isNaN(+minutes) ? '' : String(+(+minutes / 60).toFixed(2)));
/** Reads `PreventiveMaintenance`. It has minutes, and the form has hours. */
export function readMaintenance(text: unknown) {
  const [service, warning] = textOf(text).split(',');
  return { serviceHours: hoursOf(service), warningHours: warning ? hoursOf(warning) : '50' };
}
export const serviceMinutes = (hours: string | undefined, otherwise: number): number =>
  Math.round(Number(hours) * 60) || otherwise;

/** The units in `genCapacity`. "0" means that no capacity was entered. */
export const GENERATOR_UNITS = ['KW', 'CFM', 'AMPS', 'TON'];
export function readCapacity(text: unknown) {
  const [generatorCapacity, generatorUnit = ''] = textOf(text).split(' ');
  return { generatorCapacity: generatorCapacity === '0' ? '' : generatorCapacity, generatorUnit };
}
export const writeCapacity = (capacity = '', unit?: string): string =>
  capacity.trim() ? `${capacity.trim()} ${unit || GENERATOR_UNITS[0]}` : '0';
