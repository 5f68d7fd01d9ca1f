import { afterEach, beforeEach, expect, test } from 'vitest';
import WebSocket from 'ws';
import type { LiveSocketReply, LiveVehicleRecord } from '../src/app/interfaces/live';
import { createServer, type TrackingServer } from './app';
import { FLEET, NOW, signInDealer } from './testing';

let server: TrackingServer;
let token = '';

beforeEach(async () => {
  server = await createServer({ clock: NOW });
});
afterEach(() => server.close());

async function call(path: string, body?: unknown, bearer = token, method = body ? 'POST' : 'GET') {
  const headers = { authorization: `Bearer ${bearer}` };
  const reply = await fetch(server.url + path, { method, headers, body: body ? JSON.stringify(body) : undefined });
  const text = await reply.text();
  return { status: reply.status, text, json: () => JSON.parse(text) };
}
const web = (path: string, ...rest: [unknown?, string?, string?]) => call(`/fleettracking${path}`, ...rest);

async function signIn({ user, company, password } = server.logins[0]) {
  const reply = (await web('/login/company', { username: user, corpid: company, password })).json();
  token = reply[1]?.token ?? '';
  return reply;
}

test('a login returns the counts and the settings; with a wrong password, it returns neither', async () => {
  const [{ Total, ...counts }, details] = await signIn();
  const states = Object.values(counts).filter(count => typeof count === 'number');
  expect(states.reduce((sum, count) => sum + count)).toBe(Total);
  expect(JSON.parse(details.mainmenu)).toContain('Grid view');
  expect(await signIn({ ...server.logins[0], password: 'guess' })).toHaveLength(1);
});

test('only users who are signed in get answers, and only about their own company', async () => {
  await signIn();
  const snapshot = (companyID: string) => web('/Dashboarddata/dashboard', { companyID });
  expect((await snapshot('centralregion')).json().statusCount.Total).toBe(FLEET.length);
  expect((await snapshot('ZOV')).status).toBe(403);
  server.expire();
  const expired = await snapshot('centralregion');
  expect([expired.status, expired.json()]).toEqual([401, { error: 'Unauthorized' }]);
});

/** Opens a live socket, and returns its frames one by one. */
function listen(mode: string, more = {}, origin?: string) {
  const socket = new WebSocket(`${server.url.replace('http', 'ws')}/Admin/livetrackingendpoint`, { origin });
  socket.on('error', () => {});
  const frames: LiveSocketReply[] = [];
  let wake = () => {};
  socket.on('message', data => {
    frames.push(JSON.parse(String(data)));
    wake();
  });
  const { company, user } = server.logins[0];
  const ask = (mode: string, more = {}) =>
    socket.send(JSON.stringify({ companyID: company, branchID: company, emailId: user, mode, ...more }));
  socket.on('open', () => ask(mode, more));
  const next = async () => {
    if (!frames.length) await new Promise<void>(resolve => (wake = resolve));
    return frames.shift()!;
  };
  return { ask, next, closed: new Promise(resolve => socket.on('close', resolve)) };
}

test('the live socket sends the fleet, then what has changed, and follows a vehicle on request', async () => {
  await signIn();
  const feed = listen('dashboardData');
  const full = await feed.next();
  expect(full.statusCount?.['Total']).toBe(FLEET.length);

  server.advance(10_000);
  const delta = await feed.next();
  const moved = Object.keys(delta.liveDatas!);
  expect(delta.statusCount).toBeNull();
  expect(moved.length).toBeGreaterThan(100);
  expect(moved.length).toBeLessThan(FLEET.length);

  feed.ask('liveTrackConnect', { dashboardVin: moved[0], delay: 1 });
  for (const _ of [1, 2]) expect(Object.keys((await feed.next()).liveDatas!)).toEqual([moved[0]]);
});

test('the live socket tells at once what changes about a vehicle that reports nothing itself', async () => {
  await signIn();
  const feed = listen('dashboardData');
  const { liveDatas } = await feed.next();
  const { vin } = Object.values(liveDatas!).find(({ status }) => status === 'Yet_to_transmit')!;
  await (await signInDealer(server)).json('/global/getSuspendedVehicle', { vin, subscribe: 'false' });
  expect((await feed.next()).liveDatas).toMatchObject({ [vin]: { warrantyExpiry: true } });
});

