/*
 * Takes a spreadsheet from choice to upload: `onFileChange` reads, checks and converts it, and
 * `sendToServer` sends the converted rows and sorts out the verdicts. Between the two, `file`
 * tells how far the last choice has come, and `dataString` holds the rows to send. The table has
 * its own path: `listed` shows either the start of the last readable sheet or the refused devices,
 * if there are some.
 */
import { ChangeDetectionStrategy, Component, computed, ErrorHandler, inject, signal } from '@angular/core';
import { CardList, CardOf } from '../../components/card-list/card-list';
import { FileButton } from '../../components/file-button/file-button';
import { Icon } from '../../components/icon/icon';
import { PageFrame } from '../../components/page-frame/page-frame';
import { RowCard } from '../../components/register/row-card';
import { DataTable } from '../../components/table/table';
import type { StockSheetRow } from '../../interfaces/dealer-stock';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { type Flaw, readSheet } from '../../services/export/read-sheet';
import type { Load } from '../../services/load';
import { oneAtATime } from '../../services/one-at-a-time';
import { AppPlatform } from '../../services/platform/platform';
import { DigitsPipe, TextPipe } from '../../services/texts';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import { EMPTY_CELL, issuesOf, REQUIRED_COLUMNS, stockFlaw, type StockIssue, stockRows } from './stock-sheet';
import { StockUploadApi } from './stock-upload-api';

/**
 * Limits the table only; `dataString` keeps all rows, and all of them are sent.
 */
const SHOWN_ROWS = 300;
const NO_SHEET = 'please insert only excel file (.xlsx)';
const BLANKS = "check your excell file,don't enter blank spaces";

/**
 * With neither `reading` nor `fault`, the file has been read and its rows are ready to send.
 */
interface Chosen {
  name: string;
  reading?: boolean;
  /** Why the file can't be sent. */
  fault?: string;
  /** What to change in it. */
  flaw?: Flaw;
}

/** The rows in the table: the first ones of the sheet, or those that the server has refused. */
interface Listed {
  rows: readonly object[];
  columns: readonly GridColumn<object>[];
  /** The number of all rows, including those that are not shown. */
  all: number;
  title: string;
}
const REFUSED = 'Refused devices';
/** The columns that are filled in. Empty cells are sent as `EMPTY_CELL`, but the table does not show them. */
const filledIn = (row: object) => Object.entries(row).flatMap(([key, cell]) => (cell === EMPTY_CELL ? [] : key));
const column = (field: string): GridColumn<object> => ({
  field,
  head: field,
  asWritten: true,
  code: true,
  value: row => {
    const cell = (row as Record<string, unknown>)[field];
    return cell === undefined || cell === EMPTY_CELL ? null : String(cell);
  },
});

/** Adds devices and their SIM cards from a spreadsheet to the dealer's stock. */
@Component({
  selector: 'app-stock-uploader',
  imports: [CardList, CardOf, DataTable, DigitsPipe, FileButton, Icon, PageFrame, RowCard, TextPipe],
  templateUrl: './stock-uploader.page.html',
  styleUrl: './stock-uploader.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class StockUploaderPage {
  private readonly api = inject(StockUploadApi);
  private readonly common = inject(CommonService);
  private readonly errors = inject(ErrorHandler);
  protected readonly phone = inject(AppPlatform).phone;
  protected readonly required = REQUIRED_COLUMNS.join(', ');

  /** The file that was chosen last. If an earlier file is read later, its content is dropped. */
  protected readonly file = signal<Chosen | null>(null);
  protected readonly dataString = signal<readonly StockSheetRow[]>([]);
  /** The first rows of the last sheet that could be read. */
  private readonly output = signal<Listed | null>(null);
  private readonly imeiIssues = signal<readonly StockIssue[]>([]);
  /**
   * Refused devices take the place of the sheet's rows until the next choice or upload empties
   * `imeiIssues`. `output` is kept meanwhile, so the sheet can come back without being read again.
   */
  protected readonly listed = computed((): Listed | null => {
    const issues = this.imeiIssues();
    if (!issues.length) return this.output();
    return { rows: issues, columns: ISSUE_COLUMNS, all: this.dataString().length, title: REFUSED };
  });
  protected readonly answer = computed((): Load<readonly object[]> => ({ state: 'ready', value: this.listed()?.rows }));
  private readonly once = oneAtATime();

  protected async onFileChange([file]: readonly File[]) {
    // Issues come first in `listed`, so old ones would hide the new sheet.
    this.imeiIssues.set([]);
    const { name } = file;
    if (!name.includes('.xlsx')) {
      this.file.set({ name, fault: NO_SHEET });
      return void this.common.presentToast(NO_SHEET);
    }
    const reading: Chosen = { name, reading: true };
    // This very object marks the reading; the comparison after the wait relies on it.
    this.file.set(reading);
    // Emptied before the wait, so that a failed reading leaves no rows of an earlier sheet to
    // send.
    this.dataString.set([]);
    // A failed reading is reported and then handled like a sheet without rows.
    const sheet = await readSheet(file, 'Sheet1').catch((error: unknown) => {
      this.errors.handleError(error);
      return undefined;
    });
    // Compares objects, not names. If b.xlsx is chosen while a.xlsx is being read, `file` holds
    // another object when a.xlsx is done, and its rows are dropped. This also works if the same
    // file is chosen twice.
    if (this.file() !== reading) return;
    // Has to look at the cells before `stockRows` does, which makes texts of the numbers: a number
    // that Excel has cut would then look like any other.
    const flaw = sheet && stockFlaw(sheet);
    if (!sheet?.rows.length || flaw) return this.file.set({ name, fault: BLANKS, flaw });
    this.file.set({ name });
    const rows = stockRows(sheet);
    this.dataString.set(rows);
    const first = rows.slice(0, SHOWN_ROWS);
    // The columns come from the shown rows, in the order in which they first appear. One that is
    // filled in only after row 300 is not in the table, but is still sent.
    const columns = [...new Set(first.flatMap(filledIn))].map(column);
    this.output.set({ rows: first, columns, all: rows.length, title: name });
  }

  protected async sendToServer() {
    const rows = this.dataString();
    // Comes before the check for rows: there are none during a reading, and the user would be told
    // to look for blanks in the file.
    if (this.file()?.reading) return void this.common.presentToast('The sheet is still being read.');
    if (!rows.length) return void this.common.presentToast(BLANKS);
    // A file of another type leaves the rows of the sheet before it in `dataString`. Without this
    // check they would be sent under the new file's name.
    if (this.file()?.fault) return void this.common.presentToast('please insert valid excel file (.xlsx)');
    const verdicts = await this.once(() => {
      this.imeiIssues.set([]);
      return this.common.waitFor(answerOf(this.api.upload(rows), 'signed out'));
    });
    if (!verdicts || verdicts === 'signed out') return; // nothing comes of a second press
    if (verdicts === 'away') return void this.common.presentToast('please contact support team');
    const issues = issuesOf(verdicts);
    this.imeiIssues.set(issues);
    // One stored device is enough for "uploaded": 10 verdicts with 3 issues give it, and 10 with
    // 10 issues give "Refused devices".
    const told = issues.length < verdicts.length ? 'uploaded' : REFUSED;
    void this.common.presentToast(verdicts.length ? told : 'please insert a value excell file only');
  }
}

/**
 * May stand below the class, since `listed` reads it only when it is computed, after the module
 * has run.
 */
const ISSUE_COLUMNS: readonly GridColumn<object>[] = [
  { field: 'imei', head: 'IMEI', code: true },
  { field: 'issue', head: 'ISSUE', word: true },
];
