/*
 * Follows the reports from the menu and the form to the finished cell, without a server: which
 * reports are granted, which entries are refused, what request they become, how an answer turns
 * into rows, and how rows are shown and exported. `asker` and `entered` are the common input for
 * requests, refusals and schedules, and a case overrides just the fields that it is about. One
 * table compares the names and order of the fields sent, another samples their values.
 */
import { reportResult } from './answer';
import { exportedRows, placeOfRow, reportCellText } from './cells';
import type { ReportEntries } from './definition';
import { grantedReports, reportNamed, reportRefusal } from './reports';
import { schedule, scheduleRefusal } from './schedule';
import { latestDay } from './start';

/**
 * `as const` keeps "RIR" a literal type. As a plain string it would not fit the `entryPoint` of an
 * `Asker`.
 */
const asker = { company: 'centralregion', user: 'fleet.manager', entryPoint: 'RIR', arabic: false } as const;
/**
 * Three vehicles make it visible whether a request sends the last one, "C", or all of them. `date`
 * is empty on purpose: the attendance report is refused because of it, while reports that don't
 * need it pass.
 */
const entered: ReportEntries = {
  vin: ['A', 'B', 'C'],
  fromDate: '2026-10-19T00:00',
  toDate: '2026-10-19T23:59',
  date: '',
  speed: '50',
  condition: '',
  timeExceed: '900',
  sensorType: 'TEMP1',
  limit: '2',
  routetype: 'BUS-Z',
  slotVAV: 'Lot3',
  alertTypes: ['POWERCUT'],
  view: false,
  addressCheckbox: false,
  allReportList: '',
  multipleEmail: '',
  formatXlPdf: '',
};
/**
 * An unknown name, or a report without `ask`, throws here and so fails the case. The overrides are
 * spread last, so they win over the common entries.
 */
const ask = (name: string, entries: Partial<ReportEntries> = {}) =>
  reportNamed(name)!.ask!({ ...entered, ...entries }, asker);

test('the menu list grants reports in its own order, once each', () => {
  // "Speed_Report" comes twice but counts once, at its first place. "Dashboard", "Reports" and
  // "Driver_Behaviour_report" grant nothing.
  const menu = ['Dashboard', 'Speed_Report', 'Reports', 'Executive_Summary', 'Speed_Report', 'Driver_Behaviour_report'];
  expect(grantedReports(menu).map(({ name }) => name)).toEqual(['Speed report', 'Executive summary report']);
});

