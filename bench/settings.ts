/*
 * Times three ways into the settings: opening them for the fleet, choosing a vehicle there by its
 * plate, and opening them for a vehicle that was picked in the grid before.
 */
import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { type Row, settled, signIn, stopwatch } from './browser';

/** Opens the settings of a large fleet, and chooses a vehicle. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  await signIn(page, server);
  await settled(page);

  // Where several buttons bear the name, the last is taken; Playwright refuses to click when a
  // locator matches more than one element.
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
  const alerts = page.locator('app-alert-settings li');
  const rows: Row[] = [];
  const watch = stopwatch(page, rows, 'settings of 5,000 vehicles: ');

  await watch('opening', async () => {
    await press('Settings');
    await alerts.last().waitFor();
  });
  await watch('choosing a vehicle', async () => {
    await page.getByRole('button', { name: 'Select a vehicle' }).click();
    // Goes key by key, so that the page has to answer each key, where fill would send the text as
    // one input.
    await page.getByRole('combobox', { name: 'Plate No' }).pressSequentially('A 12', { delay: 50 });
    await page.keyboard.press('Enter');
  });
  await page.getByRole('button', { name: 'Grid view' }).first().click(); // the page has two such buttons
  await page.locator('app-gridview-card .whole').first().click();
  await settled(page);
  await watch("a vehicle's own", async () => {
    await press('Settings');
    await page.locator('app-sensor-fields').waitFor();
  });
  return rows;
}
