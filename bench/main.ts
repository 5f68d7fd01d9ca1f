import { chromium, type Page } from '@playwright/test';
import { createServer, type TrackingServer } from '../server/app';
import type { Row } from './browser';
import { FLEET, START } from './frames';

type Measure = (page: Page, server: TrackingServer) => Promise<Row[]>;

/** Each in a file of its own: its name, and the size of the fleet that it needs. */
const MEASUREMENTS: Record<string, { fleetSize?: number; load: () => Promise<{ measure: Measure }> }> = {
  login: { load: () => import('./login') },
  live: { load: () => import('./live'), fleetSize: FLEET },
  map: { load: () => import('./map'), fleetSize: FLEET },
  list: { load: () => import('./list'), fleetSize: FLEET },
  nearby: { load: () => import('./nearby'), fleetSize: FLEET },
  pages: { load: () => import('./pages') },
  follow: { load: () => import('./follow') },
  track: { load: () => import('./track') },
};

const width = 72;
const figure = (value: number, unit = '×') =>
  `${unit === '×' || unit === 'ms' ? value.toFixed(unit === '×' ? 2 : 1) : Math.round(value)} ${unit}`.padStart(12);

const browser = await chromium.launch({ executablePath: process.env['CHROMIUM'] || '/usr/bin/chromium', args: ['--no-sandbox'] });
const wanted = process.argv.slice(2);
const missed: string[] = [];
let all = 0;

console.log(`\n${''.padEnd(width)}${'measured'.padStart(12)}${'at most'.padStart(12)}`);
for (const [name, { load, fleetSize }] of Object.entries(MEASUREMENTS)) {
  if (wanted.length && !wanted.includes(name)) continue;
  const server = await createServer({ clock: START, fleetSize, client: process.env['CLIENT'] });
  const context = await browser.newContext({ viewport: { width: 1440, height: 900 }, timezoneId: 'Asia/Riyadh' });
  try {
    const { measure } = await load();
    for (const { what, value, limit, unit } of await measure(await context.newPage(), server)) {
      const met = value <= limit;
      console.log(`${what.padEnd(width)}${figure(value, unit)}${figure(limit, unit)}${met ? '' : '   MISSED'}`);
      if (!met) missed.push(what);
      all++;
    }
  } catch (error) {
    console.log(`${name}: could not be measured: ${error}`);
    missed.push(name);
  }
  await context.close();
  await server.close();
}
await browser.close();
console.log(missed.length ? `\nMissed: ${missed.join('; ')}` : `\nAll ${all} limits are met.`);
