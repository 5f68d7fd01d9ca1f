/*
 * Walks through the app with a very large fleet and records the longest task of each step. It
 * starts at the dashboard, goes on to the list of cards, and ends in the management table and its
 * links with zones. The steps share one page and depend on their order: each works on the state
 * that the earlier ones left, such as the filter that is still set when the table is grouped.
 */
import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { type Row, settled, signIn, stopwatch } from './browser';

export const MOST = 20_000;

/**
 * Uses the app with the largest fleet. The time until the first page is not measured here: a browser under observation
 * reads the megabytes of live data twice.
 */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  await signIn(page, server);
  await settled(page);
  // A name may match several buttons, and Playwright refuses to click an ambiguous locator, hence
  // the first one.
  const press = (name: string) => page.getByRole('button', { name, exact: true }).first().click();
  const rows: Row[] = [];
  const watch = stopwatch(page, rows, 'fleet of 20,000: ');
  await press('Select Group and Asset');
  const choice = page.locator('app-vehicle-choice');
  await choice.getByRole('treeitem', { name: 'Select all' }).click();
  // Ticking all vehicles is left out of the figures. Without this wait, its remaining work would
  // count towards the step that applies the choice.
  await settled(page);
  await watch("choosing all for the dashboard's figures", () => choice.getByRole('button', { name: 'Apply' }).click());
  await watch('opening the list', async () => {
    await press('Grid view');
    await page.locator('app-gridview-card').first().waitFor();
  });
  // Typing key by key makes the page react to four inputs, 50 ms apart, where `fill` would cause a
  // single one.
  await watch('searching it', () => page.getByRole('searchbox').first().pressSequentially('A 12', { delay: 50 }));
  await watch('sorting it', async () => {
    await press('Sort');
    await page.getByRole('menuitemradio').first().click();
  });
  await press('Manage');
  await page.locator('tbody app-plate').first().waitFor();
  // The table's first rows may appear while the page is still working, and that work must not
  // count as sorting.
  await settled(page);
  await watch('sorting the table by plate', () => page.locator('th bdi', { hasText: 'Plate No' }).first().click());
  await watch('filtering the table', async () => {
    await page.locator('th', { hasText: 'Plate No' }).first().getByRole('button').click();
    await page.locator('app-column-filter input').fill('1');
    await page.keyboard.press('Enter');
  });
  await watch('grouping the table', () => page.locator('.groupbar select').first().selectOption('Group'));
  await watch('its links with zones', async () => {
    await page.getByText('Geo-association', { exact: true }).first().click();
    await page.locator('app-geofence-association tbody tr').first().waitFor();
  });
  return rows;
}
