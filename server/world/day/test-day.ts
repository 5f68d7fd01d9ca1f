/*
 * Builds the steps of a day around one known moment, the pin, so that its activity, place, speed
 * and metres hold there. The part before it comes from a diary or is made up to end at the pin;
 * the part after it leads home with the metres that the day has left. Steps are adjusted in place,
 * and the stop at home is measured last, because it takes up the seconds that the others leave.
 */
import { DAY, TEST_DAY } from '../clock';
import { diarySteps } from './diary';
import type { DiaryEntry, Life, Pin } from '../fleet/life';
import { afterMidnight, beforeMidnight } from './nights';
import { metresOn } from './odometer';
import {
  drive,
  engineRuns,
  fit,
  legs,
  metresOf,
  shrink,
  stand,
  steps,
  sum,
  tow,
  type Leg,
  type DayStep,
} from './outing';

const moves = ({ activity }: Pin) => activity === 'drive' || activity === 'speed';

/** The day of an asset whose state at the test moment is given. */
export function aroundPin(
  life: Life,
  pin: Pin,
  diary: readonly DiaryEntry[] | undefined,
  throwDice: () => number,
): DayStep[] {
  const { at } = pin;
  const morning = diary ? diarySteps(life, diary, at, pin.spot, throwDice) : before(life, pin, at, throwDice);
  const evening = beforeMidnight(life, throwDice);
  // Of a day with 150 km, 60 until the pin and 16 in the evening, 74 km are left for the way home.
  const rest = metresOn(life, TEST_DAY) - pin.metres - metresOf(evening);
  const ways = legs(life, pin.spot, life.home, rest, throwDice);
  const later = steps(life, ways, throwDice);
  if (moves(pin)) later.unshift(...cruise(life, pin, ways[0], later.shift(), false));
  else if (pin.silent) later.unshift({ ...stand('stop', pin.spot, (13 + 3 * throwDice()) * 3600 - at), silent: true });
  else later.unshift(stand(pin.activity, pin.spot, 120 + 900 * throwDice()));
  // The list is new but holds the same step objects, so later and evening themselves change, and
  // must be summed only after this.
  fit(life, [...later, ...evening], DAY - at - 600);
  return [...morning, ...later, stand('stop', life.home, DAY - at - sum(later) - sum(evening)), ...evening];
}

/** The part of the day until the test moment. */
function before(life: Life, pin: Pin, at: number, throwDice: () => number): DayStep[] {
  const first = afterMidnight(life, throwDice);
  const metres = pin.metres - metresOf(first);
  if (metres < 50) return [...first, stand(pin.activity, pin.spot, at - sum(first))];
  const ways = legs(life, life.home, pin.spot, metres, throwDice);
  const tour = steps(life, ways, throwDice);
  if (moves(pin)) tour.push(...cruise(life, pin, ways[ways.length - 1], tour.pop(), true));
  else tour.push(stand(pin.activity, pin.spot, pin.since));
  if (pin.activity === 'tow') for (const step of tour) if (step.leg === ways[ways.length - 1]) tow(step);
  if (pin.engine) {
    // The steady piece from cruise has no swing and is left out here, so that it keeps the pin's
    // speed.
    const drives = tour.filter(step => step.activity === 'drive' && step.swing > 0);
    const others = sum(tour.filter(step => engineRuns(step.activity) && !drives.includes(step)));
    // If the engine has to run for 18000 seconds, 3000 of them outside these drives, drives of
    // 20000 seconds get the factor 0.75.
    shrink(life, drives, (pin.engine - others) / sum(drives));
    // Whatever shrinking leaves over or short goes to the first drive.
    drives[0].seconds += pin.engine - others - sum(drives);
  }
  fit(life, tour, at - sum(first) - 900);
  return [...first, stand('stop', life.home, at - sum(first) - sum(tour)), ...tour];
}

/** Splits the drive at the test moment, so that its speed there is the given one. */
function cruise(life: Life, pin: Pin, leg: Leg, whole: DayStep | undefined, ends: boolean): DayStep[] {
  if (!whole) return [];
  // The steady piece gets at most 80 % of the metres, so that the other drive keeps some: 2000 m
  // at 80 km/h allow 72 seconds, even if since is 90.
  const seconds = Math.max(1, Math.min(pin.since, Math.floor((whole.metres * 0.8 * 3.6) / pin.speed)));
  const metres = Math.round((pin.speed * seconds) / 3.6);
  const steady: DayStep = { ...whole, activity: pin.activity, seconds, metres, swing: 0 };
  const other = drive(life, leg, whole.metres - metres);
  return ends ? [other, steady] : [steady, other];
}
