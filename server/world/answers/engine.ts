import { isCashMachines, isWorkforce } from '../../../src/app/domain/product-mode';
import { clock } from '../../../src/app/domain/time';
import { momentAt, momentOf, FIRST_DAY, inCycle } from '../clock';
import { ranBetween } from '../day/engine-time';
import type { AssetState } from '../day/live';
import type { Life } from '../fleet/life';
import { chance } from '../random';
import { engineRuns } from '../day/outing';
import type { Asset } from '../types';

/** How long the engine has run today, in seconds. */
const engineSeconds = ({ phase, second }: AssetState) =>
  phase.engine + (engineRuns(phase.activity) ? second - phase.from : 0);
/** What a user has added to that. */
const addedTo = (day: number, { addedHours }: Life) => (addedHours?.day === day ? addedHours.today : 0);

/** Used before the engine's first start of a day: the app reads 0 in another way (see below). */
const UNSTARTED = 0.5;

const SERVICE = 250 * 60;
/** The maintenance of some engines is late, by at most so many minutes of running time. */
const LATEST = 40 * 60;

/**
 * The values of the hour meter: today's running time, the time since the engine was new, and the time until the next
 * maintenance.
 */
export function hourMeterOf(asset: Asset, day: number, state: AssetState) {
  const ran = isCashMachines(asset.mode) ? 0 : engineSeconds(state);
  const total = totalMinutes(asset, day, ran);
  const today = ran + addedTo(day, asset.life);
  return {
    // 0 means that the device does not count the day: the app then shows the whole time
    engineRunTime: today || UNSTARTED,
    totalRuntime: total,
    engineHours: clock(today / 60),
    finalEngineValue: clock(total),
    preventiveMaintenance: isPlanned(asset) ? untilService(asset, total) : undefined,
    preventivedue: [String(SERVICE)],
  };
}

/** Whether the engine's next maintenance is planned. For every seventh it is not, and people have none. */
const isPlanned = ({ index, mode }: Asset) => !isWorkforce(mode) && index % 7 !== 6;

/** The running time until the next maintenance in minutes. It is negative if the maintenance is late. */
function untilService({ index, life }: Asset, total: number): number {
  const left = (152 + 31 * index * (index - 1)) * 60 + minutesAtFirst(life) - total;
  return Math.round(inCycle(left + LATEST, SERVICE) - LATEST);
}

/** The engine's whole running time at the beginning of the first day, in minutes. */
export function minutesAtFirst({ kind, seed, odometer, set = 0 }: Life): number {
  if (kind === 'fixed') return Math.floor(60 * (400 + 6000 * chance(seed, 25)));
  return Math.round(((odometer - set) * 60) / (24_000 + 14_000 * chance(seed, 25)));
}

/** A vehicle that hardly runs had its last maintenance on this day at the latest. */
const FIRST_SERVICE = FIRST_DAY - 900;
const NINE = 9 * 3600;

/** The morning of the day on which the engine's whole running time was so many minutes. */
export function servicedOn(asset: Asset, minutes: number, now: Date): Date {
  let first = FIRST_SERVICE;
  let last = momentOf(now).day;
  while (first < last) {
    const day = Math.ceil((first + last) / 2);
    if (totalMinutes(asset, day, 0) <= minutes) first = day;
    else last = day - 1;
  }
  return momentAt(first, NINE);
}

/** The engine's whole running time in minutes: all days before today, and today. */
function totalMinutes({ life }: Asset, day: number, today: number): number {
  const before = day < FIRST_DAY ? -ranBetween(life, day, FIRST_DAY) : ranBetween(life, FIRST_DAY, day);
  const minutes = minutesAtFirst(life) + Math.round((before + today) / 60);
  return Math.max(0, minutes + (life.addedHours?.total ?? 0));
}
