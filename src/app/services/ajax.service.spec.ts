/*
 * Checks what `AjaxService` emits for empty replies, failures, expired sessions and late answers,
 * against Angular's HTTP testing backend instead of a server. Each test gets a new injector, while
 * `expiry`, `common` and `storageVariable` live at module level and are shared. The helper
 * `outcome` subscribes to a call, hands its one open request to an answering function and returns
 * what was emitted, in order. A request that is still open at the end of a test fails it.
 */
import { HttpTestingController, provideHttpClientTesting, type TestRequest } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { type Observable, of } from 'rxjs';
import { serverUrl, storageVariable } from '../../environments/environment';
import { AjaxService } from './ajax.service';
import { CommonService } from './common.service';
import { LostAnswers } from './server/lost-answers';
import { Rest } from './server/rest';
import { Session } from './session';
import { SessionExpiry } from './sessions/session-expiry';
import { signIn } from './testing/sign-in';

/**
 * The promise has to resolve: after an expired session the service passes its result on only once
 * `handle` is through.
 */
const expiry = { handle: vi.fn(async () => undefined) };
const common = { isLoading: false, dismissLoader: vi.fn() };
const url = 'https://fleet.example.com/x';

let ajax: AjaxService;
let http: HttpTestingController;

beforeEach(() => {
  // Empties the call records of the shared mocks but keeps their implementations, so that
  // `toHaveBeenCalledOnce` counts for one test alone.
  vi.clearAllMocks();
  vi.spyOn(console, 'error').mockReturnValue();
  TestBed.configureTestingModule({
    providers: [
      provideHttpClientTesting(),
      { provide: SessionExpiry, useValue: expiry },
      { provide: CommonService, useValue: common },
    ],
  });
  ajax = TestBed.inject(AjaxService);
  http = TestBed.inject(HttpTestingController);
});
afterEach(() => {
  http.verify();
  TestBed.inject(Session).forget();
});

/** Everything that a call hands out once the server has answered. */
async function outcome(call: Observable<unknown>, answer: (request: TestRequest) => void) {
  const seen: unknown[] = [];
  call.subscribe({
    next: value => seen.push(value),
    error: error => seen.push(['error', error.status]),
    complete: () => seen.push('done'),
  });
  answer(http.expectOne(() => true));
  // An expired session is dealt with in a promise, so its result comes after `flush` has returned.
  // A timer turn lets all pending promise callbacks run first.
  await new Promise(resolve => setTimeout(resolve));
  return seen;
}

const empty = (request: TestRequest) => request.flush(null);
const broken = (request: TestRequest) => request.flush('oh', { status: 500, statusText: 'Error' });
const expired = (request: TestRequest) =>
  request.flush(request.request.responseType === 'text' ? '{"error":"Unauthorized"}' : { error: 'Unauthorized' }, {
    status: 401,
    statusText: '',
  });

// The columns are the emissions after an empty reply, a 500 and a 401. The first four methods turn
// failures into null and an expired session into undefined, the next three emit the failure as a
// value, and the last one ends with an error. Without a third list, the 401 arrives as such a
// failure value, of which just the status is compared.
test.each([
  ['ajaxGet', ['', 'done'], [null, 'done'], [undefined, 'done']],
  ['ajaxGetJson', [{}, 'done'], [null, 'done'], [undefined, 'done']],
  ['ajaxGetWithString', ['', 'done'], [null, 'done'], [undefined, 'done']],
  ['ajaxPostWithString', [{}, 'done'], [null, 'done'], [undefined, 'done']],
  ['ajaxPostMethod', [{}, 'done'], [{ status: 500, statusText: 'Error', error: 'oh', url }, 'done'], undefined],
  ['ajaxDeleteWithString', ['', 'done'], [{ status: 500, statusText: 'Error', error: 'oh', url }, 'done'], undefined],
  ['ajaxPostMethodWithoutData', ['', 'done'], [['error', 500]], [['error', 401]]],
] as const)('%s: an empty reply, a failure and an expired session', async (name, nothing, failure, after) => {
  const call = () => (ajax[name] as (url: string, data?: unknown) => Observable<unknown>)(url, {});
  expect(await outcome(call(), empty)).toEqual(nothing);
  expect(await outcome(call(), broken)).toEqual(failure);
  expect(expiry.handle).not.toHaveBeenCalled();
  const seen = await outcome(call(), expired);
  if (after) expect(seen).toEqual(after);
  else expect(seen[0]).toMatchObject({ status: 401 });
  expect(expiry.handle).toHaveBeenCalledOnce();
});

test('a reply that is no JSON arrives letter by letter from one method, and whole from all others', async () => {
  const failure = { status: 200, statusText: 'OK', error: { error: new SyntaxError(), text: 'Up' }, url };
  vi.spyOn(TestBed.inject(Rest), 'send').mockReturnValue(of({ ok: false, failure, expired: false }));
  const seen: unknown[] = [];
  ajax.ajaxPostWithErrorBody(url, {}).subscribe(value => seen.push(value));
  ajax.ajaxPostMethod(url, {}).subscribe(value => seen.push(value));
  // `from('Up')` walks through the string, hence 'U' and 'p'. `ajaxPostMethod` doesn't look for
  // plain text and emits the failure object itself.
  expect(seen).toEqual(['U', 'p', failure]);
});