// the server decides on these names and their order
test.each([
  ['Overall summary report', 'POST /report/executiveSummary', 'vin fromDate toDate companyId userId entryPoint'],
  ['Engine Hours summary report', 'POST /report/tripBasedSummary', 'vin address fromDate toDate'],
  [
    'Executive summary report',
    'POST /report/executiveSummary',
    'vin fromDate toDate companyId userId entryPoint showAddress',
  ],
  ['Driver behaviour report', 'POST /report/driverBehaviour', 'vin fromDate toDate companyId userId'],
  [
    'Status summary report',
    'GET /ReportController/SummaryReport/',
    'vin fromdata todate companyID userID branchID showAddress currentDate multivins',
  ],
  ['Alert report', 'POST /alert/mobileAlert', 'fromDate toDate userId companyId address vin'],
  ['Overspeed duration report', 'POST /report/overspeed', 'vin fdate tdate userID'],
  [
    'Speed report',
    'GET /ReportController/SpeedReport/',
    'vin companyID userID branchID fromDate toDate multivins speedLimit showAddress speedCondition',
  ],
  [
    'Movement report',
    'POST /report/movement',
    'vin fromDate toDate userID branchID companyID seconds showAddress newreport',
  ],
  [
    'Vehicle movement report',
    'GET /ReportController/MovementReport/',
    'vin fromDate toDate userID branchID companyID seconds multivins newreport showAddress',
  ],
  [
    'Idle violation report',
    'GET /ReportController/IdealViolationReport/',
    'vin fromdata todate userID branchID companyID currentDate idealViolation multivins newreport showAddress',
  ],
  [
    'Temperature report',
    'POST /report/temperature',
    'vin fromDate toDate userId branchId companyId tempType errorCode tempSign tempValue seconds newreport mode',
  ],
  ['Door open report', 'POST /report/dooropen', 'vin companyId userId fromDate toDate'],
  ['Door count report', 'POST /report/dooropen/count', 'vin companyId userId fromDate toDate'],
  ['Alarm report', 'POST /report/alarmsummary', 'vin companyId userId fromDate toDate'],
  ['Fuel consumption report', 'POST /sensor/getfuelconsumptionreport', 'vin companyId userId fromDate toDate'],
  ['Odometer report', 'POST /report/weekodometer', 'vin'],
  ['Student Alert Report', 'POST /report/studentAlertReport', 'fromDate toDate companyId routeType'],
  ['Attendance report', 'POST /report/attendenceReport', 'vin date companyId branchId'],
  ['Ac Report', 'POST /sensor/getairconditionerreport', 'vin fromDate toDate userID branchID companyID'],
  [
    'Consolidate summary report',
    'GET /ReportController/CommonReport/',
    'vin companyID branchID userID multivins vehGroup fromdate todate reportType newreport isArabic showAddress',
  ],
  [
    'Stop report',
    'GET /ReportController/StopReport/',
    'fromDate toDate seconds companyID branchID userID showAddress multivins currentDate newreport',
  ],
  [
    'No transmission report',
    'GET /ReportController/VehicleNoTransmissionReport/',
    'vin companyID branchID userID intervels companyRole newreport',
  ],
  ['Active status report', 'POST /VehicleController/getVehicleDetails', 'companyId branchId userId dcName'],
  [
    'Work summary report',
    'GET /ReportController/SirvakReport/',
    'companyID branchID userID vin compId brnchId userId fromDate toDate alertType newreport',
  ],
  ['Fleet summary report', 'GET /ReportController/FleetSummaryReport/', 'companyID branchID userID vin'],
  ['Maintenance report', 'GET /report/maintainenceReport/', 'centralregion'],
  ['Employee day off report', 'GET /report/empDateOffReport', 'companyId vin'],
  [
    'Employee idle status report',
    'GET /ReportController/IdealViolationReport/',
    'vin fromdata todate userID branchID companyID currentDate idealViolation multivins newreport showAddress isMerge entryPoint',
  ],
  [
    'Employee productivity report',
    'GET /report/empDiscountReport',
    'vin fromDate toDate userID branchID companyID multivins entryPoint isMerge',
  ],
  [
    'Work out of zone report',
    'GET /ReportController/StopReport/',
    'vin fromDate toDate seconds companyID branchID userID showAddress multivins currentDate newreport isMerge entryPoint',
  ],
  [
    'Employee no transmission report',
    'GET /ReportController/VehicleNoTransmissionReport/',
    'vin companyID branchID userID intervels hours companyRole newreport entryPoint',
  ],
  [
    'No transmission report (VAV)',
    'GET /report/empNoTransReport',
    'vin companyID branchID userId fromDate toDate entryPoint',
  ],
  ['Operator Report', 'GET /report/operatorReport', '?vin=A%2CB%2CC'],
])('%s asks %s with %s', (name, call, fields) => {
  // `get` is undefined for a POST, which is how the two methods are told apart.
  const { path, body, get } = ask(name);
  // A text body is compared as it is, an object only by its keys in the order of their insertion.
  // A field that is renamed, moved or added therefore fails the case, but a wrong value does not.
  const sent = typeof body === 'string' ? body : Object.keys(body).join(' ');
  expect([`${get ? 'GET' : 'POST'} ${path}`, sent]).toEqual([call, fields]);
});

// `toMatchObject` checks just the fields listed here. A list of vehicles and the same ids as one
// text must give equal requests. Idle limits go out in minutes and seconds: 100 seconds are 1
// minute and 40 seconds, "00:01:40", and 3600 stay "00:60:00", because minutes are not carried
// over into hours.
test.each([
  ['Status summary report', {}, { vin: 'C', multivins: 'A,B,C,', fromdata: '2026-10-19' }],
  ['Status summary report', { vin: 'A,B,C' }, { vin: 'C', multivins: 'A,B,C,' }],
  ['Speed report', {}, { toDate: '2026-10-19 23:59:59', speedCondition: '<', multivins: 'A,B,C' }],
  ['Stop report', {}, { fromDate: '2026-10-19 00:00:00', toDate: '2026-10-19 23:59', seconds: '900' }],
  ['Idle violation report', { timeExceed: '100' }, { idealViolation: '00:01:40', todate: '2026-10-19T23:59' }],
  ['Idle violation report', { timeExceed: '3600' }, { idealViolation: '00:60:00' }],
  ['Engine Hours summary report', { fromDate: '2026-10-19 00:00:00' }, { fromDate: '2026-10-19 00:00:00' }],
])('%s of %j asks %j', (name, entries, body) => expect(ask(name, entries).body).toMatchObject(body));

