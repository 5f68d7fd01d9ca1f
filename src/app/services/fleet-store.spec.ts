/*
 * Drives `FleetStore` from its two sources, the snapshot that is asked for over HTTP and the
 * frames of a live socket, both faked and answered by hand. `start` signs in and creates the
 * store; after that a test sends answers and frames, moves the fake clock and reads the store's
 * signals. Much depends on the order and the seconds between these steps, as the store has to
 * decide which source is newer, when a silent feed is opened again and when the user is told of a
 * failure.
 */
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { effect } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { storageVariable } from '../../environments/environment';
import type { LiveVehicleRecord } from '../interfaces/live';
import { FleetStore } from './fleet-store';
import { Pauses } from './pauses';
import { Notifications } from './shell/notifications';
import { type Session } from './session';
import { stored } from './stored';
import { FakeSocket } from './testing/fake-socket';
import { signIn } from './testing/sign-in';

/**
 * The store gives the odometer back as 7.5, which shows that a record has passed through its
 * conversion.
 */
const record = (vin: string, status = 'Stop', more = {}) =>
  ({ vin, status, odometer: 7500, ...more }) as LiveVehicleRecord;
/**
 * The numbers in `statusCount` are fixed and often don't fit the records. For two stopped vehicles
 * the store still has to say Stop 2, Total 2, so it must count by itself.
 */
const full = (...records: LiveVehicleRecord[]) => ({
  liveDatas: Object.fromEntries(records.map(one => [one.vin, one])),
  statusCount: { Stop: 1, Total: 1 },
});
/**
 * In a socket frame, the null tells a change from a whole fleet: a change is merged into the
 * vehicles held, a whole fleet replaces them.
 */
const delta = (...records: LiveVehicleRecord[]) => ({ ...full(...records), statusCount: null });

let session: Session;
let store: FleetStore;
let http: HttpTestingController;
/**
 * `match` also takes the requests out of the queue. A second call therefore finds only newer ones,
 * and some tests call this just to drop what the login has asked for.
 */
const snapshots = () => http.match(call => call.url.endsWith('/Dashboarddata/dashboard'));

