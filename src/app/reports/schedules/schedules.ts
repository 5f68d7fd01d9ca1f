import { ChangeDetectionStrategy, Component, inject, viewChild } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import { SCHEDULES } from '../../domain/reports/fleet-lists';
import { mailedReport, MOST_PLATES, type RecurrenceRecord } from '../../domain/reports/schedule';
import { CommonService } from '../../services/common.service';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';
import { GridCell } from '../../shared-mod/data-grid/data-grid';
import { ReportsApi } from '../reports-api';
import { ScheduleList } from './schedule-list';

/** The reports that are mailed regularly. */
@Component({
  selector: 'app-schedules',
  imports: [DigitsPipe, GridCell, RegisterView, TextPipe],
  template: `
    <app-register [of]="schedules">
      <ng-template gridCell="plateNoCon" let-row>
        @let plates = recorded.platesOf(row);
        @let written = texts.list(plates) | n;
        @if (plates.length > most) {
          <details>
            <summary>{{ plates.length | n }} {{ 'vehicles' | t: plates.length }}</summary>
            {{ written }}
          </details>
        } @else {
          {{ written }}
        }
      </ng-template>
    </app-register>
  `,
  styles: `
    details {
      inline-size: 40ch;
      white-space: normal;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Schedules {
  private readonly api = inject(ReportsApi);
  private readonly common = inject(CommonService);
  protected readonly recorded = inject(ScheduleList);
  protected readonly texts = inject(Texts);
  private readonly list = viewChild.required<RegisterView<RecurrenceRecord>>(RegisterView);

  protected readonly most = MOST_PLATES;

  protected readonly schedules: Register<RecurrenceRecord> = {
    title: 'Recurrence',
    read: () => this.recorded.read(),
    id: ({ id }) => id,
    columns: [
      { head: 'Status', field: 'status', word: true },
      { head: 'Created On', field: 'createdon' },
      { head: 'Type', field: 'type', word: true, value: ({ type }) => mailedReport(type) },
      {
        head: 'Plate No',
        field: 'plateNoCon',
        value: row => this.texts.n(this.texts.list(this.recorded.platesOf(row))),
      },
      { head: 'Email Address', field: 'emailAddress' },
    ],
    select: 'many',
    actions: [
      { label: 'Start mails', icon: 'play', rests: true, run: rows => this.change('start', rows) },
      { label: 'Stop mails', icon: 'stop', rests: true, run: rows => this.change('stop', rows) },
      { label: 'Delete', icon: 'trash', rests: true, afterwards: 'keep choice', run: rows => this.delete(rows) },
    ],
    exports: SCHEDULES.map(([head, field]) => ({ head, value: row => row[field as keyof RecurrenceRecord] })),
    say: { blank: '--', empty: 'No reports are scheduled yet' },
  };

  /** Loads the list again, for example after a schedule was added. */
  again() {
    this.list().again();
  }

  private async delete(rows: readonly RecurrenceRecord[]) {
    const { counted, n, t } = this.texts;
    const answer = await this.common.ask({
      header: t('Are you sure?'),
      subHeader: `${n(rows.length)} ${counted('rows', rows.length)}`,
      message: t('Are you sure you want to delete?'),
      buttons: ['Cancel', 'Ok'],
    });
    if (answer === 'Ok') await this.change('delete', rows);
  }

  private async change(how: 'start' | 'stop' | 'delete', rows: readonly RecurrenceRecord[]) {
    const ids = rows.map(({ id }) => id);
    const done = await firstValueFrom(this.api.change(how, ids));
    const told = { start: 'Started successfully', stop: 'Stoped successfully', delete: 'Deleted successfully' }[how];
    void this.common.presentToast(done ? told : 'That did not work. Try again.');
  }
}
