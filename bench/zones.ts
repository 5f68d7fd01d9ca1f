import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { type Row, settled, signIn, workOf } from './browser';

/** Chooses a zone with more than a thousand vehicles of a large fleet, then those that it lacks. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  await signIn(page, server);
  await page.goto(`${server.url}/#/geofence/All/null`);
  const panel = page.locator('app-rir-geofence-map-selected');
  await panel.getByRole('listitem').first().waitFor();
  await settled(page);
  const rows: Row[] = [];
  const watch = async (what: string, act: () => Promise<unknown>) => {
    const { longest: value } = await workOf(page, act);
    rows.push({ what: `zones of 5,000 vehicles: ${what}, longest task`, value, limit: 50, unit: 'ms' });
  };
  await watch('choosing one with 1,000', async () => {
    await page.getByText('Riyadh East').click();
    await panel.getByText('Riyadh East').waitFor();
  });
  await watch('turning to the others', () => panel.getByText('Others').click());
  return rows;
}
