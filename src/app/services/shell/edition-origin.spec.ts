/*
 * Checks how the page's address decides branding, server addresses and share links. `at` gives the
 * injector a made-up page and platform, then `apply` writes to places that outlive the service:
 * the shared objects `app` and `serverUrl`, the document's title, the icon link and the session
 * storage. The tests read the results there, so every test starts from a fresh table of origins
 * and puts the shared values back at its end.
 */
import { TestBed } from '@angular/core/testing';
import { app, serverUrl } from '../../../environments/environment';
import { type Settings, settings } from '../../../environments/settings';
import { EditionOrigin } from './edition-origin';
import { AppPlatform } from '../platform/platform';
import { PAGE } from '../session';
import { forgetStored } from '../stored';

/**
 * Copied while the file loads, before `beforeEach` changes anything. One level is deep enough,
 * because the tests and `apply` replace whole properties and don't change nested ones.
 */
const before: Settings = { ...settings };
const kept = { app: { ...app }, serverUrl: { ...serverUrl } };

/**
 * Can be called once per test module: after the first `inject`, TestBed refuses another
 * configuration, so a second start needs `resetTestingModule` first.
 */
function at(origin: string, { hash = '#/', desktop = true, native = false } = {}) {
  TestBed.configureTestingModule({
    providers: [
      { provide: PAGE, useValue: { origin, href: `${origin}/${hash}`, hash } },
      { provide: AppPlatform, useValue: { desktop, native } },
    ],
  });
  return TestBed.inject(EditionOrigin);
}

// The title 'start' and the address 'data:,' serve as marks: where a test still finds them,
// `apply` has left them alone. The link must exist, because without it the service skips the icon
// silently.
beforeEach(() => {
  document.title = 'start';
  document.head.insertAdjacentHTML('beforeend', '<link id="appFavicon" href="data:,">');
  settings.edition = 'Own';
  settings.editions = { Own: { mode: 'RIR' } };
  settings.origins = [
    { origins: ['https://a.example.com'], web: 'https://a.example.com/Web', entryPoint: 'TTS', title: 'A', icon: '' },
    { origins: ['http://b.example.com', 'https://b.example.com'], appName: 'Halvo', loginLogo: false },
    { origins: ['https://main.example.com'], localhost: true, web: 'https://main.example.com', appName: 'Main' },
  ];
});
// `Object.assign` can't remove keys. The optional ones are set to undefined first, or a value from
// a test would survive wherever `before` has no such key.
afterEach(() => {
  document.getElementById('appFavicon')?.remove();
  forgetStored();
  Object.assign(
    settings,
    { shareSite: undefined, edition: undefined, editions: undefined, origins: undefined },
    before,
  );
  Object.assign(app, kept.app);
  Object.assign(serverUrl, kept.serverUrl);
});
const icon = () => document.getElementById('appFavicon')?.getAttribute('href');

test("a customer's site shows the customer's edition; its mode follows the login", () => {
  const edition = at('https://a.example.com');
  edition.apply();
  expect({
    web: serverUrl.web,
    entryPoint: app.entryPoint,
    title: document.title,
  }).toEqual({
    web: 'https://a.example.com/Web',
    entryPoint: 'TTS',
    title: 'A',
  });
  // The second call stands for the moment after a login: the row still matches, but the login's
  // 'VAV' now wins over the row's 'TTS'.
  edition.apply({ entryPoint: 'VAV' });
  expect(app.entryPoint).toBe('VAV');
});

// The row has `loginLogo: false`, which must be taken over although it is falsy; only undefined
// columns are skipped.
test('a changed record keeps the values that the request leaves out', () => {
  const { web } = serverUrl;
  const { loginImgUrl } = app;
  at('https://b.example.com').apply();
  expect({
    appName: app.appName,
    loginLogo: app.loginLogo,
    loginImgUrl: app.loginImgUrl,
    web: serverUrl.web,
  }).toEqual({
    appName: 'Halvo',
    loginLogo: false,
    loginImgUrl,
    web,
  });
  expect(document.title).toBe('start');
});

test("a phone's web view is the main edition, unless its own edition says otherwise", () => {
  at('capacitor://localhost', { desktop: false }).apply();
  expect(app.appName).toBe('Main');

  // The first round finds the edition's own row. The second names an edition that has none, so the
  // row 'default' must count. `app` is put back each time, or the name 'Main' from the call above
  // would remain.
  for (const [edition, row] of Object.entries({ Own: 'Own', 'not in the table': 'default' })) {
    Object.assign(app, kept.app);
    Object.assign(settings, { edition, editions: { [row]: { mode: 'RIR', localhost: false } } });
    TestBed.inject(EditionOrigin).apply();
    expect(app.appName).toBe(kept.app.appName);
  }
});

test.each([
  [true, 'Asset Tracking', 'assets/icon/rvk.png'],
  [false, 'start', 'data:,'],
])('at an unknown origin (desktop: %s)', (desktop, title, address) => {
  at('https://else.example.com', { desktop }).apply();
  expect([document.title, icon()]).toEqual([title, address]);
});

// The hash splits at '/tracking/' into '#', 'x7' and 'y', and the second piece is the id. The
// entry point stays, as `apply` returns before it looks for a row.
test('a share link is recognised at any origin, and forgotten at the next start without one', () => {
  sessionStorage.setItem('color', 'red');
  expect(at('https://a.example.com', { hash: '#/tracking/x7/tracking/y' }).apply()).toEqual({ id: 'x7' });
  expect([sessionStorage.getItem('seprateLogin'), app.entryPoint]).toEqual(['true', kept.app.entryPoint]);

  // A new module gives a new service, as a reload would. The old one remembers that it was opened
  // by a link and would not clear the stored keys.
  TestBed.resetTestingModule();
  expect(at('https://tracking.example.com', { hash: '#/trackhistory' }).apply()).toBeNull();
  expect(['seprateLogin', 'color'].map(key => sessionStorage.getItem(key))).toEqual([null, null]);
});

test.each([
  ['the site of the settings', 'https://share.example.com/', {}, 'https://share.example.com'],
  ['the page itself', undefined, {}, 'https://fleet.example.com/app'],
  ["nowhere from a phone's app", undefined, { native: true }, undefined],
])('a shared track leads to %s', (_, shareSite, on, site) => {
  settings.shareSite = shareSite;
  expect(at('https://fleet.example.com/app', on).shareSite()).toBe(site);
});
