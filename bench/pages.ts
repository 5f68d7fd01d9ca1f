import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { type Row, signIn } from './browser';

const VEHICLES = 50;

/** Opens one vehicle after another from the list, each on a page of its own. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  await signIn(page, server);
  const menu = page.getByRole('button', { name: 'Grid view' });
  const cards = page.locator('app-gridview-card .whole');
  const pages = () => page.locator('.ion-page').count();
  await menu.click();
  let first = 0;
  for (let i = 0; i < VEHICLES; i++) {
    await cards.nth(i % 4).click();
    await page.getByRole('button', { name: 'Detail View' }).click();
    await page.locator('app-detail-view').waitFor();
    first ||= await pages();
    if (i % 10 == 0) console.log(await pages(), page.url());
    await menu.click();
    await page.locator('app-vtsgrid').waitFor();
  }
  return [{ what: 'living pages after opening 50 vehicles, as many as after the first', value: await pages(), limit: first, unit: 'pages' }];
}
