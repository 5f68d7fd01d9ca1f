/* What a day comes to for one asset; the sums behind summaries and charts. */
import { isCashMachines } from '../../../src/app/domain/product-mode';
import { agenda } from './agenda';
import { DAY, REFERENCE } from '../clock';
import type { Activity } from '../fleet/life';
import { incidents } from './incidents';
import { lastReport } from './live';
import { chance } from '../random';
import { engineRuns } from './outing';
import type { Asset } from '../types';

export interface Digest {
  /** Seconds of each activity, as far as it was heard. */
  seconds: Record<Activity, number>;
  silent: number;
  engine: number;
  metres: number;
  topSpeed: number;
  /** Second of the day at which it last moved, if it did. */
  moved?: number;
  powerFails: number;
  doors: number;
}

const whole = new WeakMap<Asset, Map<number, Digest>>();

/** The sums of a day until a second of it. Those of whole days are kept: a chart over a month asks for thousands. */
export function digest(asset: Asset, day: number, until = DAY): Digest {
  if (until < DAY) return sum(asset, day, until);
  let own = whole.get(asset);
  if (!own) whole.set(asset, (own = new Map()));
  let found = own.get(day);
  if (!found) own.set(day, (found = sum(asset, day, DAY)));
  return found;
}

function sum(asset: Asset, day: number, until: number): Digest {
  const { life } = asset;
  const given = life.given?.[day - REFERENCE.day];
  const { phases, silent = Infinity } = agenda(asset, day);
  const isNew = life.kind === 'new';
  const machine = isCashMachines(asset.mode);
  const end = isNew ? 0 : Math.max(0, Math.min(until, silent));
  const share = isNew ? 0 : until / DAY;
  const told = (type: string) => incidents(asset, day).filter(each => each.type === type && each.second < end).length;
  const found: Digest = {
    seconds: { drive: 0, speed: 0, idle: 0, stop: 0, tow: 0 },
    silent: Math.max(until - end, 0),
    engine: 0,
    metres: isNew ? 0 : lastReport(asset, day, Math.min(until, DAY - 1)).metres,
    topSpeed: 0,
    powerFails: Math.floor((given?.powerFails ?? 3.4 * chance(life.seed, day, 51) ** 3) * share),
    doors: Math.floor((given?.doors ?? 41 * chance(life.seed, day, 52) ** 2) * share),
    ...(machine && { powerFails: told('POWERCUT'), doors: told('DOOROPEN') }),
  };
  for (const { activity, from, to, metres, seconds, swing, leg } of phases) {
    if (from >= end) break;
    const spent = Math.min(to, end) - from;
    // whatever happens to a cash machine, it stands
    found.seconds[machine ? 'stop' : activity] += spent;
    if (engineRuns(activity)) found.engine += spent;
    if (!leg) continue;
    found.moved = Math.min(to, end);
    found.topSpeed = Math.max(found.topSpeed, Math.round(((metres * 3.6) / seconds) * (1 + swing)));
  }
  if (given?.engine && until === DAY) found.engine = given.engine;
  return found;
}
