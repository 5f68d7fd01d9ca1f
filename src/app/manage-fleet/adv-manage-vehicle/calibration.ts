import { lookUp } from '../../domain/look-up';
import { ANALOG_INPUTS } from '../../domain/vehicle-record/joined';
import type { CalibrationPoint } from '../../interfaces/vehicle-record';

export const ANALOG_NAMES = ANALOG_INPUTS.map(({ name }) => name);
export const SENSOR_TYPES = ['Battery', 'Fuel', 'Load Sensor', 'Oil', 'Temperature'];
export const SENSOR_UNITS = ['MV', 'Liter', 'C', 'PSI'];

/** A new point while it is typed. */
export type PointEntries = { readonly [K in keyof CalibrationPoint]: string };
export const NEW_POINT: PointEntries = { input: '', type: '', unit: '', min: '', max: '', actual: '', mv: '' };
/** The fields that all points of an input share: after the first point, they are locked. */
export const SHARED_FIELDS: readonly (keyof PointEntries)[] = ['type', 'unit', 'min', 'max'];

const CHOOSE = {
  input: 'Choose an input.',
  type: 'Choose a type.',
  unit: 'Choose a unit.',
};

/** What is wrong with a field of the new point. These signs can't be sent: the server splits an input's range there. */
export function pointFault(draft: PointEntries, key: keyof PointEntries): string | undefined {
  const choose = lookUp(CHOOSE, key);
  if (choose) return draft[key] ? undefined : choose;
  if (key === 'min' || key === 'max')
    return /[|,]/.test(draft[key]) ? 'Enter a number without "|" and ",".' : undefined;
  return isNaN(Number(draft[key])) ? 'Enter a number.' : undefined;
}