test('several deletions that are sent together emit all replies unchanged', () => {
  const seen: unknown[] = [];
  ajax
    .deleteMultipleData(url, [
      { type: 'a', id: 1 },
      { type: 'b', id: 2 },
    ])
    .subscribe(replies => seen.push(replies));
  const [first, second] = http.match(url);
  // `forkJoin` emits once, when both calls have completed, in the order of the list. The null
  // stays null, as these calls have no substitute for an empty body.
  first.flush({ deleted: 1 });
  second.flush(null);
  expect(seen).toEqual([[{ deleted: 1 }, null]]);
});

test('a screen is told after a minute that no answer came, a report may take longer', () => {
  ajax.ajaxGet(url).subscribe();
  ajax.ajaxReportServices('/report/a', {}, 'view', () => undefined);
  // The report subscribes by itself and asks with the limit 'slow'. `match` also takes the
  // requests off the open list, so `verify` doesn't miss their answers.
  expect(http.match(() => true).map(({ request }) => request.timeout)).toEqual([60_000, 200_000]);
});

test.each([
  [504, 1],
  [502, 1],
  [500, 0],
])('a gateway that has waited in vain does not know what the server has saved: %i', (status, lost) => {
  ajax.ajaxPostMethod(url, {}).subscribe();
  http.expectOne(url).flush('<html><title>Gateway</title></html>', { status, statusText: '' });
  expect(TestBed.inject(LostAnswers).count).toBe(lost);
});

test('a late refusal of a token that was replaced leaves the new one alone', async () => {
  storageVariable.authentication = 'old';
  const seen = await outcome(ajax.ajaxGet(url), request => {
    // The request has already left with 'old' when the token changes. The 401 then counts as a
    // plain failure: null, where an expired session would give undefined.
    storageVariable.authentication = 'new';
    expired(request);
  });
  expect(seen).toEqual([null, 'done']);
  expect(expiry.handle).not.toHaveBeenCalled();
});

test('the token is the one held when the operation is called, and each subscription asks', () => {
  const before = ajax.ajaxGet(url);
  http.expectNone(url);
  storageVariable.authentication = 'new';
  before.subscribe();
  // One observable, two subscriptions, two requests: both go without a token, since `before` was
  // made when none was held.
  before.subscribe();
  ajax.ajaxGet(url).subscribe();
  const tokens = http.match(url).map(({ request }) => request.headers.get('Authorization'));
  expect(tokens).toEqual(['Bearer', 'Bearer', 'Bearer new']);
});

test('an answer that comes after the logout is dropped', async () => {
  const seen = await outcome(ajax.ajaxGet(url), request => {
    signIn();
    expired(request);
  });
  // Signing in changes the session's number, so `filter` drops the value and lets just the
  // completion through. It stands before the handling of expiry, which therefore isn't reached
  // either.
  expect(seen).toEqual(['done']);
  expect(expiry.handle).not.toHaveBeenCalled();
});

test.each(['/login/company', '/login/company/login', '/login/logOut'])(
  'a refused %s says nothing about the open session',
  async path => {
    await outcome(ajax.ajaxPostMethod(serverUrl.web + path, {}), expired);
    expect(expiry.handle).not.toHaveBeenCalled();
  },
);

test('a failure ends the spinner, but an expired session does not', async () => {
  // The mock doesn't reset this flag, so it holds for both calls. After the 401, `answer` returns
  // before it looks at the flag.
  common.isLoading = true;
  await outcome(ajax.ajaxGet(url), expired);
  expect(common.dismissLoader).not.toHaveBeenCalled();
  await outcome(ajax.ajaxGet(url), broken);
  expect(common.dismissLoader).toHaveBeenCalledOnce();
});

// Any verb but 'get' sends a POST with the body inside. For 'get', a string is appended as it is,
// and an object as encoded JSON in which slashes are restored: '1/2' keeps its slash, while '#'
// becomes %23 and so doesn't begin a fragment.
test.each([
  ['Post', '/report/a', { vin: 'V#1' }, 'view', 'POST', ''],
  ['get', '/report/a', '?vin=V1,V2', 'view', 'GET', '?vin=V1,V2'],
  [
    'get',
    '/report/a/',
    { day: '1/2', vin: 'V#1' },
    'recurrence',
    'GET',
    '%7B%22day%22%3A%221/2%22%2C%22vin%22%3A%22V%231%22%7D',
  ],
])('a report asked for by %s', (verb, name, body, route, method, suffix) => {
  const callback = vi.fn();
  ajax.ajaxReportServices(name, body, route, callback, verb);
  const call = http.expectOne(serverUrl.web + name + suffix);
  expect(call.request.method).toBe(method);
  call.flush(route === 'recurrence' ? 'text' : [1]);
  expect(callback.mock.calls).toEqual([[route === 'recurrence' ? 'text' : [1], route]]);
});

test('groups are asked for by a signed-in user, and a failure keeps the last ones', () => {
  // Nobody is signed in yet, so this must send nothing. A request from here would make the first
  // `expectOne` below find two.
  void ajax.groupService();
  signIn();
  void ajax.groupService();
  const groups = [{ vin: 'V1', plateNo: 'P', Group: null }];
  http.expectOne(serverUrl.web + '/site/getVinGroup').flush(groups);
  void ajax.groupService();
  // The failure arrives as an object, not as an array, so `groupService` leaves the stored groups
  // untouched.
  http.expectOne(serverUrl.web + '/site/getVinGroup').flush('', { status: 500, statusText: 'Error' });
  expect(storageVariable.groupAndVin).toEqual(groups);
});
