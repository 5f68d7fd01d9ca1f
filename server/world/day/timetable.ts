import { DAY } from '../clock';
import type { Life, Run, Timetable } from '../fleet/life';
import type { RoadSpot } from '../streets/network';
import { roadMetres } from '../streets/routes';
import { drive, engineRuns, metresOf, stand, sum, type DayStep } from './outing';

/** A bus stands at a stop for at least so many seconds. */
export const BOARDING = 60;
/** The highest average speed of a bus, in metres a second. A bus with more time waits before it leaves. */
const FASTEST = 60 / 3.6;
const SLOWEST = 15 / 3.6;

/** The day of a bus. It drives by its timetable, and stands at home for the rest of the day. */
export function timetabled(life: Life, { runsOn, isFree }: Timetable, day: number): DayStep[] {
  const found: DayStep[] = [];
  let here = life.home;
  let now = 0;
  const seconds = (from: RoadSpot, to: RoadSpot) => Math.ceil(roadMetres(from, to) / FASTEST);
  const go = (to: RoadSpot, leaves: number, arrives: number) => {
    const metres = Math.round(roadMetres(here, to));
    const last = Math.max(leaves, Math.floor(arrives - metres / SLOWEST));
    found.push(stand(here === life.home || last - now > 300 ? 'stop' : 'idle', here, last - now));
    if (metres) found.push(drive(life, { from: here, to, metres }, metres, arrives - last));
    here = to;
    now = arrives;
  };

  for (const { from, to, calls } of isFree(day) ? [] : runsOn(day).toSorted((a, b) => a.from - b.from)) {
    for (const { spot, at } of calls.toSorted((a, b) => a.at - b.at)) {
      const leaves = Math.max(from, now + BOARDING);
      // leaves out stops that can't be reached in time, or from which the bus would not be home before midnight
      const isReached = leaves + seconds(here, spot) <= at && at <= to;
      if (isReached && at + BOARDING + seconds(spot, life.home) < DAY) go(spot, leaves, at);
    }
    const leaves = now + BOARDING;
    if (here !== life.home) go(life.home, leaves, Math.max(to, leaves + seconds(here, life.home)));
  }
  return [...found, stand('stop', life.home, DAY - now)];
}

/** The sums of a day with school, by its trips. */
const days = new WeakMap<readonly Run[], { metres: number; engine: number }>();
function workingDay(life: Life, timetable: Timetable, day: number) {
  const runs = timetable.runsOn(day);
  let known = days.get(runs);
  if (!known) {
    const steps = timetabled(life, timetable, day);
    known = { metres: metresOf(steps), engine: sum(steps.filter(({ activity }) => engineRuns(activity))) };
    days.set(runs, known);
  }
  return known;
}

/** Metres that a bus drives on a day. */
export const metresByTimetable = (life: Life, timetable: Timetable, day: number) =>
  timetable.isFree(day) ? 0 : workingDay(life, timetable, day).metres;
/** Seconds for which its engine runs. */
export const runsByTimetable = (life: Life, timetable: Timetable, day: number) =>
  timetable.isFree(day) ? 0 : workingDay(life, timetable, day).engine;
