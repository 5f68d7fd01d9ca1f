import { afterEach, beforeEach, expect, test } from 'vitest';
import type { LiveVehicleRecord } from '../../src/app/interfaces/live';
import { createServer, type TrackingServer } from '../app';
import { NOW } from '../testing';

const HEALTHY = '865259216494020';
let server: TrackingServer;

beforeEach(async () => (server = await createServer({ clock: NOW })));
afterEach(() => server.close());

async function signIn(user: string) {
  const { password, company } = server.logins.find(login => login.user === user)!;
  let token = '';
  const call = async (path: string, body?: unknown) => {
    const headers = { authorization: `Bearer ${token}` };
    const sent = body ? { method: 'POST', body: JSON.stringify(body) } : {};
    const reply = await fetch(server.url + path, { headers, ...sent });
    return { status: reply.status, text: await reply.text() };
  };
  const login = await call('/fleettracking/login/company', { username: user, corpid: company, password });
  token = JSON.parse(login.text)[1].token;
  return call;
}

const window = { fromDate: '2026-10-20 00:00:00', toDate: '2026-10-20 23:59:59' };

test('support reads a device’s frames, which tell the vehicle’s track; others don’t', async () => {
  const support = await signIn('support.engineer');
  const frames = async (imei: string) => support('/fleettracking/report/loggingReport', { imei, ...window });
  const [, rows] = JSON.parse((await frames(HEALTHY)).text);
  expect(rows.length).toBeGreaterThan(1000);
  expect(rows.at(-1)).toEqual({
    eventTimeStamp: '2026-10-20 10:42:07',
    rawdata: expect.stringMatching(
      /^865259216494020,\$GPRMC,074207\.00,A,24\d\d\.\d{4},N,046\d\d\.\d{4},E,74\.5,,201026,,\*/,
    ),
  });
  const devices: string[] = JSON.parse((await support('/fleettracking/device/getDebuggingImei')).text);
  expect(JSON.parse((await frames(devices.at(-1)!)).text)[1]).toEqual([]);
  expect((await frames('865000000000000')).status).toBe(403);
  const manager = await signIn('fleet.manager');
  expect((await manager('/fleettracking/report/loggingReport', { imei: HEALTHY, ...window })).status).toBe(403);
});

test('the frames of a standing vehicle end with its last report', async () => {
  const support = await signIn('support.engineer');
  const { liveDatas } = JSON.parse((await support('/fleettracking/Dashboarddata/dashboard', {})).text);
  const live = Object.values<LiveVehicleRecord>(liveDatas).find(({ plateNo }) => plateNo.startsWith('HSD 6612'))!;
  const frames = await support('/fleettracking/report/loggingReport', { imei: live.imeiNo, ...window });
  expect(JSON.parse(frames.text)[1].at(-1).eventTimeStamp).toBe(live.timeStamp);
});

test('among the vehicles are devices with each kind of trouble', async () => {
  const manager = await signIn('fleet.manager');
  const { liveDatas } = JSON.parse((await manager('/fleettracking/Dashboarddata/dashboard', {})).text);
  const vins = Object.keys(liveDatas);
  const states = await Promise.all(
    vins.map(async vin => JSON.parse((await manager(`/Admin/api/diagnosis/centralregion/${vin}`)).text)),
  );
  const some = (fits: (state: Record<string, unknown>) => unknown) => states.some(fits);
  expect({
    healthy: some(state => state['gps'] && state['gsmSignalStrength'] && state['powerSupplyVoltage']),
    withoutPosition: some(state => !state['gps'] && state['gsmSignalStrength']),
    withoutSignal: some(state => state['gsmSignalStrength'] === 0),
    withoutPower: some(state => state['gps'] && !state['powerSupplyVoltage']),
  }).toEqual({
    healthy: true,
    withoutPosition: true,
    withoutSignal: true,
    withoutPower: true,
  });
  const device = async (vin: string) => JSON.parse((await manager(`/fleettracking/site/mobilealerts?vin=${vin}`)).text);
  expect(await device('CRL00022')).toMatchObject({ simNo: '' });
  const record = { companyId: 'centralregion', userId: 'fleet.manager', vin: vins[0] };
  const alarm = (push: object) => manager(`/Admin/api/PushNotification/${encodeURIComponent(JSON.stringify(push))}`);
  expect([(await alarm(record)).text, (await alarm({ ...record, vin: 'X' })).text]).toEqual(['send', 'failed']);
});
