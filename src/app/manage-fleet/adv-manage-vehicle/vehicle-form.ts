/*
 * Builds the field list of the vehicle form and links the refusals of the domain checks to it.
 * `fieldsOf` starts from the fixed list, drops what the mode or the role does not allow, and asks
 * `vehicleRefusals` about an empty record to learn which fields are required. `vehicleFaults`
 * turns the refusals of a real record into messages under the same keys, so both draw on one set
 * of rules. `withChoices` then gives a single entry its loaded list without touching the shared
 * field descriptions, and `hasField` tells the parts of the form whether a field survived the
 * filters.
 */
import { computed } from '@angular/core';
import type { Choice, Entry, FieldOf } from '../../components/field/entry';
import type { Faults, Form } from '../../components/record-form/form';
import { ASSET_CATEGORIES } from '../../domain/asset-categories';
import { unsigned } from '../../domain/validation';
import { type EditorMode, vehicleRefusals } from '../../domain/vehicle-record/checks';
import { FUELS, GENERATOR_UNITS } from '../../domain/vehicle-record/joined';
import type { VehicleEntries, VehicleEntryKey } from '../../interfaces/vehicle-record';

export type VehicleForm = Form<VehicleEntries>;
type FormField = FieldOf<VehicleEntries>;

/** The types of vehicles. Dealers create none of the first two and the last six. */
const CATEGORIES = [
  'GENERATOR',
  'ZOV',
  ...ASSET_CATEGORIES,
  'PICKUP',
  'PRISONERS',
  'CONCRETE CARRIER',
  'CONCRETE MIXER',
  'CONCRETE PUMING EQUIPMENT',
  'CEMENT BULKER',
];

/**
 * The values are the texts 'true' and 'false', not booleans. Code that reads such an entry has to
 * compare it with the text, because 'false' counts as true in a condition.
 */
const YES_OR_NO: readonly Choice[] = [
  { value: 'true', label: 'Yes' },
  { value: 'false', label: 'No' },
];

/** All fields, in their order on the screen. */
const FIELDS: readonly FormField[] = [
  { key: 'plate', label: 'Plate No', kind: 'code', half: true, leads: true },
  { key: 'plateArabic', label: 'Plate in Arabic', kind: 'code', half: true, leads: true },
  { key: 'name', label: 'Vehicle name' },
  { key: 'category', label: 'Vehicle type', kind: 'choice', choices: () => CATEGORIES },
  { key: 'make', label: 'Make', kind: 'choice', named: true },
  { key: 'model', label: 'Model', kind: 'choice', named: true },
  { key: 'year', label: 'Model year', kind: 'choice', named: true },
  { key: 'height', label: 'Vehicle height', kind: 'number', half: true },
  { key: 'regNo', label: 'Registration No', kind: 'code', half: true },
  { key: 'branch', label: 'Branch', half: true },
  { key: 'workingStatus', label: 'Working status', half: true },
  { key: 'colour', label: 'Colour' },

  { key: 'imei', label: 'Imei Number', kind: 'choice', named: true },
  { key: 'driver', label: 'Operator', kind: 'choice', named: true },
  { key: 'managers', label: 'Fleet managers', kind: 'choices', named: true },
  { key: 'group', label: 'Group' },

  { key: 'fuelType', label: 'Fuel type', kind: 'choice', choices: () => FUELS, half: true },
  { key: 'pricePerLitre', label: 'Price per litre', kind: 'number', half: true },
  { key: 'kmPerLitre', label: 'Km per litre', kind: 'number', half: true },
  { key: 'odometer', label: 'Odometer', kind: 'number', unit: 'km', half: true },
  { key: 'fuelCapacity', label: 'Fuel capacity', kind: 'number', unit: 'L', half: true },
  { key: 'tankCapacity', label: 'Tank capacity', kind: 'number', unit: 'L', half: true },
  { key: 'serviceHours', label: 'Service every', kind: 'number', unit: 'hours', half: true },
  { key: 'warningHours', label: 'Warn before', kind: 'number', unit: 'hours', half: true },
  { key: 'generatorCapacity', label: 'Genset capacity', kind: 'number', half: true },
  { key: 'generatorUnit', label: 'Unit', kind: 'choice', choices: () => GENERATOR_UNITS, half: true },
  { key: 'loadSensor', label: 'Load sensor', kind: 'choice', choices: () => YES_OR_NO, half: true },
  { key: 'debugging', label: 'Debug mode', kind: 'switch', half: true },

  { key: 'zones', label: 'Zones', kind: 'choices' },
  { key: 'inputs', label: 'Digital input' },
  { key: 'outputs', label: 'Digital output' },
  { key: 'calibration', label: 'Analog input', whole: true },
];

/** Fields that are missing when many vehicles are changed: each vehicle keeps its own value. */
const SINGLE: readonly VehicleEntryKey[] = [
  ...([
    'plate',
    'plateArabic',
    'imei',
    'driver',
    'odometer',
    'regNo',
    'branch',
    'workingStatus',
    'calibration',
  ] as const),
  ...(['serviceHours', 'warningHours', 'generatorCapacity', 'generatorUnit', 'debugging'] as const),
];

/**
 * The fields of the form. `managers` says whether the vehicle's managers have loaded. If not, they are not required:
 * the save loads them again.
 */
export function fieldsOf(mode: EditorMode, is: { admin: boolean; managers: boolean }): readonly FormField[] {
  // An empty list means that the managers have loaded and none is chosen; `undefined` means that
  // they are not known yet. This difference is how `is.managers` reaches the check.
  const empty = { managers: is.managers ? [] : undefined };
  // With nothing entered, each refusal points at a field that must be filled. Its `enter` text
  // becomes the message of that field, and a field without a refusal gets `undefined` and stays
  // optional. If two refusals named the same field, the Map would keep the later one.
  const needed = new Map(vehicleRefusals(mode, empty, []).map(({ at, enter }) => [at, enter]));
  // Only 'multiEdit' leaves fields out here, such as `plate`; in other modes the first condition
  // is already true. Filtering keeps the order of `FIELDS`, which is the order on the screen.
  const offered = FIELDS.filter(({ key }) => mode !== 'multiEdit' || !SINGLE.includes(key));
  // The debug switch is removed in each mode unless the user is an admin. The spread makes a new
  // object per field, so `required` and `check` of one call do not leak into the shared constants.
  // Fields of kind 'number' get `unsigned` as their check, the others none.
  return offered
    .filter(({ key }) => is.admin || key !== 'debugging')
    .map(field => ({
      ...field,
      required: needed.get(field.key),
      check: field.kind === 'number' ? unsigned : undefined,
    }));
}

/** The refusals as error messages at their fields. */
export const vehicleFaults = (found: ReturnType<typeof vehicleRefusals>): Faults<VehicleEntries> =>
  Object.fromEntries(found.map(({ at, enter }) => [at, enter]));

/** The field with this list of choices. The list is loaded by the part of the form that shows the field. */
export const withChoices = <V>(entry: Entry<V>, choices: FormField['choices'], note?: string): Entry<V> => ({
  ...entry,
  field: computed(() => ({ ...entry.field(), choices, note })),
});

/**
 * Looks at the form's current fields. In a form built from `fieldsOf`, the answer for `debugging`
 * is false if the user is no admin, so ask this before showing a control for a field that may be
 * left out.
 */
export const hasField = (form: VehicleForm, key: VehicleEntryKey) => form.fields().some(field => field.key === key);
