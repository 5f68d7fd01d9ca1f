import type { StatusCount } from '../interfaces/live';
import { statusLook } from './status';

interface StatusEntry {
  /** The status as the server names it. */
  type: string;
  count: number;
  color: string;
}

/** The counted statuses in the order of the settings, in their colours; the settings decide which ones there are. */
export function statusEntries(
  counts: StatusCount,
  statusColor: readonly Readonly<Record<string, string>>[] = [],
): StatusEntry[] {
  return statusColor
    .flatMap(each => Object.entries(each))
    .filter(([type]) => Object.hasOwn(counts, type))
    .map(([type, color]) => ({ type, count: counts[type], color: color || statusLook(type).color }));
}
