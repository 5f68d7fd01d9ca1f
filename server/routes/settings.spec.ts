/*
 * Runs the settings routes end to end: a real server is started for each test, and the tests talk
 * to it over HTTP as a client would. A sign-in stores its token in a shared variable, and later
 * calls send that token, so the last account that signed in decides whose company a call reads or
 * changes. Most tests change a setting through one route and then read it back through another,
 * such as the live dashboard, a list or a new login. The server's clock is fixed at the start and
 * moves by hand where a test needs time to pass.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { LiveVehicleRecord } from '../../src/app/interfaces/live';
import type { AlertToggleRow } from '../../src/app/interfaces/settings';
import { createServer, type TrackingServer } from '../app';
import { NOW } from '../testing';

const VIN = 'CRL00001';
const COOLED = 'CRL00170';
let server: TrackingServer;
/**
 * Shared by the helpers below. It is replaced at every sign-in, so the order of sign-ins and calls
 * within a test matters.
 */
let token = '';

// A new server for each test keeps a changed setting, a moved account or an advanced clock out of
// the next one. The first login is signed in by default, and tests that need another account sign
// in again.
beforeEach(async () => {
  server = await createServer({ clock: NOW });
  await signIn(server.logins[0]);
});
afterEach(() => server.close());

/**
 * The body alone chooses the method, and an empty object is truthy, so passing {} sends a POST
 * while leaving the body out sends a GET. No content type is set, so fetch labels the JSON as
 * plain text. The reply is read once as text and parsed only when json() is called, because
 * several routes answer with bare words such as "failed".
 */
async function call(path: string, body?: unknown) {
  const headers = { authorization: `Bearer ${token}` };
  const method = body ? 'POST' : 'GET';
  const reply = await fetch(server.url + path, { method, headers, body: body ? JSON.stringify(body) : undefined });
  const text = await reply.text();
  return { text, json: () => JSON.parse(text) };
}
const web = (path: string, body?: unknown) => call(`/fleettracking${path}`, body);

/**
 * The login reply is an array whose second element holds the account's data with its token. If
 * that element is missing, the token becomes empty instead of staying that of the previous
 * account. The whole reply is returned so that tests can look at both elements.
 */
async function signIn({ user, company, password }: { user: string; company: string; password: string }) {
  const reply = (await web('/login/company', { username: user, corpid: company, password })).json();
  token = reply[1]?.token ?? '';
  return reply;
}
const live = async (vin: string): Promise<LiveVehicleRecord> =>
  (await web('/Dashboarddata/dashboard', {})).json().liveDatas[vin];

test('start page and map count from the next login on', async () => {
  const planner = server.logins.find(({ user }) => user === 'trip.planner')!;
  const choose = (maptype: string) => web(`/login/change/mapview?company_id=centralregion&maptype=${maptype}`);
  // The first login is refused this map, which shows that the choice is checked against the maps
  // of the account that asks.
  expect((await choose('GoogleMap')).text).toBe('failed');
  await signIn(planner);
  await choose('GoogleMap');
  expect((await web('/user/update/initialpage', { initialPage: 'gridView' })).text).toBe('success');
  // Only a second sign-in shows the saved values. mapAllowed is JSON text within the reply, hence
  // the extra parse, and the chosen map is expected to be its first entry.
  const [, { mapview, initialPage, mapAllowed }] = await signIn(planner);
  expect({
    mapview,
    initialPage,
    firstMap: JSON.parse(mapAllowed)[0],
  }).toEqual({
    mapview: 'GoogleMap',
    initialPage: 'gridView',
    firstMap: 'GoogleMap',
  });
});

