/*
 * Tests which language the app starts in and what a remembered login keeps of later changes.
 * `TranslateConfigService`, `Remembered` and `Texts` work together here, and only the network is
 * stubbed, except in the last test, which also replaces the device's store. The chosen language
 * and the stored values outlive a test, so they are put back after each one.
 */
import { TestBed } from '@angular/core/testing';
import { languageInitializer } from '../../environments/environment';
import { SecureStore } from './platform/secure-store';
import { Remembered } from './sessions/remembered';
import { forgetStored, stored } from './stored';
import { TranslateConfigService } from './translate-config.service';
import { A_MOMENT_MS } from './within';

const remembered = { compId: 'centralregion', compName: 'demo', password: 'secret', checked: true };

// An empty table still counts as loaded, so each change of language succeeds.
beforeEach(() => vi.stubGlobal('fetch', async () => new Response('{}')));
afterEach(async () => {
  await TestBed.inject(TranslateConfigService).setLanguage('en');
  // Must follow `setLanguage`, which itself writes this value.
  stored('SELECTED_LANGUAGE').set('');
  forgetStored();
  vi.unstubAllGlobals();
});

// Each row adds a source that goes before the last: the page's current language, then the
// remembered login's, then the one stored under 'language'. In the third row 'en' therefore wins
// over the remembered 'ar'.
test.each([
  ['in English', '', '', 'en'],
  ['in the language of the remembered login', 'ar', '', 'ar'],
  ['in the language in which a session has just ended on this tab', 'ar', 'en', 'en'],
])('starts %s', async (_, setLanguage, left, shown) => {
  if (setLanguage) await TestBed.inject(Remembered).write({ ...remembered, setLanguage });
  if (left) stored('language').set(left);
  await TestBed.inject(TranslateConfigService).setInitialAppLanguage();
  expect(languageInitializer.selectedLang).toBe(shown);
});

test('a remembered login keeps the language that was chosen last', async () => {
  await TestBed.inject(Remembered).write({ ...remembered, setLanguage: 'en' });
  // `choose` turns "Arabic" into 'ar' before the login gets it, so the short form is what is
  // stored.
  await TestBed.inject(TranslateConfigService).setLanguage('Arabic');
  expect(JSON.parse((await TestBed.inject(SecureStore).get('rememberMe'))!).setLanguage).toBe('ar');
});

test('a remembered login takes the new password of its user, and of nobody else', async () => {
  const logins = TestBed.inject(Remembered);
  await logins.write({ ...remembered, setLanguage: 'en' });
  // The company is the same in both calls, so it is the user's name that decides.
  await logins.renew({ company: 'centralregion', user: 'other', password: 'theirs' });
  expect(logins.login().password).toBe('secret');
  await logins.renew({ company: 'centralregion', user: 'demo', password: 'new' });
  expect(JSON.parse((await TestBed.inject(SecureStore).get('rememberMe'))!).password).toBe('new');
});

test('the page does not wait for a slow device: the remembered login is used when it comes', async () => {
  vi.useFakeTimers();
  let tell = (_: string) => {};
  const told = new Promise<string>(resolve => (tell = resolve));
  const remove = vi.fn();
  // Has to come before the first `inject`, or the services would already hold the real store.
  // `get` stays pending until the test calls `tell`.
  TestBed.overrideProvider(SecureStore, { useValue: { get: () => told, set: async () => undefined, remove } });
  const start = TestBed.inject(TranslateConfigService).setInitialAppLanguage();
  // Uses up the time that the start gives the store; it then goes on in the current language,
  // English.
  await vi.advanceTimersByTimeAsync(A_MOMENT_MS);
  await start;
  expect(languageInitializer.selectedLang).toBe('en');
  await TestBed.inject(Remembered).keep('rememberMe', null); // somebody signs in, without the tick that was not there yet
  // The store has not answered yet, so a null now must not delete a login that nobody has seen.
  expect(remove).not.toHaveBeenCalled();
  tell(JSON.stringify({ ...remembered, setLanguage: 'ar' }));
  // Moves no time on, but lets the waiting promises run. The late 'ar' is applied because the
  // stored choice is still the 'en' of the start.
  await vi.advanceTimersByTimeAsync(0);
  expect(languageInitializer.selectedLang).toBe('ar');
  expect(TestBed.inject(Remembered).login()).toMatchObject(remembered);
  vi.useRealTimers();
});
