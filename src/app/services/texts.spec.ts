/*
 * Runs `Texts` against a stubbed `fetch` that serves whatever a test has put into `tables`. That
 * object is shared and not emptied, so a table stays for later tests until one replaces it. The
 * language and direction are also written to the document and to `languageInitializer`, which
 * outlive a single `Texts`.
 */
import { TestBed } from '@angular/core/testing';
import { app } from '../../environments/environment';
import { Texts } from './texts';

const tables: Record<string, unknown> = {};
let texts: Texts;

beforeEach(() => {
  vi.stubGlobal('fetch', async (address: string) => {
    // A table may be a promise: the reply then waits until the test resolves it.
    const table = await tables[/(\w+)\.json/.exec(address)![1]];
    return table === undefined ? new Response('<html>', { status: 404 }) : Response.json(table);
  });
  texts = TestBed.inject(Texts);
});
afterEach(async () => {
  // This may have to fetch the English table, so the stub must stay until it is done.
  await texts.use('en');
  vi.unstubAllGlobals();
});

test('a change of language changes all texts, digits, names and the page’s direction', async () => {
  tables['ar'] = { Total: 'الإجمالي', PM: 'م' };
  await texts.use('ar');
  expect({
    known: texts.t('Total'),
    unknown: texts.t('Unknown key.'),
    inherited: texts.t('__proto__'),
    none: texts.t(undefined),
  }).toEqual({
    known: 'الإجمالي',
    unknown: 'Unknown key.',
    inherited: '__proto__',
    none: '',
  });
  expect([texts.n('9:30 PM'), texts.splitNameArabic('Ali@,@علي')]).toEqual(['٩:٣٠ م', 'علي']);
  expect({
    lang: document.documentElement.lang,
    dir: document.documentElement.dir,
    textDir: texts.dir(),
  }).toEqual({
    lang: 'ar',
    dir: 'rtl',
    textDir: 'rtl',
  });
});

test('a counted noun has the form that its number needs, also in Arabic', async () => {
  tables['en'] = { 'vehicles.one': 'vehicle' };
  tables['ar'] = { vehicles: 'مركبة', 'vehicles.few': 'مركبات' };
  // Arabic puts 3 under "few" and 81 under "many". There is no "vehicles.many", so 81 falls back
  // to "vehicles", as 3 does in English.
  const words = () => [1, 3, 81].map(count => texts.counted('vehicles', count));
  await texts.use('en');
  expect(words()).toEqual(['vehicle', 'vehicles', 'vehicles']);
  await texts.use('ar');
  expect(words()).toEqual(['مركبة', 'مركبات', 'مركبة']);
});

test('a product mode can replace a translation with its own', async () => {
  tables['ar'] = { Idle: 'خاملة', 'Idle@VAV': 'خامل' };
  await texts.use('ar');
  const words = (['VAV', 'RIR'] as const).map(mode => {
    app.entryPoint = mode;
    return texts.t('Idle');
  });
  expect(words).toEqual(['خامل', 'خاملة']);
});

test('the language that was chosen last is used, also if its texts arrive first', async () => {
  let arrive!: (table: object) => void;
  tables['ar'] = new Promise(resolve => (arrive = resolve));
  tables['en'] = {};
  const arabic = texts.use('ar');
  await texts.use('en');
  // Arabic arrives after English is shown. `use` finds that the wanted language is now 'en' and
  // doesn't turn the page.
  arrive({});
  await arabic;
  expect(texts.lang()).toBe('en');
});

// Undefined gives a 404, null a successful reply whose JSON is null; `use` must treat both as not
// loaded.
test.each([
  ['missing', undefined],
  ['empty', null],
])('with a %s table the page stays in its language', async (_, table) => {
  tables['en'] = { codes: 'Codes' };
  tables['ar'] = table;
  await texts.use('en');
  expect(await texts.use('ar')).toBe(false);
  expect({
    text: texts.t('codes'),
    lang: texts.lang(),
    dir: document.documentElement.dir,
  }).toEqual({
    text: 'Codes',
    lang: 'en',
    dir: 'ltr',
  });

  // Works only because the failed load was dropped from the cache; otherwise the second choice
  // would get the same null again.
  tables['ar'] = { codes: 'رموز' };
  expect(await texts.use('ar')).toBe(true);
  expect(texts.t('codes')).toBe('رموز');
});
