/*
 * Turns a diary of clock times, activities and kilometres into steps on the roads. diarySteps goes
 * through the entries in order and carries along the present place and the open leg. Entries with
 * kilometres that follow each other share one leg, whose end trip chooses and whose route
 * withDetours may lengthen; the next entry without kilometres closes it and stands at its end.
 */
import { secondOf } from '../clock';
import type { DiaryEntry, Life } from '../fleet/life';
import { type RoadSpot } from '../streets/network';
import { dice } from '../random';
import { joinedRoutes, roadMetres } from '../streets/routes';
import { drive, legs, routeOf, somewhere, stand, type Leg, type DayStep } from './outing';

/** The steps in an asset's diary until a moment. A drive leads to a place whose distance fits its length. */
export function diarySteps(
  life: Life,
  diary: readonly DiaryEntry[],
  until: number,
  end: RoadSpot,
  throwDice: () => number,
): DayStep[] {
  const found: DayStep[] = [];
  let here = life.midnight ?? life.home;
  let leg: Leg | undefined;
  diary.forEach(([clock, activity, km = 0], i) => {
    // The last entry has no successor and lasts until the given second of the day: from 17:00:00
    // to 64,800, this is 3,600 seconds.
    const seconds = (diary[i + 1] ? secondOf(diary[i + 1][0]) : until) - secondOf(clock);
    if (!km) {
      if (leg) here = leg.to;
      leg = undefined;
      found.push(stand(activity, here, seconds));
      return;
    }
    leg ??= withDetours(
      life,
      trip(here, diary.slice(i), end, i === 0 && life.midnight ? life.home : undefined, throwDice),
    );
    const step = drive(life, leg, Math.round(km * 1000), seconds);
    // A swing of 0 marks a steady speed, to which the agenda later fits a neighbouring drive on
    // the same leg.
    found.push({ ...step, activity, swing: activity === 'drive' && seconds > 120 ? step.swing : 0 });
  });
  return found;
}

/** The way to the next place at which the asset stands. */
function trip(
  from: RoadSpot,
  entries: readonly DiaryEntry[],
  end: RoadSpot,
  home: RoadSpot | undefined,
  throwDice: () => number,
): Leg {
  const stops = entries.findIndex(([, , km]) => !km);
  const metres = metresOf(stops < 0 ? entries : entries.slice(0, stops));
  if (stops < 0) return { from, to: end, metres };
  if (home) return { from, to: home, metres };
  const next = entries.slice(stops).findIndex(([, , km]) => km) + stops;
  const isNextLast = next > stops && entries.slice(next).every(([, , km]) => km);
  const choices = Array.from({ length: 24 }, () => somewhere(throwDice));
  // A place also costs what the last drive would lack to reach the end: 200 metres off now and
  // 1,000 too far then make 1,200. Being too near the end costs nothing.
  const miss = (spot: RoadSpot) => {
    const rest = isNextLast ? roadMetres(spot, end) - metresOf(entries.slice(next)) : 0;
    return Math.abs(roadMetres(from, spot) - metres) + Math.max(rest, 0);
  };
  return { from, to: choices.reduce((best, spot) => (miss(spot) < miss(best) ? spot : best)), metres };
}

const metresOf = (entries: readonly DiaryEntry[]) =>
  Math.round(entries.reduce((sum, [, , km = 0]) => sum + km, 0) * 1000);

/** Leads a drive over other places if the straight way is much shorter than the distance in the diary. */
function withDetours(life: Life, leg: Leg): Leg {
  const { from, to, metres } = leg;
  // For 10 km in the diary, a way of 9.2 km is left as it is, but one of 9 km gets detours.
  if (roadMetres(from, to) * 1.1 > metres) return leg;
  const ways = legs(life, from, to, metres, dice(life.seed ^ metres), metres / 3);
  return { ...leg, route: joinedRoutes(ways.map(routeOf)) };
}
