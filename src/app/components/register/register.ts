import type { Observable } from 'rxjs';
import type { RestFailure } from '../../interfaces/rest';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import type { Outcome } from '../record-form/form';
import type { Removal } from '../record-form/record-form';

/** What one list of records is: where it comes from, its columns, and what may be done to it. Texts are keys. */
export interface Register<Row extends object> {
  /** Heads both exports and names their files. */
  title: string;
  /** Heads and names the PDF, where that is called something else. */
  pdfTitle?: string;
  read: () => Observable<readonly Row[] | RestFailure | null | undefined>;
  /** Tells the rows apart, so that a choice outlives a newer answer. */
  id: (row: Row) => unknown;
  columns: readonly GridColumn<Row>[];
  select?: 'one' | 'many';
  /**
   * On a phone each row is a card with these fields, or with all columns; the first heads it. A tap opens its form. Where
   * one row is chosen that deletes it too; where many are, each card has a tick. Many cards are searched, by what heads
   * them.
   */
  cards?: true | readonly string[];
  /**
   * Opens the form, empty or with a row, and answers once it has closed; then the list is read again. `remove` comes
   * where the list has no button for it.
   */
  form?: (row?: Row, remove?: Removal) => Promise<unknown>;
  /** The same with several rows at once. */
  formForMany?: (rows: readonly Row[]) => Promise<unknown>;
  /** Whether the choice outlives the form, which was opened with this row or to add one. */
  keepsChoice?: (row?: Row) => boolean;
  /** Leave it out for who may not: most lists ask for "Delete" in the login's menu. */
  remove?: {
    /** Why these rows can't be deleted; it is said instead of asking. */
    refuse?: (rows: readonly Row[]) => string | undefined;
    /** What the server deletes with them; the question says so. */
    takes?: (rows: readonly Row[]) => string | undefined;
    /** Unless it is `done`, the rows and their choice stay. */
    send: (rows: readonly Row[]) => Observable<Outcome>;
  };
  /** Stands in every row, and on every card. It chooses its row. */
  button?: { label: string; head?: string; afterwards?: Afterwards; run: (row: Row) => Promise<unknown> };
  /** Further buttons, between those for one row and "Delete". */
  actions?: readonly Action<Row>[];
  /** The columns of both exports, which hold the values as stored. Without them there are none. */
  exports?: readonly { head: string; value: (row: Row) => unknown }[];
  /** Exports take all rows, whatever the grid's filter leaves. */
  exportsAll?: boolean;
  /** Heads the printed list, which has the rows and the cells of the grid. Without it there is none. */
  printTitle?: string;
  say?: Partial<typeof USUAL>;
}

/**
 * What follows an action:
 * - `read anew`: nothing stays chosen, and the list is read again;
 * - `keep choice`: the list is read again, what was chosen stays chosen;
 * - `nothing`: the action changes nothing in this list.
 */
export type Afterwards = 'read anew' | 'keep choice' | 'nothing';

export interface Action<Row> {
  label: string;
  icon: string;
  /** It rests until a row is chosen. */
  rests?: boolean;
  /** What the list is there for, where nothing can be added to it. */
  main?: boolean;
  /** `read anew`, unless it says otherwise. */
  afterwards?: Afterwards;
  /** Gets the chosen rows. */
  run: (rows: readonly Row[]) => Promise<unknown>;
}

/** Where a list says nothing else. */
export const USUAL = {
  empty: 'No data available',
  blank: '----No Data----',
  pickToEdit: 'Please select a row to edit',
  pickOne: 'Select one row for edit',
  pickToDelete: 'Please Select a Row to Delete',
  sure: 'Are you sure?',
  lost: 'Do you want to delete your Record?. If you delete it, your changes will be lost.',
};
