/*
 * Describes the employee form: the fields with their rules, their grouping into parts, and the
 * messages for wrong input. The caller passes in the loaded lists, the role and what is still
 * late, and gets a fresh field list each time. Empty fields are a matter for `required`, while
 * `zeroFaults` covers numbers that were entered but are too small. `employeeToast` picks the
 * summary message for the first field at fault.
 */
import type { FieldOf } from '../../components/field/entry';
import type { Faults } from '../../components/record-form/form';
import { type EmployeeEntries, type EmployeeField, REST_DAYS } from '../../domain/employees';
import { oneName } from '../../domain/validation';

/**
 * The lists that the caller must supply. Zones are absent because their field is described without
 * `choices`, and rest days because theirs are fixed.
 */
type Lists = Record<'type' | 'imei' | 'supervisors' | 'shifts', FieldOf<EmployeeEntries>['choices']>;

/** The fields of each part of the form that need no control of their own. */
export const PERSON_FIELDS = ['employeeId', 'serialNo', 'name', 'nameArabic', 'type', 'birthday', 'contactNo'] as const;
export const WORK_FIELDS = ['workingDays', 'salary'] as const;
export const OTHER_FIELDS = ['note', 'debugging'] as const;

/**
 * All fields. If several are missing, the first one in this order decides on the message. Nothing is required where the
 * employee's own values are still `late`.
 */
export const employeeFields = (
  lists: Lists,
  admin: boolean,
  late: { supervisors: boolean; shifts: boolean },
  supervisorNote?: string,
): readonly FieldOf<EmployeeEntries>[] => [
  { key: 'employeeId', label: 'Employee ID', kind: 'code', required: 'Enter an ID.', half: true },
  { key: 'serialNo', label: 'Serial NO', kind: 'digits', required: true, half: true },
  { key: 'name', label: 'Employee Name', required: 'Enter a name.', check: oneName },
  { key: 'nameArabic', label: 'Employee Name In Arabic', required: 'Enter a name.', check: oneName },
  { key: 'type', label: 'Employee Type', kind: 'choice', required: 'Choose a type.', choices: lists.type, named: true },
  {
    key: 'imei',
    label: 'Device IMEINo',
    kind: 'choice',
    required: 'Choose a device.',
    choices: lists.imei,
    named: true,
  },
  { key: 'workingDays', label: 'Working Days Per Month', kind: 'count', required: true, half: true },
  { key: 'salary', label: 'Avarage Salary per Hour', kind: 'number', required: true, half: true },
  {
    key: 'supervisors',
    label: 'Supervisor',
    kind: 'choices',
    required: !late.supervisors && 'Choose a supervisor.',
    note: supervisorNote,
    choices: lists.supervisors,
    named: true,
    all: true,
  },
  { key: 'zones', label: 'Work Zone', kind: 'choices', required: 'Choose a zone.' },
  {
    key: 'shifts',
    label: 'Shift Name',
    kind: 'choices',
    required: !late.shifts && 'Choose a shift.',
    choices: lists.shifts,
    named: true,
    all: true,
  },
  {
    key: 'restDays',
    label: 'Rest Day',
    kind: 'choices',
    required: 'Choose at least one day.',
    choices: () => REST_DAYS,
  },
  { key: 'birthday', label: 'Date of Birth', kind: 'date', half: true },
  { key: 'contactNo', label: 'Contact No', kind: 'digits', half: true },
  { key: 'note', label: 'Note' },
  ...(admin ? [{ key: 'debugging', label: 'Debugging Mode', kind: 'switch' } as const] : []),
];

/** These must be numbers above 0. */
const COUNTED: readonly EmployeeField[] = ['serialNo', 'workingDays', 'salary'];

/**
 * An empty text becomes NaN, and NaN <= 0 is false, so an empty field gets no fault here. Without
 * `|| NaN`, Number('') would be 0 and the field would be reported as too small. The texts '0' and
 * '-2' are faults, '0.5' is not.
 */
export const zeroFaults = (entered: EmployeeEntries): Faults<EmployeeEntries> =>
  Object.fromEntries(
    COUNTED.filter(key => Number(entered[key] || NaN) <= 0).map(key => [key, 'Enter a number above 0.']),
  );

/**
 * Only these fields have a toast of their own; the others share the general one in
 * `employeeToast`.
 */
const MISSING: { readonly [K in EmployeeField]?: string } = {
  supervisors: 'Please Select Supervisor',
  zones: 'Please Select Workzone',
  shifts: 'Please Select Shift',
  restDays: 'Please Select restday',
};

/** The toast if this is the first field that is missing or wrong. */
export function employeeToast(first: EmployeeField, changed: readonly EmployeeField[]): string {
  // The type has its own toast only if the user has changed it. An untouched type falls through to
  // the general message, since `MISSING` has no entry for it.
  if (first === 'type' && changed.includes('type')) return 'Please Select Employee Type';
  return MISSING[first] ?? 'Please Enter Mandatory Fields';
}
