/*
 * Opens fifty vehicles in turn and counts the pages that are then still in the document, to show
 * whether they pile up.
 */
import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { type Row, signIn } from './browser';

const VEHICLES = 50;

/** Opens one vehicle after the other from the list, each on a page of its own. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  await signIn(page, server);
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const cards = page.locator('app-gridview-card .whole');
  const living = page.locator('.ion-page');
  let first = 0;
  for (let i = 0; i < VEHICLES; i++) {
    await press('Grid view');
    await cards.nth(i % 4).click();
    await press('Detail View');
    await page.locator('app-detail-view').waitFor();
    // Set in the first round only, as later counts find it filled. As the limit below, it means
    // that 49 more vehicles may not leave a single further page behind.
    first ||= await living.count();
  }
  return [{ what: 'pages alive after opening 50 vehicles', value: await living.count(), limit: first, unit: 'pages' }];
}
