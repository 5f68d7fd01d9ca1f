import { type Browser, devices, type Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { type Row, settled } from './browser';

const { defaultBrowserType: _, ...phone } = devices['Pixel 7'];

export async function measure(page: Page, { url }: TrackingServer): Promise<Row[]> {
  const size = await scripts(page, url);
  const moved = await shift(page, url);
  const phonePage = await (page.context().browser() as Browser).newPage(phone);
  const phoneMoved = await shift(phonePage, url);
  await phonePage.close();
  return [
    { what: 'script and styles until the login page can be used', value: size, limit: 300, unit: 'kB' },
    { what: 'how far the login page moves after it is shown', value: moved, limit: 2, unit: '%' },
    { what: 'the same on a phone', value: phoneMoved, limit: 2, unit: '%' },
  ];
}

/** What has come, compressed, by the time that the login page can be typed into. */
async function scripts(page: Page, url: string): Promise<number> {
  await page.goto(url);
  const bytes = await page.waitForFunction(() => {
    if (!document.querySelector('[name=password]')?.checkVisibility({ visibilityProperty: true })) return 0;
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    return files.reduce((sum, file) => sum + (/\.(js|css)$/.test(file.name) ? file.encodedBodySize : 0), 0);
  });
  return (await bytes.jsonValue()) / 1000;
}

/** The browser's own measure, the layout shift, from 0 to 100. */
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
        setTimeout(() => tell([]), 500); // nothing moved
      }),
  );
  return moves.reduce((sum, { value = 0 }) => sum + value * 100, 0);
}
