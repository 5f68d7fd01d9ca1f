/*
 * Fills a day with stands at the asset's home, so no step has metres and the seconds add up to
 * DAY. Cash machines get random visits and troubles, while other assets split the running time
 * from `ranBetween` into work and standby around their stops. Moving a throw of the dice shifts
 * the values of those after it.
 */
import { isCashMachines } from '../../../src/app/domain/product-mode';
import { DAY } from '../clock';
import { dutyOf, ranBetween } from './engine-time';
import type { Activity, Life } from '../fleet/life';
import { stand, type DayStep } from './outing';
import type { Asset } from '../types';

const HOUR = 3600;

/** The day of an asset that does not move. */
export function rounds({ mode, life }: Asset, day: number, throwDice: () => number): DayStep[] {
  return isCashMachines(mode) ? visits(life, throwDice) : runs(life, day, throwDice);
}

/** The visitors and the problems of a cash machine. */
function visits({ home }: Life, throwDice: () => number): DayStep[] {
  const between = (from: number, to: number) => Math.round((from + (to - from) * throwDice()) * HOUR);
  const found: DayStep[] = [];
  let at = 0;
  // Extends the day to a second; one already passed adds nothing, so late visits can swallow the
  // afternoon stop.
  const until = (second: number, activity: Activity) => {
    if (second > at) found.push(stand(activity, home, second - at));
    at = Math.max(at, second);
  };
  const troubles = throwDice();
  until(between(7, 11), 'stop');
  for (let left = Math.ceil(4 * throwDice()); left > 0; left--) {
    until(at + between(0.1, 0.3), 'idle');
    until(at + between(0.3, 0.8), 'stop');
  }
  until(between(13, 15), 'stop');
  if (troubles < 0.14) until(at + between(1, 3), 'speed');
  else if (troubles < 0.24) until(at + between(0.3, 2), 'tow');
  until(DAY, 'stop');
  return found;
}

/** The hours in which a generator runs, sometimes in standby. */
function runs(life: Life, day: number, throwDice: () => number): DayStep[] {
  const found: DayStep[] = [];
  const run = (seconds: number) => {
    // Standby counts towards the running time, and the last part is cut to fit.
    for (let left = seconds, busy = true; left > 0; busy = !busy) {
      const part = Math.min(left, Math.round((busy ? 2 + 4 * throwDice() : 0.2 + 0.7 * throwDice()) * HOUR));
      found.push(stand(busy ? 'drive' : 'idle', life.home, part));
      left -= part;
    }
  };
  const all = ranBetween(life, day, day + 1);
  const rest = DAY - all;
  if (dutyOf(life) === 'by night') {
    // Ten hours become 19,800 seconds after midnight and 16,200 before the next.
    const early = Math.round(all * 0.55);
    run(early);
    found.push(stand('stop', life.home, rest));
    run(all - early);
  } else {
    // An engine that runs all 24 hours leaves no rest, so this gives 0.
    const start = Math.min(rest, Math.round((4.5 + 3.5 * throwDice()) * HOUR));
    found.push(stand('stop', life.home, start));
    run(all);
    found.push(stand('stop', life.home, rest - start));
  }
  return found;
}