test('the live socket refuses a user who has not signed in', async () => {
  expect(await listen('dashboardData').closed).toBe(1008);
});

test('the live socket ends with the login, and serves no page of another site', async () => {
  await signIn();
  const feed = listen('dashboardData', {}, server.url);
  await feed.next();
  expect(await listen('dashboardData', {}, 'http://elsewhere.example.com').closed).toBe(1006);
  await web('/login/logOut', {});
  server.advance(10_000);
  expect(await feed.closed).toBe(1008);
});

test('all answers agree on the hours until the next maintenance', async () => {
  await signIn();
  const fleet = async () =>
    Object.values<LiveVehicleRecord>((await web('/Dashboarddata/dashboard', {})).json().liveDatas);
  const count = async (vin: string) =>
    (await web(`/site/get/Schedulemaintenance?vin=${vin}`)).json()[0]?.timeToNextMaintenance;
  for (const { vin, preventiveMaintenance } of (await fleet()).slice(0, 12)) {
    const hours = preventiveMaintenance === undefined ? undefined : String(Math.trunc(+preventiveMaintenance / 60));
    expect(await count(vin)).toBe(hours);
  }
  const [{ vin, preventivedue, totalRuntime }] = await fleet();
  const reset = async (reading: number) => {
    const request = { vin, currenttime: String(reading), reset: preventivedue![0] };
    return (await call('/fleettracking/device/resetpreventiveMaintenance', request, token, 'PUT')).text;
  };
  const meter = Number(totalRuntime);
  expect(await reset(meter)).toContain('persisted');
  expect([(await fleet())[0].preventiveMaintenance, await count(vin)]).toEqual([15_000, '250']);
  // the maintenance may have been 50 hours ago, but not in the future
  await reset(meter - 3000);
  expect(await reset(meter + 60)).toContain('failed');
  expect([(await fleet())[0].preventiveMaintenance, await count(vin)]).toEqual([12_000, '200']);
});

test('other requests are answered while a long report is made', async () => {
  await signIn();
  const done: string[] = [];
  const ask = (what: string, call: Promise<unknown>) => call.then(() => done.push(what));
  const long = ask('long', web('/alert/mobileAlert', { vin: 'All', fromDate: '2026-10-01', toDate: '2026-10-20' }));
  await new Promise(resolve => setTimeout(resolve, 50));
  await Promise.all([long, ask('short', web('/login/test'))]);
  expect(done).toEqual(['short', 'long']);
});

test('a command needs the password, and its result appears in the live data', async () => {
  await signIn();
  const feed = listen('dashboardData');
  const vehicle = Object.values((await feed.next()).liveDatas!).find(({ status }) => status === 'Running')!;
  const { imeiNo, make, model } = vehicle;
  const command = (pass: string) =>
    call('/Admin/api/device/command', { imeiNo, manufacturer: make, model, command: 'setdigout 1', pass });

  expect((await command('guess')).text).toBe('Invalid password');
  expect((await command(server.logins[0].password)).text).toContain('DOUT1:');
  expect((await feed.next()).liveDatas![vehicle.vin].lockstatus).toBe(1);
});

test('vehicles are hired out to another company for a year, unless that one is barred', async () => {
  await signIn();
  const [vin] = Object.keys((await web('/Dashboarddata/dashboard', {})).json().liveDatas);
  const hire = async (companyName: string) =>
    (await web('/company/savehiringCompanyeData', { companyName, vin: [vin], companyID: 'centralregion' })).text;
  expect([await hire('Red Sea Transport'), await hire('Barred Trading')]).toEqual(['success', 'failure']);
  const list = async () => (await web('/company/getHiringCompanyAndGrid')).text;
  expect(await list()).toContain('Red Sea Transport');
  server.advance(366 * 24 * 3_600_000);
  await signIn();
  expect(await list()).not.toContain('Red Sea Transport');
});

