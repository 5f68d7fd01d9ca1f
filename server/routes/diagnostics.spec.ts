/*
 * Checks what can be learned about devices: the raw frames that support may read, and the state
 * that a fleet's manager sees. Expected values are worked out from the same simulated world that
 * the server uses, at the same moment, and are then compared with its answers. This works because
 * the server's clock is fixed at the start of each test. One test moves the clock to a moment at
 * which a device has no position.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { createServer, type TrackingServer } from '../app';
import { FLEET, momentWith, NOW } from '../testing';
import { record, track } from '../world';

let server: TrackingServer;

beforeEach(async () => (server = await createServer({ clock: NOW })));
afterEach(() => server.close());

/**
 * Signs in by user name and returns a function that makes calls with that user's token.
 */
async function signIn(user: string) {
  const { password, company } = server.logins.find(login => login.user === user)!;
  // The login goes through the same function with an empty token. The token is filled in
  // afterwards, and later calls pick it up.
  let token = '';
  const call = async (path: string, body?: unknown) => {
    const headers = { authorization: `Bearer ${token}` };
    // Without a body the call is a GET, with one a POST.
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
  const now = new Date(NOW);
  // A moving vehicle is needed, since a speed of zero wouldn't show whether the conversion to
  // knots works.
  const driving = FLEET.find(asset => record(asset, now).speed)!;
  const { imeiNo } = driving;
  const { timeStamp, speed = 0 } = record(driving, now);
  const [, rows] = JSON.parse((await frames(imeiNo)).text);
  // There must be one frame per point of the track since midnight. The window has no time zone, so
  // the offset +03:00 is given here to mean the same midnight.
  expect(rows).toHaveLength(track(driving, new Date('2026-10-20T00:00:00+03:00'), now, true).length);
  const { eventTimeStamp, rawdata } = rows.at(-1);
  expect(eventTimeStamp).toBe(timeStamp);
  // Frames give the speed in knots, and one knot is 1.852 km/h: 80 km/h becomes "43.2".
  const knots = (speed / 1.852).toFixed(1);
  // The start of the frame, field by field. Its time is in UTC, three hours behind local time, and
  // the date 201026 is 20 October 2026. Positions are degrees followed by minutes, so 24 and 046
  // are the degrees.
  const parts = [
    imeiNo,
    '$GPRMC',
    /0742\d\d\.00/,
    'A',
    /24\d\d\.\d{4}/,
    'N',
    /046\d\d\.\d{4}/,
    'E',
    knots,
    '',
    '201026',
  ];
  // The limit on the split drops the fields after the date. A text needs to be contained in its
  // field, a pattern needs to match it.
  rawdata.split(',', parts.length).forEach((part: string, i: number) => expect(part).toMatch(parts[i]));
  const devices: string[] = JSON.parse((await support('/fleettracking/device/getDebuggingImei')).text);
  // A device without frames gives an empty list, while an IMEI that support can't read gives 403.
  expect(JSON.parse((await frames(devices.at(-1)!)).text)[1]).toEqual([]);
  expect((await frames('865000000000000')).status).toBe(403);
  const manager = await signIn('fleet.manager');
  // The IMEI is the one that worked for support, so the refusal is due to the manager's role.
  expect((await manager('/fleettracking/report/loggingReport', { imei: imeiNo, ...window })).status).toBe(403);
});

test('the frames of a standing vehicle end with its last report', async () => {
  const support = await signIn('support.engineer');
  const live = FLEET.map(asset => record(asset, new Date(NOW))).find(({ status }) => status === 'Stop')!;
  const frames = await support('/fleettracking/report/loggingReport', { imei: live.imeiNo, ...window });
  expect(JSON.parse(frames.text)[1].at(-1).eventTimeStamp).toBe(live.timeStamp);
});

test('among the vehicles are devices with each kind of trouble', async () => {
  const manager = await signIn('fleet.manager');
  // Moves the clock to a moment at which some vehicle reports latitude 0, which is how a device
  // without a position shows up.
  server.setClock(momentWith(({ latitude }) => latitude === 0));
  const { liveDatas } = JSON.parse((await manager('/fleettracking/Dashboarddata/dashboard', {})).text);
  const vins = Object.keys(liveDatas);
  const states = await Promise.all(
    vins.map(async vin => JSON.parse((await manager(`/Admin/api/diagnosis/centralregion/${vin}`)).text)),
  );
  // One vehicle of each kind is enough, and it doesn't matter which one has the trouble.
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
  // The same alarm succeeds for a vehicle of the fleet and fails for an id that doesn't exist.
  expect([(await alarm(record)).text, (await alarm({ ...record, vin: 'X' })).text]).toEqual(['send', 'failed']);
});
