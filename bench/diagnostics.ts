/*
 * Measures two screens for support: the raw frames of one device, and the choice of a vehicle to
 * check. The day of frames is built here and handed to the page in place of the server's answer,
 * so the same text can be parsed alone for comparison. Each part settles the page before the next
 * measurement, which keeps unmeasured clicks out of the figures.
 */
import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { parsing, type Row, settled, signIn, stopwatch, workOf } from './browser';

const IMEI = '865259216494020';
const FRAMES = 50_000;
const START = Date.UTC(2026, 9, 20);

/** A frame of a device. There is one for nearly every second of the day. */
const frame = (_: unknown, i: number) => {
  const [day, clock] = new Date(START + i * 1000).toISOString().split(/[T.]/);
  const rawdata = `${IMEI},$GPRMC,${clock},A,2442.8160,N,04640.5160,E,${i % 70}.0,,201026,,*5A`;
  return { eventTimeStamp: `${day} ${clock}`, rawdata };
};

/** Loads the frames of a whole day, saves them as a file, and chooses a vehicle of a large fleet. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  const answer = JSON.stringify([IMEI, Array.from({ length: FRAMES }, frame)]);
  await page.route('**/report/loggingReport', route =>
    route.fulfill({ body: answer, contentType: 'application/json' }),
  );
  // `signIn` takes the first login of the list, so the list is cut down to the one wanted here.
  await signIn(page, { ...server, logins: server.logins.filter(({ user }) => user === 'support.engineer') });
  await settled(page);

  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const rows: Row[] = [];
  const watch = stopwatch(page, rows);

  await watch('5,000 devices: opening the choice', () => page.getByRole('combobox', { name: 'IMEI' }).click());
  await watch('5,000 devices: filtering', () => page.getByRole('combobox', { name: 'Search' }).fill('86'));
  await page.getByRole('option').first().click();
  await settled(page);
  // `workOf` is called directly because the ratio needs the time of all scripts, while `stopwatch`
  // keeps only the longest task. With 400 ms here and 100 ms for parsing alone, the value is 4,
  // within the limit of 5.
  const shown = await workOf(page, async () => {
    await press('Show');
    await page.locator('app-device-raw-data code').first().waitFor();
  });
  const alone = await parsing(page, answer);
  rows.push({ what: 'day of 50,000 frames: script, against JSON.parse', value: shown.script / alone, limit: 5 });
  await watch('day of 50,000 frames: its spreadsheet', async () => {
    const file = page.waitForEvent('download');
    await page.getByRole('button', { name: 'Excel' }).dblclick();
    await file;
  });

  // Changing only the hash switches the screen without loading the document again.
  await page.evaluate(() => (location.hash = '/diagnosis-user'));
  await page.getByRole('button', { name: 'Select a vehicle' }).waitFor();
  await settled(page);
  await watch('5,000 vehicles to check: opening the choice', () => press('Select a vehicle'));
  await watch('5,000 vehicles to check: filtering', () => page.getByRole('combobox', { name: 'Plate No' }).fill('12'));
  return rows;
}
