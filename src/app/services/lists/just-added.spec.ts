/*
 * Drives `JustAdded` through a hand-set `answer` signal: `by` records the ids 1 and 2, then each
 * `read` plays one reload, from loading to ready.
 */
import { signal } from '@angular/core';
import type { Load } from '../load';
import { JustAdded } from './just-added';

describe('what was just added', () => {
  interface Row {
    id: number;
  }
  const rows = (...ids: number[]) => ids.map((id): Row => ({ id }));
  const ids = (list: readonly Row[]) => list.map(({ id }) => id);

  async function list() {
    const answer = signal<Load<readonly Row[]>>({ state: 'ready', value: rows(1, 2) });
    const added = new JustAdded<Row>(answer, ({ id }) => id);
    const read = (...now: number[]) => {
      answer.update(last => ({ ...last, state: 'loading' }));
      // The linked signal computes only when read: without this line it would miss the loading
      // state, and 3 would stay marked after the next reload.
      added.rows(); // as the screen does meanwhile
      answer.set({ state: 'ready', value: rows(...now) });
    };
    await added.by(Promise.resolve(true));
    return { answer, added, read };
  }

  test('is marked until the list is read again', async () => {
    const { added, read } = await list();
    expect(ids(added.rows())).toEqual([]);
    read(1, 2, 3);
    expect([ids(added.rows()), added.first()?.id]).toEqual([[3], 3]);
    for (const now of [
      [1, 2, 3],
      [1, 2, 3, 4],
    ]) {
      // The first reload ends the mark on 3; 4 is not marked either, as no form was awaited before
      // it came.
      read(...now);
      expect([ids(added.rows()), added.first()]).toEqual([[], undefined]);
    }
    await added.by(Promise.resolve(true));
    read(1, 2, 3, 4, 5);
    expect(ids(added.rows())).toEqual([5]);
  });

  test('is gone to once, whatever else the same answer brings', async () => {
    const { answer, added, read } = await list();
    read(1, 2, 3);
    const first = added.first();
    answer.set({ state: 'ready', value: rows(1, 2, 3) });
    expect(ids(added.rows())).toEqual([3]);
    // The rows are new objects, but the set of new ids is the same one, so `first` is not computed
    // again.
    expect(added.first()).toBe(first);
  });
});
