import { computed, linkedSignal, type Signal, signal, untracked } from '@angular/core';
import type { Load } from '../load';

type Ids = ReadonlySet<unknown>;
const NONE: Ids = new Set();

interface Found {
  ids: Ids;
  /** Whether the list was asked for again since they were found. */
  old: boolean;
}
const NOTHING: Found = { ids: NONE, old: false };

/**
 * Finds what the user has just added to a list, so that the list can show it: these rows have ids that it did not have
 * before. They are new until the list has been read again. Rows without an id are never new.
 */
export class JustAdded<Row> {
  /** The ids that the list had when the form was opened; null while nothing new is expected. */
  private readonly before = signal<Ids | null>(null);
  private readonly found = linkedSignal<{ before: Ids | null; state: Load<unknown>['state']; now: Ids }, Found>({
    source: () => ({ before: this.before(), state: this.answer().state, now: this.listed() }),
    computation: ({ before, state, now }, last) => {
      if (!before) return NOTHING;
      const found = last?.source.before === before ? last.value : NOTHING;
      if (state === 'loading') return found.ids.size ? { ...found, old: true } : found;
      if (found.old) return { ids: NONE, old: true };
      return found.ids.size ? found : { ids: new Set([...now].filter(id => !before.has(id))), old: false };
    },
  });
  private readonly ids = computed(() => this.found().ids);

  /** The new rows, to mark them. There are none until the list has been read again, and after `forget`. */
  readonly rows = computed((): readonly Row[] => {
    const ids = this.ids();
    return ids.size ? this.answer().value!.filter(row => ids.has(this.id(row))) : [];
  });

  /** The first new row, to go there: it changes once for each time that the user adds something. */
  readonly first = computed((): Row | undefined => (this.ids().size ? untracked(this.rows)[0] : undefined));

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
