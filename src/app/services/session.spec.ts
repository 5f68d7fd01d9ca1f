/*
 * Takes a session from login to logout, on a desktop and on a phone, with the page, the secure
 * store and the platform replaced by fakes. `start` builds new services, while browser storage,
 * the `secrets` map and the variables of the environment module outlive them; starting twice thus
 * imitates a phone that is started again. `signIn` puts a demo login in place, and requests wait
 * in the testing backend until a test flushes them. Each test begins signed in on a desktop, and
 * the session is forgotten afterwards so that no login leaks into the next test.
 */
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { app, languageInitializer, storageVariable } from '../../environments/environment';
import type { LiveVehicleRecord } from '../interfaces/live';
import { AppPlatform } from './platform/platform';
import { SecureStore } from './platform/secure-store';
import { PAGE, Session } from './session';
import { SessionRenewal } from './sessions/session-renewal';
import { stored } from './stored';
import { fakeLoginReply, signIn } from './testing/sign-in';

const page = { href: '', origin: '', hash: '#/tabs', reload: vi.fn() };
const secrets = new Map<string, string>();
const store = {
  get: async (name: string) => secrets.get(name) ?? null,
  set: async (name: string, value: string) => void secrets.set(name, value),
  remove: async (name: string) => void secrets.delete(name),
};
/**
 * Lets pending promise chains run on, so that a request sent after some awaits is there to be
 * found. It needs real timers: under fake ones it would wait until somebody advances the clock.
 */
const turn = () => new Promise(resolve => setTimeout(resolve));

let session: Session;
let http: HttpTestingController;

/** Starts the app, without a login. */
function start(phone = false) {
  // A testing module that has already injected something can no longer be configured, and several
  // tests start the app a second time.
  TestBed.resetTestingModule();
  TestBed.configureTestingModule({
    providers: [
      provideHttpClientTesting(),
      { provide: PAGE, useValue: page },
      { provide: SecureStore, useValue: store },
      { provide: AppPlatform, useValue: { phone, login: phone ? 'mobile' : 'desktop' } },
    ],
  });
  http = TestBed.inject(HttpTestingController);
  session = TestBed.inject(Session);
}
beforeEach(() => {
  start();
  signIn();
});
afterEach(async () => {
  await session.forget();
  vi.clearAllMocks();
});

test('a login sets up what every screen reads', () => {
  expect({
    company: session.company(),
    user: session.user(),
    active: session.active(),
  }).toEqual({
    company: 'centralregion',
    user: 'demo',
    active: true,
  });
  expect(session.menu()).toEqual(['Dashboard', 'Log out']);
  expect(session.cardMenu()).toEqual({ ASSETS: ['Detail View'] });
  expect(session.settings().liveTrackingDelay).toBe(5);
  expect(session.inputs()).toEqual({ V1: [{ ioname: 'Door', IO: 1 }] });
  // The counts are the first part of the login reply without `staticIODatas`, so the sensors do
  // not pass for a status.
  expect(session.counts()).toEqual({ Running: 2, Stop: 1, Total: 3 });
  expect(app.entryPoint).toBe('RIR');
  expect(session.fleetRequest()).toEqual({
    companyID: 'centralregion',
    branchID: 'centralregion',
    emailId: 'demo',
    Check: false,
    entryPoint: 'RIR',
    pollingDuration: 10,
    mode: 'dashboardData',
    dashboardVin: '',
    defaultInterval: 5,
    make: '',
    model: '',
    delay: 5,
    ImeiNo: '',
    timeDelayImplement: '',
  });
});

test('neither token nor password reaches the storage, and a missing member leaves no trace', () => {
  const kept = JSON.stringify({ ...localStorage, ...sessionStorage });
  expect(kept).not.toContain('token-1');
  expect(kept).not.toContain('secret');
  expect(kept).not.toContain('undefined');
  // The password goes to the secure store only for a fleet's user on a phone; this is a desktop,
  // so it stays in memory.
  expect(secrets.size).toBe(0);
  expect(localStorage.getItem('mapAllowed')).toBeNull();
  expect(localStorage.getItem('corpId')).toBe('centralregion');
});

test('nothing of the last customer is left at a login, even if the page before has not removed it', () => {
  session.choose({ vin: 'V1' } as LiveVehicleRecord);
  storageVariable.comboReports = { alerts: 'Towed' };
  // Clearing by a list of known names would miss this entry. A login empties storage with
  // `theirs`, whoever wrote it.
  localStorage.setItem('written by nobody we know', 'x');
  signIn({}, 'fieldforce');
  expect([session.vehicle(), storageVariable.comboReports]).toEqual([null, undefined]);
  expect(Object.keys(localStorage)).not.toContain('written by nobody we know');
});

