/* What an asset does on a day, from midnight to midnight. It only depends on the asset and the date. */
import { DAY } from '../clock';
import type { Life } from '../fleet/life';
import { engineRuns, stand, type Leg, type DayStep } from './outing';
import { dice } from '../random';
import { rounds } from './rounds';
import { edgeOf, type Drive } from './speed';
import { maySleep, silenced } from './silence';
import { timetabled } from './timetable';
import { usualDay } from './usual-day';
import type { Asset } from '../types';

export interface Phase extends DayStep, Drive {
  from: number;
  to: number;
  /** The second at which this activity began, maybe in the phase before. */
  since: number;
  /** The metres that were driven before this phase: on this day, and on this leg. */
  before: number;
  onLeg: number;
  /** The engine's running time on this day before this phase, in seconds. */
  engine: number;
}
export interface Agenda {
  phases: readonly Phase[];
}

const KEPT = 2;
const agendas = new WeakMap<Asset, Map<number, Agenda>>();

export function agenda(asset: Asset, day: number): Agenda {
  let own = agendas.get(asset);
  if (!own) {
    own = new Map();
    agendas.set(asset, own);
  }
  let found = own.get(day);
  if (!found) {
    found = { phases: plan(asset, day) };
    while (own.size >= KEPT) own.delete(own.keys().next().value!);
    own.set(day, found);
  }
  return found;
}

/** Whether the device will never report again. */
export const isLost = ({ lost = Infinity }: Life, day: number) => day > lost;

function plan(asset: Asset, day: number): readonly Phase[] {
  const { life } = asset;
  const phases = timed(stepsOf(asset, day), life.limit);
  if (isLost(life, day)) return phases.map(phase => ({ ...phase, silent: true }));
  if (life.timetable || life.kind === 'beacon' || life.kind === 'new') return phases;
  return silenced(life, day, phases, maySleep(life, day) && !!agenda(asset, day - 1).phases.at(-1)!.silent);
}

function stepsOf(asset: Asset, day: number): readonly DayStep[] {
  const { life } = asset;
  if (isLost(life, day) || life.kind === 'beacon' || life.kind === 'new') return [stand('stop', life.home, DAY)];
  if (life.timetable) return timetabled(life, life.timetable, day);
  const throwDice = dice(life.seed ^ Math.imul(day, 0x9e3779b1));
  return life.kind === 'fixed' ? rounds(asset, day, throwDice) : usualDay(life, day, throwDice);
}

/** Who drives too fast, or steadily, keeps to that speed: the drive before or after leads there. */
const isFixed = ({ activity, swing }: Phase) => activity === 'speed' || !swing;
function join(last: Phase, next: Phase, limit: number): void {
  if (isFixed(next) && !isFixed(last)) last.end = Math.min(edgeOf(next), limit);
  if (isFixed(last) && !isFixed(next)) next.start = Math.min(edgeOf(last), limit);
}

/** Gives each step its time. The last one goes on until midnight. */
function timed(all: readonly DayStep[], limit: number): Phase[] {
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
    if (to > from) {
      const place = { from, to, since, before, onLeg, engine };
      const phase: Phase = { activity, seconds, metres, leg, spot, swing, waves, ...place };
      if (leg && last?.leg === leg) join(last, phase, limit);
      phases.push(phase);
    }
    if (engineRuns(activity)) engine += to - from;
    before += metres;
    onLeg += metres;
    from = to;
  }
  return phases;
}