function start(details = {}, company?: string) {
  TestBed.configureTestingModule({ providers: [provideHttpClientTesting()] });
  http = TestBed.inject(HttpTestingController);
  session = signIn(details, company);
  store = TestBed.inject(FleetStore);
  // Runs the waiting effects, so that a test finds the first connection and the first request
  // right after `start`.
  TestBed.tick();
}
beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-10-20T07:42:07Z') });
  FakeSocket.install();
});
afterEach(async () => {
  // The session ends while clock and socket are still fake, and the tick lets the store react by
  // closing its feed. With the real ones back first, a timer left over could reach into the next
  // test.
  await session.forget();
  TestBed.tick();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('a login opens one live connection, and the fleet is loaded', () => {
  start();
  expect(FakeSocket.all).toHaveLength(1);
  // The counts are there before any vehicle has arrived, so a status bar has numbers while the
  // fleet is loading.
  expect([store.state(), store.counts()]).toEqual(['loading', { Running: 2, Stop: 1, Total: 3 }]);

  const [snapshot] = snapshots();
  expect(snapshot.request.body).toEqual({
    companyID: 'centralregion',
    branchID: 'centralregion',
    emailId: 'demo',
    Check: 'false',
    entryPoint: 'RIR',
    dashboardMode: 'mobile',
  });
  snapshot.flush(full(record('a'), record('b')));
  expect([store.state(), store.counts()]).toEqual(['ready', { Stop: 2, Total: 2 }]);

  const frames: unknown[] = [];
  store.frames.subscribe(frame => frames.push(frame));
  // Of two stopped vehicles, b turns idle: Stop falls from 2 to 1 and Idle becomes 1. The total
  // stays 2, since a change does not add x, which the fleet does not hold.
  FakeSocket.last.open().tell(delta(record('b', 'Idle'), record('x')));
  expect(store.counts()).toEqual({ Stop: 1, Total: 2, Idle: 1 });
  expect(store.vehicle('b')).toMatchObject({ status: 'Idle', odometer: 7.5 });
  expect(store.vehicle('a')?.odometer).toBe(7.5);
  // Code that still reads `storageVariable` must find the same vehicles there, under both names.
  expect(Object.values(storageVariable.upDatedJsonData?.liveDatas ?? {})).toEqual(store.list());
  expect(storageVariable.dashboardData).toBe(storageVariable.upDatedJsonData);
  expect(frames).toHaveLength(1);

  FakeSocket.last.tell(full(record('b')));
  expect(store.list().map(({ vin }) => vin)).toEqual(['b']);
});

test('frames without vehicles do not change the fleet', () => {
  start();
  // A change alone is no fleet: the state stays "loading" until a whole one comes.
  FakeSocket.last.open().tell(delta(record('a')));
  expect(store.state()).toBe('loading');
  FakeSocket.last.tell(full(record('a')));
  const held = store.list();
  for (const frame of [null, 5, {}, { liveDatas: null }, { liveDatas: { a: null } }, delta(), { alerts: [] }])
    FakeSocket.last.tell(frame as never);
  // `toBe` asks for the very same array. An equal copy would make all that depends on the list run
  // again for nothing.
  expect(store.list()).toBe(held);
});

test('entries that are no vehicles are left out of the fleet', () => {
  start();
  // Unlike a socket frame, a snapshot is the whole fleet even when its `statusCount` is null.
  snapshots()[0].flush({ liveDatas: { a: record('a'), b: 'text', c: null, d: 7 }, statusCount: null });
  expect([store.state(), store.counts()]).toEqual(['ready', { Stop: 1, Total: 1 }]);
});

test('a damaged request for live data does not keep the fleet away', () => {
  start();
  stored('dashboardWebSocketData').set({} as never);
  TestBed.tick();
  snapshots()
    .at(-1)!
    .flush(full(record('a')));
  expect(store.list()).toHaveLength(1);
});

test('a call that was refused because the login had expired is repeated once with the new one', () => {
  start();
  vi.spyOn(console, 'error').mockReturnValue();
  // The token changes while the call is under way, as if another call had renewed the login. That
  // is what earns the repetition; the second refusal finds a new token too, but ends in "failed".
  // With an unchanged token, as in the next test, the first refusal is already final.
  const refuse = (token: string) => {
    const [asked] = snapshots();
    storageVariable.authentication = token;
    asked.flush('', { status: 500, statusText: '' });
  };
  refuse('new');
  expect([store.state(), FakeSocket.all.length]).toEqual(['loading', 2]);
  refuse('newer');
  expect({
    state: store.state(),
    sockets: FakeSocket.all.length,
    snapshots: snapshots().length,
  }).toEqual({
    state: 'failed',
    sockets: 2,
    snapshots: 0,
  });
});

test('a failed snapshot only counts as a failure if there is no fleet yet', () => {
  start();
  vi.spyOn(console, 'error').mockReturnValue();
  snapshots()[0].flush('', { status: 500, statusText: '' });
  expect(store.state()).toBe('failed');
  store.refresh();
  expect(store.state()).toBe('loading');
  snapshots()[0].flush(full(record('a')));
  store.refresh();
  // An answer without vehicles is a failure too, but the fleet from before stays and so does
  // "ready".
  snapshots()[0].flush({});
  expect([store.state(), store.list().length]).toEqual(['ready', 1]);
});

test('after a click on "Retry", the old data stays marked as old until newer data comes', () => {
  start();
  FakeSocket.last.open().tell(full(record('a')));
  vi.advanceTimersByTime(120_000);
  expect(store.live().state).toBe('failed');
  store.refresh();
  expect(store.live().state).toBe('failed');
  snapshots()
    .at(-1)!
    .flush(full(record('a')));
  expect(store.live().state).toBe('ready');
});

test('a server that never answers has failed after a minute', () => {
  start();
  FakeSocket.last.open();
  vi.advanceTimersByTime(59_000);
  expect(store.state()).toBe('loading');
  vi.advanceTimersByTime(1000);
  expect([store.state(), store.live().state]).toEqual(['failed', 'failed']);
  // An answer that comes after the minute is still taken and ends the failure.
  snapshots()
    .at(-1)!
    .flush(full(record('a')));
  expect([store.state(), store.live().state]).toEqual(['ready', 'ready']);
});

test('a vehicle that parks while the whole fleet is on its way stays parked', () => {
  start();
  const at = (timeStamp: string, status: string) => full(record('a', status, { timeStamp }));
  FakeSocket.last.open().tell(at('2026-10-20 10:41:00', 'Running'));
  // Drops the request of the login, so that the next call finds that of `refresh` first.
  snapshots();
  store.refresh();
  FakeSocket.last.tell({ ...at('2026-10-20 10:42:00', 'Stop'), statusCount: null });
  // The snapshot is the later answer but holds the older record, from 10:41 against 10:42. The
  // time stamp decides, not the order of arrival.
  snapshots()[0].flush(at('2026-10-20 10:41:00', 'Running'));
  expect([store.vehicle('a')?.status, store.counts()]).toEqual(['Stop', { Stop: 1, Total: 1, Running: 0 }]);
});

test('screens are told after three minutes of silence, but not while a parked fleet says little', () => {
  start();
  const { ended } = TestBed.inject(Pauses);
  FakeSocket.last.open().tell(full(record('a')));
  for (const [seconds, pauses] of [
    [179, 0],
    [180, 1],
    [60, 1],
  ]) {
    // The silence is measured from the last message, even one without vehicles: 179 seconds end in
    // no pause, the next 180 in one, and 60 more add none. `open` is needed each time, because a
    // quiet connection has been replaced meanwhile.
    vi.advanceTimersByTime(seconds * 1000);
    FakeSocket.last.open().tell(delta());
    expect(ended.value).toBe(pauses);
  }
});

test('a socket that the server has refused asks at once, so that the user learns of the end of the session', () => {
  start();
  FakeSocket.last.open().tell(full(record('a')));
  snapshots();
  FakeSocket.last.refuse();
  expect(snapshots()).toHaveLength(1);
  expect(FakeSocket.all).toHaveLength(1);
});

test.each([
  ['an error', () => FakeSocket.last.end(false)],
  ['a clean close', () => FakeSocket.last.end(true)],
  ['the last frame', () => FakeSocket.last.tell(delta())],
])('a minute after %s the feed is opened again, with the followed vehicle', (_what, happens) => {
  start();
  // Nothing can be sent before the connection is open. The wish is kept, and sent again on each
  // new connection after the request for the fleet.
  store.follow({ vin: 'a', make: 'M1' });
  FakeSocket.last.open();
  happens();
  vi.advanceTimersByTime(59_000);
  expect(FakeSocket.all).toHaveLength(1);
  vi.advanceTimersByTime(1000);
  expect(FakeSocket.all).toHaveLength(2);
  expect(FakeSocket.last.open().modes).toEqual(['dashboardData', 'liveTrackConnect a']);
});

test.each([
  ['the background', () => document.dispatchEvent(new Event('pause'))],
  ['closing the page', () => dispatchEvent(new Event('pagehide'))],
])('%s ends the feed, and coming back opens it', (_what, leave) => {
  start();
  FakeSocket.last.open();
  store.follow({ vin: 'a' });
  leave();
  // The server is told to stop following before the socket closes; afterwards nothing could be
  // sent.
  expect(FakeSocket.last.modes.at(-1)).toBe('liveTrackDisConnect a');
  expect(FakeSocket.last.closed).toBe(true);
  // Ten minutes pass without a new connection, so the timer that reopens a silent feed has to rest
  // as well.
  vi.advanceTimersByTime(600_000);
  expect(FakeSocket.all).toHaveLength(1);
  document.dispatchEvent(new Event('resume'));
  expect(FakeSocket.last.open().modes).toEqual(['dashboardData', 'liveTrackConnect a']);
});

test('a page that shows all vehicles asks for them again, at most once a minute, because colleagues add and delete some', () => {
  start();
  store.catchUp();
  FakeSocket.last.open().tell(full(record('a')));
  store.catchUp();
  vi.advanceTimersByTime(50_000);
  // This frame keeps the connection, which would be opened anew after 60 seconds without a
  // message. It does not put off the next request: 50 and 10 seconds make up the minute since the
  // whole fleet came.
  FakeSocket.last.tell(delta(record('a', 'Idle'), record('b')));
  vi.advanceTimersByTime(10_000);
  expect([FakeSocket.last.modes, store.list().map(({ vin }) => vin)]).toEqual([['dashboardData'], ['a']]);

  store.catchUp();
  store.catchUp(); // before the answer has come
  expect(FakeSocket.last.modes).toEqual(['dashboardData', 'dashboardData']);
  FakeSocket.last.tell(full(record('b')));
  store.catchUp();
  expect([FakeSocket.last.modes.length, store.list().map(({ vin }) => vin)]).toEqual([2, ['b']]);
});

test('a page that opens while a new connection does, as after a pause, does not ask for all vehicles twice', () => {
  start();
  FakeSocket.last.open().tell(full(record('a')));
  vi.advanceTimersByTime(60_000); // without a message: the connection is opened anew
  expect(FakeSocket.all).toHaveLength(2);
  // The new connection is not open yet and asks for the fleet by itself once it is.
  store.catchUp();
  expect(FakeSocket.last.open().modes).toEqual(['dashboardData']);
});

test('after a vehicle was added, the live connection is asked for all vehicles again', () => {
  start();
  snapshots()[0].flush(full(record('a')));
  FakeSocket.last.open();
  store.refresh();
  // The same vehicles as before give no reason to ask. Only the unknown b in the next answer does.
  snapshots()[0].flush(full(record('a')));
  expect(FakeSocket.last.modes).toEqual(['dashboardData']);
  store.refresh();
  snapshots()[0].flush(full(record('a'), record('b')));
  expect(FakeSocket.last.modes).toEqual(['dashboardData', 'dashboardData']);
});

test('only the vehicle of the newest request is followed, and ending an older request does not stop that', () => {
  start({ applicationSettings: '{"liveTrackingDelay":5,"liveTrackingDisconnect":30}' });
  // `follow` gets no more than an id below; the store adds make, model and IMEI from this record.
  FakeSocket.last.open().tell(full(record('b', 'Stop', { make: 'M1', model: 'FMB920', imeiNo: '86' })));
  const endOlder = store.follow({ vin: 'a' });
  const end = store.follow({ vin: 'b' });
  // Following b has already ended a, so this sends nothing. The same holds for the second `end`
  // below.
  endOlder();
  expect(FakeSocket.last.modes.slice(1)).toEqual(['liveTrackConnect a', 'liveTrackDisConnect a', 'liveTrackConnect b']);
  expect(FakeSocket.last.sent.at(-1)).toMatchObject({ make: 'M1', model: 'FMB920', ImeiNo: '86', delay: 5 });
  end();
  end();
  expect(FakeSocket.last.modes.slice(4)).toEqual(['liveTrackDisConnect b', 'dashboardData']);
  expect(FakeSocket.last.sent.at(-2)).toMatchObject({ delay: 30, defaultInterval: 30 });
});

test.each([
  [30, 30],
  ['30', '30'],
  [0, 5],
  ['0', 5],
  ['', 5],
  [undefined, 5],
])('a vehicle that is left with a delay of %j reports again after %j', (liveTrackingDisconnect, delay) => {
  // Zero, as a number or a text, and an empty text count as not set, and the delay of 5 is used
  // instead. A filled text such as '30' is passed on as it is.
  start({ applicationSettings: JSON.stringify({ liveTrackingDelay: 5, liveTrackingDisconnect }) });
  FakeSocket.last.open();
  store.follow({ vin: 'a' })();
  expect(FakeSocket.last.sent.at(-2)).toMatchObject({ mode: 'liveTrackDisConnect', delay, defaultInterval: delay });
});

test('an effect that follows a vehicle does not run again with each frame', () => {
  start();
  FakeSocket.last.open().tell(full(record('a')));
  let runs = 0;
  TestBed.runInInjectionContext(() =>
    effect(() => {
      runs++;
      // `follow` looks into the fleet. If the effect came to depend on that, each frame would
      // start it again and send further requests.
      store.follow({ vin: 'a' });
      store.refresh();
    }),
  );
  TestBed.tick();
  FakeSocket.last.tell(delta(record('a', 'Idle')));
  TestBed.tick();
  expect(runs).toBe(1);
});

test('the end of a session closes the feed and empties the fleet', async () => {
  start();
  FakeSocket.last.open().tell(full(record('a')));
  await session.forget();
  TestBed.tick();
  expect({
    list: store.list(),
    counts: store.counts(),
    closed: FakeSocket.last.closed,
  }).toEqual({
    list: [],
    counts: {},
    closed: true,
  });
  vi.advanceTimersByTime(600_000);
  // Neither the clock nor a return to the app may open a feed without a session.
  document.dispatchEvent(new Event('resume'));
  expect(FakeSocket.all).toHaveLength(1);
});

test('an engine has the same status, whether the snapshot or the socket answers last', () => {
  start({ entryPoint: 'DRAVO' });
  // The record says Idle, but its engine speed makes it count as Running. Both sources have to
  // apply this, or the status would change with whichever answers last.
  const generator = () => record('a', 'Idle', { subject: '{"engineSpeed":1500}' });
  const running = { Stop: 0, Total: 1, Running: 1 };
  snapshots()[0].flush(full(generator()));
  expect(store.counts()).toEqual(running);
  FakeSocket.last.open().tell(full(generator()));
  expect(store.counts()).toEqual(running);
});

test('a company with that setting is notified once about a vehicle that has stopped reporting', () => {
  const told = vi.spyOn(Notifications.prototype, 'desktopNotification').mockReturnValue();
  start({}, 'zov');
  const machines = () =>
    full(
      record('a', 'Running', { timeStamp: '2026-10-20 10:37:00' }),
      record('b', 'Stop', { timeStamp: '2026-10-20 10:42:07' }),
    );
  FakeSocket.last.open();
  // The same silence comes twice but is told once. Vehicle a is 5 minutes and 7 seconds behind b,
  // which has only just reported.
  for (const _ of [1, 2]) {
    FakeSocket.last.tell(machines());
    expect(store.counts()).toEqual({ Stop: 1, Total: 2, 'No Transmission': 1 });
    vi.advanceTimersByTime(30_000);
  }
  expect(told).toHaveBeenCalledOnce();
  expect(store.vehicle('a')?.odometer).toBe(7.5);

  FakeSocket.last.tell(delta(record('a', 'Running', { timeStamp: '2026-10-20 10:43:00' })));
  expect(store.vehicle('a')?.status).toBe('Running');
  // One notice was given before. Since then a has reported again, which makes a second notice for
  // it possible, and b falls silent for the first time: three in all.
  vi.advanceTimersByTime(330_000);
  expect(told).toHaveBeenCalledTimes(3); // each of the two has gone quiet since
});

test('a parent has no fleet, and only gets live data of the followed bus', () => {
  start();
  const number = '0551000000';
  session.open('parent', { company: number, user: number });
  TestBed.tick();
  // Drops what the first login has asked for, so that the last check sees only requests made for
  // the parent.
  snapshots();
  const before = FakeSocket.all.length;

  const end = store.follow({ vin: 'bus' } as LiveVehicleRecord);
  const request = { mode: 'liveTrackConnect', dashboardVin: 'bus', delay: 10, companyID: number, emailId: number };
  // Exactly one message: a parent's connection does not ask for the whole fleet.
  expect(FakeSocket.last.open().sent).toEqual([expect.objectContaining(request)]);
  FakeSocket.last.tell(delta(record('bus', 'Running')));
  expect([store.vehicle('bus')?.status, store.live().state]).toEqual(['Running', 'ready']);

  const calls = () => http.match(call => call.url.endsWith(`/parentapp/dashboard?parentId=${number}`)).length;
  expect(calls()).toBe(0);
  vi.advanceTimersByTime(60_000);
  // Two connections since the parent signed in: one for `follow`, and one after the silent minute.
  expect([FakeSocket.all.length - before, store.live().state]).toEqual([2, 'failed']);
  expect(calls(), 'to learn whether the login has ended').toBe(1);
  FakeSocket.last.open().tell(delta(record('bus', 'Stop')));
  expect([store.vehicle('bus')?.status, store.live().state]).toEqual(['Stop', 'ready']);

  end();
  // With nobody followed, the feed stays closed: two minutes bring no third connection.
  vi.advanceTimersByTime(120_000);
  expect([FakeSocket.all.length - before, FakeSocket.last.closed]).toEqual([2, true]);
  expect(snapshots()).toEqual([]);
});
