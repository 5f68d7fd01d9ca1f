/*
 * Plays through what follows when the server no longer knows the token: a renewal unseen by the
 * user, a message with or without a button, or nothing. `open` sets up a test with fakes for page,
 * platform, secure store and alerts, and signs in; the test then calls `handle` and answers the
 * requests by hand. Where the session is renewed, the notice of the logout has to be answered
 * first, since the login is sent only after it.
 */
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { AlertController } from '@ionic/angular/alert-controller';
import { provideIonicAngular } from '@ionic/angular/provide';
import { storageVariable } from '../../../environments/environment';
import { AppPlatform } from '../platform/platform';
import { SecureStore } from '../platform/secure-store';
import { PAGE, type Session } from '../session';
import { SessionExpiry } from './session-expiry';
import { stored } from '../stored';
import { fakeLoginReply, signIn } from '../testing/sign-in';
import { Unsaved } from '../unsaved';

const page = { hash: '#/tabs/members/dashboard', reload: vi.fn() };
const platform = { desktop: true, phone: false, login: 'desktop' };
const secrets = { get: async () => 'secret', set: async () => undefined, remove: async () => undefined };
const alerts = {
  create: vi.fn(async (_options: { header: string; buttons: { text: string; handler(): void }[] }) => ({
    present: async () => undefined,
  })),
};
/**
 * Waits for a new task, by which time the promise callbacks already queued have run, such as the
 * step from the answered notice to the login.
 */
const turn = () => new Promise(resolve => setTimeout(resolve));

let session: Session;
let expiry: SessionExpiry;
let http: HttpTestingController;

/**
 * `platform` and `page` are shared by the tests, so their values are set anew here. The sign-in
 * comes last, because it needs the configured providers.
 */
function open(on: Partial<typeof platform>, hash = '#/tabs/members/dashboard') {
  Object.assign(platform, { desktop: true, phone: false }, on);
  page.hash = hash;
  TestBed.configureTestingModule({
    providers: [
      provideHttpClientTesting(),
      provideIonicAngular(),
      { provide: PAGE, useValue: page },
      { provide: AppPlatform, useValue: platform },
      { provide: SecureStore, useValue: secrets },
      { provide: AlertController, useValue: alerts },
    ],
  });
  http = TestBed.inject(HttpTestingController);
  expiry = TestBed.inject(SessionExpiry);
  session = signIn();
}
/**
 * Also asserts that exactly one such request is open; the test has to answer it.
 */
const notice = () => http.expectOne(call => call.url.endsWith('/login/logOut'));

beforeEach(() => {
  vi.clearAllMocks();
  // A leftover `form.unsaved` would count as unsaved work and change the outcome.
  document.querySelectorAll('form').forEach(form => form.remove()); // of other tests
});
afterEach(() => session.forget());

// The two ways in which `told` becomes false. The phone's `undefined` makes `open` use its default
// page.
test.each([
  ['a phone', { desktop: false, phone: true }, undefined],
  ['a desktop at the bare root', {}, '#/'],
])('%s signs in again unseen, once for all calls that failed', async (_where, on, hash) => {
  open(on, hash);
  const handled = Promise.all([expiry.handle(), expiry.handle()]);
  const goodbye = notice();
  expect(goodbye.request.timeout).toBe(3000);
  // A notice that fails must not stop the renewal.
  goodbye.error(new ProgressEvent('timeout'));
  await turn();
  http.expectOne(call => call.url.endsWith('/login/company')).flush(fakeLoginReply({ token: 'token-2' }));
  await handled;
  expect(storageVariable.authentication).toBe('token-2');
  expect(alerts.create).not.toHaveBeenCalled();

  // The first round is over, so this call starts a new one. Its login fails with 401, which must
  // neither replace the token nor set off another attempt.
  void expiry.handle();
  notice().flush('Success');
  await turn();
  http
    .expectOne(call => call.url.endsWith('/login/company'))
    .flush({ error: 'Unauthorized' }, { status: 401, statusText: '' });
  await turn();
  expect(storageVariable.authentication).toBe('token-2');
  http.verify();
});

function halfFilledForm() {
  const form = document.body.appendChild(document.createElement('form'));
  form.className = 'unsaved';
  return () => form.remove();
}

test.each([
  ['a half filled form', halfFilledForm],
  ['an unsent answer', () => TestBed.inject(Unsaved).watch(() => true)],
])('%s stays open when the session is renewed on a desktop', async (_, begin) => {
  open({});
  // Called only after `open`, because the second case injects a service from the configured test
  // module.
  const end = begin();
  const handled = expiry.handle();
  notice().flush('Success');
  await turn();
  http.expectOne(call => call.url.endsWith('/login/company')).flush(fakeLoginReply({ token: 'token-2' }));
  await handled;
  expect([storageVariable.authentication, alerts.create.mock.calls.length]).toEqual(['token-2', 0]);

  const refused = expiry.handle();
  notice().flush('Success');
  await turn();
  // Now the server rejects the credentials, and unsaved work no longer holds back the message.
  http.expectOne(call => call.url.endsWith('/login/company')).flush({ message: 'Invalid' });
  await refused;
  expect(alerts.create).toHaveBeenCalledOnce();
  end();
});

test('on a desktop, a message says that the session has expired, and its only button signs out', async () => {
  open({});
  // Resolves with the notice still unanswered, because nothing is renewed here. The second call
  // gets the same promise, hence one message.
  await expiry.handle();
  await expiry.handle();
  notice().flush('Success');
  expect(alerts.create).toHaveBeenCalledOnce();
  const { header, buttons } = alerts.create.mock.calls[0][0];
  expect([header, buttons.map(({ text }) => text)]).toEqual(['Session Expried!', ['logout']]);

  buttons[0].handler();
  await turn();
  // The notice went out when the expiry was handled, so the button sends no second one.
  http.expectNone(call => call.url.endsWith('/login/logOut'));
  expect(page.reload).toHaveBeenCalledOnce();
  expect(session.active()).toBe(false);
});

test('if the message could not be shown, the next call that fails tries again', async () => {
  open({});
  alerts.create.mockRejectedValueOnce(new Error('not loaded'));
  const errors = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  await expiry.handle();
  await expiry.handle();
  expect(alerts.create).toHaveBeenCalledTimes(2);
  expect(errors).toHaveBeenCalled();
  errors.mockRestore();
  for (const call of http.match(() => true)) call.flush('Success');
});

test('an expired share link shows a message without a button', async () => {
  open({ desktop: false, phone: true });
  // A shared session gets its message even on a phone, where others are renewed unseen.
  stored('seprateLogin').set('true');
  await expiry.handle();
  expect(alerts.create.mock.calls[0][0].buttons).toEqual([]);
});

test('nothing happens if a call fails as expired after the logout', async () => {
  open({});
  await session.forget();
  await expiry.handle();
  http.expectNone(() => true);
  expect(alerts.create).not.toHaveBeenCalled();
});
