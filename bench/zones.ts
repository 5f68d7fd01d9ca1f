import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { type Row, settled, signIn, stopwatch } from './browser';

/** Opens a zone with more than a thousand vehicles of a large fleet, and then the list of those that are not in it. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  await signIn(page, server);
  await page.goto(`${server.url}/#/geofence/All/null`);
  const panel = page.locator('app-rir-geofence-map-selected');
  await panel.getByRole('listitem').first().waitFor();
  await settled(page);
  const rows: Row[] = [];
  const watch = stopwatch(page, rows, 'zones of 5,000 vehicles: ');
  await watch('choosing one with 1,000', async () => {
    await page.getByText('Riyadh East').click();
    await panel.getByText('Riyadh East').waitFor();
  });
  await watch('turning to the others', () => panel.getByText('Others').click());
  return rows;
}
