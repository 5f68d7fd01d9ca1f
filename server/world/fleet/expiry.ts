import { dateOfDay, REFERENCE } from '../clock';
import { chance } from '../random';
import type { Asset } from '../types';

const AUGUST = '08';

/** The last day for which a device's service is paid: for one vehicle in 25 it has just passed. None ends in August. */
export function expiryOf({ expires, index, life }: Asset): string {
  if (expires) return expires;
  const day = REFERENCE.day + (index % 25 === 7 ? -1 : Math.floor(700 * chance(life.seed, 23)));
  const date = dateOfDay(day);
  return date.slice(5, 7) === AUGUST ? dateOfDay(day + 31) : date;
}