describe('somebody else signs in in another tab of this browser', () => {
  // Writes straight to the browser's storage, past this tab's signals. The tab still holds
  // centralregion and demo, while storage already names fieldforce and supervisor.
  beforeEach(() => {
    localStorage.clear();
    localStorage.setItem('corpId', 'fieldforce');
    localStorage.setItem('userName', 'supervisor');
    secrets.set('password', JSON.stringify({ company: 'fieldforce', user: 'supervisor', password: 'theirs' }));
  });

  test('this tab keeps its own password, and leaves their storage alone', async () => {
    expect(await session.password()).toBe('secret');
    session.choose({ vin: 'V1' } as LiveVehicleRecord);
    expect([session.vehicle()?.vin, localStorage.getItem('selectedVin')]).toEqual(['V1', null]);
    localStorage.setItem('commandsData', 'theirs');
    expect(stored('PhoneNumber')()).toBe('');
  });

  test('a logout in this tab does not delete the other user’s data', async () => {
    // Unlike a login, `forget` empties without `theirs`: entries that now belong to the other
    // login, and their one kept password, have to stay.
    await session.forget();
    expect([localStorage.getItem('corpId'), secrets.size]).toEqual(['fieldforce', 1]);
  });

  test('on a phone, the app does not sign in again after a logout', async () => {
    localStorage.setItem('login', 'true');
    await session.end({ silent: true });
    stored('corpId').set('fieldforce'); // as the page reads them when it has loaded anew
    stored('userName').set('supervisor');
    stored('login').set('true');
    // The other user's entries alone would make this phone look remembered. Only the `left` mark,
    // which the logout set for this tab, prevents it; the next login removes the mark.
    expect([session.remembered(), sessionStorage.getItem('left')]).toEqual([false, 'true']);
    signIn();
    expect(stored('left')()).toBe('');
  });
});

test('leaving tells the server with the token, then forgets the customer and loads the page anew', async () => {
  const seen: unknown[] = [];
  // Records the token at the moment the farewell runs, which proves that it still counted then.
  session.onEnd(async () => seen.push(storageVariable.authentication));
  session.choose({ vin: 'V1' } as LiveVehicleRecord);
  storageVariable.groupAndVin = [{ vin: 'V1', plateNo: 'P', Group: null }];
  languageInitializer.selectedLang = 'ar';
  const number = session.number();

  const end = session.end();
  // A second call gets the promise of the first. Were it to start a logout of its own, `expectOne`
  // below would find two notices.
  void session.end();
  await turn();
  const notice = http.expectOne(call => call.url.endsWith('/login/logOut'));
  expect(notice.request.headers.get('Authorization')).toBe('Bearer token-1');
  expect(notice.request.body).toEqual({
    userId: 'demo',
    branchId: 'centralregion',
    companyId: 'centralregion',
    role: 'CompanyAdmin',
    macIp: '',
  });
  expect(page.reload).not.toHaveBeenCalled();
  notice.flush('Success');
  await end;

  expect(seen).toEqual(['token-1']);
  expect(page.reload).toHaveBeenCalledOnce();
  expect({
    active: session.active(),
    company: session.company(),
    vehicle: session.vehicle(),
  }).toEqual({
    active: false,
    company: '',
    vehicle: null,
  });
  expect(storageVariable.groupAndVin).toBeUndefined();
  expect(session.number()).toBeGreaterThan(number);
  // Storage ends up empty, and the tab keeps just the language and the `left` mark. There was no
  // message for the login page, so no `farewell` entry remains.
  expect([Object.keys(localStorage), secrets.size]).toEqual([[], 0]);
  expect({ ...sessionStorage }).toEqual({ language: 'ar', left: 'true' });
  // The language lives in a module variable that no new testing module resets.
  languageInitializer.selectedLang = 'en';
});

test.each([
  ['is done', 0, (end: () => void) => end()],
  ['takes too long', 2000, () => undefined],
])('the notice, which ends the token, waits for what needs one, until that %s', async (_what, ms, finish) => {
  vi.useFakeTimers();
  let end!: () => void;
  // This farewell stays pending until the test calls `end`; in the second case nobody does, and
  // only the time limit moves the logout on.
  session.onEnd(() => new Promise<void>(resolve => (end = resolve)));
  void session.end();
  await vi.advanceTimersByTimeAsync(0);
  http.expectNone(() => true);
  finish(end);
  // The farewells get 2000 ms of the 3000 ms for the whole goodbye, so at least 1000 ms are left
  // for the notice even when they use up their time.
  await vi.advanceTimersByTimeAsync(ms);
  http.expectOne(call => call.url.endsWith('/login/logOut')).flush('Success');
  vi.useRealTimers();
});

