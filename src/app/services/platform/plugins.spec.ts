/*
 * Runs the platform services against a fake Capacitor bridge. Before each test, the bridge's
 * headers and call functions are put on `Capacitor`, and `AppPlatform` is replaced so that the
 * services take their native path. A plugin call is noted in `asked` and answered from `PHONE`,
 * while a listener is kept in `listeners`, where a test can fire it by its event name.
 */
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { Files } from './files';
import { Host } from './host';
import { Messages } from './messages';
import { Network } from './network';
import { AppPlatform } from './platform';
import { Positioning } from './position';
import { Push } from './push';
import { SecureStore } from './secure-store';
import { Sharing } from './sharing';

type Answer = (options: Record<string, unknown>) => unknown;

const listeners: Record<string, (event: object) => void> = {};
/**
 * What the keystore holds. It is not emptied between tests, so an entry left by another test would
 * change the sizes that the last one checks.
 */
const secrets = new Map<unknown, unknown>();
/**
 * Makes the plugin's header name `addListener`. The call itself goes to `nativeCallback`, which
 * stores the listener.
 */
const listen: Answer = ({ eventName }) => eventName;
/** A phone as its app's page sees it: each plugin's calls, and what they bring. */
const PHONE: Record<string, Record<string, Answer>> = {
  App: { exitApp: () => null },
  Clipboard: { write: () => null },
  Device: { getId: () => ({ identifier: 'phone-1' }) },
  FileOpener: { open: () => null },
  Filesystem: { writeFile: ({ path }) => ({ uri: `file:///documents/${path}` }) },
  Geolocation: { getCurrentPosition: () => ({ coords: { latitude: 24.7, longitude: 46.7 } }) },
  Network: { addListener: listen, getStatus: () => ({ connected: false }) },
  PushNotifications: {
    // The push test still expects a token although the permission is denied.
    requestPermissions: () => ({ receive: 'denied' }),
    addListener: listen,
    // The token arrives during the call, so the `registration` listener must have been added
    // before, or this throws.
    register: () => listeners['registration']({ value: 'token' }),
    removeAllListeners: () => null,
  },
  SecureStorage: {
    internalGetItem: ({ prefixedKey }) => ({ data: secrets.get(prefixedKey) ?? null }),
    internalSetItem: ({ prefixedKey, data }) => secrets.set(prefixedKey, data),
    internalRemoveItem: ({ prefixedKey }) => ({ success: secrets.delete(prefixedKey) }),
  },
  Share: { share: () => null },
  SmsManager: {
    send: ({ text }) => {
      // The text doubles as the error's message, so a test chooses the failure by what it sends.
      if (text !== 'read') throw new Error(String(text));
    },
  },
  SplashScreen: { hide: () => null },
};
const asked: unknown[] = [];

beforeEach(() => {
  asked.length = 0;
  // Capacitor takes a window with this object for Android. It is not the `Android` object that the
  // app's own bridge reads, which stays absent until a test sets it.
  vi.stubGlobal('androidBridge', {});
  Object.assign(Capacitor, {
    PluginHeaders: Object.entries(PHONE).map(([name, calls]) => ({
      name,
      methods: Object.keys(calls).map(name => ({ name, rtype: name === 'addListener' ? 'callback' : 'promise' })),
    })),
    // The call is noted before it is answered, so failed calls count too. Being async, it turns an
    // error thrown by an answer into a rejection, as a plugin would. Calls such as `exitApp` pass
    // no options, hence the empty object.
    nativePromise: async (plugin: string, call: string, options: Record<string, unknown>) => {
      asked.push([`${plugin}.${call}`, options]);
      return PHONE[plugin][call](options ?? {});
    },
    nativeCallback: async (_: string, __: string, { eventName }: { eventName: string }, listener: () => void) => {
      listeners[eventName] = listener;
    },
  });
  TestBed.configureTestingModule({ providers: [{ provide: AppPlatform, useValue: { native: true } }] });
});
afterEach(() => vi.unstubAllGlobals());
const calls = () => asked.map(each => (each as [string])[0]);

