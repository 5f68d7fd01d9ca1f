/*
 * Wraps an entry so that its choices begin with 'All', while the wrapped entry never stores that
 * value. The box's state is derived from the ticks on reading, and translated back into real
 * values on writing.
 */
import { computed } from '@angular/core';
import type { Choice, Entry } from '../../components/field/entry';
import { MOST_BOXES } from '../../components/record-form/choice';
import type { Load } from '../../services/load';

const ALL: Choice = { value: 'All', label: 'Select all' };

/** The same choice, begun by a box that ticks all of a list. One that drops down brings such a box itself. */
export function withAll(entry: Entry<readonly string[]>): Entry<readonly string[]> {
  const list = computed(() => entry.field().choices!() as Load<readonly Choice[]>);
  const values = computed(() => (list().value ?? []).map(({ value }) => String(value)));
  // A single choice needs no such box, and from MOST_BOXES on none is added here.
  const offered = computed(() => values().length > 1 && values().length < MOST_BOXES);
  const field = computed(() => {
    const { choices, ...others } = entry.field();
    const all = () => ({ ...list(), value: [ALL, ...list().value!] });
    return { ...others, choices: offered() ? Object.assign(all, { again: choices!.again }) : choices };
  });
  const value = computed(() => {
    const chosen = entry.value();
    return offered() && values().every(each => chosen.includes(each)) ? ['All', ...chosen] : chosen;
  });
  // Compares the box before and after. With 1, 2, 3 ticked, unticking 1 gives All, 2, 3: the box
  // itself hasn't turned, so 2, 3 is stored.
  const set = (ticked: readonly string[]) => {
    const all = ticked.includes('All');
    const turned = all !== value().includes('All');
    entry.set(turned ? (all ? values() : []) : ticked.filter(each => each !== 'All'));
  };
  return { ...entry, field, value, set };
}
