/*
 * Drives the phone's registration from login to logout against fakes for the server, the network
 * and the phone's plugins. A test steers them through `online`, `address`, `builtIn` and `reply`,
 * which they read at the moment of each call, so that a value may change between two steps. What
 * came of it is read from `sent`, the bodies of the requests, and from `toasts`.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { AjaxService } from '../ajax.service';
import { CommonService } from '../common.service';
import { Network } from '../platform/network';
import { AppPlatform } from '../platform/platform';
import { Push, type PushAddress } from '../platform/push';
import { SecureStore } from '../platform/secure-store';
import { PushRegistration } from './push-registration';
import { PAGE, Session } from '../session';
import { forgetStored, stored } from '../stored';
import { signIn } from '../testing/sign-in';

let online = signal(true);
let address: PushAddress | null;
let builtIn = true;
let reply: unknown;
const sent: Record<string, string>[] = [];
const toasts: string[] = [];

beforeEach(() => {
  online = signal(true);
  address = { token: 'T', id: 'P' };
  reply = { message: 'persisted' };
  sent.length = toasts.length = 0;
  TestBed.configureTestingModule({
    providers: [
      {
        provide: AjaxService,
        useValue: {
          ajaxPostMethod: (_: string, body: never) => {
            sent.push(body);
            return of(reply);
          },
        },
      },
      { provide: CommonService, useValue: { presentToast: async (key: string) => toasts.push(key) } },
      { provide: AppPlatform, useValue: { native: true, ios: true, phone: true, login: 'mobile' } },
      { provide: Network, useValue: { online: () => online() } },
      { provide: Push, useValue: { isBuiltIn: async () => builtIn, address: async () => address } },
      // a phone's plugin that is loaded outside one stays a browser's, also for the tests that come after
      { provide: SecureStore, useValue: { set: async () => undefined, remove: async () => undefined } },
      { provide: PAGE, useValue: { reload: () => undefined } },
    ],
  });
  signIn();
});
// The stored values live outside the injector. A `pushStatus` left from one test would make the
// next call to `register` return at once.
afterEach(forgetStored);
const register = () => TestBed.inject(PushRegistration).pushNotificationConfig();

test('a phone registers once for each login, and leaves with the same id', async () => {
  // The second call comes while the first still runs and gets the same promise. The third, a line
  // later, is stopped by the stored `pushStatus`.
  await Promise.all([register(), register()]);
  await register();
  expect(sent).toHaveLength(1);
  expect(sent[0]).toMatchObject({ imeiNo: 'P', deviceToken: 'T', userId: 'demo', os: 'ionic4ios', pushStatus: 'true' });
  await TestBed.inject(Session).end();
  expect(sent[1]).toEqual({ ...sent[0], pushStatus: 'false' });
});

test('after messages were switched off, the phone is not registered again', async () => {
  const push = TestBed.inject(PushRegistration);
  reply = null;
  expect([await push.turn(true), stored('pushStatus')()]).toEqual([false, '']);
  reply = { status: 200, statusText: 'OK', url: '', error: { text: 'ok' } }; // a bare word
  // Turning off stores 'persisted' too: it means that the server has confirmed the last wish, not
  // that messages are on. So `register` sends nothing more below.
  expect([await push.turn(false), stored('pushStatus')()]).toEqual([true, 'persisted']);
  await register();
  expect(sent.map(({ pushStatus }) => pushStatus)).toEqual(['true', 'false']);
});

test('only an answer of the server counts; until then the next screen tries again', async () => {
  online.set(false);
  await register();
  expect(sent).toHaveLength(0);
  online.set(true);
  reply = null;
  await register();
  expect(stored('pushStatus')()).toBe('');
  // The token is already stored from the call before, but `register` asks for the address anew
  // each time, and so meets the null.
  address = null;
  await register();
  expect(toasts).toEqual(["Something went wrong!!Push notification won't recieve"]);
});

test('an app without push messages shows no error about them', async () => {
  builtIn = false;
  address = null;
  // `beforeEach` does not reset `builtIn`, so it is restored here even if the call fails.
  await register().finally(() => (builtIn = true));
  expect([...sent, ...toasts]).toEqual([]);
});

test('a lost connection shows one toast, however often the phone was registered', async () => {
  // Without a confirmation, the second call gets past the stored state and reaches `watchNetwork`
  // again, which must not start a second effect.
  reply = null;
  await register();
  await register();
  online.set(false);
  // The effect only runs when Angular flushes it.
  TestBed.tick();
  expect(toasts).toEqual(['Poor Network Connection']);
});