// None of these has a `companyID` equal to the session's company, which is the test for a usable
// copy. The request is then built again from the login's details and settings, and must equal the
// one made at the login.
test.each(['', '"text"', '{"mode":"dashboardData"}'])('a request for live data kept as %j is made anew', kept => {
  const request = session.fleetRequest();
  stored('dashboardWebSocketData').set(kept && JSON.parse(kept));
  expect(session.fleetRequest()).toEqual(request);
});

test('a change that ends the session sends no logout, and the login page can show a message', async () => {
  const farewell = vi.fn(async () => undefined);
  session.onEnd(farewell);
  // `silent` skips the whole goodbye, the registered farewells as well as the notice. The message
  // is kept in the tab's session storage, which survives the reload.
  await session.end({ silent: true, says: ['Success', 'Done'] });
  http.expectNone(() => true);
  expect([farewell.mock.calls.length, page.reload.mock.calls.length]).toEqual([0, 1]);
  expect(sessionStorage['farewell']).toBe('["Success","Done"]');
});

test('the login page opens even if the server does not answer', async () => {
  vi.useFakeTimers();
  const end = session.end();
  // The notice is never flushed, so the limit of 3000 ms is all that lets the logout go on.
  await vi.advanceTimersByTimeAsync(3000);
  vi.useRealTimers();
  await end;
  expect(page.reload).toHaveBeenCalledOnce();
});

test('a phone whose app is closed during the goodbye does not sign in again', async () => {
  start(true);
  signIn();
  expect(session.remembered()).toBe(true);
  const end = session.end();
  // Looked at without an await in between: the logout clears `login` before its first wait, so an
  // app closed at any later moment already finds it gone.
  expect([session.remembered(), localStorage.getItem('login')]).toEqual([false, null]);
  await turn();
  http.expectOne(call => call.url.endsWith('/login/logOut')).flush('Success');
  await end;
});

test('a share link sees nothing of a login that this device keeps', () => {
  // This flag makes the tab a shared one. From then on, the session's values come from the link
  // instead of from what is stored.
  stored('seprateLogin').set('true');
  session.visit('view-token', 'linked');
  expect({
    company: session.company(),
    user: session.user(),
    active: session.active(),
  }).toEqual({
    company: 'linked',
    user: '',
    active: true,
  });
  expect({
    menu: session.menu(),
    details: session.details(),
    fleetRequest: session.fleetRequest(),
  }).toEqual({
    menu: [],
    details: {},
    fleetRequest: null,
  });
  // The stored login is only hidden from the visitor, not removed. The chosen vehicle likewise
  // stays in memory and never reaches storage.
  expect(localStorage.getItem('corpId')).toBe('centralregion');

  session.choose({ vin: 'V1' } as LiveVehicleRecord);
  expect([session.vehicle()?.vin, localStorage.getItem('selectedVin')]).toEqual(['V1', null]);
});

