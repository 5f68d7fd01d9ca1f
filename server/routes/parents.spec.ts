/*
 * Tests what parents can reach, over HTTP and a WebSocket, on one server that all tests share. The
 * cookie and the cards of the first parent are fetched once, and call sends that cookie unless it
 * gets another. The tests depend on their order: the one for the socket logs the parent out and
 * has to renew the cookie, and the last one deletes a bus that the earlier ones need.
 */
import { once } from 'node:events';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import type { LiveSocketRequest } from '../../src/app/interfaces/live';
import type { MonthAttendance, RouteTimelineRecord, StudentCardRecord } from '../../src/app/interfaces/parent';
import type { RouteTripRecord } from '../../src/app/interfaces/school';
import { createServer, type TrackingServer } from '../app';
import { NOW, signIn as signInUser } from '../testing';

let server: TrackingServer;
let cookie = '';
let cards: StudentCardRecord[];
beforeAll(async () => {
  server = await createServer({ clock: NOW });
  cookie = await signIn(server.parents[0]);
  // This needs the cookie from the step before, because call reads it as its default.
  cards = await call(`/parentapp/dashboard?parentId=${server.parents[0]}`);
});
afterAll(() => server.close());
// The number of school days and the stops already passed depend on the time, so each test starts
// at the same moment.
beforeEach(() => server.setClock(NOW));

