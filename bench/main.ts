import { chromium, type Page } from '@playwright/test';
import { createServer, type TrackingServer } from '../server/app';
import type { Row } from './browser';
import * as follow from './follow';
import { FLEET, START } from './frames';
import * as list from './list';
import * as live from './live';
import * as login from './login';
import * as map from './map';
import * as nearby from './nearby';
import * as pages from './pages';
import * as track from './track';

interface Measurement {
  measure(page: Page, server: TrackingServer): Promise<Row[]>;
}

/** Each runs in a browser window and against a server of its own. */
const MEASUREMENTS: Record<string, Measurement> = { login, live, map, list, nearby, pages, follow, track };
const LARGE: Measurement[] = [live, map, list, nearby];

const told = ({ what, value, limit, unit }: Row) => {
  const figure = (value: number) => `${unit ? Math.round(value) : value.toFixed(2)} ${unit ?? '×'}`.padStart(12);
  return `${what.padEnd(70)}${figure(value)}${figure(limit)}${value > limit ? '   missed' : ''}`;
};

const asked = process.argv.slice(2);
const browser = await chromium.launch({
  executablePath: process.env['CHROMIUM'] || '/usr/bin/chromium',
  args: ['--no-sandbox'],
});
const missed: string[] = [];

console.log(`\n${''.padEnd(70)}${'measured'.padStart(12)}${'at most'.padStart(12)}`);
for (const [name, measurement] of Object.entries(MEASUREMENTS)) {
  if (asked.length && !asked.includes(name)) continue;
  const fleetSize = LARGE.includes(measurement) ? FLEET : undefined;
  const server = await createServer({ clock: START, fleetSize, client: process.env['CLIENT'] });
  const context = await browser.newContext({ viewport: { width: 1440, height: 900 }, timezoneId: 'Asia/Riyadh' });
  try {
    for (const row of await measurement.measure(await context.newPage(), server)) {
      console.log(told(row));
      if (row.value > row.limit) missed.push(row.what);
    }
  } catch (error) {
    console.log(`${name}: not measured. ${error}`);
    missed.push(name);
  }
  await context.close();
  await server.close();
}
await browser.close();
console.log(missed.length ? `\nMissed:\n  ${missed.join('\n  ')}\n` : '\nEvery limit is met.\n');