describe('a phone that was started again', () => {
  let renewal: SessionRenewal;
  beforeEach(() => {
    start(true);
    signIn();
    // The second start drops the services, and with them the password in memory; only the copy in
    // the secure store is left to sign in with.
    start(true);
    // The token is a module variable that the new start does not empty, so a real restart has to
    // be imitated by hand.
    storageVariable.authentication = '';
    renewal = TestBed.inject(SessionRenewal);
  });
  const login = async () => {
    await turn();
    return http.expectOne(call => call.url.endsWith('/login/company'));
  };

  test('signs in with the kept credentials before anything opens', async () => {
    // Two screens may ask at the same time. Both wait for one login request, as `expectOne` in
    // `login` would fail on two.
    const admitted = [renewal.admit(), renewal.admit()];
    const call = await login();
    expect(call.request.body).toEqual({
      username: 'demo',
      password: 'secret',
      corpid: 'centralregion',
      loginMode: 'mobile',
      entryPoint: 'RIR',
      appsetting: 'rir_mobile',
      platform: 'mobile',
    });
    call.flush(fakeLoginReply({ token: 'token-2', mainmenu: '["Alerts"]' }));
    expect(await Promise.all(admitted)).toEqual([true, true]);
    expect(storageVariable.authentication).toBe('token-2');
    expect(session.menu()).toEqual(['Alerts']); // rights may have changed since
  });

  test("never sends a name with somebody else's password", async () => {
    // The kept password names its company and user. As they differ from those of the session,
    // there is nothing to sign in with, and `admit` refuses without asking the server.
    secrets.set('password', JSON.stringify({ company: 'fieldforce', user: 'supervisor', password: 'theirs' }));
    expect(await renewal.admit()).toBe(false);
    http.expectNone(call => call.url.endsWith('/login/company'));
  });

  test('goes to the login page, says why, and forgets, when it is refused', async () => {
    const admitted = renewal.admit();
    // A refusal here is an ordinary reply with status 200 whose list holds an `error`. It ends the
    // session, unlike the bare status 403 in the next test.
    (await login()).flush([{ error: 'Invalid' }]);
    expect(await admitted).toBe(false);
    expect(sessionStorage['farewell']).toContain('Session Expried!');
    expect([session.user(), secrets.size]).toEqual(['', 0]);
  });

  test('stays signed in if a gateway answers with status 403', async () => {
    const admitted = renewal.admit();
    (await login()).flush({ message: 'Forbidden' }, { status: 403, statusText: '' });
    expect(await admitted).toBe(true);
    expect([session.user(), secrets.size]).toEqual(['demo', 1]);
  });

  test('opens without a connection, and signs in once it is back', async () => {
    const admitted = renewal.admit();
    (await login()).error(new ProgressEvent('offline'));
    expect(await admitted).toBe(true);
    // The phone is still without a token, but a second screen opens at once and sends no further
    // login.
    expect(await renewal.admit()).toBe(true);
    http.expectNone(() => true);
    // The browser's own event for a returning connection starts the login that failed before.
    dispatchEvent(new Event('online'));
    (await login()).flush(fakeLoginReply({ token: 'token-3' }));
    await turn();
    expect(session.active()).toBe(true);
  });

  test('waits ten seconds for a server without an answer, and asks it again in a minute', async () => {
    vi.useFakeTimers();
    const admitted = renewal.admit();
    await vi.advanceTimersByTimeAsync(10_000);
    expect(await admitted).toBe(true);
    await vi.advanceTimersByTimeAsync(60_000);
    vi.useRealTimers();
    // Neither request was taken from the backend earlier, so `match` returns both: the one given
    // up after ten seconds and the one sent a minute later.
    expect(http.match(call => call.url.endsWith('/login/company'))).toHaveLength(2);
  });
});

test('without a new token, the old one is not used again', async () => {
  // A desktop login is not remembered. Setting this by hand lets the session be renewed as on a
  // phone, while `token-1` is still present.
  stored('login').set('true');
  const renewal = TestBed.inject(SessionRenewal);
  const refuse = async () => {
    await turn();
    http.expectOne(call => call.url.endsWith('/login/company')).flush([{ error: 'Invalid' }]);
    // The answer has to be worked through before the next step, or `admit` would still meet the
    // renewal in progress.
    await turn();
  };
  expect(await renewal.admit()).toBe(true);
  void renewal.renew();
  await refuse();
  // The first `admit` needed no request, as the token was good. After the failed renewal it asks
  // the server again, and the second refusal ends the session.
  const admitted = renewal.admit();
  await refuse();
  expect(await admitted).toBe(false);
  expect(page.reload).toHaveBeenCalledOnce();
});

test('a typed password is wrong if the server refuses it with status 403', async () => {
  const known = TestBed.inject(SessionRenewal).isPassword('typo');
  // No turn is needed here: the password is given, not read from the store, so the request is sent
  // at once.
  const call = http.expectOne(({ url }) => url.endsWith('/login/company'));
  call.flush({ error: 'Invalid credential' }, { status: 403, statusText: '' });
  expect(await known).toBe(false);
});

test('newer settings leave the token and the identity alone', async () => {
  const refreshed = TestBed.inject(SessionRenewal).refreshSettings();
  await turn();
  http
    .expectOne(call => call.url.endsWith('/login/company'))
    .flush(fakeLoginReply({ token: 'other', mainmenu: '["Alerts"]', initialPage: 'gridView' }));
  await refreshed;
  expect(session.menu()).toEqual(['Alerts']);
  // An update copies settings such as the menu but neither the token nor the first page: `other`
  // and `gridView` in the reply are both ignored.
  expect(storageVariable.authentication).toBe('token-1');
  expect(localStorage.getItem('inItPage')).toBe('dashboard');
});
