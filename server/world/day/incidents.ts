/* The events of a day for which alerts can be raised. */
import { isCashMachines, isEquipment } from '../../../src/app/domain/product-mode';
import { agenda, type Agenda, type Phase } from './agenda';
import { warmings } from './cabinet';
import { chance } from '../random';
import { paceOf } from './speed';
import type { Asset } from '../types';

export interface Incident {
  type: string;
  /** More about the event, such as "ENGINESTATUS ON". */
  info: string;
  second: number;
  /** The speed or the seconds from which it counts as an event. */
  limit?: number;
}

const LONG_IDLE = 600;
const LONG_STOP = 3600;
/** Somebody brakes hard about once in this distance. */
const METRES_TO_BRAKING = 90_000;

const known = new WeakMap<Agenda, readonly Incident[]>();

/** All events of a day, in their order. */
export function incidents(asset: Asset, day: number): readonly Incident[] {
  const plan = agenda(asset, day);
  let found = known.get(plan);
  if (!found) {
    found = find(asset, day, plan);
    known.set(plan, found);
  }
  return found;
}

function find(asset: Asset, day: number, { phases }: Agenda): Incident[] {
  const { kind } = asset.life;
  if (kind === 'new' || kind === 'beacon') return [];
  // a generator may be switched on or off at midnight
  const first = isEquipment(asset.mode) ? agenda(asset, day - 1).phases.at(-1) : undefined;
  const found = phases.flatMap((phase, i) =>
    phase.since < phase.from ? [] : FINDERS[asset.mode](asset, day, phase, i ? phases[i - 1] : first),
  );
  if (isCashMachines(asset.mode)) {
    const type = 'TEMPRATURESENSOR1';
    found.push(...warmings(asset, day, phases).map(second => ({ type, info: type, second })));
  }
  return found.sort((a, b) => a.second - b.second);
}

type Finder = (asset: Asset, day: number, phase: Phase, before?: Phase) => Incident[];

const engine = (phase: Phase, before?: Phase): Incident[] => {
  if (!before || (phase.activity === 'stop') === (before.activity === 'stop')) return [];
  return [
    {
      type: 'ENGINESTATUS',
      info: phase.activity === 'stop' ? 'ENGINESTATUS OFF' : 'ENGINESTATUS ON',
      second: phase.from,
    },
  ];
};

const vehicle: Finder = ({ life }, day, phase, before) => {
  const found: Incident[] = [];
  const add = (type: string, after: number) => found.push({ type, info: type, second: phase.from + Math.floor(after) });
  const luck = (n: number) => chance(life.seed, day, n, phase.from);
  const length = phase.to - phase.from;
  switch (phase.activity) {
    case 'speed':
      add('OVERSPEED', 0);
      break;
    case 'tow':
      add('TOWED', 0);
      break;
    case 'idle':
      if (length >= LONG_IDLE) add('IDLE', LONG_IDLE);
      break;
    case 'stop':
      if (before && length >= LONG_STOP) add('STOP', LONG_STOP);
      if (length > 900 && luck(2) < 0.04) add('POWERCUT', length * luck(3));
      break;
    case 'drive':
      if (length > 300 && luck(4) < 0.02) add('SEATBELT', 60 + 120 * luck(5));
      if (before?.activity === 'stop' && luck(6) < 0.008) add('PreventiveMaintenance', 5);
      if (luck(7) < phase.metres / METRES_TO_BRAKING) add('HARSHBRAKING', length * luck(8));
  }
  return found;
};

/** Whether a person walks or waits outside of the work zone. */
const isAway = (phase?: Phase) => phase?.activity === 'speed' || phase?.activity === 'tow';

const FINDERS: Record<Asset['mode'], Finder> = {
  RIR: vehicle,
  VAV: (_, __, phase, before) => {
    const { activity, from, to } = phase;
    if (isAway(phase) && !isAway(before)) return [{ type: 'GEOFENCE OUT', info: 'GEOFENCE OUT', second: from }];
    return activity === 'idle' && to - from >= LONG_IDLE
      ? [{ type: 'IDLE', info: 'IDLE', second: from + LONG_IDLE }]
      : [];
  },
  DRAVO: (_, __, phase, before) => engine(phase, before),
  ZOV: (_, __, { activity, from }) => {
    const type = { tow: 'POWERCUT', speed: '', idle: 'DOOROPEN', drive: '', stop: '' }[activity];
    return type ? [{ type, info: type, second: from }] : [];
  },
};

const STAYS: Readonly<Record<string, Phase['activity']>> = { IDLE: 'idle', STOP: 'stop' };
const limited = new WeakMap<Agenda, Map<string, readonly Incident[]>>();

/**
 * The events of one type with another limit than usual: all moments at which a drive becomes faster; for each stop, the
 * moment at which it has lasted so long. Other types have no limit.
 */
export function beyond(asset: Asset, day: number, type: string, limit = 0): readonly Incident[] {
  if (!limit || (type !== 'OVERSPEED' && !STAYS[type])) {
    return incidents(asset, day).filter(incident => incident.type === type);
  }
  const plan = agenda(asset, day);
  let known = limited.get(plan);
  if (!known) {
    known = new Map();
    limited.set(plan, known);
  }
  const key = `${type} ${limit}`;
  let found = known.get(key);
  if (!found) {
    const reached =
      type === 'OVERSPEED' ? plan.phases.flatMap(phase => tooFast(phase, limit)) : tooLong(plan, type, limit);
    found = reached.filter(second => second !== undefined).map(second => ({ type, info: type, second, limit }));
    known.set(key, found);
  }
  return found;
}

/** The seconds at which a drive becomes faster than a limit, or still is: one in each wave of its speed. */
function tooFast(phase: Phase, limit: number): number[] {
  const { activity, from, to, seconds, swing, waves } = phase;
  const { pace } = paceOf(phase);
  if (activity === 'tow' || pace * (1 + swing) <= limit) return [];
  // the speed is pace * (1 - swing * cos(turn)), and each drive begins at its slowest
  const turn = pace * (1 - swing) > limit ? 0 : Math.acos((1 - limit / pace) / swing);
  const share = turn / (2 * Math.PI);
  return Array.from({ length: waves }, (_, n) => Math.ceil(from + ((n + share) * seconds) / waves)).filter(
    second => second < to,
  );
}

const tooLong = ({ phases }: Agenda, type: string, limit: number) =>
  phases.map(({ activity, since, from, to, silent }) => {
    // a stay can have several phases: it counts once, with the first one, and not if it began before midnight
    const isFirst = from > 0 && since === from;
    const isLong = to - from >= limit;
    return activity === STAYS[type] && !silent && isFirst && isLong ? from + limit : undefined;
  });
