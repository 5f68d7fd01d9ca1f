import { secondOf } from '../clock';
import type { Entry, Life } from '../fleet/life';
import { type Spot } from '../streets/network';
import { roadMetres } from '../streets/routes';
import { drive, somewhere, stand, type Leg, type Step } from './outing';

/** The steps in an asset's diary until a moment. A drive leads to a place whose distance fits its length. */
export function written(
  life: Life,
  diary: readonly Entry[],
  until: number,
  end: Spot,
  throwDice: () => number,
): Step[] {
  const found: Step[] = [];
  let here = life.midnight ?? life.home;
  let leg: Leg | undefined;
  diary.forEach(([clock, activity, km = 0], i) => {
    const seconds = (diary[i + 1] ? secondOf(diary[i + 1][0]) : until) - secondOf(clock);
    if (!km) {
      if (leg) here = leg.to;
      leg = undefined;
      found.push(stand(activity, here, seconds));
      return;
    }
    leg ??= trip(here, diary.slice(i), end, i === 0 && life.midnight ? life.home : undefined, throwDice);
    const step = drive(life, leg, Math.round(km * 1000), seconds);
    found.push({ ...step, activity, swing: activity === 'drive' && seconds > 120 ? step.swing : 0 });
  });
  return found;
}

function trip(from: Spot, entries: readonly Entry[], end: Spot, home: Spot | undefined, throwDice: () => number): Leg {
  const stops = entries.findIndex(([, , km]) => !km);
  const own = stops < 0 ? entries : entries.slice(0, stops);
  const metres = Math.round(own.reduce((km, entry) => km + (entry[2] ?? 0), 0) * 1000);
  if (stops < 0) return { from, to: end, metres };
  if (home) return { from, to: home, metres };
  const choices = Array.from({ length: 24 }, () => somewhere(throwDice));
  const miss = (spot: Spot) => Math.abs(roadMetres(from, spot) - metres);
  return { from, to: choices.reduce((best, spot) => (miss(spot) < miss(best) ? spot : best)), metres };
}
