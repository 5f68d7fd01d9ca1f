import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import type { TrackPoint } from '../src/app/interfaces/track';
import { median, type Row, signIn, workOf } from './browser';
import { drawTrack, loadPlainMap } from './plain-map';

/** Two trips that differ in their first second: the app would not load the same trip again. */
const TRIPS = ['2026-10-20 00:00:00#2026-10-20 02:46:40', '2026-10-20 00:00:01#2026-10-20 02:46:40'];
const POINTS = 10_000;
const TRIES = 5;
/**
 * Every fiftieth point moves. The playback skips points at which the vehicle stands, so the whole track takes 200
 * steps.
 */
const STEP = 50;
const STEPS = 95;
const FASTEST_MS = 65;

/** A round through the city. From step to step, it is as far as a car drives in ten seconds. */
const TRACK = Array.from({ length: POINTS }, (_, i): TrackPoint => {
  const clock = new Date(i * 1000).toISOString().slice(11, 19);
  const angle = (2 * Math.PI * i) / POINTS;
  return {
    latitude: 24.7 + 0.04 * Math.sin(angle) + 0.0004 * Math.sin(40 * angle),
    longitude: 46.7 + 0.05 * Math.cos(angle),
    timeStamp: `2026-10-20 ${clock} AM`,
    speed: i % STEP ? 0 : 60,
    odometer: 3,
    vehicleStatus: 'Running',
  };
});

const PLACES = TRACK.map(({ longitude, latitude }): [number, number] => [longitude, latitude]);

/** Draws a long track with all its markers, and plays it. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  await page.emulateMedia({ reducedMotion: 'reduce' }); // moving the view in steps would draw everything many times
  server.fail('/fleettracking/trackHistory/trackhistoryRIR', { body: TRIPS });
  server.fail('/fleettracking/device/trackhistory', { body: { routeGeometry: TRACK } }, TRIES + 1);
  await signIn(page, server);
  await page.getByRole('button', { name: 'Track history' }).click();
  const screen = page.locator('app-rir-trackhistory');
  const press = (name: string) => screen.getByRole('button', { name, exact: true }).click();
  await press('Markers');
  for (const kind of ['Overspeed', 'Towed', 'Running', 'Working'])
    await screen.getByLabel(kind, { exact: true }).click();

  await loadPlainMap(page);
  const plain = () => drawTrack(page, PLACES);
  const ratios: number[] = [];
  for (let i = 1; i <= TRIES; i++) {
    const trip = screen.locator('app-trips-card li').nth(i % 2);
    const drawn = await workOf(page, () => trip.click());
    ratios.push(drawn.script / (await workOf(page, plain)).script);
  }

  await screen.getByRole('button', { name: 'Playback speed' }).click();
  await screen.getByRole('slider').fill('1000');
  const play = () =>
    workOf(page, async () => {
      await press('Play');
      await page.waitForTimeout(FASTEST_MS * STEPS);
      await press('Pause');
    });
  const first = await play();
  const last = await play();
  return [
    { what: 'a track of 10,000 points with all markers, against plain points', value: median(ratios), limit: 1.2 },
    { what: 'playing it: the longest task', value: Math.max(first.longest, last.longest), limit: 50, unit: 'ms' },
    { what: 'playing it: the last 100 steps, against the first', value: last.script / first.script, limit: 2 },
  ];
}
