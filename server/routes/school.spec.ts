/*
 * Runs the school's calls over HTTP against one real server whose clock the tests set themselves.
 * The server starts once and both users sign in before the first test, after which the helper call
 * sends each request with the token of the chosen user. Records are not reset between tests, only
 * the clock is, so several tests undo what they entered and the order of the tests matters. Many
 * checks read the live buses at a chosen moment to see what a change to trips or days does to
 * them.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import type { FleetSnapshot } from '../../src/app/interfaces/live';
import type {
  BroadcastSmsRow,
  BusStopRecord,
  ParentListRow,
  RouteTripRecord,
  StudentRecord,
} from '../../src/app/interfaces/school';
import { createServer, type TrackingServer } from '../app';
import { NOW } from '../testing';
import { datesBetween } from '../time';

/**
 * Sent along in the bodies of some requests; the handlers for closed days and broadcasts do not
 * read these two fields.
 */
const OWN = { companyId: 'cityschool', branchId: 'cityschool' };

let server: TrackingServer;
const tokens: Record<string, string> = {};
// The logins go through call as well, although no token is stored yet; the first one therefore
// carries "Bearer undefined", which the login has to tolerate.
beforeAll(async () => {
  server = await createServer({ clock: NOW });
  for (const username of ['school.office', 'bus.dispatcher']) {
    const { password } = server.logins.find(({ user }) => user === username)!;
    const [, { token }] = await call('/login/company', { corpid: 'cityschool', username, password });
    tokens[username] = token;
  }
});
afterAll(() => server.close());
// Several tests move the clock and leave it there, so each test starts again from the same moment.
beforeEach(() => server.setClock(NOW));

