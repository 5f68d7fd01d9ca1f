import type { Observable } from 'rxjs';
import type { RestFailure } from '../../interfaces/rest';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import type { Outcome } from '../record-form/form';
import type { Removal } from '../record-form/record-form';

/** Describes a list of records: how it is read, its columns, and what the user may do with it. Texts are keys. */
export interface Register<Row extends object> {
  /** Heads both exports and names their files. */
  title: string;
  /** Heads and names the PDF, if not `title`. */
  pdfTitle?: string;
  read: () => Observable<readonly Row[] | RestFailure | null | undefined>;
  /** A row's id. By it, chosen rows are found again when the list is read anew. */
  id: (row: Row) => unknown;
  columns: readonly GridColumn<Row>[];
  /** The fields that name a row in the question before a deletion, if its first column would not tell it from others. */
  namedBy?: readonly (keyof Row & string)[];
  select?: 'one' | 'many';
  /**
   * On phones, shows each row as a card with these fields or, if `true`, with all columns. The first field is its
   * heading, by which a long list can be searched. A tap opens the form, which can also delete the record. With
   * `select: 'many'`, each card has a tick box, and the list a button to delete.
   */
  cards?: true | readonly string[];
  /**
   * Opens the form to add a record, or to edit `row`, and resolves when it has closed. Then the list is read again.
   * `remove` is given if the form has to offer the deletion: on phones, the list itself has no button for it. If it
   * resolves to `true` without a row, the list looks for the new one and shows it.
   */
  form?: (row?: Row, remove?: Removal) => Promise<unknown>;
  /** The same with several rows at once. */
  formForMany?: (rows: readonly Row[]) => Promise<unknown>;
  /** Whether rows stay chosen after the form has closed. It was opened with `row`, or without one to add a record. */
  keepsChoice?: (row?: Row) => boolean;
  /** Selects what the user has just added: something beside the list is about the selected rows, or the next step is. */
  picksAdded?: boolean;
  /** Leave it out if the user may not delete. Most lists look for "Delete" in the login's menu. */
  remove?: {
    /** Why these rows can't be deleted. The user is told so, and not asked. */
    refuse?: (rows: readonly Row[]) => string | undefined;
    /** What the server deletes along with these rows, of all that the list has. The question mentions it. */
    takes?: (rows: readonly Row[], all: readonly Row[]) => string | undefined;
    /** Deletes the rows. Unless the outcome is `done`, they stay chosen. */
    send: (rows: readonly Row[]) => Observable<Outcome>;
  };
  /** A button in every row, and on every card. Pressing it also chooses the row. */
  button?: { label: string; head?: string; afterwards?: Afterwards; run: (row: Row) => Promise<unknown> };
  /** Further buttons, between those for one row and "Delete". */
  actions?: readonly RegisterAction<Row>[];
  /** The columns of both exports, which hold the values as stored. Without them there are none. */
  exports?: readonly {
    head: string;
    value: (row: Row) => unknown;
    /** Whether the column holds amounts. */
    number?: boolean;
  }[];
  /** Exports take all rows, whatever the grid's filter leaves. */
  exportsAll?: boolean;
  /** The printed list's title, in English in every language. Without it, the list can't be printed. */
  printTitle?: string;
  /** Whether the question before a deletion is in the user's language. Most lists ask in English. */
  asksTranslated?: boolean;
  say?: Partial<typeof USUAL_TEXTS>;
}

/**
 * What follows an action:
 * - `read anew`: nothing stays chosen, and the list is read again;
 * - `keep choice`: the list is read again, what was chosen stays chosen;
 * - `nothing`: the action changes nothing in this list.
 */
export type Afterwards = 'read anew' | 'keep choice' | 'nothing';

export interface RegisterAction<Row> {
  label: string;
  icon: string;
  /** Disabled until a row is chosen. */
  rests?: boolean;
  /** Looks like the main button. For lists without "Add". */
  main?: boolean;
  /** It begins with what is stored, as a form does: first waits for the newest list. */
  newest?: boolean;
  /** `read anew`, unless it says otherwise. */
  afterwards?: Afterwards;
  /** Gets the chosen rows, and all that the list has. */
  run: (rows: readonly Row[], all: readonly Row[]) => Promise<unknown>;
}

/** The texts of lists that have no others. */
export const USUAL_TEXTS = {
  empty: 'No data available',
  blank: '----No Data----',
  pickToEdit: 'Please select a row to edit',
  pickOne: 'Select one row for edit',
  pickToDelete: 'Please Select a Row to Delete',
  sure: 'Are you sure?',
  lost: 'Do you want to delete your Record?. If you delete it, your changes will be lost.',
};
