import { isCashMachines, isWorkforce } from '../../../src/app/domain/product-mode';
import { clock } from '../../../src/app/domain/time';
import { momentAt, momentOf, TEST_DAY, TEST_SECOND, inCycle } from '../clock';
import { digest } from '../day/digest';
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
  // one vehicle has a device that only counts the whole time
  const isWhole = asset.life.engineTotal && day === TEST_DAY;
  return {
    // 0 means that the device does not count the day: the app then shows the whole time
    engineRunTime: isWhole ? 0 : today || UNSTARTED,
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
function untilService(asset: Asset, total: number): number {
  const { index, life } = asset;
  const then = life.engineTotal
    ? (life.engineTotal[1] - life.engineTotal[0]) * 60
    : (152 + 31 * index * (index - 1)) * 60;
  const left = then + minutesThen(life) - total;
  return Math.round(inCycle(left + LATEST, SERVICE) - LATEST);
}

/** The distance driven until the test moment, in metres. */
const metresThen = ({ odometer, pin, set = 0 }: Life) => odometer - set + (pin?.metres ?? 0);
const metresAnHour = (life: Life) =>
  life.engineTotal ? metresThen(life) / life.engineTotal[0] : 24_000 + 14_000 * chance(life.seed, 25);

/** The engine's whole running time at the test moment, in minutes. */
export function minutesThen(life: Life): number {
  if (life.engineTotal) return life.engineTotal[0] * 60;
  if (life.kind === 'fixed') return Math.floor(60 * (400 + 6000 * chance(life.seed, 25)));
  return Math.round((metresThen(life) * 60) / metresAnHour(life));
}

/** The engine's whole running time at the end of the test day, in seconds. */
const afterTestDay = new WeakMap<Asset, number>();
function secondsAfterTestDay(asset: Asset): number {
  let seconds = afterTestDay.get(asset);
  if (seconds === undefined) {
    seconds = minutesThen(asset.life) * 60;
    // for an asset without a given day, the running time at the test moment is not known
    if (asset.life.pin || asset.life.kind === 'fixed')
      seconds += digest(asset, TEST_DAY).engine - digest(asset, TEST_DAY, TEST_SECOND).engine;
    afterTestDay.set(asset, seconds);
  }
  return seconds;
}

/** A vehicle that hardly runs had its last maintenance on this day at the latest. */
const FIRST_SERVICE = TEST_DAY - 900;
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
function totalMinutes(asset: Asset, day: number, today: number): number {
  const { life } = asset;
  const next = TEST_DAY + 1;
  let seconds = secondsAfterTestDay(asset) + today;
  if (day >= next) seconds += ranBetween(life, next, day);
  else {
    // the test day and the day before have given values
    seconds -= digest(asset, TEST_DAY).engine;
    if (day < TEST_DAY) seconds -= digest(asset, TEST_DAY - 1).engine;
    if (day < TEST_DAY - 1) seconds -= ranBetween(life, day, TEST_DAY - 1);
  }
  return Math.max(0, Math.round(seconds / 60) + (life.addedHours?.total ?? 0));
}
