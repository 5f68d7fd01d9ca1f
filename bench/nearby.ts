import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { type Row, settled, signIn, stopwatch } from './browser';

/** Lists the vehicles near one of a large fleet, and draws them all on the map. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  await signIn(page, server);
  await page.getByRole('button', { name: 'Map view' }).click();
  await page.locator('app-mapview-tab app-gridview-card').first().click();
  const popup = page.locator('app-vehicle-overview');
  await popup.waitFor();
  await page.waitForTimeout(3000); // the map first moves to the vehicle
  await settled(page);

  const rows: Row[] = [];
  const watch = stopwatch(page, rows, 'neighbours in a fleet of 5,000: ');
  await watch('opening the list', () => popup.getByText('NEARBY').click());
  await watch('all of them drawn', () => popup.getByRole('checkbox', { name: 'Select all' }).click());
  return rows;
}
