import { isCashMachines } from '../../../src/app/domain/product-mode';
import { DAY } from '../clock';
import type { Activity } from '../fleet/life';
import { stand, type Step } from './outing';
import type { Asset } from '../types';

const HOUR = 3600;

/** The day of what stays where it is: a generator's running hours, a cash machine's visitors and troubles. */
export function rounds({ mode, life }: Asset, throwDice: () => number): Step[] {
  const between = (from: number, to: number) => Math.round((from + (to - from) * throwDice()) * HOUR);
  const found: Step[] = [];
  let at = 0;
  const until = (second: number, activity: Activity) => {
    if (second > at) found.push(stand(activity, life.home, second - at));
    at = Math.max(at, second);
  };
  if (isCashMachines(mode)) {
    const troubles = throwDice();
    until(between(7, 11), 'stop');
    for (let visits = Math.ceil(4 * throwDice()); visits > 0; visits--) {
      until(at + between(0.1, 0.3), 'idle');
      until(at + between(0.3, 0.8), 'stop');
    }
    until(between(13, 15), 'stop');
    if (troubles < 0.14) until(at + between(1, 3), 'speed');
    else if (troubles < 0.24) until(at + between(0.3, 2), 'tow');
    until(DAY, 'stop');
    return found;
  }
  const site = throwDice();
  if (site < 0.12) return [stand('stop', life.home, DAY)];
  const end = site < 0.35 ? DAY : between(16, 21);
  if (end < DAY) until(between(4.5, 8), 'stop');
  while (at < end) {
    until(Math.min(at + between(2, 6), end), 'drive');
    if (at < end) until(Math.min(at + between(0.2, 0.9), end), 'idle');
  }
  until(DAY, 'stop');
  return found;
}
