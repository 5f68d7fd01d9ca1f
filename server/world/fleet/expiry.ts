import { dateOfDay, momentOf, FIRST_DAY } from '../clock';
import { chance } from '../random';
import type { Asset } from '../types';

const AUGUST = '08';

/** The days for which a service is paid, and for which it stays unpaid after its end. */
const TERM = 700;
const LATE = 30;

/**
 * The last day for which a device's service is paid. For one vehicle in 25 it has just passed. No service ends in
 * August.
 */
export function expiryOf({ expires, index, life }: Asset, now: Date): string {
  if (expires) return expires;
  const since = momentOf(now).day - FIRST_DAY;
  const isLate = index % 25 === 7;
  const first = Math.floor(TERM * chance(life.seed, 23));
  const day = isLate ? LATE * Math.floor(since / LATE) - 1 : first + TERM * Math.ceil((since - first) / TERM);
  const date = dateOfDay(FIRST_DAY + day);
  return date.slice(5, 7) === AUGUST ? dateOfDay(FIRST_DAY + day + (isLate ? -31 : 31)) : date;
}
