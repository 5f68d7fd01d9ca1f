import type { StatusCount } from '../interfaces/live';
import { statusLook } from './status';

interface StatusEntry {
  /** The server's name for the status. */
  type: string;
  count: number;
  color: string;
}

/** The statuses with their counts and colours. The login's settings decide which there are, and in which order. */
export function statusEntries(
  counts: StatusCount,
  statusColor: readonly Readonly<Record<string, string>>[] = [],
): StatusEntry[] {
  return statusColor
    .flatMap(each => Object.entries(each))
    .filter(([type]) => Object.hasOwn(counts, type))
    .map(([type, color]) => ({ type, count: counts[type], color: color || statusLook(type).color }));
}
