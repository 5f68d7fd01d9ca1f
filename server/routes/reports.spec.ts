/*
 * Starts one tracking server for the whole run, with its clock set to NOW, and puts the app's own
 * report definitions to it over HTTP. A sign-in yields helpers that build a request as a
 * definition prescribes, send it with the session's token and hand back parsed JSON, or just the
 * status number of a failed call. The tests hold these answers against the grids' columns, the
 * track history and each other. The last test also needs the server to remember the summary a
 * session asked for before its sheet is fetched.
 */
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { reportResult } from '../../src/app/domain/reports/answer';
import { columnsFor } from '../../src/app/domain/reports/grids';
import type { ReportDefinition, ReportEntries } from '../../src/app/domain/reports/definition';
import { grantedReports, reportNamed, REPORTS } from '../../src/app/domain/reports/reports';
import { SCHOOL_REPORTS } from '../../src/app/domain/reports/school';
import { firstEntries } from '../../src/app/domain/reports/start';
import type { LiveVehicleRecord } from '../../src/app/interfaces/live';
import { createServer, type TrackingServer } from '../app';
import { NOW } from '../testing';
import { companies, countAlerts } from '../world';

/**
 * Handed to reportResult with each answer. The text is split at commas only, so 'GEOFENCE OUT'
 * stays one entry with its space.
 */
const TYPES = 'OVERSPEED,IDLE,STOP,GEOFENCE OUT'.split(',');

let server: TrackingServer;
beforeAll(async () => {
  server = await createServer({ clock: NOW });
});
afterAll(() => server.close());

/** Signs in like the app. */
async function signIn(as: string) {
  // An unknown user name stops here, because nothing can be destructured from undefined, and not
  // later with a puzzling login answer.
  const { company, user, password } = server.logins.find(login => login.user === as)!;
  const web = `${server.url}/fleettracking`;
  const login = await fetch(`${web}/login/company`, {
    method: 'POST',
    body: JSON.stringify({ username: user, corpid: company, password }),
  });
  // The login answer is an array whose second element holds the session. Its mainmenu is JSON text
  // within the JSON, which is why it is parsed once more when the helpers are returned.
  const [, { token, entryPoint, mainmenu }] = await login.json();
  const headers = { authorization: `Bearer ${token}` };
  const ask = async (report: ReportDefinition, entries: Partial<ReportEntries>, arabic = false) => {
    // Later spreads win: the report's own first entries, then the fixed date, then what the test
    // passes. A test thus names only the entries it cares about.
    const asked = { ...firstEntries(report, new Date(NOW)), date: '2026-10-19', ...entries };
    const { path, body, get } = report.ask!(asked, { company, user, entryPoint, arabic });
    // A definition may give its body as finished text or as an object. For a GET the body becomes
    // the end of the address: finished text is added as it stands, while an object's JSON is
    // percent-encoded first, since its quotes and braces don't belong in an address.
    const text = typeof body === 'string' ? body : JSON.stringify(body);
    const reply = get
      ? await fetch(web + path + (text === body ? text : encodeURIComponent(text)), { headers })
      : await fetch(web + path, { method: 'POST', headers, body: text });
    // A failed call becomes its plain status number, so that a test can write toBe(403) instead of
    // catching an error.
    return reply.ok ? reply.json() : reply.status;
  };
  const snapshot = await fetch(`${web}/Dashboarddata/dashboard`, {
    method: 'POST',
    headers,
    body: JSON.stringify({ companyID: company }),
  });
  const vehicles = Object.values<LiveVehicleRecord>((await snapshot.json()).liveDatas);
  /** A vehicle's points on a date, between two times. */
  const track = async (vehicleNo: string, fromDate: string, fromtime: string, totime: string) => {
    const asked = new URLSearchParams({ vehicleNo, fromDate, fromtime, totime, entryPoint });
    return (await (await fetch(`${web}/device/trackhistory?${asked}`, { headers })).json()).routeGeometry;
  };
  return { ask, track, token: token as string, entryPoint, menu: JSON.parse(mainmenu) as string[], vehicles };
}

/**
 * Reports that neither hang on a menu entry nor belong to the school. The first test adds them to
 * the fleet manager's granted ones.
 */
const UNLISTED = REPORTS.filter(report => !report.menu && !SCHOOL_REPORTS.includes(report));

