/*
 * Steers the MatCalendar that it is drawn in, and keeps no date or view of its own. The template
 * reads `currentView` and `activeDate` from the injected calendar; the middle buttons write
 * `currentView`, and the outer ones write `activeDate` through `turn`. What the calendar changes
 * by itself comes back through `stateChanges`, which has the head drawn again.
 */
import { ChangeDetectionStrategy, ChangeDetectorRef, Component, inject } from '@angular/core';
import { DateAdapter } from '@angular/material/core';
import { MatCalendar, yearsPerPage } from '@angular/material/datepicker';
import { TextPipe } from '../../services/texts';

/** For each view, the names of the buttons that turn its page. */
const BUTTONS = {
  month: ['Previous month', 'Next month'],
  year: ['Previous year', 'Next year'],
  'multi-year': ['Earlier years', 'Later years'],
} as const;

/** The head of a calendar: its month and year, which open a list of others, between two buttons that turn the page. */
@Component({
  selector: 'app-calendar-head',
  imports: [TextPipe],
  template: `
    @let names = buttons[calendar.currentView];
    <button
      type="button"
      class="btn btn--quiet btn--icon btn--again"
      [attr.aria-label]="names[0] | t"
      (click)="turn(-1)"
    >
      <svg viewBox="0 0 256 256" aria-hidden="true">
        <path
          d="M165.66,202.34a8,8,0,0,1-11.32,11.32l-80-80a8,8,0,0,1,0-11.32l80-80a8,8,0,0,1,11.32,11.32L91.31,128Z"
        />
      </svg>
    </button>
    <span aria-live="polite">
      @if (calendar.currentView === 'month') {
        <button type="button" class="btn btn--quiet btn--s" (click)="calendar.currentView = 'year'">
          {{ month() }}
        </button>
      }
      <button type="button" class="btn btn--quiet btn--s" (click)="calendar.currentView = 'multi-year'">
        {{ dates.getYearName(calendar.activeDate) }}
      </button>
    </span>
    <button
      type="button"
      class="btn btn--quiet btn--icon btn--again"
      [attr.aria-label]="names[1] | t"
      [attr.aria-disabled]="isLast() || null"
      (click)="turn(1)"
    >
      <svg viewBox="0 0 256 256" aria-hidden="true">
        <path
          d="M181.66,133.66l-80,80a8,8,0,0,1-11.32-11.32L164.69,128,90.34,53.66a8,8,0,0,1,11.32-11.32l80,80A8,8,0,0,1,181.66,133.66Z"
        />
      </svg>
    </button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: space-between;
      padding: 6px 8px;
      border-block-end: 1px solid var(--line);
    }
    .btn--s {
      font-weight: 600;
    }
    [aria-disabled] {
      background: none;
    }
    svg {
      inline-size: 18px;
      fill: currentColor;
    }
    :host-context([dir='rtl']) svg {
      rotate: 180deg;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CalendarHead {
  protected readonly calendar = inject<MatCalendar<Date>>(MatCalendar);
  protected readonly dates = inject<DateAdapter<Date>>(DateAdapter);
  protected readonly buttons = BUTTONS;

  constructor() {
    const changes = inject(ChangeDetectorRef);
    // The calendar also moves by keyboard or by a chosen year. No input of this OnPush component
    // changes then, so without this mark the old month or year would stay in the head.
    this.calendar.stateChanges.subscribe(() => changes.markForCheck()); // it ends with the calendar
  }

  /**
   * `getMonth` counts from 0 and the adapter's names begin with January, so 9 picks the tenth
   * name.
   */
  protected month = () => this.dates.getMonthNames('long')[this.calendar.activeDate.getMonth()];

  /**
   * MatCalendar keeps `activeDate` between its first and last allowed day. So a click on the next
   * button, which is only marked as disabled and still gets here, can't lead past `maxDate`.
   */
  protected turn(step: 1 | -1) {
    this.calendar.activeDate = this.turned(step);
  }

  private turned(step: 1 | -1) {
    const { activeDate: day, currentView } = this.calendar;
    if (currentView === 'month') return this.dates.addCalendarMonths(day, step);
    // In the list of years a page holds `yearsPerPage` of them, so one step must skip that many.
    return this.dates.addCalendarYears(day, currentView === 'year' ? step : step * yearsPerPage);
  }

  /** Whether the next page begins after the last day that can be chosen. */
  protected isLast() {
    const { currentView, maxDate } = this.calendar;
    const next = this.turned(1);
    // Compares the first day of the next page, not the same day in it. With 20 October 2026 as
    // both the active and the last day, the next month begins on 1 November, so this is the last
    // page. If the last day were 5 November, it would not be, although 20 November is too late.
    const begins = new Date(next.getFullYear(), currentView === 'month' ? next.getMonth() : 0, 1);
    return !!maxDate && begins > maxDate;
  }
}
