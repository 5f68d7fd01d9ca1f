import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import type { Row } from './browser';

/** What has come, compressed, by the time that the login page can be typed into. */
export async function measure(page: Page, { url }: TrackingServer): Promise<Row[]> {
  await page.goto(url);
  const bytes = await page.waitForFunction(() => {
    if (!document.querySelector('[name=password]')) return 0;
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    return files.reduce((sum, file) => sum + (/\.(js|css)$/.test(file.name) ? file.encodedBodySize : 0), 0);
  });
  const value = (await bytes.jsonValue()) / 1000;
  return [{ what: 'script and styles until the login page can be used', value, limit: 300, unit: 'kB' }];
}
