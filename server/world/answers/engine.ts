import { isCashMachines, isWorkforce } from '../../../src/app/domain/product-mode';
import { clock } from '../../../src/app/domain/time';
import { REFERENCE } from '../clock';
import { digest } from '../day/digest';
import { ranBetween } from '../day/engine-time';
import type { State } from '../day/live';
import type { Life } from '../fleet/life';
import { odometerOn } from '../day/odometer';
import { chance } from '../random';
import { engineRuns } from '../day/outing';
import type { Asset } from '../types';

/** Seconds for which the engine has run today. */
const engineSeconds = ({ phase, second }: State) =>
  phase.engine + (engineRuns(phase.activity) ? second - phase.from : 0);

/** Seconds of engine time before the day's first start. */
const UNSTARTED = 0.5;

const SERVICE = 250 * 60;
/** Minutes of engine time after which the latest has been to its service. */
const LATEST = 40 * 60;

/** The hour meters: of the day, and of the engine's whole life with what is left until the next service. */
export function engineHours(asset: Asset, day: number, state: State) {
  const today = isCashMachines(asset.mode) ? 0 : engineSeconds(state);
  const total = totalMinutes(asset, day, today);
  // the reference has one vehicle whose device counts its whole life alone
  const isWhole = asset.life.engineTotal && day === REFERENCE.day;
  return {
    // a 0 would stand for such a device: screens then show the whole life
    engineRunTime: isWhole ? 0 : today || UNSTARTED,
    totalRuntime: total,
    engineHours: clock(today / 60),
    finalEngineValue: clock(total),
    preventiveMaintenance: isPlanned(asset) ? untilService(asset, total) : undefined,
    preventivedue: [String(SERVICE)],
  };
}

/** Every seventh still waits for its first service to be planned, and people have none. */
const isPlanned = ({ index, mode }: Asset) => !isWorkforce(mode) && index % 7 !== 6;

/** Minutes of engine time. Nobody is always on time, so some have less than none left. */
function untilService(asset: Asset, total: number): number {
  const { index, life } = asset;
  const then = life.engineTotal
    ? (life.engineTotal[1] - life.engineTotal[0]) * 60
    : (152 + 31 * index * (index - 1)) * 60;
  const left = then + minutesThen(life) - total;
  return Math.round(((((left + LATEST) % SERVICE) + SERVICE) % SERVICE) - LATEST);
}

/** Metres driven until the reference moment. */
const metresThen = (life: Life) => odometerOn(life, REFERENCE.day) + (life.pin?.metres ?? 0) - (life.set ?? 0);
const metresAnHour = (life: Life) =>
  life.engineTotal ? metresThen(life) / life.engineTotal[0] : 24_000 + 14_000 * chance(life.seed, 25);

/** Minutes that the engine had run in its whole life at the reference moment. */
export function minutesThen(life: Life): number {
  if (life.engineTotal) return life.engineTotal[0] * 60;
  if (life.kind === 'fixed') return Math.floor(60 * (400 + 6000 * chance(life.seed, 25)));
  return Math.round((metresThen(life) * 60) / metresAnHour(life));
}

/** Seconds that the engine had run in its whole life when the reference day was over. */
const afterReference = new WeakMap<Asset, number>();
function secondsAfterReference(asset: Asset): number {
  let seconds = afterReference.get(asset);
  if (seconds === undefined) {
    seconds = minutesThen(asset.life) * 60;
    // what lives by its habits alone is not known for that moment
    if (asset.life.pin || asset.life.kind === 'fixed')
      seconds += digest(asset, REFERENCE.day).engine - digest(asset, REFERENCE.day, REFERENCE.second).engine;
    afterReference.set(asset, seconds);
  }
  return seconds;
}

/** Minutes that the engine has run in its whole life: those before today, and today's. */
function totalMinutes(asset: Asset, day: number, today: number): number {
  const { life } = asset;
  const next = REFERENCE.day + 1;
  let seconds = secondsAfterReference(asset) + today;
  if (day >= next) seconds += ranBetween(life, next, day);
  else {
    // the reference day and the one before are as they are given
    seconds -= digest(asset, REFERENCE.day).engine;
    if (day < REFERENCE.day) seconds -= digest(asset, REFERENCE.day - 1).engine;
    if (day < REFERENCE.day - 1) seconds -= ranBetween(life, day, REFERENCE.day - 1);
  }
  return Math.max(0, Math.round(seconds / 60));
}