test('a share link opens its own vehicle and nothing else', async () => {
  await signIn();
  const { company, user, password } = server.logins[0];
  const view = (await web('/authenticatebyuser', { companyname: company, username: user, password })).json().token;
  const [vin, other] = Object.keys((await web('/Dashboarddata/dashboard', {})).json().liveDatas);
  const record = (vin: string) => web(`/device/live/json/${company}/assets/${vin}`, undefined, view);
  expect((await record(vin)).status).toBe(403);

  const fullURL = `http://site/#/trackhistory/${vin}/2026-10-20T08:00:00#2026-10-20T09:00:00/RIR/${company}/${view}`;
  const { shortURL } = (await web('/device/trackApigenerate', { fullURL })).json();
  expect((await web(`/device/trackGetFullApi/${shortURL}`, undefined, '')).json()).toEqual({ fullURL });
  expect((await web('/device/trackGetFullApi/unknown', undefined, '')).json()).toEqual({ fullURL: 'Error' });

  const seen = (await record(vin)).json();
  expect([seen.vin, seen.operatorName]).toEqual([vin, undefined]);
  expect(seen.timeStamp <= '2026-10-20 09:00:00').toBe(true);
  expect((await record(other)).status).toBe(403);
  expect((await web('/Dashboarddata/dashboard', {}, view)).status).toBe(403);

  const day = `vehicleNo=${vin}&fromDate=2026-10-20&fromtime=00:00:00&totime=23:59:59`;
  const { routeGeometry } = (await web(`/device/trackhistory?${day}`, undefined, view)).json();
  const times = routeGeometry.map(({ timeStamp }: { timeStamp: string }) => timeStamp.slice(11));
  expect([times[0] >= '08:00:00 AM', times.at(-1) <= '09:00:00 AM']).toEqual([true, true]);
  const zones = (await web(`/Alert/GeozoneDatas?data=${company}`, undefined, view)).json();
  expect(Object.keys(zones.Freeform ?? {})).toEqual(['11-freeForm']);
});

test('a forgotten password is replaced only with the code that was sent', async () => {
  const { company: corpid, user: username } = server.logins[0];
  const change = { companyId: corpid, userName: username, userPassword: 'a new one' };
  await web('/login/company/branch/user/forgetpassword', { corpid, username });
  const confirm = (otp = '') => web('/login/company/branch/user/forgetpassword/confirm', { corpid, username, otp });

  expect((await confirm('none')).json()).toEqual({ message: 'refused' });
  expect((await web('/user/set/userdetail', change)).text).not.toBe('successfully Updated');
  expect((await confirm(server.code(`${username}@${corpid}`))).json()).toEqual({ message: 'confirmed' });
  expect((await web('/user/set/userdetail', change)).text).toBe('successfully Updated');
  expect(await signIn({ ...server.logins[0], password: 'a new one' })).toHaveLength(2);
});

test('a phone number signs in with its code, and renews with its old token', async () => {
  const number = server.logins.find(({ phone }) => phone)!;
  expect(await signIn(number)).toHaveLength(1);
  await web(`/parentapp/otp?contact=${number.user}`);
  await web(`/parentapp/otp/confirm?contact=${number.user}&otp=${server.code(number.user)}`);
  expect(await signIn(number)).toHaveLength(2);
  server.expire();
  expect(await signIn(number)).toHaveLength(2);
  token = '';
  expect(await signIn(number)).toHaveLength(1);
});

test('after a restart of the app, a phone needs no new code until its user signs out', async () => {
  const { user } = server.logins.find(({ phone }) => phone)!;
  await web(`/parentapp/otp?contact=${user}`);
  await web(`/parentapp/otp/confirm?contact=${user}&otp=${server.code(user)}`);
  let cookie = '';
  const start = async () => {
    const body = JSON.stringify({ username: user, corpid: user, password: user, platform: 'mobile' });
    const reply = await fetch(`${server.url}/fleettracking/login/company`, {
      method: 'POST',
      headers: { cookie },
      body,
    });
    cookie = reply.headers.get('set-cookie') ?? cookie;
    return (await reply.json())[1]?.token;
  };
  await start();
  server.expire();
  token = await start();
  expect(token).toBeTruthy();
  await web('/login/logOut', { userId: user });
  expect(await start()).toBeUndefined();
});