test('an alert is on for the whole company once every vehicle has it, and stands in the list of rules', async () => {
  const rows = async (vin: string, type: string) =>
    ((await web(`/device/bikeappalerts?vin=${vin}`)).json() as AlertToggleRow[]).filter(
      ({ alertType }) => alertType === type,
    );
  // The length check matters because every() is true for an empty list: without it, an alert type
  // with no rows at all would count as on.
  const isOn = async (type: string) => {
    const all = await rows('All', type);
    return !!all.length && all.every(({ status }) => status === 1);
  };
  expect({
    doorOpen: await isOn('DOOROPEN'),
    towed: await isOn('TOWED'),
    noTransmission: await isOn('NOTRANSMISSION'),
  }).toEqual({
    doorOpen: true,
    towed: false,
    noTransmission: false,
  });
  // The keys of the live data are the VINs of the company's vehicles, so the request below names
  // the whole fleet one by one.
  const vehicleDatas = Object.keys((await web('/Dashboarddata/dashboard', {})).json().liveDatas).map(vin => ({ vin }));
  const request = { alerttype: 'TOWED', userId: 'fleet.manager', interval: '7#Minutes', range: '1', vehicleDatas };
  await web('/alert/automate/alertconfig', { ...request, status: '1' });
  // The interval is sent as "7#Minutes" and comes back as the number 7 in refInterval.
  expect([await isOn('TOWED'), await rows(VIN, 'TOWED')]).toMatchObject([true, [{ refInterval: 7 }]]);
  const listed = (await web('/Alert/DCData', { Where: 'TOWED' })).json();
  expect(listed.length).toBeGreaterThanOrEqual(vehicleDatas.length);
  // The second user never touched the alert but sees it on, since the switches are looked up by
  // company and not by user.
  await signIn(server.logins.find(({ user }) => user === 'trip.planner')!);
  expect(await isOn('TOWED')).toBe(true);
  // Switching off a single vehicle is enough to turn the answer for the whole company to false.
  await web('/alert/automate/alertconfig', { ...request, vehicleDatas: [{ vin: VIN }], status: '0' });
  await signIn(server.logins[0]);
  expect([await isOn('TOWED'), await rows(VIN, 'TOWED')]).toMatchObject([false, [{ status: 0 }]]);
});

// Each row is a user and an alert type that must be on for all vehicles of that user's company
// before anything is changed.
test.each([
  ['supervisor', 'IDLE'],
  ['supervisor', 'TOWED'], // "Out of zone"
  ['site.manager', 'ENGINESTATUS'],
  ['cash.manager', 'TEMPERATURESENSOR1'],
])('the alerts that the company of %s gets are on', async (user, type) => {
  const login = server.logins.find(each => each.user === user)!;
  await signIn(login);
  const isOn = async () => {
    const rows: AlertToggleRow[] = (await web('/device/bikeappalerts?vin=All')).json();
    const own = rows.filter(({ alertType }) => alertType === type);
    return own.length > 0 && own.every(({ status }) => status === 1);
  };
  expect(await isOn()).toBe(true);
  // One vehicle, the first in the live data, is switched off, which must make the check over all
  // vehicles fail.
  const [vin] = Object.keys((await web('/Dashboarddata/dashboard', {})).json().liveDatas);
  await web('/alert/automate/alertconfig', {
    alerttype: type,
    userId: user,
    interval: '1#Minutes',
    range: '1',
    vehicleDatas: [{ vin }],
    status: '0',
  });
  expect(await isOn()).toBe(false);
});

test('a device takes a new configuration with its own password alone', async () => {
  const { commandPassword } = (await call('/settings.json')).json();
  const { imeiNo } = await live(VIN);
  const send = async (command: string, pass?: string) =>
    (await call('/Admin/api/device/command', { imeiNo, command, pass })).text;
  // The same command is sent with two passwords: the one from settings.json is accepted and waits
  // as "pending", while the user's login password is refused. LEDON, by contrast, is accepted with
  // the login password.
  expect(await send('harshBraking-2.5', commandPassword)).toBe('pending');
  expect(await send('harshBraking-2.5', server.logins[0].password)).toBe('Invalid password');
  expect(await send('LEDON', server.logins[0].password)).toBe('OK');
  await send('ResetOdometre-500', commandPassword);
  expect(await live(VIN)).toMatchObject({ finalOdometer: 500 });
});

