/* The sums of an asset's day, for summaries and charts. */
import { isCashMachines } from '../../../src/app/domain/product-mode';
import { agenda, isLost, type Phase } from './agenda';
import { DAY } from '../clock';
import type { Activity } from '../fleet/life';
import { doorsOpened } from './doors';
import { nextReport, reportUntil } from './live';
import { engineRuns } from './outing';
import { highest, motionAt } from './speed';
import type { Asset } from '../types';

export interface Digest {
  seconds: Record<Activity, number>;
  /** The seconds in which the device was silent. */
  silent: number;
  engine: number;
  metres: number;
  /** The highest speed that was reported. */
  topSpeed: number;
  /** The second of the day at which the asset moved for the last time. Undefined if it did not move. */
  moved?: number;
  doors: number;
}

const whole = new WeakMap<Asset, Map<number, Digest>>();

/** The sums of a day until this second. Those of whole days are kept, because a chart over a month needs thousands. */
export function digest(asset: Asset, day: number, until = DAY): Digest {
  if (until < DAY) return sum(asset, day, until);
  let own = whole.get(asset);
  if (!own) {
    own = new Map();
    whole.set(asset, own);
  }
  let found = own.get(day);
  if (!found) {
    found = sum(asset, day, DAY);
    own.set(day, found);
  }
  return found;
}

function sum(asset: Asset, day: number, until: number): Digest {
  const { life } = asset;
  const machine = isCashMachines(asset.mode);
  const isUnknown = life.kind === 'new' || isLost(life, day);
  const found: Digest = {
    seconds: { drive: 0, speed: 0, idle: 0, stop: 0, tow: 0 },
    silent: isUnknown ? until : 0,
    engine: 0,
    metres: 0,
    topSpeed: 0,
    doors: 0,
  };
  if (isUnknown) return found;
  found.metres = reportUntil(asset, day, Math.min(until, DAY - 1)).metres;
  found.doors = doorsOpened(asset, day).filter(second => second < until).length;
  for (const phase of agenda(asset, day).phases) {
    const { activity, from, to, leg, silent } = phase;
    if (from >= until) break;
    const spent = Math.min(to, until) - from;
    // a cash machine always stands still, even if something is wrong with it
    found.seconds[machine ? 'stop' : activity] += spent;
    if (silent) found.silent += spent;
    if (engineRuns(activity)) found.engine += spent;
    if (!leg) continue;
    found.moved = Math.min(to, until);
    found.topSpeed = fastest(asset, phase, until, found.topSpeed);
  }
  return found;
}

/** The highest speed that was reported in a phase until this second, or a former one that is not lower. */
function fastest(asset: Asset, phase: Phase, until: number, former: number): number {
  const { from, to, since, seconds } = phase;
  const most = Math.round(highest(phase));
  let top = former;
  let second = since < from ? nextReport(asset, phase, from - 1) : from;
  while (top < most && second <= until && second < to) {
    top = Math.max(top, Math.round(motionAt(phase, (second - from) / seconds).speed));
    second = nextReport(asset, phase, second);
  }
  return top;
}
