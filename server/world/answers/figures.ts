/* The values for the dashboard's charts, in the form of the server's replies. */
import { isWorkforce } from '../../../src/app/domain/product-mode';
import { inPieces } from '../../in-pieces';
import { eventsOf, raised, type AlertWatch } from './alerts';
import { DAY, dayOfDate, momentOf } from '../clock';
import { digest, type Digest } from '../day/digest';
import { isSilent } from '../day/live';
import { plainPlate } from '../fleet/names';
import { record } from './record';
import { secondsUntil } from './summary';
import type { Asset, Company, DistributionMode, Top5Mode } from '../types';

const MOST_DAYS = 62;
const HOUR = 3600;

/** The vehicles that a request asks for: "All", or ids joined by ",". */
export const chosenVehicles = ({ vehicles }: Company, vins: string): readonly Asset[] => {
  if (vins === 'All') return vehicles;
  const ids = new Set(vins.split(','));
  return vehicles.filter(({ vin }) => ids.has(vin));
};

/** The days of a period, without those in the future. */
function daysOf(from: string, to: string, now: Date): number[] {
  const first = dayOfDate(from);
  const last = Math.min(dayOfDate(to), momentOf(now).day);
  return Array.from({ length: Math.max(0, Math.min(last - first + 1, MOST_DAYS)) }, (_, i) => first + i);
}

const COUNTED = ['OVERSPEED', 'IDLE', 'STOP', 'SEATBELT', 'POWERCUT', 'PreventiveMaintenance'];

/** The reply of `/alert/alertcounts`: the number of alerts by type. */
export async function countAlerts(
  company: Company,
  from: string,
  to: string,
  vins: string,
  now: Date,
  watches: (asset: Asset) => readonly AlertWatch[] | undefined = () => undefined,
): Promise<Record<string, number>> {
  const days = daysOf(from, to, now);
  const found = await inPieces(chosenVehicles(company, vins), asset =>
    days.flatMap(day => raised(asset, day, watches(asset)).filter(({ second }) => second <= secondsUntil(day, now))),
  );
  const counts = new Map(company.mode === 'RIR' ? COUNTED.map(type => [type, 0]) : []);
  for (const { type } of found) counts.set(type, (counts.get(type) ?? 0) + 1);
  return Object.fromEntries([...counts].filter(([, count]) => count));
}

/** The text and the value of an asset for a ranking. Undefined if it has none. */
type Figure = (
  days: readonly Digest[],
  asset: Asset,
  powerFails: () => number,
) => { rank: number; text: string } | undefined;

const total = (days: readonly Digest[], part: (day: Digest) => number) => days.reduce((sum, day) => sum + part(day), 0);
const ranked = (rank: number, text: string) => (rank > 0 ? { rank, text } : undefined);
const count = (number: number) => ranked(number, String(number));

const FIGURES: Record<Top5Mode, Figure> = {
  // the highest speeds of all vehicles that were faster than allowed
  overSpeed: days => {
    const fastest = Math.max(0, ...days.map(day => (day.seconds.speed ? day.topSpeed : 0)));
    return ranked(fastest, String(fastest));
  },
  odometer: days =>
    ranked(
      total(days, day => day.metres),
      (total(days, day => day.metres) / 1000).toFixed(),
    ),
  engineHrs: days =>
    ranked(
      total(days, day => day.engine),
      (total(days, day => day.engine) / HOUR).toFixed(1),
    ),
  unUsedAsset: (days, { life }) => {
    if (life.kind === 'new' || life.kind === 'beacon') return undefined;
    const unused = total(days, ({ moved, seconds }) => seconds.stop + (moved === undefined ? seconds.idle : 0));
    // of vehicles with the same value, those that drive least come first
    return ranked(
      unused + 1 / (1 + life.usual),
      days.length > 1 ? (unused / DAY).toFixed(1) : (unused / HOUR).toFixed(),
    );
  },
  powerFail: (_, __, powerFails) => count(powerFails()),
  doorCount: days => count(total(days, day => day.doors)),
};

/** The reply of `/report/gettop5data`: the values by plate. */
export function top5(
  company: Company,
  mode: Top5Mode,
  from: string,
  to: string,
  vins: string,
  now: Date,
): Record<string, string> {
  const figure = FIGURES[mode];
  if (!figure) return {};
  const days = daysOf(from, to, now);
  const rows = chosenVehicles(company, vins).flatMap(asset => {
    const found = figure(
      days.map(day => digest(asset, day, secondsUntil(day, now))),
      asset,
      () => days.reduce((sum, day) => sum + eventsOf(asset, day, secondsUntil(day, now), 'POWERCUT'), 0),
    );
    return found ? [{ ...found, plate: plainPlate(asset) }] : [];
  });
  const best = rows.sort((a, b) => b.rank - a.rank).slice(0, 5);
  // the app shows the later of two equal values first
  return Object.fromEntries(best.reverse().map(({ plate, text }) => [plate, text]));
}

