/*
 * Measures how long the page is busy while a large map is dragged, zoomed and redrawn. The first
 * two give a longest task in milliseconds; the redrawing is divided by the work that bare
 * OpenLayers needs for as many points, which makes it a ratio that depends little on the machine's
 * speed.
 */
import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { median, type Row, settled, signIn, workOf } from './browser';
import { FLEET } from './frames';
import { loadPlainMap, putPoints } from './plain-map';

const TURN_MS = 30_000;
const TURNS = 7;

/** As many places as the fleet has vehicles, spread over a city. */
const PLACES = Array.from({ length: FLEET }, (_, i): [number, number] => [
  46.5 + (i % 71) / 150,
  24.5 + (i % 73) / 150,
]);

/** Moves the map of a large fleet, and waits for the regular drawing of the vehicles' new places. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  // Has to come before the page sets its timers, or fastForward below would not reach them.
  await page.clock.install();
  await signIn(page, server);
  await page.getByRole('button', { name: 'Map view' }).click();
  await page.locator('app-mapview-tab canvas').first().waitFor();
  await page.waitForTimeout(3000); // the map first moves to the fleet
  await settled(page);

  const moved = await workOf(page, async () => {
    // The drags go to and fro, so that the map does not wander off from the vehicles.
    for (const way of [1, -1, 1, -1]) {
      await page.mouse.move(900, 450);
      await page.mouse.down();
      await page.mouse.move(900 + way * 300, 450 + way * 200, { steps: 20 });
      await page.mouse.up();
    }
  });
  const zoomed = await workOf(page, async () => {
    for (const way of [-1, -1, -1, 1, 1, 1]) {
      await page.mouse.wheel(0, way * 400);
      await page.waitForTimeout(500);
    }
  });

  await loadPlainMap(page);
  const ratios: number[] = [];
  for (let turn = 0; turn < TURNS; turn++) {
    server.advance(TURN_MS);
    await settled(page);
    // The server has moved on by the same time before this, and the page has settled, so that the
    // work counted here is what the page's own timers set off.
    const redrawn = await workOf(page, () => page.clock.fastForward(TURN_MS));
    const plain = await workOf(page, () => putPoints(page, PLACES));
    ratios.push(redrawn.script / plain.script);
  }
  return [
    { what: 'map of 5,000 vehicles: drawn anew, against as many plain points', value: median(ratios), limit: 1.5 },
    { what: 'map of 5,000 vehicles: moving it, longest task', value: moved.longest, limit: 50, unit: 'ms' },
    { what: 'map of 5,000 vehicles: zooming, longest task', value: zoomed.longest, limit: 50, unit: 'ms' },
  ];
}
