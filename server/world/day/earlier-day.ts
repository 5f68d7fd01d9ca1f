/* An ordinary day before the test day. The tests name values of the last one, too: it is their "yesterday". */
import { DAY, TEST_DAY } from '../clock';
import type { Life } from '../fleet/life';
import { afterMidnight } from './nights';
import { metresOn } from './odometer';
import { drive, fit, legs, metresOf, rush, stand, steps, sum, type DayStep } from './outing';
import { chance } from '../random';

/** The second at which a day's work begins: in the morning for most, at noon for some. */
const shiftOf = ({ seed }: Life) =>
  3600 * (chance(seed, 3) < 0.8 ? 5 + 4 * chance(seed, 4) : 11.5 + 3 * chance(seed, 4));

export function earlierDay(life: Life, day: number, throwDice: () => number): DayStep[] {
  const rushed = life.given?.[day - TEST_DAY]?.rush;
  const night = afterMidnight(life, throwDice);
  const errands = metresOn(life, day) - metresOf(night);
  if (errands < 200) return [...night, stand('stop', life.home, DAY)];
  const tour = steps(life, legs(life, life.home, life.midnight ?? life.home, errands, throwDice), throwDice, !!rushed);
  // the tests name the fastest vehicles of this day: all others kept to their limit
  if (day === TEST_DAY - 1) for (const step of tour) calmDown(life, step);
  if (rushed) hasten(life, tour, ...rushed);
  fit(life, tour, DAY - sum(night) - 1800);
  const free = DAY - sum(night) - sum(tour);
  if (life.midnight) return [...night, stand('stop', life.home, free), ...tour];
  const start = Math.min(free - 900, Math.round(shiftOf(life) + 1800 * throwDice()));
  return [stand('stop', life.home, start), ...tour, stand('stop', life.home, DAY)];
}

function calmDown(life: Life, step: DayStep): void {
  if (step.activity !== 'speed' || life.kind !== 'driven') return;
  step.activity = 'drive';
  step.swing = 0;
  step.seconds = Math.ceil((step.metres * 3.6) / (life.limit - 1));
}

/** Drives too fast for a while, in the middle of the longest drive. */
function hasten(life: Life, tour: DayStep[], speed: number, seconds: number): void {
  const longest = tour.reduce((best, step) => (step.leg && step.metres > best.metres ? step : best));
  if (!longest.leg) return;
  const hurry = rush(life, longest.leg, speed, Math.min(seconds, Math.floor((longest.metres * 3) / speed)));
  const half = Math.round((longest.metres - hurry.metres) / 2);
  const rest = longest.metres - hurry.metres - half;
  tour.splice(tour.indexOf(longest), 1, drive(life, longest.leg, half), hurry, drive(life, longest.leg, rest));
}