describe.each(['fleet.manager', 'supervisor'])('%s', user => {
  test('gets an answer to every report, with what its columns show', async () => {
    const { ask, entryPoint, menu, vehicles } = await signIn(user);
    const date = '2026-10-19';
    const company = companies.get('centralregion')!;
    const counts = await Promise.all(vehicles.map(({ vin }) => countAlerts(company, date, date, vin, new Date(NOW))));
    // Takes the first 60 vehicles, and later ones only if they have a temperature sensor or had a
    // POWERCUT alert on the date. The index ties a vehicle to its counts: the one at index 75
    // without a sensor stays only if counts[75] has a POWERCUT, so both arrays must keep the same
    // order.
    const chosen = vehicles.filter((vehicle, i) => vehicle.isTempSensor || i < 60 || counts[i]['POWERCUT']);
    const vin = chosen.map(vehicle => vehicle.vin);
    const offered = [...grantedReports(menu), ...(user === 'fleet.manager' ? UNLISTED : [])].filter(
      report => report.ask,
    );
    // Without this bound the loop below would pass with hardly a report to try.
    expect(offered.length).toBeGreaterThan(8);
    const missing: Record<string, unknown> = {};
    for (const report of offered) {
      const answer = await ask(report, { vin, limit: '-50' });
      const result = reportResult(report.key, answer, TYPES);
      // A result has either one list of rows or several under tabs. If it has neither, a single
      // empty list stands in, so that columns which columnsFor still returns are noted as lost
      // instead of the report being passed over.
      for (const rows of result?.rows ? [result.rows] : Object.values(result?.tabs ?? { none: [] })) {
        // Compares the fields of the columns with the keys of the first row only. Fields starting
        // with 'Alerts ' are exempt from the check.
        const lost = columnsFor(report.grid, rows, { entryPoint })
          .map(([, field]) => field)
          .filter(field => !field.startsWith('Alerts ') && !(field in (rows[0] ?? {})));
        if (lost.length) missing[report.name] = lost;
      }
    }
    // The lost fields were gathered by report name, so a failure shows them for the whole round
    // and not just for the first report.
    expect(missing).toEqual({});
  });
});

test('only the school’s office can run the reports on children', async () => {
  const office = await signIn('school.office');
  const fleet = await signIn('fleet.manager');
  for (const report of SCHOOL_REPORTS) {
    const [row] = await office.ask(report, { routetype: 'Route 1 Al Olaya' });
    // One field is enough to tell the answers apart: 'mode' for the attendance report, 'Alerts'
    // for the others.
    expect(Object.keys(row)).toContain(report.name === 'Attendance report' ? 'mode' : 'Alerts');
    expect(await fleet.ask(report, {})).toBe(403);
  }
});

test('a report on several vehicles has the trips of each; without a chosen vehicle, reports are empty', async () => {
  const { ask, vehicles } = await signIn('fleet.manager');
  const vin = vehicles.slice(0, 7).map(vehicle => vehicle.vin);
  const trips = reportNamed('Engine Hours summary report')!;
  const each = await Promise.all(vin.map(one => ask(trips, { vin: [one] })));
  // Must come before the comparison, as two empty lists would also be equal. The next line then
  // fixes the order too: the trips of the first vehicle, then those of the second, and so on.
  expect(each.flat()).not.toEqual([]);
  expect(await ask(trips, { vin })).toEqual(each.flat());
  expect(await ask(trips, { vin: [] })).toEqual([]);
  expect(await ask(reportNamed('Alert report')!, { vin: '' })).toEqual([]);
  expect((await ask(reportNamed('Consolidate summary report')!, { vin: '' })).Summary).toEqual([]);
});

test('the durations of a vehicle’s states add up to 24 hours, also if it was speeding', async () => {
  const { ask, vehicles } = await signIn('fleet.manager');
  const { vin } = vehicles.find(({ plateNo }) => plateNo.startsWith('KHB 1207'))!;
  // Makes sure that the vehicle did speed on this day, since the sum below would otherwise not
  // cover that case.
  expect(await ask(reportNamed('Overspeed duration report')!, { vin })).not.toEqual([]);
  const [day] = await ask(reportNamed('Executive summary report')!, { vin });
  const seconds = ['running', 'stop', 'idle', 'towed'].map(status => {
    // A duration reads days:hours:minutes:seconds. For example 0:07:30:15 becomes ((0 * 24 + 7) *
    // 60 + 30) * 60 + 15 = 27,015 seconds.
    const [days, hours, minutes, rest] = day[`${status}Duration`].split(':').map(Number);
    return ((days * 24 + hours) * 60 + minutes) * 60 + rest;
  });
  expect(Math.abs(seconds.reduce((sum, part) => sum + part) - 86_400)).toBeLessThan(4);
});

