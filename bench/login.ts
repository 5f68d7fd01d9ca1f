import { type Browser, type Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { openPhone, type Row, settled, signIn } from './browser';

/** Longer than the app waits before it loads further screens in the background. */
const QUIET_MS = 3000;

/**
 * What is loaded until the login page can be used, how much the page moves meanwhile, and what a login with a single
 * screen loads.
 */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  await page.addInitScript(markForm);
  await page.goto(server.url);
  await page.locator('[name=password]').waitFor();
  const first = await scripts(page, 'form');
  const files = await page.evaluate(requestsBefore, 'form');
  const moved = await shift(page, server.url);
  const phonePage = await openPhone(page);
  const phoneMoved = await shift(phonePage, server.url);
  await phonePage.close();
  return [
    { what: 'script and styles until the login page can be used', value: first, limit: 200, unit: 'kB' },
    { what: 'what is asked for until then', value: files, limit: 24, unit: 'files' },
    { what: 'how far the login page moves after it is shown', value: moved, limit: 2, unit: '%' },
    { what: 'the same on a phone', value: phoneMoved, limit: 2, unit: '%' },
    {
      what: 'script and styles after a login that grants the dashboard alone',
      value: await granted(page, server),
      limit: 350,
      unit: 'kB',
    },
    {
      what: 'script and styles until a parent sees the children',
      value: await family(page, server),
      limit: 290,
      unit: 'kB',
    },
  ];
}

async function granted(page: Page, server: TrackingServer): Promise<number> {
  await page.route('**/login/company', async route => {
    const response = await route.fetch();
    const [counts, details] = await response.json();
    const little = { mainmenu: JSON.stringify(['Dashboard', 'Log out']), cardmenu: '{}' };
    await route.fulfill({ response, json: [counts, { ...details, ...little }] });
  });
  await signIn(page, server);
  let all = 0;
  for (let now = await scripts(page); now > all; now = await scripts(page)) {
    all = now;
    await page.waitForTimeout(QUIET_MS);
  }
  return all;
}

async function family(other: Page, server: TrackingServer): Promise<number> {
  const page = await (other.context().browser() as Browser).newPage();
  await page.goto(`${server.url}/#/tabs-login/parent/login`);
  await page.locator('[name=mobileNo]').fill(server.parents[0]);
  await page.locator('[type=submit]').click();
  await page.getByText('Enter your otp').waitFor(); // the form reacts to nothing before
  await page.locator('[name=otp]').fill(server.code(server.parents[0])!);
  await page.locator('[type=submit]').click();
  await page.locator('app-student-dashboard article').first().waitFor();
  const all = await scripts(page);
  await page.close();
  return all;
}

/**
 * Runs in the page, and marks the moment at which the form appears. Soon after that the app loads further screens in the
 * background: these must not count.
 */
function markForm() {
  new MutationObserver((_, observer) => {
    if (!document.querySelector('app-login [name=password]')) return;
    performance.mark('form');
    observer.disconnect();
  }).observe(document, { childList: true, subtree: true });
}

const requestsBefore = (mark: string) => {
  const [moment] = performance.getEntriesByName(mark);
  return performance.getEntriesByType('resource').filter(({ startTime }) => startTime < moment.startTime).length;
};

/** The compressed size of all scripts so far, or of those that were requested before the mark. */
const scripts = (page: Page, mark?: string) =>
  page.evaluate(mark => {
    const until = mark ? performance.getEntriesByName(mark)[0].startTime : Infinity;
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    return files
      .filter(({ name, startTime }) => /\.(js|css)$/.test(name) && startTime < until)
      .reduce((sum, { encodedBodySize }) => sum + encodedBodySize / 1000, 0);
  }, mark);

/** The browser's layout shift, from 0 to 100: how much the page has moved while it was loading. */
async function shift(page: Page, url: string): Promise<number> {
  await page.goto('about:blank');
  await page.goto(url);
  await page.locator('[name=password]').waitFor();
  await settled(page);
  const moves = await page.evaluate(
    () =>
      new Promise<{ value?: number }[]>(tell => {
        const told = new PerformanceObserver(list => tell(list.getEntries().map(entry => entry.toJSON())));
        told.observe({ type: 'layout-shift', buffered: true });
        setTimeout(() => tell([]), 500); // no layout shift was reported
      }),
  );
  return moves.reduce((sum, { value = 0 }) => sum + value * 100, 0);
}
