import { DAY, REFERENCE } from '../clock';
import type { State } from '../day/live';
import { odometerOn } from '../day/odometer';
import { chance } from '../random';
import { engineRuns } from '../day/outing';
import type { Asset } from '../types';

/** Seconds for which the engine has run today. */
const engineSeconds = ({ phase, second }: State) =>
  phase.engine + (engineRuns(phase.activity) ? second - phase.from : 0);

const SERVICE_MINUTES = 250 * 60;

/** The hour meters: of the day, and of the engine's whole life with what is left until the next service. */
export function engineHours(asset: Asset, day: number, state: State, odometer: number) {
  const today = engineSeconds(state);
  const total = totalMinutes(asset, day, state.second, odometer);
  const due = asset.life.engineTotal
    ? asset.life.engineTotal[1] * 60
    : Math.floor(SERVICE_MINUTES * chance(asset.life.seed, 24));
  const preventiveMaintenance = (((due - total) % SERVICE_MINUTES) + SERVICE_MINUTES) % SERVICE_MINUTES;
  return {
    // such a device counts the whole life only
    engineRunTime: asset.life.engineTotal ? 0 : today,
    totalRuntime: total,
    engineHours: hours(today / 60),
    finalEngineValue: hours(total),
    preventiveMaintenance,
    preventivedue: [String(SERVICE_MINUTES)],
  };
}

const hours = (minutes: number) => `${Math.floor(minutes / 60)}:${String(Math.floor(minutes % 60)).padStart(2, '0')}`;

/** Vehicles follow their odometer, which needs no adding up of days; what stands still runs about ten hours a day. */
function totalMinutes({ life }: Asset, day: number, second: number, odometer: number): number {
  if (life.kind === 'fixed') {
    const known = life.engineTotal ? life.engineTotal[0] * 60 : 60 * (400 + 6000 * chance(life.seed, 25));
    return Math.max(0, Math.floor(known + (day - REFERENCE.day + (second - REFERENCE.second) / DAY) * 600));
  }
  const start = odometerOn(life, REFERENCE.day);
  const metresAnHour = life.engineTotal
    ? (start + (life.pin?.metres ?? 0)) / life.engineTotal[0]
    : 24_000 + 14_000 * chance(life.seed, 25);
  return Math.round((odometer * 60) / metresAnHour);
}
