/*
 * Checks how an employee's stored row becomes form entries and how these become the request that
 * saves them. The shared `row` passes through `withNames` once. `edit` then lays typed values over
 * the entries read from it and hands both to `employeeRecord`, as a form would on saving. The
 * fixtures are tied together: the ids, zones and managers in `row` refer to `lists`, so a change
 * to one of them shifts the expected requests.
 */
import type { EmployeeDisplayRow, ShiftRecord } from '../interfaces/employees';
import {
  type EmployeeEntries,
  employeeEntries,
  type EmployeeField,
  employeeRecord,
  restDays,
  withNames,
} from './employees';

/**
 * Only the number and the name differ between shifts, since these two alone decide which shifts an
 * employee has.
 */
const shift = (shiftId: number, shiftName: string): ShiftRecord => {
  return { shiftId, shiftName, shiftType: 'Night', shiftStartTime: '22:00', shiftEndTime: '06:00' };
};
/**
 * Shifts 7 and 8 share the name "Late", so the name alone can't tell which is meant. The row's ids
 * "7,3," pick 7, and 8 stays out.
 */
const lists = {
  managers: ['m1', 'm2', 'm3'],
  managersOf: { E1: 'm2,m1,u' },
  shifts: [shift(3, 'Early'), shift(7, 'Late'), shift(8, 'Late')],
  zones: ['5', '9', '12'],
};
const row = withNames({
  vin: 'E1',
  EmployeeID: 'A-1',
  EmployeeName: 'Ali "Abu" Omar@,@علي',
  DeviceIMEINo: '86',
  ShiftName: 'Early,Late',
  ShiftIds: '7,3,',
  WorkZone: '5,9',
  RestDay: 'Sunday,Friday,',
  Note: '---',
  'Serial NO': 17,
  vehiclemodel_model: 'Guard',
  workingDaysPerMon: '26',
  avgSalaryPerHr: '20.5',
  contactNo: 'true',
  assetInformation: '{"debuggingMode":true}',
});
/**
 * The sender isn't an administrator, yet an edit still sends the stored debugging mode, because a
 * row is given.
 */
const sender = { company: 'C', user: 'u', admin: false };

/**
 * `stored` alters the row before the form reads it, and `typed` alters the entries afterwards. The
 * first therefore tests odd stored data, the second a user's edit.
 */
function edit(typed: Partial<EmployeeEntries>, stored: Partial<EmployeeDisplayRow> = {}) {
  const before = { ...row, ...stored };
  // The keys keep the order in which a test writes them, and the log of old values follows it.
  const changed = Object.keys(typed) as EmployeeField[];
  return employeeRecord(
    { ...employeeEntries(before, lists), ...typed },
    { vin: 'E1', row: before, changed },
    lists,
    sender,
  );
}

// Several values survive a detour. "u" isn't among the managers, so the form drops it, and the
// request appends the user again: m1,m2 is reversed to m2,m1 and ends as "m2,m1,u". The note "---"
// and the contact number "true" are empty in the form and are filled in again.
test('an edit without changes sends the stored values back', () => {
  expect(edit({})).toEqual({
    plateNo: 'Ali "Abu" Omar@,@علي',
    entryPointCheck: 'VAV',
    companyID: 'C',
    branchID: 'C',
    username: 'u',
    userEntry: '',
    vin: 'E1',
    tagID: 'A-1',
    noteTxt: '---',
    serialNO: '17',
    imeiNo: '86',
    dateofpurchase: '',
    emailId: 'm1,m2,m3',
    contactNo: 'true',
    icon: 'Employee',
    type: 'Employee',
    oldValue: '{"macIp":""}',
    model: 'Guard',
    fleetUser: 'm2,m1,u',
    freeForm: 'true',
    isFreeformArray: false,
    shift: '7,3,',
    restdayDT: 'Sunday,Friday,',
    workingDaysPerMon: '26',
    avgSalaryPerHr: '20.5',
    debuggingMode: '{"debuggingMode":true}',
    oldshift: '',
    isOldShift: false,
    checkshift: -1,
    isOldFreeFormArray: false,
    checkFreeForm: -1,
  });
});

