import { linkedSignal, type Signal } from '@angular/core';
import type { Observable } from 'rxjs';
import { readingOf } from '../../services/answer-of';

/** Why a record can't be saved over the stored one: the list did not load, or lacks the record. */
export type Unread = 'away' | 'gone';

/** The listed record that a form changes, as far as the form itself has to know it. Without a record, the form adds one. */
export interface Stored<Entries> {
  (): object | undefined;
  /**
   * Reads the record as it is stored now. It is put in place by the function that this resolves to, so that the form can
   * compare the two. `sent` is the last save, if its answer was lost: what the record is known by may have changed with it.
   */
  read(sent?: Entries): Promise<Unread | (() => void)>;
}

/** Finds a record again among those that are stored now. */
export type Finder<Row, Entries> = (rows: readonly Row[], row: Row, sent?: Entries) => Row | undefined;

/**
 * The record that a form was opened with, and that a save reads anew from its `list`. It is known by the field `id`. If
 * the form can change that one, give a function that finds the record.
 */
export function storedRow<Row extends object, Entries = never>(
  opened: () => Row | undefined,
  list: (opened: Row) => Observable<readonly Row[] | null>,
  id: keyof Row | Finder<Row, Entries>,
): Signal<Row | undefined> & Stored<Entries> {
  const find: Finder<Row, Entries> =
    typeof id === 'function' ? id : (rows, row) => rows.find(other => other[id] === row[id]);
  const row = linkedSignal(opened);
  const read = async (sent?: Entries) => {
    const last = row()!;
    const rows = await readingOf(() => list(last));
    if (!rows) return 'away';
    const found = find(rows, last, sent);
    return found ? () => row.set(found) : 'gone';
  };
  return Object.assign(row.asReadonly(), { read });
}
