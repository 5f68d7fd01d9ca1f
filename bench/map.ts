import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { median, type Row, settled, signIn, toolsOf, workOf } from './browser';
import { FLEET } from './frames';

const TURN_MS = 30_000;
const TURNS = 7;
const LIBRARY = new URL('../node_modules/ol/dist/ol.js', import.meta.url);

/** The map library alone: as many points, spread over a city, put in at once. */
const PLAIN = `
  new ol.source.Vector().addFeatures(
    Array.from({ length: ${FLEET} }, (_, i) =>
      new ol.Feature(new ol.geom.Point(ol.proj.fromLonLat([46.5 + (i % 71) / 150, 24.5 + (i % 73) / 150])))
    )
  )`;

/** Moves the map of a large fleet about, and has it draw the fleet anew. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  await page.clock.install();
  const tools = await toolsOf(page);
  await signIn(page, server);
  await page.getByRole('button', { name: 'Map view' }).click();
  await page.locator('app-mapview-tab canvas').first().waitFor();
  await page.waitForTimeout(3000); // it flies to the fleet first
  await settled(tools);

  const drag = async (x: number, y: number) => {
    await page.mouse.move(900, 450);
    await page.mouse.down();
    await page.mouse.move(900 + x, 450 + y, { steps: 20 });
    await page.mouse.up();
  };
  const moved = await workOf(page, tools, async () => {
    for (const way of [1, -1, 1, -1]) await drag(way * 300, way * 200);
  });
  const zoomed = await workOf(page, tools, async () => {
    for (const way of [-1, -1, -1, 1, 1, 1]) {
      await page.mouse.wheel(0, way * 400);
      await page.waitForTimeout(500);
    }
  });

  await tools.send('Runtime.evaluate', { expression: readFileSync(LIBRARY, 'utf8') });
  const ratios = [];
  for (let turn = 0; turn < TURNS; turn++) {
    server.advance(TURN_MS);
    await settled(tools);
    const redrawn = await workOf(page, tools, () => page.clock.fastForward(TURN_MS));
    const plain = await workOf(page, tools, () => tools.send('Runtime.evaluate', { expression: `setTimeout(() => ${PLAIN})` }));
    console.log(redrawn, plain);
    ratios.push(redrawn.script / plain.script);
  }
  return [
    { what: 'map of 5,000 vehicles: redraw, against as many plain points', value: median(ratios), limit: 2 },
    { what: 'map of 5,000 vehicles: moving it, longest task', value: moved.longest, limit: 50, unit: 'ms' },
    { what: 'map of 5,000 vehicles: zooming, longest task', value: zoomed.longest, limit: 50, unit: 'ms' },
  ];
}
