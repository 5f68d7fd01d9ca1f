import { isWorkforce } from '../../../src/app/domain/product-mode';
import { clock } from '../../../src/app/domain/time';
import { DAY, REFERENCE } from '../clock';
import type { Life } from '../fleet/life';
import type { State } from '../day/live';
import { odometerOn } from '../day/odometer';
import { chance } from '../random';
import { engineRuns } from '../day/outing';
import type { Asset } from '../types';

/** Seconds for which the engine has run today. */
const engineSeconds = ({ phase, second }: State) =>
  phase.engine + (engineRuns(phase.activity) ? second - phase.from : 0);

const SERVICE = 250 * 60;
/** Minutes of engine time after which the latest has been to its service. */
const LATEST = 40 * 60;

/** The hour meters: of the day, and of the engine's whole life with what is left until the next service. */
export function engineHours(asset: Asset, day: number, state: State, odometer: number) {
  const today = engineSeconds(state);
  const total = totalMinutes(asset, day, state.second, odometer);
  return {
    // such a device counts the whole life only
    engineRunTime: asset.life.engineTotal ? 0 : today,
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
function minutesThen(life: Life): number {
  if (life.engineTotal) return life.engineTotal[0] * 60;
  if (life.kind === 'fixed') return 60 * (400 + 6000 * chance(life.seed, 25));
  return (metresThen(life) * 60) / metresAnHour(life);
}

/** Vehicles follow their odometer, which needs no adding up of days; what stands still runs about ten hours a day. */
function totalMinutes({ life }: Asset, day: number, second: number, odometer: number): number {
  if (life.kind !== 'fixed') return Math.round(((odometer - (life.set ?? 0)) * 60) / metresAnHour(life));
  const since = day - REFERENCE.day + (second - REFERENCE.second) / DAY;
  return Math.max(0, Math.floor(minutesThen(life) + since * 600));
}
