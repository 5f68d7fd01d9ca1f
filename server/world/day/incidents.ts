/* What a day gives reason to report. */
import { agenda, type Agenda, type Phase } from './agenda';
import { REFERENCE, secondOf } from '../clock';
import type { Given } from '../fleet/life';
import { chance } from '../random';
import type { Asset } from '../types';

export interface Incident {
  type: string;
  /** Detail, such as "ENGINESTATUS ON". */
  info: string;
  second: number;
}

const LONG_IDLE = 600;
const LONG_STOP = 3600;

const known = new WeakMap<Agenda, readonly Incident[]>();

/** Everything on a day that a rule may react to, in order. */
export function incidents(asset: Asset, day: number): readonly Incident[] {
  const plan = agenda(asset, day);
  let found = known.get(plan);
  if (!found) known.set(plan, (found = find(asset, day, plan)));
  return found;
}

function find(asset: Asset, day: number, { phases }: Agenda): Incident[] {
  const { kind, given } = asset.life;
  if (kind === 'new' || kind === 'beacon') return [];
  const found = phases.flatMap((phase, i) =>
    phase.since < phase.from ? [] : FINDERS[asset.mode](asset, day, phase, phases[i - 1]),
  );
  const heard = found.sort((a, b) => a.second - b.second);
  const told = given?.[day - REFERENCE.day]?.alerts;
  return told ? [...told.map(readGiven), ...heard.filter(({ second }) => second > REFERENCE.second)] : heard;
}

const readGiven = ([clock, type, info = type]: NonNullable<Given['alerts']>[number]): Incident => ({
  type,
  info,
  second: secondOf(clock),
});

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
  }
  return found;
};

const FINDERS: Record<Asset['mode'], Finder> = {
  RIR: vehicle,
  VAV: (_, __, { activity, from, to }) => {
    if (activity === 'speed') return [{ type: 'GEOFENCE OUT', info: 'GEOFENCE OUT', second: from }];
    return activity === 'idle' && to - from >= LONG_IDLE
      ? [{ type: 'IDLE', info: 'IDLE', second: from + LONG_IDLE }]
      : [];
  },
  DRAVO: (_, __, phase, before) => engine(phase, before),
  ZOV: (_, __, { activity, from }) => {
    const type = { tow: 'POWERCUT', speed: 'TEMPRATURESENSOR1', idle: 'DOOROPEN', drive: '', stop: '' }[activity];
    return type ? [{ type, info: type, second: from }] : [];
  },
};
