import { computed, linkedSignal, type Signal, signal } from '@angular/core';
import type { Load } from '../load';

type Ids = ReadonlySet<unknown>;
const NONE: Ids = new Set();

/**
 * Finds what the user has just added to a list, so that the list can show it: these rows have ids that it did not have
 * before. Rows without an id are never new.
 */
export class JustAdded<Row> {
  /** The ids that the list had when the form was opened; null while nothing new is expected. */
  private readonly before = signal<Ids | null>(null);
  private readonly ids = linkedSignal<{ before: Ids | null; now: Ids }, Ids>({
    source: () => ({ before: this.before(), now: this.listed() }),
    computation: ({ before, now }, last) => {
      if (!before) return NONE;
      if (last?.source.before === before && last.value.size) return last.value;
      return new Set([...now].filter(id => !before.has(id)));
    },
  });

  /** The new rows. There are none until the list has been read again, and after `forget`. */
  readonly rows = computed((): readonly Row[] => {
    const ids = this.ids();
    return ids.size ? this.answer().value!.filter(row => ids.has(this.id(row))) : [];
  });

  constructor(
    private readonly answer: Signal<Load<readonly Row[]>>,
    private readonly id: (row: Row) => unknown,
  ) {}

  /** Waits for a form that adds a record, and resolves as the form does: to `true` if it has. Then read the list again. */
  async by(form: Promise<unknown>): Promise<unknown> {
    const before = this.answer().value ? this.listed() : null;
    const saved = await form;
    this.before.set(saved ? before : null);
    return saved;
  }

  /** From now on, no row is new. */
  forget() {
    this.before.set(null);
  }

  private listed = (): Ids => new Set((this.answer().value ?? []).map(this.id).filter(Boolean));
}