test('a file lies among the documents, and opens in its viewer', async () => {
  const files = TestBed.inject(Files);
  // The slash can't stay in a file name, so 'Stops 1/2.pdf' is written as 'Stops 1-2.pdf'.
  const place = await files.save('Stops 1/2.pdf', new Blob(['abc']));
  expect(place).toBe('file:///documents/Stops 1-2.pdf');
  await files.open(place!, 'application/pdf');
  expect(asked).toEqual([
    ['Filesystem.writeFile', expect.objectContaining({ data: btoa('abc'), directory: 'DOCUMENTS' })],
    ['FileOpener.open', { filePath: place, contentType: 'application/pdf' }],
  ]);
});

test('the native app hides its splash screen, and can be closed', async () => {
  const host = TestBed.inject(Host);
  await host.uncover();
  await host.exit();
  // `PHONE` has no `SystemBars`, so setting the bar style leaves no entry here. Each step of
  // `uncover` catches its own errors, so the splash screen is hidden all the same.
  expect(calls()).toEqual(['SplashScreen.hide', 'App.exitApp']);
});

test('the state of the network is read from the phone', async () => {
  const network = TestBed.inject(Network);
  // The service starts as online and asks the phone only after a dynamic import, so the change to
  // offline has to be waited for. The later event sets the state at once.
  await vi.waitFor(() => expect(network.online()).toBe(false));
  listeners['networkStatusChange']({ connected: true });
  expect(network.online()).toBe(true);
});

test('the phone knows where it is, and where messages reach it', async () => {
  expect(await TestBed.inject(Positioning).locate()).toEqual({ lat: 24.7, lng: 46.7 });
  const push = TestBed.inject(Push);
  expect(await push.isBuiltIn()).toBe(true);
  expect(await push.address()).toEqual({ token: 'token', id: 'phone-1' });
});

test('texts can be copied, and links shared with other apps', async () => {
  const sharing = TestBed.inject(Sharing);
  const place = { text: 'Here', url: 'https://maps.example.com' };
  // The array's awaits run one after the other, so the clipboard call is noted first.
  expect([await sharing.copy(Promise.resolve('a link')), await sharing.share(place)]).toEqual([true, true]);
  expect(asked).toEqual([
    ['Clipboard.write', { string: 'a link' }],
    ['Share.share', place],
  ]);
});

test('a message is prepared in the phone’s SMS app, and answers are read if the app may do so', async () => {
  const messages = TestBed.inject(Messages);
  // 'read' is sent, 'SEND_CANCELLED' counts as written although the call rejects, and any other
  // error gives false.
  const written = ['read', 'SEND_CANCELLED', 'ERR_SERVICE_NOTFOUND'].map(text => messages.write('055', text));
  expect(await Promise.all(written)).toEqual([true, true, false]);

  const heard: unknown[] = [];
  const arrives = (data: object) => document.dispatchEvent(Object.assign(new Event('onSMSArrive'), { data }));
  // Without the `Android` object, no listener is added, so 'nothing' must not turn up in `heard`.
  expect(messages.listen(() => heard.push('nothing'))).toBeUndefined();
  vi.stubGlobal('Android', { watchMessages: vi.fn() });
  const stop = messages.listen(message => heard.push(message))!;
  arrives({ address: '055', body: 'OK' });
  stop();
  arrives({ address: '055', body: 'late' });
  expect(heard).toEqual([{ address: '055', body: 'OK' }]);
});

test('secrets lie in the keystore until they are removed', async () => {
  const store = TestBed.inject(SecureStore);
  await store.set('password', 'secret');
  // The size looks at the phone's side: one entry after `set`, none after `remove`.
  expect([await store.get('password'), secrets.size]).toEqual(['secret', 1]);
  await store.remove('password');
  expect([await store.get('password'), secrets.size]).toEqual([null, 0]);
});
