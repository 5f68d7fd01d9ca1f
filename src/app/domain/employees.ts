import type { EmployeeDisplayRow, ShiftRecord } from '../interfaces/employees';
import { userAdminControlEditDelete } from './audit';
import { lookUp } from './look-up';
import { parsed } from './reply';
import type { Sender } from './stock';
import { BETWEEN_NAMES, listOf, textOf } from './text';
import { DAY_NAMES } from './week-days';

/** What a form of an employee holds. */
export interface EmployeeEntries {
  employeeId: string;
  serialNo: string;
  name: string;
  nameArabic: string;
  type: string;
  birthday: string;
  contactNo: string;
  imei: string;
  workingDays: string;
  salary: string;
  /** The managers' user names. */
  supervisors: readonly string[];
  /** The zones' numbers. */
  zones: readonly string[];
  /** The shifts' numbers. */
  shifts: readonly string[];
  restDays: readonly string[];
  note: string;
  debugging: boolean;
}
export type EmployeeField = keyof EmployeeEntries;

/** The company's lists, as far as they have loaded. */
export interface EmployeeLists {
  managers?: readonly string[];
  /** The managers of each vehicle or employee, joined by ",". */
  managersOf?: Readonly<Record<string, string>>;
  shifts?: readonly ShiftRecord[];
  /** The numbers of all zones, in the order of their list. */
  zones?: readonly string[];
}

export interface EmployeeSender extends Sender {
  admin: boolean;
  /** The mail address that the settings file gives for all employees. */
  entry?: string;
}

export const REST_DAYS = ['None', ...DAY_NAMES] as const;

/** The ticked rest days. "None" excludes all others: the last tick counts. */
export function restDays(ticked: readonly string[], before: readonly string[]): readonly string[] {
  const [none] = REST_DAYS;
  if (ticked.includes(none) && !before.includes(none)) return [none];
  return ticked.length > 1 ? ticked.filter(day => day !== none) : ticked;
}

/** Stands for an empty note, and for an unknown number. */
const NO_NOTE = '---';
const UNSET = 'true';

const closed = (parts: readonly string[]) => parts.map(part => `${part},`).join('');
const unless = (mark: string, value: unknown) => (textOf(value) === mark ? '' : textOf(value));

/** The employee's row with the name split into its two languages. */
export function withNames(row: EmployeeDisplayRow): EmployeeDisplayRow {
  const [EmployeeName, EmployeeNameArabic = ''] = textOf(row.EmployeeName).split(BETWEEN_NAMES);
  return { ...row, EmployeeName, EmployeeNameArabic };
}

const NOBODY: EmployeeEntries = {
  employeeId: '',
  serialNo: '',
  name: '',
  nameArabic: '',
  type: '',
  birthday: '',
  contactNo: '',
  imei: '',
  workingDays: '',
  salary: '',
  supervisors: [],
  zones: [],
  shifts: [],
  restDays: [],
  note: '',
  debugging: false,
};

/** What the form begins with. Managers and shifts are empty until their lists have loaded. */
export function employeeEntries(row: EmployeeDisplayRow | undefined, lists: EmployeeLists): EmployeeEntries {
  if (!row) return NOBODY;
  const managers = listOf(lookUp(lists.managersOf, row.vin));
  return {
    employeeId: textOf(row.EmployeeID),
    serialNo: textOf(row['Serial NO']),
    name: textOf(row.EmployeeName),
    nameArabic: textOf(row.EmployeeNameArabic),
    type: textOf(row.vehiclemodel_model),
    birthday: textOf(row.dateOfPurchase),
    contactNo: unless(UNSET, row.contactNo),
    imei: textOf(row.DeviceIMEINo),
    workingDays: textOf(row.workingDaysPerMon),
    salary: textOf(row.avgSalaryPerHr),
    supervisors: (lists.managers ?? []).filter(name => managers.includes(name)),
    zones: listOf(row.WorkZone),
    shifts: shiftsOf(row, lists.shifts ?? []),
    restDays: listOf(row.RestDay),
    note: unless(NO_NOTE, row.Note),
    debugging: parsed<{ debuggingMode?: unknown }>(row.assetInformation, {}).debuggingMode === true,
  };
}

/**
 * The numbers of the employee's shifts. The row has their names; if two shifts have the same name, the row's ids
 * decide.
 */
