/*
 * Describes the mail schedules to the general register: how to read them, which columns, actions
 * and exports they have, and how to remove them. Rows come from ScheduleList, while starting,
 * stopping and deleting go through one shared request that also words its outcome. The template
 * replaces only the cell with the plates, which folds a long list behind a count.
 */
import { ChangeDetectionStrategy, Component, inject, viewChild } from '@angular/core';
import { firstValueFrom, map } from 'rxjs';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import { SCHEDULES } from '../../domain/reports/fleet-lists';
import { mailedReport, MOST_PLATES, type RecurrenceRecord } from '../../domain/reports/schedule';
import { CommonService } from '../../services/common.service';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';
import { GridCell } from '../../shared-mod/data-grid/data-grid';
import { ReportsApi } from '../reports-api';
import { ScheduleList } from './schedule-list';

/**
 * The keys are also the commands passed to the server API, so they cannot be renamed as mere
 * labels.
 */
const DONE = { start: 'Started successfully', stop: 'Stoped successfully', delete: 'Deleted successfully' };

/** The reports that are mailed regularly. */
@Component({
  selector: 'app-schedules',
  imports: [DigitsPipe, GridCell, RegisterView, TextPipe],
  template: `
    <app-register [of]="schedules">
      <ng-template gridCell="plateNoCon" let-row>
        @let plates = recorded.platesOf(row);
        @let written = texts.list(plates.map(unbroken)) | n;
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
      padding-block: 8px;
      white-space: normal;
      &[open] {
        max-block-size: 12em;
        overflow: auto;
      }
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

  /**
   * With more plates than this, the cell shows a count that opens; with exactly this many, they
   * are still written out.
   */
  protected readonly most = MOST_PLATES;
  /** Keeps a plate on one line. */
  protected readonly unbroken = (plate: string) => plate.replaceAll(' ', '\u00a0');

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
        // The text of the column holds the whole list of plates, even where the cell folds it. The
        // digits are converted after joining, as in the template.
        value: row => this.texts.n(this.texts.list(this.recorded.platesOf(row))),
      },
      { head: 'Email Address', field: 'emailAddress' },
    ],
    select: 'many',
    actions: [
      { label: 'Start mails', icon: 'play', rests: true, run: rows => this.change('start', rows) },
      { label: 'Stop mails', icon: 'stop', rests: true, run: rows => this.change('stop', rows) },
    ],
    namedBy: ['type', 'emailAddress'],
    remove: { send: rows => this.send('delete', rows) },
    asksTranslated: true,
    exports: SCHEDULES.map(([head, field]) => ({ head, value: row => row[field as keyof RecurrenceRecord] })),
    say: { blank: '--', empty: 'No reports are scheduled yet', lost: 'Are you sure you want to delete?' },
  };

  /** Loads the list again after a schedule was added. */
  again() {
    // Needs the rendered register, since the view child is required.
    this.list().showAdded();
  }

  /**
   * Sends just the ids of the rows, in one request. A falsy answer becomes the general failure
   * text, so callers get a message in both cases. The register receives this stream for deletions;
   * change uses it for the other two commands.
   */
  private send = (how: keyof typeof DONE, rows: readonly RecurrenceRecord[]) =>
    this.api
      .change(
        how,
        rows.map(({ id }) => id),
      )
      .pipe(map(done => ({ done, tell: done ? DONE[how] : 'That did not work. Try again.' })));

  /**
   * Waits for the first answer, then shows its message as a toast, whether it worked or not. The
   * toast itself is not awaited.
   */
  private async change(how: 'start' | 'stop', rows: readonly RecurrenceRecord[]) {
    void this.common.presentToast((await firstValueFrom(this.send(how, rows))).tell);
  }
}
