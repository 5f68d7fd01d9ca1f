/*
 * Runs the measurements named on the command line, or the whole table when no name is given, and
 * prints what was measured beside its limit. A try goes through once, which starts a server and a
 * window and hands back rows; the tries of one measurement are then merged row by row into one
 * figure. What is over its limit, or throws, is collected in missed, and that list decides the
 * exit code at the end.
 */
import { chromium, type Page } from '@playwright/test';
import { createServer, type TrackingServer } from '../server/app';
import { findBrowser } from '../tools/browser.mjs';
import { median, type Row } from './browser';
import * as dealer from './dealer';
import * as devices from './devices';
import * as diagnostics from './diagnostics';
import * as fleet from './fleet';
import * as fleetMap from './fleet-map';
import * as follow from './follow';
import { FLEET, START } from './frames';
import * as list from './list';
import * as live from './live';
import * as login from './login';
import * as map from './map';
import * as nearby from './nearby';
import * as pages from './pages';
import * as school from './school';
import * as settings from './settings';
import * as track from './track';
import * as zones from './zones';
import * as vehicles from './vehicles';

interface Measurement {
  measure(page: Page, server: TrackingServer): Promise<Row[]>;
  fleetSize?: number;
  /**
   * How often the measurement is repeated. The shortest time counts: other work on the machine only makes tasks longer.
   */
  tries?: number;
}
/** If a time is above its limit, the measurement is repeated so often: on a busy machine, whole tries are slow. */
const MORE_TRIES = 5;

const large = { fleetSize: FLEET };
const quick = { ...large, tries: 3 };
/** Each try has a server and a browser window of its own. */
const MEASUREMENTS: Record<string, Measurement> = {
  login,
  fleet: { ...fleet, fleetSize: fleet.MOST, tries: 3 },
  'fleet-map': { ...fleetMap, fleetSize: fleet.MOST, tries: 3 },
  live: { ...live, ...large },
  map: { ...map, ...quick },
  list: { ...list, ...quick },
  nearby: { ...nearby, ...quick },
  vehicles: { ...vehicles, ...quick },
  settings: { ...settings, ...quick },
  dealer: { ...dealer, ...quick },
  diagnostics: { ...diagnostics, ...quick },
  school: { ...school, tries: 3 },
  pages,
  follow,
  track: { ...track, tries: 3 },
  zones: { ...zones, ...quick },
  devices: { ...devices, fleetSize: devices.DEVICES, tries: 3 },
};

const told = ({ what, value, limit, unit }: Row) => {
  // A row without a unit is a ratio and keeps two decimals. The comparison below uses the
  // unrounded value: 50.4 ms against a limit of 50 prints as 50 ms and still counts as missed.
  const figure = (value: number) => `${unit ? Math.round(value) : value.toFixed(2)} ${unit ?? '×'}`.padStart(12);
  return `${what.padEnd(70)}${figure(value)}${figure(limit)}${value > limit ? '   missed' : ''}`;
};

const asked = process.argv.slice(2);
const unknown = asked.filter(name => !Object.hasOwn(MEASUREMENTS, name));
if (unknown.length) {
  console.error(`There is no part "${unknown.join(' ')}". There are: ${Object.keys(MEASUREMENTS).join(', ')}`);
  process.exit(1);
}
const browser = await chromium.launch({
  executablePath: findBrowser(),
  args: ['--no-sandbox'],
});
const missed: string[] = [];

async function once({ measure, fleetSize }: Measurement): Promise<Row[]> {
  const server = await createServer({ clock: START, fleetSize, client: process.env['CLIENT'] });
  const context = await browser.newContext({ viewport: { width: 1440, height: 900 }, timezoneId: 'Asia/Riyadh' });
  try {
    // Without await, the finally block would close the window and the server while the measurement
    // still runs.
    return await measure(await context.newPage(), server);
  } finally {
    await context.close();
    await server.close();
  }
}

console.log(`\n${''.padEnd(70)}${'measured'.padStart(12)}${'at most'.padStart(12)}`);
for (const [name, measurement] of Object.entries(MEASUREMENTS)) {
  if (asked.length && !asked.includes(name)) continue;
  try {
    const { tries = 1 } = measurement;
    const done: Row[][] = [];
    // Late means over the limit in every try so far. Rows are matched by position, so a
    // measurement has to return the same rows in the same order each time.
    const isLate = ({ unit, limit }: Row, i: number) => unit === 'ms' && done.every(rows => rows[i].value > limit);
    // With tries at 3 and a time late in those three, up to five more follow, and they end with
    // the first that leaves no such row. A measurement with one try is not repeated.
    while (done.length < tries || (tries > 1 && done.length < tries + MORE_TRIES && done[0].some(isLate)))
      done.push(await once(measurement));
    done[0].forEach((row, i) => {
      const values = done.map(rows => rows[i].value);
      // Ratios and counts can be off in both directions, so they take the median.
      row.value = row.unit === 'ms' ? Math.min(...values) : median(values);
      console.log(told(row));
      if (row.value > row.limit) missed.push(row.what);
    });
  } catch (error) {
    // A throwing try also drops the figures of the tries before it, as they print only after the
    // last; the other measurements still run.
    console.log(`${name}: not measured. ${error}`);
    missed.push(name);
  }
}
await browser.close();
process.exitCode = missed.length ? 1 : 0;
console.log(missed.length ? `\nMissed:\n  ${missed.join('\n  ')}\n` : '\nEvery limit is met.\n');