// An undefined `vin` means that nothing was chosen and is refused, but an empty text passes. The
// limit of 31 days starts at 100 vehicles: from 19 October to 19 November are 31 days and pass,
// one day more is refused, and 99 vehicles may ask for three months. Equal days without times
// pass, while an end one minute before the beginning does not.
test.each([
  ['Overall summary report', { vin: undefined }, 'Please select the vehicle'],
  ['Overall summary report', { vin: '' }, undefined],
  ['Maintenance report', { vin: undefined }, undefined],
  ['Stop report', { timeExceed: 'long' }, 'Please select the valid data'],
  ['Temperature report', { limit: 'warm' }, 'Please select the valid data'],
  ['Alert report', { alertTypes: [] }, 'Please select the alert type'],
  ['Alert report', { vin: Array(100).fill('A'), toDate: '2026-11-20T00:00' }, 'Date range must have only one month'],
  ['Alert report', { vin: Array(100).fill('A'), toDate: '2026-11-19T00:00' }, undefined],
  ['Alert report', { vin: Array(99).fill('A'), toDate: '2027-01-19T00:00' }, undefined],
  ['Attendance report', {}, 'Please select the date'],
  ['Overall summary report', { fromDate: '2026-10-20', toDate: '2026-10-19' }, 'It ends before it begins.'],
  ['Overall summary report', { fromDate: '2026-10-19', toDate: '2026-10-19' }, undefined],
  ['Stop report', { fromDate: '2026-10-19T10:00', toDate: '2026-10-19T09:59' }, 'It ends before it begins.'],
  ['Speed report', { fromDate: '2026-10-20' }, undefined],
])('%s with %j is refused: %s', (name, entries, says) =>
  expect(reportRefusal(reportNamed(name)!, { ...entered, ...entries })).toBe(says),
);

// Null stands for an answer with nothing to show. Entries that are no objects are dropped, and
// time stamps are sorted as numbers, so "2" comes before 9. Only "POWERCUT" is chosen, which
// leaves no row of the "IDLE" alert. A summary counts as empty while each duration is
// "0:00:00:00"; otherwise the whole answer is kept as `record`, here with its odometer.
test.each([
  ['stopReport', [], null],
  ['stopReport', { error: 'no' }, null],
  ['stopReport', 'a page', null],
  ['stopReport', [{ timeStamp: 9 }, null, { timeStamp: '2' }], { rows: [{ timeStamp: '2' }, { timeStamp: 9 }] }],
  ['alertReport', [{ alertTypes: 'IDLE' }], null],
  ['workSummaryReport', { data: [{ type: 1 }] }, { rows: [{ type: 1 }] }],
  ['overallSummaryReport', { summary: [{ duration: '0:00:00:00' }] }, null],
  [
    'overallSummaryReport',
    { summary: [{ duration: '0:01:00:00' }], odometer: 7 },
    { rows: [{ duration: '0:01:00:00' }], record: { summary: [{ duration: '0:01:00:00' }], odometer: 7 } },
  ],
  ['commonReport', {}, null],
  ['commonReport', { Summary: [{ a: 1 }] }, { tabs: { Summary: [{ a: 1 }] } }],
])('the answer to %s: %j holds %j', (key, answer, result) =>
  expect(reportResult(key, answer, ['POWERCUT'])).toEqual(result),
);

test('cells show the sent values, and tell an empty one from 0', () => {
  // "Plate No" is not one of the fields with names in two languages, so its text keeps the
  // separator, unlike `plateNo`. The text "null" counts as empty, but "0.00" is a value and
  // becomes "0".
  const row = { plateNo: 'Omar@,@عمر', a: '0.00', b: 'null', c: 12.5, 'Plate No': 'X@,@Y' };
  expect(Object.keys(row).map(field => reportCellText(row, field))).toEqual(['Omar (عمر)', '0', null, '12.5', 'X@,@Y']);
});