function shiftsOf({ ShiftName, ShiftIds }: EmployeeDisplayRow, shifts: readonly ShiftRecord[]): string[] {
  const names = listOf(ShiftName);
  const ids = listOf(ShiftIds);
  const hasId = ({ shiftId }: ShiftRecord) => ids.includes(String(shiftId));
  const told = new Set(shifts.filter(hasId).map(({ shiftName }) => shiftName));
  return shifts
    .filter(shift => hasId(shift) || (names.includes(shift.shiftName.trim()) && !told.has(shift.shiftName)))
    .map(({ shiftId }) => String(shiftId));
}

/** The name of each field in the server's log. */
const COLUMNS: Readonly<Record<EmployeeField, string>> = {
  employeeId: 'EmployeeID',
  serialNo: 'Serial NO',
  name: 'EmployeeName',
  nameArabic: 'EmployeeNameArabic',
  type: 'vehiclemodel_model',
  birthday: 'dateOfPurchase',
  contactNo: 'contactNo',
  imei: 'DeviceIMEINo',
  workingDays: 'workingDaysPerMon',
  salary: 'avgSalaryPerHr',
  supervisors: 'fleetManagers',
  zones: 'WorkZone',
  shifts: 'ShiftName',
  restDays: 'RestDay',
  note: 'Note',
  debugging: 'assetInformation',
};

/** The chosen values in the order of the list, and then those that are not in the list. */
export const inListOrder = (chosen: readonly string[], list: readonly string[] = []) => [
  ...list.filter(each => chosen.includes(each)),
  ...chosen.filter(each => !list.includes(each)),
];

/** The request that adds an employee or, with `row`, changes one. */
export function employeeRecord(
  entered: EmployeeEntries,
  { vin, row, changed = [] }: { vin: string; row?: EmployeeDisplayRow; changed?: readonly EmployeeField[] },
  lists: EmployeeLists,
  { company, user, admin, entry = '' }: EmployeeSender,
) {
  const { managers = [], managersOf } = lists;
  const zones = inListOrder(entered.zones, lists.zones);
  const shifts = inListOrder(
    entered.shifts,
    lists.shifts?.map(({ shiftId }) => String(shiftId)),
  ).reverse();
  const before = { ...row, 'Vehicle Number': vin };
  const columns = row ? changed.map(field => COLUMNS[field]) : [];
  return {
    plateNo: bothNames(entered),
    entryPointCheck: 'VAV',
    companyID: company,
    branchID: company,
    username: user,
    userEntry: entry,
    vin,
    tagID: entered.employeeId.trim(),
    noteTxt: entered.note.trim() || NO_NOTE,
    serialNO: entered.serialNo.trim(),
    imeiNo: entered.imei,
    dateofpurchase: entered.birthday,
    emailId: managers.join(','),
    contactNo: entered.contactNo.trim() || UNSET,
    icon: 'Employee',
    type: 'Employee',
    oldValue: JSON.stringify(userAdminControlEditDelete(columns, before, managersOf)),
    model: entered.type,
    fleetUser: [...inListOrder(entered.supervisors, managers).reverse(), user].join(','),
    freeForm: zones as readonly string[] | typeof UNSET,
    isFreeformArray: true,
    shift: closed(shifts),
    restdayDT: closed(inListOrder(entered.restDays, REST_DAYS)),
    workingDaysPerMon: entered.workingDays,
    avgSalaryPerHr: entered.salary,
    // only administrators see this switch: others send the stored value
    debuggingMode: JSON.stringify({ debuggingMode: (admin || !!row) && entered.debugging }),
    ...(row && { ...shiftChange(shifts, row), ...zoneChange(zones, row) }),
  };
}

/** "English@,@Arabic" */
export const bothNames = ({ name, nameArabic }: Pick<EmployeeEntries, 'name' | 'nameArabic'>) =>
  name.trim() + BETWEEN_NAMES + nameArabic.trim();

function shiftChange(shifts: readonly string[], { ShiftIds }: EmployeeDisplayRow) {
  if (closed(shifts) === textOf(ShiftIds)) return { oldshift: '', isOldShift: false, checkshift: -1 };
  const dropped = listOf(ShiftIds).filter(id => !shifts.includes(id));
  return { oldshift: closed(dropped), isOldShift: dropped.length > 0, checkshift: 1 };
}

function zoneChange(zones: readonly string[], { WorkZone }: EmployeeDisplayRow) {
  if (zones.join(',') === textOf(WorkZone))
    return { freeForm: UNSET, isFreeformArray: false, isOldFreeFormArray: false, checkFreeForm: -1 } as const;
  const dropped = listOf(WorkZone).filter(id => !zones.includes(id));
  return { oldfreeForm: dropped, isOldFreeFormArray: dropped.length > 0, checkFreeForm: 1 };
}
