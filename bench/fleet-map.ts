/*
 * Runs the same walk over the fleet map twice, first on the page it is given and then on a phone,
 * and joins the rows. `walk` signs in, waits for quiet, and measures opening, searching, resetting
 * and choosing, in that order, since each step builds on the screen left by the one before.
 */
import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { openPhone, type Row, settled, signIn, stopwatch } from './browser';

/** Shows the largest fleet on the map, on a desktop and on a phone. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  const rows = await walk(page, server, 'map of 20,000 vehicles');
  // The phone page has a browser context of its own and shares no login with the desktop, so
  // `walk` signs in again.
  const phone = await openPhone(page);
  rows.push(...(await walk(phone, server, 'the same on a phone')));
  await phone.close();
  return rows;
}

async function walk(page: Page, server: TrackingServer, where: string): Promise<Row[]> {
  await signIn(page, server);
  await settled(page);
  const rows: Row[] = [];
  const watch = stopwatch(page, rows, `${where}: `);
  // The entry to the map is either a button or a link, depending on the layout; whichever is
  // present gets the click.
  const tab = page.getByRole('button', { name: 'Map view' }).or(page.getByRole('link', { name: 'Map', exact: true }));
  const screen = page.locator('app-mapview-tab');
  await watch('opening it', async () => {
    await tab.click();
    await screen.locator('canvas').first().waitFor();
    await page.waitForTimeout(1000); // the map shows the fleet a moment after the page
  });
  await watch('searching it', () => screen.getByRole('searchbox').pressSequentially('A 12', { delay: 50 }));
  await watch('all again', () => screen.getByRole('searchbox').fill(''));
  await watch('choosing a vehicle', () => screen.locator('app-gridview-card').first().click());
  return rows;
}
