import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { type Row, settled, signIn, workOf } from './browser';

/** Asks who is near a vehicle of a large fleet, and has them all drawn. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  await signIn(page, server);
  await page.getByRole('button', { name: 'Map view' }).click();
  await page.locator('app-mapview-tab app-gridview-card').first().click();
  const popup = page.locator('app-vehicle-overview');
  await popup.waitFor();
  await page.waitForTimeout(3000); // the map flies to the vehicle first
  await settled(page);

  const opened = await workOf(page, () => popup.getByText('NEARBY').click());
  const ticked = await workOf(page, () => popup.getByRole('checkbox', { name: 'Select all' }).click());
  return [
    {
      what: 'neighbours in a fleet of 5,000: opening the list, longest task',
      value: opened.longest,
      limit: 50,
      unit: 'ms',
    },
    {
      what: 'neighbours in a fleet of 5,000: all of them drawn, longest task',
      value: ticked.longest,
      limit: 50,
      unit: 'ms',
    },
  ];
}
