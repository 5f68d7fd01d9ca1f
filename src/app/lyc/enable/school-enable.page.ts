/*
 * Lists the ranges of days and opens the form to add or change one. Reading and deleting go
 * straight to SchoolDaysApi, while saving is left to the form.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { SchoolDateRangeRow } from '../../interfaces/school';
import { SchoolForms } from '../forms';
import { available } from '../replies';
import { schoolList, SchoolList } from '../school-list';
import { SchoolDaysApi } from './school-days-api';

/** The days on which the school is closed or open against its usual week. */
@Component({
  selector: 'app-school-enable',
  imports: [SchoolList],
  template: `<app-school-list heading="School E&D" [of]="days" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SchoolEnablePage {
  private readonly api = inject(SchoolDaysApi);
  private readonly forms = inject(SchoolForms);

  protected readonly days = schoolList<SchoolDateRangeRow>({
    title: 'School E&D report',
    read: this.api.list,
    id: range => range.id,
    columns: [
      ['Id', 'id'],
      ['From Date', 'fromDate'],
      ['To Date', 'toDate'],
      ['Type', 'type'],
      ['Reason', 'reason'],
    ],
    cards: ['reason', 'fromDate', 'toDate', 'type'],
    // Without a range, undefined is passed on and the form adds days. A range goes through
    // available first, because the form edits only rows with that mark.
    form: range => this.forms.days(range && available(range)),
    // True only if no range is given, that is, for new days.
    keepsChoice: range => !range,
    remove: { send: ([row]) => this.api.remove(row) },
  });
}
