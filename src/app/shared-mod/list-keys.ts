import { hasModifierKey } from '@angular/cdk/keycodes';
import { lookUp } from '../domain/look-up';

interface Place {
  /** The entry that the keyboard has reached; -1 for none. */
  here: number;
  /** The number of entries. */
  count: number;
  /** How many of them are in view. */
  seen: number;
}

/** In a text, these keys move the cursor. */
const movesCursor = ({ key, target }: KeyboardEvent) =>
  ['Home', 'End'].includes(key) && target instanceof HTMLInputElement && target.type !== 'checkbox' && !!target.value;

/**
 * The entry to which a key leads in a list, or undefined if it is no key for that. For lists of which only the entries in
 * view are in the document; for a few controls, take `appOneStop`.
 */
export function entryAt(event: KeyboardEvent, { here, count, seen }: Place): number | undefined {
  const page = Math.max(1, Math.floor(seen));
  const steps = { ArrowDown: 1, ArrowUp: -1, PageDown: page, PageUp: -page, Home: -Infinity, End: Infinity };
  const step = lookUp(steps, event.key);
  if (!step || !count || hasModifierKey(event) || movesCursor(event)) return undefined;
  return Math.min(Math.max(here + step, 0), count - 1);
}