// Shifts are sent in the reverse order of their list: 8 and 3 become 3,8 and then "8,3,". Of the
// stored "7,3," only 7 is no longer chosen, which gives "7,".
test.each<[string, Partial<EmployeeEntries>, object]>([
  [
    'a zone more',
    { zones: ['5', '9', '12'] },
    { freeForm: ['5', '9', '12'], oldfreeForm: [], isOldFreeFormArray: false },
  ],
  [
    'a zone less',
    { zones: ['9'] },
    { freeForm: ['9'], oldfreeForm: ['5'], isOldFreeFormArray: true, checkFreeForm: 1 },
  ],
  ['another shift', { shifts: ['8', '3'] }, { shift: '8,3,', oldshift: '7,', isOldShift: true, checkshift: 1 }],
  ['days in any order', { restDays: ['Friday', 'None'] }, { restdayDT: 'None,Friday,' }],
])('an edit sends what has changed, and what it was: %s', (_, typed, sent) => {
  expect(edit(typed)).toMatchObject(sent);
});

// Zone 99 is put after those in the list, so "5,99" comes out as it was stored and counts as
// unchanged. "9,5" is sorted to "5,9", which differs as text, though no zone was dropped.
test('a zone that the company no longer has stays, and the same ones in another order are sent anew', () => {
  expect(edit({}, { WorkZone: '5,99' })).toMatchObject({ freeForm: 'true' });
  expect(edit({}, { WorkZone: '9,5' })).toMatchObject({ freeForm: ['5', '9'], oldfreeForm: [] });
});

// The logged name is the English part alone, because `withNames` has already split the row.
test('the log of changes gets the old values by their own names, in the order of the edits', () => {
  const { oldValue } = edit({ supervisors: ['m3'], name: 'Omar', zones: ['9'] });
  expect(oldValue).toBe('{"fleetManagers":"m2,m1,u","EmployeeName":"Ali \\"Abu\\" Omar","WorkZone":"5,9","macIp":""}');
});

test('the Arabic name is empty if only an English one is stored', () => {
  expect(employeeEntries(withNames({ vin: 'E2', EmployeeName: 'Sara' }), {})).toMatchObject({
    name: 'Sara',
    nameArabic: '',
  });
});

// Without a row there is nothing to compare with: zones are sent as an array even if they equal
// those of another employee, and the fields about old shifts are missing altogether. The blank
// note becomes "---".
test('a new employee has no old values, and only administrators set the debugging mode', () => {
  const entered = { ...employeeEntries(row, lists), birthday: '1990-02-01', note: ' ', contactNo: '055' };
  const add = (admin: boolean) => employeeRecord(entered, { vin: 'E9' }, lists, { ...sender, admin, entry: 'a@b.co' });
  const record = add(false);
  expect(record).toMatchObject({
    vin: 'E9',
    oldValue: '{"macIp":""}',
    freeForm: ['5', '9'],
    isFreeformArray: true,
    userEntry: 'a@b.co',
    dateofpurchase: '1990-02-01',
    noteTxt: '---',
    contactNo: '055',
    debuggingMode: '{"debuggingMode":false}',
  });
  expect(record).not.toHaveProperty('checkshift');
  expect(add(true).debuggingMode).toBe('{"debuggingMode":true}');
});

// The second argument is the state before the click. It shows which tick is new, as the ticked
// days are the same in the first two cases.
test('"None" and a rest day rule each other out', () => {
  expect(restDays(['None', 'Friday'], ['Friday'])).toEqual(['None']);
  expect(restDays(['None', 'Friday'], ['None'])).toEqual(['Friday']);
  expect(restDays(['None'], [])).toEqual(['None']);
});