test('trips and times above the limit have their points in the track history, also past midnight', async () => {
  const { ask, track, vehicles } = await signIn('fleet.manager');
  const { vin } = vehicles.find(({ plateNo }) => plateNo.startsWith('KHB 1207'))!;
  const period = { vin, fromDate: '2026-10-19T00:00', toDate: '2026-10-20T10:00' };
  const trips: Record<string, string>[] = await ask(reportNamed('Engine Hours summary report')!, period);
  // The first ten characters are the date, so this finds a trip that starts on one day and ends on
  // a later one.
  const night = trips.find(({ startTime, endTime }) => startTime.slice(0, 10) < endTime.slice(0, 10))!;
  const [first, from] = night['startTime'].split(' ');
  const [next, to] = night['endTime'].split(' ');
  // The track history is asked for by a single date, so the night trip needs two calls: from its
  // start to 23:59:59, and from 00:00:00 of the next day to its end.
  expect(await track(vin, first, from, '23:59:59')).not.toEqual([]);
  expect(await track(vin, next, '00:00:00', to)).not.toEqual([]);
  const [{ start, end }] = await ask(reportNamed('Overspeed duration report')!, period);
  const [date, began] = start.split(' ');
  const [, ended] = end.split(' ');
  expect((await track(vin, date, began, ended)).length).toBeGreaterThan(1);
});

test('one employee has no Arabic name', async () => {
  const { ask } = await signIn('supervisor');
  const people: Record<string, string>[] = await ask(reportNamed('Employee day off report')!, {});
  // The check goes by the mark '@,@' inside EmployeeName, which exactly one row may lack.
  expect(people.filter(({ EmployeeName }) => !EmployeeName.includes('@,@'))).toHaveLength(1);
});

test('tests see a record that was sent in the address as if it were the body, and can make its call fail', async () => {
  const { ask } = await signIn('fleet.manager');
  const path = '/fleettracking/ReportController/StopReport/';
  // The path stops at the slash before the record. The recorded request below has this same path,
  // with the decoded record as its body.
  server.fail(path, { status: 500 });
  expect(await ask(reportNamed('Stop report')!, { vin: 'CRL00001' })).toBe(500);
  expect(server.requests.at(-1)).toMatchObject({ path, body: { multivins: 'CRL00001,', seconds: '900' } });
});

test.each([
  [false, ['Summary', 'Above 120 km/h', 'Above 140 km/h']],
  [true, ['الملخص', 'فوق ١٢٠ كم/س', 'فوق ١٤٠ كم/س']],
])('asked for in Arabic: %s, the consolidated summary has the tabs %j', async (arabic, tabs) => {
  const { ask } = await signIn('fleet.manager');
  // toEqual compares the keys as a list, so the order of the tabs counts as well as their names.
  expect(Object.keys(await ask(reportNamed('Consolidate summary report')!, { vin: 'CRL00001' }, arabic))).toEqual(tabs);
});

test('the consolidated sheet holds the last summary, in cells that are no formulas', async () => {
  const { ask, token } = await signIn('fleet.manager');
  const report = reportNamed('Consolidate summary report')!;
  await ask(report, { vin: 'CRL00001' });
  // The download is recognised by the token in a cookie, without the authorization header that the
  // other calls carry.
  const sheet = (url: string, cookie = `sheet=${token}`) =>
    fetch(`${server.url}/fleettracking/NewRirServlet?mode=reportDownload&filename=a.xls&url=${url}`, {
      headers: { cookie },
    });
  const path = '/home/ubuntu/imagesdirectory/ConsolidateSummaryReport.xls';
  const text = await (await sheet(path)).text();
  expect(text).toContain('<Data ss:Type="String">KHB 1207</Data>');
  // The expected names have the division slash ∕ where the tabs of the answer have /, a character
  // that spreadsheet programs don't allow in sheet names.
  expect([...text.matchAll(/ss:Name="(.*?)"/g)].map(([, name]) => name)).toEqual([
    'Summary',
    'Above 120 km∕h',
    'Above 140 km∕h',
  ]);
  // date, odometer, number of alerts
  expect(text).toMatch(/-19<\/Data><\/Cell>(<Cell><Data ss:Type="Number">[\d.]+<\/Data><\/Cell>){3}/);
  // Asking again replaces the sheet: the same path now gives the Arabic one.
  await ask(report, { vin: 'CRL00001' }, true);
  expect(await (await sheet(path)).text()).not.toMatch(/<Table>\n<Row>.*">[A-Za-z]/); // all heads are Arabic
  expect((await sheet('/etc/passwd')).status).toBe(404);
  // This session has asked for no summary, so the path that worked for the fleet manager gives it
  // 404.
  const other = await signIn('supervisor');
  expect((await sheet(path, `sheet=${other.token}`)).status).toBe(404);
});
