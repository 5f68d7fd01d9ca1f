import { forgetStored, stored } from './app/services/stored';
import { STORED_VALUES } from './app/services/stored-values';
import { Sight } from './app/services/testing/sight';
import { app, companyReportData, languageInitializer, serverUrl, storageVariable } from './environments/environment';
import { settings } from './environments/settings';

// Test files share their modules and the document: what one has stored or shown must not reach the next.
document.body.replaceChildren();
forgetStored();
for (const key of Object.keys(STORED_VALUES) as (keyof typeof STORED_VALUES)[])
  stored(key).set(STORED_VALUES[key].start as never);
localStorage.clear();
sessionStorage.clear();
const holders = [app, companyReportData, languageInitializer, serverUrl, settings, storageVariable];
const starts = holders.map(holder => ({ ...holder }) as Record<string, unknown>);
afterAll(() =>
  holders.forEach((holder, i) => Object.keys(holder).forEach(key => Reflect.set(holder, key, starts[i][key]))),
);

globalThis.IntersectionObserver = Sight as never;
globalThis.ResizeObserver ??= class {
  observe() {}
  unobserve() {}
  disconnect() {}
} as never;
Element.prototype.scrollTo ??= () => {};
Element.prototype.scrollIntoView ??= () => {};

// The first test that opens a screen also loads it, which takes long on a busy machine.
vi.setConfig({ testTimeout: 60_000, hookTimeout: 60_000 });
const { waitFor } = vi;
vi.waitFor = (callback, options = 30_000) => waitFor(callback, options);
