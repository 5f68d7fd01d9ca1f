import { ChangeDetectionStrategy, Component, computed, ErrorHandler, inject, signal } from '@angular/core';
import { FileButton } from '../../components/file-button/file-button';
import { Icon } from '../../components/icon/icon';
import { PageFrame } from '../../components/page-frame/page-frame';
import { DataTable } from '../../components/table/table';
import { CommonService } from '../../services/common.service';
import { bareCell, type Flaw, flawOf, readSheet, type SheetRow } from '../../services/export/read-sheet';
import type { Load } from '../../services/load';
import { DigitsPipe, TextPipe } from '../../services/texts';

const REQUIRED = ['StudentName', 'RollNo', 'ParentMobileNumber', 'Address'];
const KNOWN = ['StudentName', 'RollNo', 'ParentName', 'ParentMobileNumber', 'parentEmail', 'Address', 'City'];
/** The table shows at most so many students. All of them are checked. */
const SHOWN = 300;
const AND_SO_ON: SheetRow = { StudentName: '...' };

/** Checks a spreadsheet of students, and shows its first rows. The file is not sent anywhere. */
@Component({
  selector: 'app-excel-validation',
  imports: [DataTable, DigitsPipe, FileButton, Icon, PageFrame, TextPipe],
  templateUrl: './excel-validation.page.html',
  styleUrl: './excel-validation.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ExcelValidationPage {
  private readonly common = inject(CommonService);
  private readonly errors = inject(ErrorHandler);

  protected readonly most = SHOWN;
  protected readonly file = signal<File | undefined>(undefined);
  /** The students of the file. Empty while it is read, and if it is refused. */
  protected readonly students = signal<Load<readonly SheetRow[]>>({ state: 'ready' });
  /** What is missing in a refused file. */
  protected readonly flaw = signal<Flaw | undefined>(undefined);
  protected readonly checked = signal(false);
  protected readonly output = computed((): Load<readonly SheetRow[]> => {
    const { state, value } = this.students();
    return { state, value: value && (value.length > SHOWN ? [...value.slice(0, SHOWN), AND_SO_ON] : value) };
  });
  protected readonly columns = computed(() =>
    [...new Set([...KNOWN, ...(this.output().value ?? []).flatMap(Object.keys)])].map(name => {
      const value = (student: SheetRow) => (name in student ? String(bareCell(student[name])) : null);
      return { field: name, head: name, asWritten: true, code: true, value };
    }),
  );
  private reading = Promise.resolve();

  protected onFileChange([file]: readonly File[]) {
    if (file.name.includes('.xlsx')) this.reading = this.read(file);
    else void this.common.presentToast('please insert only excel file (.xlsx)');
  }

  /** Reads the file. If a single student lacks a required value, the whole file is refused. */
  private async read(file: File) {
    this.file.set(file);
    this.checked.set(false);
    this.students.set({ state: 'loading' });
    const sheet = await readSheet(file, 'Sheet1').catch((error: unknown) => {
      this.errors.handleError(error);
      return undefined;
    });
    if (file !== this.file()) return;
    const flaw = sheet && flawOf(sheet, REQUIRED);
    this.flaw.set(flaw);
    this.students.set({ state: 'ready', value: flaw ? undefined : sheet?.rows });
  }

  /** Shows the result of the check: only now the user is told if the file was refused. */
  protected async sendToServer() {
    await this.reading;
    this.checked.set(!!this.file());
    if (!this.students().value?.length)
      void this.common.presentToast("check your excell file,don't enter blank spaces");
  }
}