/** The answer, or the status if the request is refused. */
async function call(path: string, body?: object, { method = body ? 'POST' : 'GET', user = 'school.office' } = {}) {
  const headers = { authorization: `Bearer ${tokens[user]}` };
  // Without a body JSON.stringify gives undefined, and fetch then sends none, as a GET requires. A
  // body turns the default method into POST.
  const reply = await fetch(`${server.url}/fleettracking${path}`, { method, headers, body: JSON.stringify(body) });
  if (!reply.ok) return reply.status;
  const text = await reply.text();
  // Only text that begins like a list or an object is parsed. Bare words such as "deleted" or
  // "Success" are no JSON and come back as they are.
  return /^[[{]/.test(text) ? JSON.parse(text) : text;
}
/**
 * The empty object is there to make this a POST.
 */
const buses = async () => Object.values(((await call('/Dashboarddata/dashboard', {})) as FleetSnapshot).liveDatas);
const statuses = async () => (await buses()).map(({ status }) => status);

test('only the school’s own office can read the list of children', async () => {
  expect(await call('/student/getStudent?SchoolId=cityschool')).toHaveLength(900);
  expect(await call('/student/getStudent?SchoolId=centralregion')).toBe(403);
  expect(await call('/student/getStudent', undefined, { user: 'bus.dispatcher' })).toBe(403);
});

test('who has only the students adds classes, parents and tags for them, but changes and deletes none', async () => {
  const user = 'bus.dispatcher';
  const grant = (mainMenu: string) => call('/user/setUserMainMenu', { email: user, mainMenu }, { method: 'PUT' });
  await grant('["Student details"]');
  // The same row serves for parents and tags too, since those requests are to be refused for the
  // missing right, whatever their fields hold.
  const row = { classId: '12', sectionId: 'A' };
  expect(await call('/class/addClass', row, { user })).toEqual({ message: 'Added Successfully' });
  for (const path of ['/class/updateClass', '/parent/updateparent', '/tag/updateTag'])
    expect(await call(path, row, { user })).toBe(403);
  for (const path of ['/class/deleteClass', '/parent/deleteParent', '/tag/deletetag'])
    expect(await call(path, row, { user, method: 'DELETE' })).toBe(403);
  // With the menu of the classes the same deletion passes, and it also takes away the class added
  // above.
  await grant('["Class details"]');
  expect(await call('/class/deleteClass', row, { user, method: 'DELETE' })).toBe('deleted');
});

test('a bus stands at each stop at its time; in the late morning one is out, and on a holiday none', async () => {
  const stops: BusStopRecord[] = await call('/routetrip/getBusstop');
  const trips: RouteTripRecord[] = await call('/routetrip/getRoute');
  for (const { tripId, arrivalTime, latlng, stopName } of stops) {
    const { plateNo } = trips.find(trip => trip.tripId === tripId)!;
    // Arrival times are local times of day, so the offset of three hours is added to get the exact
    // moment.
    server.setClock(`2026-10-20T${arrivalTime}+03:00`);
    // The live plate begins with the trip's plate but may be longer, hence no comparison for
    // equality.
    const bus = (await buses()).find(bus => bus.plateNo.startsWith(plateNo))!;
    // The stop's name is on both sides so that a failure shows at which stop the bus was missing.
    expect({
      place: `${bus.latitude},${bus.longitude}`,
      speed: bus.speed,
      stopName,
    }).toEqual({
      place: latlng,
      speed: 0,
      stopName,
    });
  }
  server.setClock(NOW);
  expect((await statuses()).filter(status => status !== 'Stop')).toHaveLength(1);
  // No last day is sent; the reply shows that a range with just its first day is accepted.
  const holiday = { schoolDateType: 'Disable', fromDate: '2026-10-20', schoolDateReason: 'Storm' };
  expect(await call('/schoolEnableDisable/addschooldisabledate', holiday)).toBe('Success');
  expect(new Set(await statuses())).toEqual(new Set(['Stop']));
  // Relies on the new range having got id 8. The holiday must go, because later tests look at
  // buses on the same day.
  await call('/schoolEnableDisable/deleteschooldisabledate?id=8', OWN, { method: 'DELETE' });
});

test('a bus drives a trip that was added; the stop’s position is found by its name, and it moves with the trip', async () => {
  const [plateNo] = await call('/routetrip/getVehiclename');
  const [routetype] = await call('/routetrip/getRoutename');
  const trip = { plateNo, routetype, type: 'Drop Trip', tripName: 'Swimming' };
  const times = { tripStarttime: '17:00:00', tripEndtime: '18:00:00' };
  expect(await call('/routetrip/addroute', { ...trip, ...times })).toEqual({ message: 'Added Successfully' });
  const { tripId, tripStarttime, tripEndtime }: RouteTripRecord = (await call('/routetrip/getRoute')).at(-1);
  // The position is left empty on purpose: the server has to find it by the stop's name.
  const stop = { tripId, stopName: 'Al Malaz Bookshop', latlng: '' };
  // Midnight lies outside a trip from 17:00 to 18:00, so the server has to choose a time within
  // the trip itself.
  const untimed = { ...stop, arrivalTime: '00:00:00' };
  expect(await call('/routetrip/addBusstop', untimed)).toEqual({ message: 'Added Successfully' });
  const { stopPointId, arrivalTime }: BusStopRecord = (await call('/routetrip/getBusstop')).at(-1);
  // Times written as HH:MM:SS with leading zeros sort as text in the order of the day.
  expect(arrivalTime > tripStarttime && arrivalTime <= tripEndtime).toBe(true);
  // The stop with the chosen time goes first, so that the trip has a single stop, at 17:25.
  await call('/routetrip/deleteBusstop', { stopPointId }, { method: 'DELETE' });
  await call('/routetrip/addBusstop', { ...stop, arrivalTime: '17:25:00' });
  const { latlng } = (await call('/routetrip/getBusstop')).at(-1);
  // Half a minute after the arrival the bus still has to stand at the stop. The check below takes
  // the first live bus, so it relies on both lists beginning with the same vehicle.
  server.setClock('2026-10-20T17:25:30+03:00');
  const [bus] = await buses();
  expect(`${bus.latitude},${bus.longitude}`).toBe(latlng);

  // The start moves by 90 minutes, from 17:00 to 18:30, and the stop has to move with it, from
  // 17:25 to 18:55.
  const moved = { tripId, ...trip, tripStarttime: '18:30:00', tripEndtime: '19:30:00' };
  expect(await call('/routetrip/updateroute', moved)).toEqual({ message: 'Updated Successfully' });
  // The stop comes 25 minutes after the start, so a start at 19:10 would put it at 19:35, past the
  // end at 19:30.
  const tooLate = { ...moved, tripStarttime: '19:10:00' }; // the stop would come after the trip's end
  expect(await call('/routetrip/updateroute', tooLate)).not.toEqual({ message: 'Updated Successfully' });
  // Still the time from the first move: the refused update must leave the stop as it was.
  expect((await call('/routetrip/getBusstop')).at(-1).arrivalTime).toBe('18:55:00');
  expect(await call(`/routetrip/deleteRoute?tripid=${tripId}`, undefined, { method: 'DELETE' })).toBe('deleted');
});

test('what is entered today changes nothing of the days before; a deleted trip leaves its children', async () => {
  // Reads the odometers as they stood two days earlier, then sets the clock back to the usual
  // moment so that what follows is entered today.
  const earlier = async () => {
    server.setClock('2026-10-18T12:00:00+03:00');
    const odometers = (await buses()).map(({ odometer }) => odometer);
    server.setClock(NOW);
    return odometers;
  };
  const before = await earlier();
  const [plateNo] = await call('/routetrip/getVehiclename');
  const [routetype] = await call('/routetrip/getRoutename');
  const trip = { plateNo, routetype, type: 'Drop Trip', tripName: 'Chess', tripStarttime: '17:00:00' };
  await call('/routetrip/addroute', { ...trip, tripEndtime: '18:00:00' });
  const { tripId }: RouteTripRecord = (await call('/routetrip/getRoute')).at(-1);
  await call('/routetrip/addBusstop', { tripId, stopName: 'Al Malaz Bookshop', arrivalTime: '17:25:00' });
  expect(await earlier()).toEqual(before);

  // The first child serves as a pattern. Its stin is dropped and a free tag is taken, so that the
  // copy is a child of its own.
  const [{ stin: _, ...child }]: StudentRecord[] = await call('/student/getStudent');
  const [tagId] = await call('/tag/tagId');
  await call('/student/addStudent', { ...child, tagId, rollNo: '7001', parentName: '', dropTrip: 'Chess' });
  const added = async () => (await call('/student/getStudent')).at(-1);
  expect(await added()).toMatchObject({ rollNo: '7001', dropTrip: 'Chess' });
  // A child entered today must not be absent on any earlier day. On free days the report is empty
  // and the mode undefined, which passes too.
  for (const date of datesBetween('2026-08-25', '2026-10-20')) {
    const rows: { rollNo: string; mode: string }[] = await call('/report/attendenceReport', { date });
    expect(rows.find(({ rollNo }) => rollNo === '7001')?.mode).not.toBe('Absent');
  }
  await call(`/routetrip/deleteRoute?tripid=${tripId}`, undefined, { method: 'DELETE' });
  // Deleting the trip empties the child's dropTrip and leaves the pickup trip alone. The child
  // itself stays in the shared server for the tests after this one.
  expect(await added()).toMatchObject({ pickupTrip: child.pickupTrip, dropTrip: '' });
});

test('a bus that takes over another one’s trip at noon has not driven it in the morning', async () => {
  const odometers = async () => (await buses()).map(({ odometer }) => odometer);
  const before = await odometers();
  const trips: RouteTripRecord[] = await call('/routetrip/getRoute');
  const trip = trips.find(({ tripName }) => tripName === 'Route 3 morning')!;
  const plateNo = trips.find(({ tripName }) => tripName === 'Route 6 morning')!.plateNo;
  await call('/routetrip/updateroute', { ...trip, plateNo });
  // The morning trip is over at this moment, so the new plate must not add its distance to one bus
  // or take it from the other.
  expect(await odometers()).toEqual(before);
  // Gives the trip its old bus back for the later tests.
  await call('/routetrip/updateroute', trip);
});

// Each record clashes with one that the server starts with. The parent's case is an update,
// because there the number belongs to somebody else, and so the check accepts both wordings of a
// refusal.
test.each([
  ['class', '/class/addClass', { classId: '1', sectionId: 'A' }],
  ['tag', '/tag/addtag', { tagId: '4200000000', tagType: 'Card' }],
  ['parent’s number', '/parent/updateparent', { emailAddress: '0551000000', firstName: 'A', contactNo: '0551007919' }],
  ['gate device', '/gate/addGate', { gateName: 'New', location: 'West', deviceimei: '865200310001200' }],
])('refuses a %s that exists already', async (_, path, record) => {
  expect(await call(path, record)).toEqual({ message: expect.stringMatching(/^Not (added|updated)$/) });
});

test('a child keeps its parent, also when that one gets another name and number', async () => {
  const children = (): Promise<StudentRecord[]> => call('/student/getStudent');
  const [parent] = await call('/parent/parentdetails', {});
  const [{ parentName }] = await children();
  const contactNo = '0551000009';
  // The emailAddress is the key by which the parent is found, and it stays the same while name and
  // number change.
  const record = { contactNo, firstName: 'Salman', lastName: 'Al Harbi', emailAddress: '0551000000' };
  expect(parentName).toBe(`${parent.parentFsName} ${parent.parentLsName}`);
  expect(await call('/parent/updateparent', record)).toEqual({ message: 'Updated Successfully' });
  const theirs = (await children()).filter(child => child.parentName === 'Salman Al Harbi');
  // Both children show the new number, although only the parent's record was sent.
  expect(theirs.map(child => child.contactNo)).toEqual([contactNo, contactNo]);
});

test('a student form can be saved when another parent has got the same name meanwhile', async () => {
  const [child] = (await call('/student/getStudent')) as StudentRecord[];
  const parents: ParentListRow[] = await call('/parent/parentdetails', {});
  const [own, ...others] = parents;
  // A parent with another first name is needed, who then gets the name of the first child's parent
  // and keeps his own number.
  const { emailAddress, contactNo } = others.find(other => other.parentFsName !== own.parentFsName)!;
  const namesake = { emailAddress, contactNo, firstName: own.parentFsName, lastName: own.parentLsName };
  expect(await call('/parent/updateparent', namesake)).toEqual({ message: 'Updated Successfully' });
  // The form sends the parent by name, which now fits two people; saving must still work.
  expect(await call('/student/updateStudent', { ...child, rollNo: '99' })).toEqual({ message: 'Updated Successfully' });
  // The list tells the namesakes apart by putting the number after the name.
  expect(await call('/student/getParentname')).toContain(`${child.parentName} ${contactNo}`);
});

test('a parent who gets another number signs in with it and finds all; the old number shows nobody the family', async () => {
  // Asks for a code, reads it from the server instead of a message, and signs in with it. What
  // comes back is a function that fetches pages of the parent app within that session, or gives
  // the status if refused.
  const signIn = async (number: string) => {
    await call(`/parentapp/otp?contact=${number}`);
    const login = `/fleettracking/parentapp/login?parentId=${number}&otp=${server.code(number)}`;
    // Fetch in Node keeps no cookies, so the session's cookie is taken from the reply and sent by
    // hand.
    const cookie = (await fetch(server.url + login)).headers.get('set-cookie')!;
    return async (path: string) => {
      const reply = await fetch(`${server.url}/fleettracking/parentapp${path}`, { headers: { cookie } });
      return reply.ok ? reply.json() : reply.status;
    };
  };
  const alerts = '/getPreferences?key=ParentappAlerts';
  const old = server.parents[1];
  const contactNo = '0551000010';
  const before = await signIn(old);
  const children = await before('/dashboard');
  const messages = await before(alerts);
  // Makes sure there is something to find, since two empty lists would make the later comparison
  // worthless.
  expect([children.length, messages.length]).toEqual([1, 1]);

  const parent = { emailAddress: old, firstName: 'Nasser' };
  // This number has nine digits instead of ten and is refused, so the session is still open for
  // the next step.
  expect(await call('/parent/updateparent', { ...parent, contactNo: '055100001' })).toEqual({ message: 'Not updated' });
  await call('/parent/updateparent', { ...parent, contactNo });
  // The change of number closed the sessions of the old one.
  expect(await before('/dashboard')).toBe(401);
  const after = await signIn(contactNo);
  expect([await after('/dashboard'), await after(alerts)]).toEqual([children, messages]);

  // A new parent now takes over the old number and must find neither the children nor the messages
  // of the earlier one.
  await call('/parent/addparent', { parentContactNo: old, parentFname: 'Salma' });
  const other = await signIn(old);
  expect([await other('/dashboard'), await other(alerts)]).toEqual([[], []]);
});

test('a broadcast goes to the parents along its route and stands in the log', async () => {
  const log = (): Promise<BroadcastSmsRow[]> => call('/report/getbrodcastSms');
  const before = await log();
  const [routeName] = await call('/routetrip/getRoutename');
  const sms = { ...OWN, routeName, tripType: 'Drop Trip', message: 'Early today' };
  expect(await call('/report/broadcastsms', sms)).toBe('Success');
  // New entries stand at the front of the log, so cutting off as many rows as there were before
  // leaves the fresh ones. The log must not be empty at first, as slice(0, -0) gives nothing.
  const fresh = (await log()).slice(0, -before.length);
  expect(new Set(fresh.map(({ msg }) => msg))).toEqual(new Set(['Early today']));
  // The bounds show that the message went to a part of the 900 children's parents and not to all.
  expect(fresh.length).toBeGreaterThan(20);
  expect(fresh.length).toBeLessThan(100);
  expect(await call('/report/broadcastsms', { ...sms, routeName: 'Nowhere' })).toBe('Failure');
});

test('the rights that every user gets do not include the children’s data', async () => {
  const catalogue = await call('/global/getUserFeutures?companyId=cityschool&userId=bus.dispatcher');
  expect(catalogue.default).not.toContain('Student details');
  // The right is still on offer in the school's group, so it can be granted, but not everybody has
  // it.
  expect(catalogue.School).toHaveProperty(['Student details']);
});