test('a cooled vehicle has sensors and two alarms; the company changes names, not devices', async () => {
  expect((await live(COOLED)).watchmode).toBe('13');
  const sensors = async () =>
    (await web(`/device/vehicletemp?vin=${COOLED}`)).text.split(',').map(row => row.split('|'));
  // Taken before the change, because the new entry leaves the IMEI empty and the test must show
  // that the old one survives.
  const before = await sensors();
  const entry = { sensor: 'TEMPERATURESENSOR1', name: 'Cold', min: '-5', max: '5', imei: '', latLng: '0,0', status: 1 };
  expect((await web('/simcard/updatetemp', { vin: 'All', tempVal: [entry] })).text).toBe('c');
  // The record's parts are vin, sensor, min, max, unit, on, name, imei and place. The gaps skip
  // the first two and then the unit and the switch.
  const [[, , min, max, , , name, imei, place]] = await sensors();
  // Parts 7 and 8, counted from zero, are the IMEI and the place.
  const [sensorImei, sensorPlace] = before[0].slice(7);
  expect({ min, max, name, imei, place }).toEqual({
    min: '-5',
    max: '5',
    name: 'Cold',
    imei: sensorImei,
    place: sensorPlace,
  });
  expect((await live(COOLED)).TEMPERATURESENSOR1).toMatchObject({ name: 'Cold' });
  // The route sends JSON inside a JSON text, so json() yields a string that has to be parsed once
  // more.
  const remove = async () => JSON.parse((await web('/simcard/remove/io', { vin: COOLED, io: 77 })).json()).message;
  expect([await remove(), await remove()]).toEqual(['Success', 'No Data']);
});

test('an input has one name, in the settings, the vehicle’s papers and the next login', async () => {
  await web('/sensor/addsensors', { vin: VIN, io: 4, ioname: 'Tail lift' });
  const [{ staticIODatas }] = await signIn(server.logins[0]);
  expect(staticIODatas[VIN]).toContainEqual({ ioname: 'Tail lift', IO: 4 });
  const rows = (await web('/VehicleController/getVehicleDetails', { dcName: 'vehicleDisplay' })).json();
  const { ioDetails } = rows.find((row: Record<string, string>) => row['Vehicle Number'] === VIN);
  expect(ioDetails).toContain('4|Tail lift|');
});

test('an account can move to a free phone number, and the old one can’t sign in any more', async () => {
  const OLD = '9876500001';
  const TAKEN = '9876500002';
  const NEW = '9876500003';
  // Goes through the phone login: ask for a code, confirm it with the code read from the server,
  // then sign in with the number as user, company and password. The result tells whether the login
  // reply has an account.
  const enter = async (number: string) => {
    await web(`/parentapp/otp?contact=${number}`);
    await web(`/parentapp/otp/confirm?contact=${number}&otp=${server.code(number)}`);
    return !!(await signIn({ user: number, company: number, password: number }))[1];
  };
  expect(await enter(OLD)).toBe(true);
  const change = async (number: string) => (await web(`/login/changeNo?corpId=${OLD}&contactNo=${number}`)).text;
  // The taken number goes first: its refusal must leave the account where it was, or the second
  // move would fail.
  expect([await change(TAKEN), await change(NEW)]).toEqual(['Already Exist', 'Updated Successfully']);
  // The token still belongs to the session opened under the old number, which the move has closed.
  expect((await web('/user/getUserDetails', {})).json()).toEqual({ error: 'Unauthorized' });
  expect([await enter(NEW), await enter(OLD)]).toEqual([true, false]);
});

test('a cash machine gets too warm for the limit that its company has set', async () => {
  await signIn(server.logins.find(({ user }) => user === 'cash.manager')!);
  const machines = async () =>
    Object.values<LiveVehicleRecord>((await web('/Dashboarddata/dashboard', {})).json().liveDatas);
  const { vin } = (await machines()).find(({ status }) => status === 'Good')!;
  // The list is sent as JSON text here, whereas the test of the cooled vehicle sends it as an
  // array. The route takes both.
  const allow = (max: string) => {
    const sensor = { sensor: 'TEMPERATURESENSOR1', name: 'Cabinet', min: '5', max, imei: 'TS1', latLng: '', status: 1 };
    return web('/simcard/updatetemp', { vin, tempVal: JSON.stringify([sensor]) });
  };
  const status = async () => (await machines()).find(machine => machine.vin === vin)!.status;
  const alerts = async () => {
    const day = { vin, fromDate: '2026-10-20 00:00:00', toDate: '2026-10-20 23:59:59' };
    return (await web('/alert/mobileAlert', { ...day, alertType: 'TEMPRATURESENSOR1' })).json().length;
  };
  expect(await alerts()).toBe(0);
  await allow('20');
  server.advance(60_000);
  // With a limit of 20 the status changes and one alert appears within the minute. Raising the
  // limit to 30 brings the status back to Good, but the count stays at 1, because the past alert
  // remains in the day's list.
  expect([await status(), await alerts()]).toEqual(['HighTemp', 1]);
  await allow('30');
  server.advance(60_000);
  expect([await status(), await alerts()]).toEqual(['Good', 1]);
});
