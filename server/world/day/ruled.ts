/* Events that nobody is told about unless a rule asks for them: what counts depends on the rule's limit. */
import { isCashMachines, isEquipment } from '../../../src/app/domain/product-mode';
import { daysOf, WEEK_DAYS } from '../../../src/app/domain/week-days';
import { dateOfDay, secondOf } from '../clock';
import type { Activity } from '../fleet/life';
import type { Asset } from '../types';
import { agenda, type Phase } from './agenda';
import { temperature } from './cooling';
import type { Incident } from './incidents';
import { engineRuns } from './outing';

/** What a rule says about the events that raise its alerts. */
export interface RuleTerms {
  type: string;
  /** The limit as it was sent, in the form that its type has: "06:00_18:00", "4#30", "Running,Idle#1". */
  range: string;
  /** For temperatures, the range that the sensor has now. */
  sensor?: () => { min?: number; max?: number } | undefined;
}

const HOUR = 3600;
/** Who has rested for so many seconds is not tired any more. */
const REST = 900;

/** Whether a second of the day is within a time such as "08:00_17:30" or "22:00_06:00". Both minutes belong to it. */
function isWithin(time: string, second: number): boolean {
  const [from, to] = time.split('_').map(clock => secondOf(clock) * 60);
  // a time that can't be read is no limit
  if (Number.isNaN(from) || !(to >= 0)) return true;
  const hasBegun = second >= from;
  const goesOn = second < to + 60;
  return from <= to ? hasBegun && goesOn : hasBegun || goesOn;
}

/** Whether alerts are wanted at a time, given the days of the week as a bit mask, the hours, and the last date. */
export const during = (days: number, time: string, expiry: string) => (day: number, second: number) => {
  const date = dateOfDay(day);
  const isDay = !days || daysOf(days).includes(WEEK_DAYS[new Date(date).getUTCDay()]);
  return isDay && isWithin(time, second) && (!expiry || date <= expiry);
};

/** The times in which an asset moved, without the stays between them. */
function moves(phases: readonly Phase[]): { from: number; to: number }[] {
  const found: { from: number; to: number }[] = [];
  for (const { leg, from, to } of phases) {
    if (!leg) continue;
    const last = found.at(-1);
    if (last?.to === from) last.to = to;
    else found.push({ from, to });
  }
  return found;
}

type Finder = (asset: Asset, day: number, phases: readonly Phase[], terms: RuleTerms) => Incident[];
const event = (type: string, second: number, limit?: number): Incident => ({ type, info: type, second, limit });

const movement: Finder = (_, __, phases, { type }) =>
  moves(phases)
    .filter(({ from }) => from > 0) // who moves at midnight has begun the day before
    .map(({ from }) => event(type, from));

/** The first moment of each drive that is not within the working hours. */
const workingHours: Finder = (_, __, phases, { type, range }) =>
  moves(phases).flatMap(({ from, to }) => {
    if (!isWithin(range, from)) return event(type, from);
    const end = secondOf(range.split('_')[1] ?? '') * 60 + 60;
    return end > from && end < to && !isWithin(range, end) ? event(type, end) : [];
  });

/** The moments at which somebody has driven for too long without a rest. */
const fatigue: Finder = (_, __, phases, { type, range }) => {
  const [hours, minutes = 0] = range.split('#').map(Number);
  const limit = hours * HOUR + minutes * 60;
  const found: Incident[] = [];
  let driven = 0;
  let rested = 0;
  for (const { from, to } of moves(phases)) {
    if (from - rested >= REST) driven = 0;
    if (driven < limit && driven + to - from >= limit) found.push(event(type, from + limit - driven, limit));
    driven += to - from;
    rested = to;
  }
  return found;
};

const engine: Finder = (_, __, phases, { type }) =>
  phases.flatMap(({ activity, from }, i) => {
    const on = engineRuns(activity);
    if (!i || on === engineRuns(phases[i - 1].activity)) return [];
    return { type, info: on ? 'ENGINESTATUS ON' : 'ENGINESTATUS OFF', second: from };
  });

const STATUSES: Record<Activity, string> = {
  drive: 'Running',
  speed: 'Running',
  idle: 'Idle',
  stop: 'Stop',
  tow: 'Towed',
};

/** A sensor is read every hour. */
const warmth: Finder = (asset, day, phases, { type, range, sensor }) => {
  const { min, max } = sensor?.() ?? {};
  if (min === undefined || max === undefined) return [];
  // a rule from the settings has no range: it applies to all statuses
  const [statuses, side] = range.includes('#') ? range.split('#') : ['', '1'];
  return phases.flatMap(({ activity, from, to, silent }) => {
    if (silent || (statuses && !statuses.split(',').includes(STATUSES[activity]))) return [];
    const found: Incident[] = [];
    for (let hour = Math.ceil(from / HOUR); hour * HOUR < to; hour++) {
      const degrees = temperature(asset, type.endsWith('1') ? 0 : 1, day, hour);
      const isOutside = degrees < min || degrees > max;
      if (isOutside === (side !== '0')) found.push(event(type, hour * HOUR, degrees));
    }
    return found;
  });
};

const FINDERS: Readonly<Record<string, Finder>> = {
  MOVEMENT: movement,
  OPTIME: workingHours,
  FATIGUE: fatigue,
  ENGINESTATUS: engine,
  TEMPRATURESENSOR1: warmth,
  TEMPRATURESENSOR2: warmth,
};

/** Whether alerts of this type are only raised by rules. */
export const isRuled = (type: string) => Object.hasOwn(FINDERS, type);

/** The events of a day that such a rule asks for. Undefined for all other types of rule. */
export function ruled(asset: Asset, day: number, terms: RuleTerms): readonly Incident[] | undefined {
  const { mode, life } = asset;
  // generators tell about their engine, and cash machines about their temperature, without being asked
  if (isEquipment(mode) && terms.type === 'ENGINESTATUS') return undefined;
  if (isCashMachines(mode)) return undefined;
  const find = FINDERS[terms.type];
  if (!find || life.kind === 'new') return undefined;
  return find(asset, day, agenda(asset, day).phases, terms);
}
