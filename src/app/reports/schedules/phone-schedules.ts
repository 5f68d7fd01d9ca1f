/*
 * Reads the schedules and shows them in a view that is loaded separately, or a blank panel as long
 * as there are no rows. The panel gets the answer itself and can ask for it again. The rows are
 * not handed to the view as inputs; reading them also stores them in companyReportData.
 */
import { NgComponentOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, signal, type Type } from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { load } from '../../services/load';
import { ScheduleList } from './schedule-list';

/** The reports that are mailed regularly, as a phone shows them. */
@Component({
  selector: 'app-phone-schedules',
  imports: [Blank, NgComponentOutlet],
  template: `
    @if (answer().value?.length) {
      <ng-container *ngComponentOutlet="recurrence()" />
    } @else {
      <app-blank empty="No reports are scheduled yet" [answer]="answer()" (again)="answer.again()" />
    }
  `,
  styles: `
    :host {
      display: block;
      padding: 12px 12px 0;
      border-radius: var(--r-md);
      background: var(--desk);
    }
    app-blank {
      padding-block: 12px 24px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PhoneSchedules {
  private readonly list = inject(ScheduleList);
  protected readonly answer = load(() => this.list.read());
  /** Loads the list again, for example after a schedule was added. */
  again() {
    this.answer.again();
  }

  /**
   * Stays null until the import has arrived; the outlet renders nothing for null, even if the rows
   * are there first.
   */
  protected readonly recurrence = signal<Type<unknown> | null>(null);

  constructor() {
    void import('../../all-reports/recurrence.component').then(view => this.recurrence.set(view.RecurrenceComponent));
  }
}