test('exports write a plate as all lists do, and the names of people without a blank', () => {
  const rows = [{ plateNo: 'KHB 1@,@ك ه ب 1', empName: 'Omar@,@عمر' }];
  const columns = [['', 'plateNo'] as const, ['', 'empName'] as const];
  // Without the `people` flag, a plate gets a blank before the bracket and an employee's name gets
  // none.
  expect(exportedRows(rows, columns)).toEqual([['KHB 1 (ك ه ب 1)', 'Omar(عمر)']]);
  // With the flag, the plate loses its blank too, and the name stays the same.
  expect(exportedRows(rows, columns, true)).toEqual([['KHB 1(ك ه ب 1)', 'Omar(عمر)']]);
});

test('temperatures have a column for the highest sensor of all rows', () => {
  const sensor = { name: 'Box', min: -20, max: 5 };
  // Only the first row has a sensor, and it is number 2. Both rows still get two sensor columns,
  // with empty cells where a row has no such sensor, so that the cells stay below their headings.
  const rows = [
    { PlateNo: 'A', TimeStamp: 't', TEMPERATURESENSOR2: sensor, TEMPERATURESENSOR2value: 4 },
    { PlateNo: 'B', TimeStamp: 't' },
  ];
  const { exported } = reportNamed('Temperature report')!;
  // `exported` may be a fixed list or a function of the rows. Here it needs the rows, because they
  // decide on the number of columns.
  const columns = typeof exported === 'function' ? exported(rows, asker) : exported!;
  expect(exportedRows(rows, columns)).toEqual([
    ['A', 't', '', 'Name:Box, Min:-20, Max:5, Value:4'],
    ['B', 't', '', ''],
  ]);
});

// The first filled field in the order of `PLACES` counts, so "Begin At" wins over `endLocation`.
// Figures after the first two are ignored, but they must be numbers. Words give null, and so does
// a position in a field that is not in `PLACES`, such as `emailAddress`.
test.each([
  [
    { 'Begin At': '24.7,46.6', endLocation: '1,1' },
    { latitude: 24.7, longitude: 46.6 },
  ],
  [{ address: '24.7,46.6,612' }, { latitude: 24.7, longitude: 46.6 }],
  [{ address: 'King Fahd Rd, Al Olaya' }, null],
  [{ emailAddress: '24.7,46.6' }, null],
])('the place of %j is %j', (row, place) => expect(placeOfRow(row)).toEqual(place));

test('a schedule goes to up to four addresses', () => {
  const mail = { allReportList: 'Speed report', formatXlPdf: 'pdf', multipleEmail: 'a@b.co,c@d.co' };
  const asked = { ...entered, ...mail };
  expect(scheduleRefusal(asked)).toBeUndefined();
  // Five addresses are one too many, though each of them is well formed.
  expect(scheduleRefusal({ ...asked, multipleEmail: 'a@b.co,b@b.co,c@b.co,d@b.co,e@b.co' })).toContain('Only 4');
  expect(scheduleRefusal({ ...asked, multipleEmail: 'nobody' })).toContain('invalid email');
  // 01:00 on the 20th at +03:00 is 22:00 on the 19th in UTC, and the expected date is that of the
  // 19th. Of the three vehicles only the last is in `vin`, and the addresses end with a comma.
  expect(schedule(asked, asker, new Date('2026-10-20T01:00+03:00'))).toMatchObject({
    reportType: 'Speed Report',
    mailcount: '2',
    vin: 'C',
    Date: '19-10-2026',
    email: 'a@b.co,c@d.co,',
  });
});

// Both moments lie within a day of a clock change in Cairo, where going back 24 hours would miss
// the day. In October it is 23:30 on the 29th, after the clocks went back, and 24 hours earlier it
// was 00:30 on the same date. In April it is 00:30 on the 25th, and 24 hours earlier it was 23:30
// on the 23rd, so the 24th would be skipped.
it.each([
  ['2026-10-29T21:30Z', '2026-10-28'],
  ['2026-04-24T21:30Z', '2026-04-24'],
])('yesterday is the day before, also where clocks were changed: %s', (now, yesterday) => {
  // Node reads the zone from `TZ`, so local dates follow Cairo from here on, whatever the zone of
  // the machine.
  vi.stubEnv('TZ', 'Africa/Cairo');
  expect(latestDay(reportNamed('Stop report')!, new Date(now))).toBe(yesterday);
  vi.unstubAllEnvs();
});