/** The answer, or the status if the request is refused. */
async function call(path: string, body?: object, cookies = cookie) {
  const headers = { authorization: 'Bearer ', cookie: cookies };
  // An empty object counts as a body too, so passing {} sends a POST.
  const method = body ? 'POST' : 'GET';
  const reply = await fetch(`${server.url}/fleettracking${path}`, { method, headers, body: JSON.stringify(body) });
  // A refused request gives a number instead of data, which lets a test compare the result
  // directly with 401 or 403.
  if (!reply.ok) return reply.status;
  const text = await reply.text();
  return /^[[{]/.test(text) ? JSON.parse(text) : text;
}

async function signIn(number: string, code?: string) {
  // The code has to be requested before it can be read from the server. The empty cookie is passed
  // explicitly, since undefined would select the first parent's.
  await call(`/parentapp/otp?contact=${number}`, undefined, '');
  const otp = code ?? server.code(number);
  const reply = await fetch(`${server.url}/fleettracking/parentapp/login?parentId=${number}&otp=${otp}`);
  // Only the name and value before the first semicolon are sent back later. A refused login sets
  // no cookie and gives an empty text.
  return reply.headers.get('set-cookie')?.split(';')[0] ?? '';
}

test('only a parent of the school gets in, and only with the code', async () => {
  expect(await call(`/parentapp/checkUser?parentId=${server.parents[0]}`)).toEqual({ message: 'Available' });
  expect(await call('/parentapp/checkUser?parentId=0550000000')).toEqual({ message: 'Not available' });
  // The first number is unknown, the second belongs to a parent but comes with a wrong code.
  expect([await signIn('0550000000'), await signIn(server.parents[1], 'none')]).toEqual(['', '']);
  expect(await call(`/parentapp/dashboard?parentId=${server.parents[0]}`, undefined, '')).toBe(401);
});

test('the first parent has two children on two routes, and one of their buses is out', async () => {
  expect(cards).toHaveLength(2);
  expect(cards[0].routesDatas).toContainEqual({ name: 'On the bus', value: 'current' });
  const routes: RouteTimelineRecord[] = await call(`/parentapp/routeMap?parentId=${server.parents[0]}`);
  expect(routes.map(({ routeName }) => routeName)).toEqual(cards.map(({ routeName }) => routeName));
  const passed = routes.map(({ routesDatas }) => routesDatas.filter(stop => stop.crossedStatus === 'crossed').length);
  expect(passed).toEqual([expect.any(Number), 0]);
  expect(passed[0]).toBeGreaterThan(0);
  expect(routes[0].routesDatas.at(-1)).toMatchObject({
    distanceTravelled: expect.stringMatching(/^\d+\.\d km$/),
    approximateReachTime: expect.stringMatching(/min$/),
  });
});

test('one parent has a child who never missed a day, another has no child', async () => {
  expect(await call('/parentapp/dashboard', undefined, await signIn(server.parents.at(-1)!))).toEqual([]);
  const always = [];
  // Looks at up to 59 parents after the first and skips those with several children. A number is
  // kept only if the lists of absences are empty in all three months.
  for (const number of server.parents.slice(1, 60)) {
    const own = await signIn(number);
    const [child, ...others]: StudentCardRecord[] = await call('/parentapp/dashboard', undefined, own);
    if (others.length) continue;
    const months = ['2026-08', '2026-09', '2026-10'].map(month =>
      call(`/parentapp/attendance?stin=${child.stin}&period=${month}`, undefined, own),
    );
    if ((await Promise.all(months)).every(({ absent }) => !absent.length)) always.push(number);
  }
  expect(always).not.toEqual([]);
});

test('attendance follows the days of the school, and both of its answers agree', async () => {
  const month: MonthAttendance = await call(`/parentapp/attendance?stin=${cards[1].stin}&period=2026-10`);
  expect(month.holiday).toEqual(['2026-10-11', '2026-10-12']);
  // The month begins on a Thursday and is counted up to the 20th. With school from Sunday to
  // Thursday, its weeks give 1 + 5 + 3 + 3 = 12 days, as two days of the third week are holidays.
  expect([...month.present, ...month.absent]).toHaveLength(12);
  expect([...month.present, ...month.absent].sort().at(-1)).toBe('2026-10-20');
  expect(await call(`/parentapp/attendanceReport?stin=${cards[1].stin}`)).toMatchObject({
    present: month.present.length,
    absent: month.absent.length,
  });
});

test('a tab whose cookie was replaced by another parent’s has to sign in again', async () => {
  expect(await call('/parentapp/dashboard?parentId=0550000000')).toBe(401);
});

test.each([
  ['another child', '/parentapp/attendance?stin=10003&period=2026-10'],
  ['another bus', '/parentapp/routes?vin=BUS00009'],
  ['the track of another bus', '/device/trackhistory?vehicleNo=BUS00009'],
  ['the school’s lists', '/student/getStudent'],
  ['the fleet', '/Dashboarddata/dashboard', {}],
])('a parent does not see %s', async (_, path, body?: object) => expect(await call(path, body)).toBe(403));

test('a parent follows the own bus on the live socket, and nothing else', async () => {
  const [number] = server.parents;
  const socket = new WebSocket(`${server.url}/Admin/livetrackingendpoint`, { headers: { cookie } });
  await once(socket, 'open');
  const frames: string[][] = [];
  socket.on('message', data => frames.push(Object.keys(JSON.parse(String(data)).liveDatas)));
  const request = { companyID: number, branchID: number, emailId: number, delay: 1 };
  const ask = (more: Partial<LiveSocketRequest>) => socket.send(JSON.stringify({ ...request, ...more }));
  // The own bus is requested last, after the whole dashboard and a bus of somebody else, so that
  // frames for the first two would show up among those collected.
  ask({ mode: 'dashboardData' });
  ask({ mode: 'liveTrackConnect', dashboardVin: 'BUS00009' });
  ask({ mode: 'liveTrackConnect', dashboardVin: cards[0].dashboardVin });
  await expect.poll(() => frames.length).toBeGreaterThan(0);
  expect(new Set(frames.flat())).toEqual(new Set([cards[0].dashboardVin]));

  // another tab ends its session, which belongs to a different parent
  await call('/login/logOut', { userId: server.parents[1] });
  // The session has survived the logout, as that named another parent. The next logout names the
  // right one, and ends both the session and the socket.
  expect(await call('/parentapp/about')).toMatchObject({ schoolName: 'City School' });
  await call('/login/logOut', { userId: number });
  expect(await call('/parentapp/about')).toBe(401);
  await once(socket, 'close');
  // The old cookie is worthless now, and the following test needs a session.
  cookie = await signIn(number);
});

test('a child whose bus was deleted has none, until the school sends another one', async () => {
  const office = await signInUser(server, 'school.office');
  // The vehicle's id has to come from the cards fetched at the start, since the dashboard no
  // longer names it once the bus is deleted.
  const [{ dashboardVin: vin, routeName }] = cards;
  await office.text('/VehicleController/delvehdetails', [{ companyID: 'cityschool', vin }]);
  const [child, other]: StudentCardRecord[] = await call('/parentapp/dashboard');
  expect(child).toMatchObject({ dashboardVin: '', driverName: '', routesDatas: [] });
  expect(other).toEqual(cards[1]);
  const routes: RouteTimelineRecord[] = await call('/parentapp/routeMap');
  // The two answers treat a missing bus differently: the child keeps a card with empty fields, but
  // its route disappears from the map.
  expect(routes.map(route => route.routeName)).toEqual([other.routeName]);

  const trips: RouteTripRecord[] = await office.json('/routetrip/getRoute');
  const [plateNo] = await office.json('/routetrip/getVehiclename');
  // All trips of the child's route get the first plate on offer, which is that of the sibling's
  // bus, as the final check shows.
  for (const trip of trips.filter(({ routetype }) => routetype === routeName))
    await office.text('/routetrip/updateroute', { ...trip, plateNo });
  expect((await call('/parentapp/dashboard'))[0]).toMatchObject({ routeName, dashboardVin: other.dashboardVin });
});