const STEPS = [1, 2, 5, 10, 20, 50, 100, 150, 200, 250, 500, 1000, 2000, 5000, 10_000];
const SPEEDS = [0, 40, 80, 120, 160];
const UNUSED_HOURS = [2, 6, 12, 24, 48, 168];

/** The reply of `/report/ChartSummaryData`: the vehicles by range. */
export function distribution(
  company: Company,
  mode: DistributionMode,
  from: string,
  to: string,
  vins: string,
  now: Date,
) {
  const days = daysOf(from, to, now);
  const assets = chosenVehicles(company, vins);
  const values = assets.map(asset => valueOf(asset, mode, days, now));
  const bounds =
    { odometerSummary: kilometres(values), speedometerSummary: SPEEDS, unUsedAssetSummary: UNUSED_HOURS }[mode] ?? [];
  const found: Record<string, { count: number; vehicle: string }> = {};
  for (let i = 1; i < bounds.length; i++) {
    const within = assets.filter((_, n) => values[n] >= bounds[i - 1] && values[n] < bounds[i]);
    if (within.length || mode !== 'unUsedAssetSummary') {
      found[`${bounds[i - 1]}-${bounds[i]}`] = {
        count: within.length,
        vehicle: within.map(({ vin }) => vin).join(','),
      };
    }
  }
  return found;
}

/** Four or five ranges of the same width, up to the longest distance. */
function kilometres(values: readonly number[]): number[] {
  const most = Math.max(...values, 1);
  const step = STEPS.find(each => each * 5 > most) ?? Math.ceil(most / 5);
  return Array.from({ length: Math.floor(most / step) + 2 }, (_, i) => i * step);
}

function valueOf(asset: Asset, mode: DistributionMode, days: readonly number[], now: Date): number {
  const today = momentOf(now).day;
  if (mode === 'unUsedAssetSummary') return unusedHours(asset, days.at(-1) ?? today, now);
  if (mode === 'speedometerSummary' && days.length === 1 && days[0] === today) return record(asset, now).speed ?? 0;
  const digests = days.map(day => digest(asset, day, secondsUntil(day, now)));
  return mode === 'odometerSummary'
    ? total(digests, day => day.metres) / 1000
    : Math.max(0, ...digests.map(day => day.topSpeed));
}

/** The hours since an asset last moved, at the end of a day or now. At most a week; -1 if it is not known. */
function unusedHours(asset: Asset, day: number, now: Date): number {
  const end = secondsUntil(day, now);
  if (asset.life.kind === 'new' || asset.life.kind === 'beacon' || isSilent(asset, day, end)) return -1;
  for (let back = 0; back < 7; back++) {
    const { moved } = digest(asset, day - back, back ? DAY : end);
    if (moved !== undefined) return (end - moved) / HOUR + back * 24;
  }
  return 167;
}

/** The reply of `/report/totalHrsDistribution`: the share of the time by status. */
export function hoursDistribution(
  company: Company,
  from: string,
  to: string,
  vins: string,
  now: Date,
): Record<string, number> {
  const days = daysOf(from, to, now);
  const isPeople = isWorkforce(company.mode);
  const sums = { Running: 0, Stop: 0, Idle: 0, NoTransmit: 0, Overspeed: 0 };
  for (const asset of chosenVehicles(company, vins)) {
    if (asset.life.kind === 'new' || asset.life.kind === 'beacon') continue;
    for (const day of days) {
      const { seconds, silent } = digest(asset, day, secondsUntil(day, now));
      sums.Running += seconds.drive;
      sums.Idle += seconds.idle;
      // people who wait outside of their zone are out of it, too
      sums.Overspeed += isPeople ? seconds.speed + seconds.tow : seconds.speed;
      sums.Stop += Math.max(0, seconds.stop - silent);
      sums.NoTransmit += silent;
    }
  }
  const all = Object.values(sums).reduce((sum, each) => sum + each, 0) || 1;
  const { Running: Working, Overspeed: Out_Of_Zone, Idle, Stop, NoTransmit } = sums;
  const people = { Working, Out_Of_Zone, Idle: Idle + Stop, NoTransmit };
  return Object.fromEntries(
    Object.entries(isPeople ? people : sums).map(([status, seconds]) => [
      status,
      Math.round((seconds * 1000) / all) / 10,
    ]),
  );
}
