import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  linkedSignal,
  signal,
} from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { Icon } from '../../components/icon/icon';
import { PageFrame } from '../../components/page-frame/page-frame';
import { CommonService } from '../../services/common.service';
import { readSheet, type SheetRow } from '../../services/export/read-sheet';
import type { Load } from '../../services/load';
import { TextPipe } from '../../services/texts';

const REQUIRED = ['StudentName', 'RollNo', 'ParentMobileNumber', 'Address'];
const KNOWN = ['StudentName', 'RollNo', 'ParentName', 'ParentMobileNumber', 'parentEmail', 'Address', 'City'];
/** So many students are shown; the others are checked all the same. */
const SHOWN = 300;
/** All at once would hold up the page. */
const AT_ONCE = 50;

/** Checks a spreadsheet of students, and shows how it begins. Nothing of it leaves the page. */
@Component({
  selector: 'app-excel-validation',
  imports: [Blank, Icon, PageFrame, TextPipe],
  templateUrl: './excel-validation.page.html',
  styleUrl: './excel-validation.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ExcelValidationPage {
  private readonly common = inject(CommonService);

  protected readonly file = signal<File | undefined>(undefined);
  /** None while the file is read, and none of one that is refused. */
  protected readonly students = signal<Load<readonly SheetRow[]>>({ state: 'ready' });
  private readonly output = computed(() => this.students().value?.slice(0, SHOWN) ?? []);
  protected readonly columns = computed(() => [...new Set([...KNOWN, ...this.output().flatMap(Object.keys)])]);
  private readonly room = linkedSignal({ source: this.output, computation: () => AT_ONCE });
  protected readonly drawn = computed(() => this.output().slice(0, this.room()));
  private reading = Promise.resolve();

  constructor() {
    afterRenderEffect(() => {
      if (this.drawn().length < this.output().length) setTimeout(() => this.room.update(room => room + AT_ONCE));
    });
  }

  protected onFileChange(picker: HTMLInputElement) {
    const file = picker.files?.[0];
    picker.value = ''; // who has mended a file chooses the same one again
    if (!file) return;
    if (file.name.includes('.xlsx')) this.reading = this.read(file);
    else void this.common.presentToast('please insert only excel file (.xlsx)');
  }

  /** A single student who lacks what everyone needs refuses all of them. */
  private async read(file: File) {
    this.file.set(file);
    this.students.set({ state: 'loading' });
    const students = await readSheet(file, 'Sheet1').catch(() => null);
    const fits = students?.every(student => REQUIRED.every(name => name in student));
    if (file === this.file()) this.students.set({ state: 'ready', value: fits ? students! : undefined });
  }

  /** Only now one is told that a file was refused. */
  protected async sendToServer() {
    await this.reading;
    if (!this.students().value?.length)
      void this.common.presentToast("check your excell file,don't enter blank spaces");
  }
}
