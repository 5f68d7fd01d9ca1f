import { TestBed } from '@angular/core/testing';
import { languageInitializer } from '../../environments/environment';
import { SecureStore } from './platform/secure-store';
import { Remembered } from './sessions/remembered';
import { forgetStored, stored } from './stored';
import { TranslateConfigService } from './translate-config.service';

const remembered = { compId: 'centralregion', compName: 'demo', password: 'secret', checked: true };

beforeEach(() => vi.stubGlobal('fetch', async () => new Response('{}')));
afterEach(async () => {
  await TestBed.inject(TranslateConfigService).setLanguage('en');
  stored('SELECTED_LANGUAGE').set('');
  forgetStored();
  vi.unstubAllGlobals();
});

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
  await TestBed.inject(TranslateConfigService).setLanguage('Arabic');
  expect(JSON.parse((await TestBed.inject(SecureStore).get('rememberMe'))!).setLanguage).toBe('ar');
});

test('a silent database holds nobody up, and what it remembers counts when it comes', async () => {
  let wake = (_login: string) => {};
  const read = new Promise<string>(resolve => (wake = resolve));
  const written = vi.fn();
  TestBed.overrideProvider(SecureStore, { useValue: { get: () => read, set: written, remove: written } });
  const login = TestBed.inject(Remembered);
  await TestBed.inject(TranslateConfigService).setInitialAppLanguage();
  await login.write(null); // somebody signs in, and leaves a box alone that stands empty
  expect([languageInitializer.selectedLang, written.mock.calls]).toEqual(['en', []]);

  wake(JSON.stringify({ ...remembered, setLanguage: 'ar' }));
  await vi.waitFor(() => expect(languageInitializer.selectedLang).toBe('ar'));
  expect(login.login().compId).toBe('centralregion');
});