test('a trip marked by hand is measured, ended and deleted', async () => {
  await signIn();
  const vin = Object.keys((await web('/Dashboarddata/dashboard', {})).json().liveDatas)[3];
  const running = async () => (await web(`/report/get/tripStart?vin=${vin}`)).json();
  const trip = {
    vin,
    tripStarttime: '2026-10-20 0:5:3',
    tripEndtime: null,
    idle: null,
    running: null,
    status: 'active',
  };

  expect((await web('/report/add/tripsummary', trip)).json()).toEqual({ message: 'Added Successfully' });
  const [{ id, ...started }] = await running();
  const [{ odometer }] = (await web(`/device/new/odometerdetails?vin=${vin}`)).json().odometer;
  expect(started).toMatchObject({ tripStartTime: '2026-10-20 00:05:03', status: 'active', odometer });
  await web('/report/update/tripsummary', { ...trip, id, tripEndtime: '20/10/2026 9:7:3' });
  expect(await running()).toEqual([]);
  const [ended] = (await web(`/report/get/tripEnd?vin=${vin}`)).json();
  expect(ended).toMatchObject({ id, tripEndTime: '2026-10-20 09:07:03' });
  const gone = await web(`/report/delete/tripsummary?id=${id}`, undefined, token, 'DELETE');
  expect(gone.json()).toEqual({ message: 'Deleted Successfully' });
});

test('tests can read the requests that came in, and make calls fail', async () => {
  await signIn();
  server.fail('/fleettracking/alert/getAlertConfig', { status: 500, body: { error: 'down' } });
  server.fail('/fleettracking/login/test', { cut: true });
  expect((await web('/alert/getAlertConfig', { companyId: 'centralregion' })).status).toBe(500);
  expect((await web('/alert/getAlertConfig', { companyId: 'centralregion' })).status).toBe(200);
  await expect(web('/login/test')).rejects.toThrow();
  expect((await web('/login/test')).text).toBe('["Hi Web....!"]');
  expect(server.requests.at(-4)).toMatchObject({
    path: '/fleettracking/alert/getAlertConfig',
    body: { companyId: 'centralregion' },
  });
});

test('a device is listed with its vehicle and SIM card, and can only be deleted while no vehicle has it', async () => {
  await signIn();
  const devices = async () => (await web('/DCFramework/getDeviceDetails?compId=centralregion')).json();
  const [held] = await devices();
  const { simNo, imeiNo } = (await web(`/site/mobilealerts?vin=${await snapshotVin()}`)).json();
  expect(held).toMatchObject({ 'IMEI Number': imeiNo, 'SIM Card Number': simNo });
  const free = (await devices()).find((device: Record<string, string>) => !device['Plate Number']);
  const remove = (device: Record<string, string>) =>
    web('/DCFramework/deleteDeviceDetails', { IMEIno: device['IMEI Number'], compnyID: 'centralregion' });
  expect([(await remove(held)).status, (await remove(free)).status]).toEqual([409, 200]);
  expect((await remove({ 'IMEI Number': free['IMEI Number'] })).status).toBe(409);
});

test('a changed device stays in its vehicle, which shows the new values', async () => {
  await signIn();
  const vin = await snapshotVin();
  const devices = async () => (await web('/DCFramework/getDeviceDetails?compId=centralregion')).json();
  const before = await devices();
  const [{ simCardNo: simNo }] = (await web('/DCFramework/getUnusedSimCard?compId=centralregion')).json();
  const change = async (device: Record<string, string>, record: object) => {
    const own = { IMEINo: device['IMEI Number'], ManufacturerName: device['Manufacturer'], Model: 'TK003', simNo };
    return (await web('/DCFramework/getEditDeviceDetails', { ...own, ...record })).text;
  };
  const renamed = (device: Record<string, string>) =>
    change(device, { IMEINo: '123', simNo: '', oldValue: JSON.stringify({ IMEINo: device['IMEI Number'] }) });
  expect(await change(before[0], { simNo: '7' })).toContain('error'); // there is no such SIM card
  expect(await change(before[0], {})).toContain('updated');
  expect((await web(`/site/mobilealerts?vin=${vin}`)).json()).toMatchObject({ model: 'TK003', simNo });
  expect(await change(before[1], {})).toContain('error'); // the SIM card is in the first device now
  expect(await renamed(before[0])).toContain('error');
  expect(await renamed(before.at(-1))).toContain('updated');
  expect((await devices()).length).toBe(before.length);
});

const snapshotVin = async () =>
  Object.keys((await web('/Dashboarddata/dashboard', { companyID: 'centralregion' })).json().liveDatas)[0];
