/*
 * Measures how a dealer's list of all devices loads and how long its exports block the page. The
 * list is judged by a ratio, its script time against that of parsing the same answer alone, so a
 * slower machine affects both sides. The exports then run on the loaded list and add their longest
 * tasks to the same rows.
 */
import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { openDealerLogin, parsing, type Row, settled, stopwatch, workOf } from './browser';

export const DEVICES = 20_000;
const ALL = { fromExpiryDate: '2000-01-01', toExpiryDate: '2099-12-31' };

/** Lists all devices of a dealer, and exports the list. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  await openDealerLogin(page, server);
  await page.getByRole('button', { name: 'LOGIN' }).click();
  await page.getByRole('button', { name: 'Subscription' }).click();
  // Replaces the dates that the page sends, so that the answer spans 2000 to 2099. The route must
  // be in place before the list is asked for.
  await page.route('**/getExpiryList', route => route.continue({ postData: JSON.stringify(ALL) }));
  await settled(page);

  // Waiting starts before the click, since an answer that came earlier would be missed.
  const answer = page.waitForResponse('**/getExpiryList');
  const { script } = await workOf(page, async () => {
    await page.getByRole('button', { name: 'Show devices' }).click();
    await page.locator('app-row-card').first().waitFor();
  });
  const alone = await parsing(page, await (await answer).text());
  const rows: Row[] = [
    { what: 'list of 20,000 devices: script, against JSON.parse', value: script / alone, limit: 15 },
  ];
  const watch = stopwatch(page, rows, 'list of 20,000 devices: ');
  for (const file of ['Excel', 'PDF'])
    await watch(`writing ${file}`, async () => {
      const written = page.waitForEvent('download', { timeout: 120_000 });
      await page.getByRole('button', { name: file }).click();
      await written;
    });
  return rows;
}
