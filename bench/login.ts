import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { type Row, signIn } from './browser';

/** Longer than the app waits before it fetches screens that nobody has opened yet. */
const QUIET_MS = 3000;

/** What has come, compressed, by the time that the login page can be typed into, and when a login grants one screen. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  await page.goto(server.url);
  await page.locator('[name=password]').waitFor();
  const first = await scripts(page);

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
  return [
    { what: 'script and styles until the login page can be used', value: first, limit: 300, unit: 'kB' },
    { what: 'script and styles after a login that grants the dashboard alone', value: all, limit: 350, unit: 'kB' },
  ];
}

const scripts = (page: Page) =>
  page.evaluate(() => {
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    return files.reduce((sum, file) => sum + (/\.(js|css)$/.test(file.name) ? file.encodedBodySize : 0), 0) / 1000;
  });
