/* The plan of an asset's day, from midnight to midnight: a pure function of the asset and the date. */
import { DAY, REFERENCE } from '../clock';
import { written } from './diary';
import type { Given, Life } from '../fleet/life';
import { afterMidnight } from './nights';
import { metresOn } from './odometer';
import { drive, engineRuns, fit, legs, metresOf, rush, stand, steps, sum, type Leg, type Step } from './outing';
import { chance, dice } from '../random';
import { aroundPin } from './reference-day';
import { rounds } from './rounds';
import { timetabled } from './timetable';
import type { Asset } from '../types';

export interface Phase extends Step {
  from: number;
  to: number;
  /** When it began to do this; the phase before may have been the same. */
  since: number;
  /** Metres driven today before it, and on its leg before it. */
  before: number;
  onLeg: number;
  /** Seconds of engine time today before it. */
  engine: number;
}
export interface Agenda {
  phases: readonly Phase[];
  /** Nothing was heard from this second on, all day if it is -1; the phases end there. */
  silent?: number;
}

const KEPT = 2;
const agendas = new WeakMap<Asset, Map<number, Agenda>>();

export function agenda(asset: Asset, day: number): Agenda {
  let own = agendas.get(asset);
  if (!own) agendas.set(asset, (own = new Map()));
  let found = own.get(day);
  if (!found) {
    if (own.size >= KEPT) own.delete(own.keys().next().value!);
    own.set(day, (found = plan(asset, day)));
  }
  return found;
}

function plan(asset: Asset, day: number): Agenda {
  const { life } = asset;
  if (day > (life.lost ?? Infinity)) return timed([stand('stop', life.home, DAY)], -1);
  if (life.timetable) return timed(timetabled(life, life.timetable, day));
  const throwDice = dice(life.seed ^ Math.imul(day, 0x9e3779b1));
  if (life.kind === 'beacon' || life.kind === 'new') return timed([stand('stop', life.home, DAY)]);
  const today = day === REFERENCE.day ? life.pin : undefined;
  const diary = life.diary?.[day - REFERENCE.day];
  if (life.kind === 'fixed' && !diary) return timed(rounds(asset, throwDice), silence(life, day));
  if (today) return timed(aroundPin(life, today, diary, throwDice), today.silent ? today.at : undefined);
  if (diary) return timed(written(life, diary, DAY, life.midnight ?? life.home, throwDice));
  const rushed = life.given?.[day - REFERENCE.day]?.rush;
  return timed(ordinary(life, metresOn(life, day), rushed, throwDice), rushed ? undefined : silence(life, day));
}

/** Puts the steps one after another; the last one lasts until midnight. */
function timed(all: readonly Step[], silent?: number): Agenda {
  const phases: Phase[] = [];
  let from = 0;
  let before = 0;
  let onLeg = 0;
  let engine = 0;
  let leg: Leg | undefined;
  for (let i = 0; i < all.length; i++) {
    const step = all[i];
    const { activity, seconds, metres, spot, swing, waves } = step;
    if (step.leg !== leg) [leg, onLeg] = [step.leg, 0];
    const to = i === all.length - 1 ? DAY : from + seconds;
    const last = phases[phases.length - 1];
    const since = last?.activity === activity ? last.since : from;
    if (to > from)
      phases.push({ activity, seconds, metres, leg, spot, swing, waves, from, to, since, before, onLeg, engine });
    if (engineRuns(activity)) engine += to - from;
    before += metres;
    onLeg += metres;
    from = to;
    if (silent !== undefined && from >= silent) break;
  }
  return { phases, silent };
}

/** One device in twenty falls silent on a day, and a lost one for ever. */
function silence({ seed, lost }: Life, day: number): number | undefined {
  return day === lost || chance(seed, day, 1) < 0.05 ? Math.round((4 + 16 * chance(seed, day, 2)) * 3600) : undefined;
}

/** The second of the day at which a day's work begins: most start in the morning, some at noon. */
const shiftOf = ({ seed }: Life) =>
  3600 * (chance(seed, 3) < 0.8 ? 5 + 4 * chance(seed, 4) : 11.5 + 3 * chance(seed, 4));

function ordinary(life: Life, metres: number, rushed: Given['rush'], throwDice: () => number): Step[] {
  const night = afterMidnight(life, throwDice);
  const errands = metres - metresOf(night);
  if (errands < 200) return [...night, stand('stop', life.home, DAY)];
  const tour = steps(life, legs(life, life.home, life.midnight ?? life.home, errands, throwDice), throwDice, !!rushed);
  if (rushed) hasten(life, tour, ...rushed);
  fit(life, tour, DAY - sum(night) - 1800);
  const free = DAY - sum(night) - sum(tour);
  if (life.midnight) return [...night, stand('stop', life.home, free), ...tour];
  const start = Math.min(free - 900, Math.round(shiftOf(life) + 1800 * throwDice()));
  return [stand('stop', life.home, start), ...tour, stand('stop', life.home, DAY)];
}

/** Goes above the limit in the middle of the longest drive. */
function hasten(life: Life, tour: Step[], speed: number, seconds: number): void {
  const longest = tour.reduce((best, step) => (step.leg && step.metres > best.metres ? step : best));
  if (!longest.leg) return;
  const hurry = rush(life, longest.leg, speed, Math.min(seconds, Math.floor((longest.metres * 3) / speed)));
  const half = Math.round((longest.metres - hurry.metres) / 2);
  const rest = longest.metres - hurry.metres - half;
  tour.splice(tour.indexOf(longest), 1, drive(life, longest.leg, half), hurry, drive(life, longest.leg, rest));
}
