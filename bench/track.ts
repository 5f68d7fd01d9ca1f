import { fileURLToPath } from 'node:url';
import type { CDPSession, Page } from '@playwright/test';
import { build } from 'esbuild';
import type { TrackingServer } from '../server/app';
import type { TrackPoint } from '../src/app/interfaces/track';
import { type Row, signIn, workOf } from './browser';

const POINTS = 10_000;
const TICKS = 100;
const FASTEST_MS = 65;
const TRIP = '2026-10-20 00:00:00#2026-10-20 02:46:40';

/**
 * A long way in rounds through the city, always on the move but for its middle. The playback takes no time for standing
 * points, so its last steps come soon after its first.
 */
function longTrack(moving: (i: number) => boolean): TrackPoint[] {
  const clock = (seconds: number) => new Date(seconds * 1000).toISOString().slice(11, 19);
  return Array.from({ length: POINTS }, (_, i) => ({
    latitude: 24.7 + 0.08 * Math.sin(i / 150) + i * 1e-6,
    longitude: 46.7 + 0.08 * Math.cos(i / 170),
    timeStamp: `2026-10-20 ${clock(i)} AM`,
    speed: moving(i) ? 60 : 0,
    odometer: 90,
    vehicleStatus: moving(i) ? 'Running' : 'Idle',
  }));
}

/** Draws and plays the longest track of a day. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  const tools = await page.context().newCDPSession(page);
  await tools.send('Performance.enable');
  await page.emulateMedia({ reducedMotion: 'reduce' }); // a moving view would be drawn many times
  await signIn(page, server);
  server.fail('/fleettracking/trackHistory/trackhistoryRIR', { body: Array(3).fill(TRIP) });
  await page.getByRole('button', { name: 'Track history' }).click();
  const screen = page.locator('app-rir-trackhistory');
  const trips = screen.locator('app-trips-card li');
  const choose = (trip: number, points: TrackPoint[]) => {
    server.fail('/fleettracking/device/trackhistory', { body: { routeGeometry: points } });
    return trips.nth(trip).click();
  };
  await screen.getByRole('button', { name: 'Markers' }).click();
  for (const kind of ['Overspeed', 'Towed', 'Running', 'Working']) await screen.getByLabel(kind, { exact: true }).click();

  const whole = longTrack(() => true);
  for (const i of [1,2,1]) {
  const drawn = await workOf(page, tools, () => choose(i, whole));
  const plain = await plainMap(page, tools, whole);
  console.log(drawn, plain);
  }

  await choose(0, longTrack(i => i < 2 * TICKS || i > POINTS - 2 * TICKS));
  await screen.getByRole('button', { name: 'Playback speed' }).click();
  await screen.getByRole('slider').fill('1000');
  const play = (ticks: number) =>
    workOf(page, tools, async () => {
      await screen.getByRole('button', { name: 'Play', exact: true }).click();
      await page.waitForTimeout(ticks * FASTEST_MS);
      await screen.getByRole('button', { name: 'Pause' }).click();
    });
  const first = await play(TICKS);
  const pass = await play(TICKS * 1.2);
  const last = await play(TICKS);
  console.log(first, pass, last, await screen.locator('app-playback-bar').textContent());
  return [];
}

async function plainMap(page: Page, tools: CDPSession, points: readonly TrackPoint[]) {
  const entry = fileURLToPath(new URL('plain-map.ts', import.meta.url));
  const { outputFiles } = await build({ entryPoints: [entry], bundle: true, write: false, format: 'iife', globalName: 'plain' });
  await tools.send('Runtime.evaluate', { expression: outputFiles[0].text });
  await page.evaluate(places => ((globalThis as any).places = places), points.map(p => [p.longitude, p.latitude]));
  return workOf(page, tools, () => tools.send('Runtime.evaluate', { expression: 'setTimeout(() => plain.draw(places))' }));
}
