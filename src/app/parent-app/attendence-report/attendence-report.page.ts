/*
 * Draws one month of a child's attendance as a calendar and lets the parent step to other months.
 * Two months are kept apart: `currentDate` is the one the server is asked about, `date` the one
 * that is drawn. `daysArr` looks up each drawn day in the lists of `answer`, so a step to another
 * month redraws the grid without a new request.
 */
import { ChangeDetectionStrategy, Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { map, of } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { Icon } from '../../components/icon/icon';
import { isFailure } from '../../domain/reply';
import { WEEK_DAYS } from '../../domain/week-days';
import { load } from '../../services/load';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';
import { whenBack, whenDayTurns } from '../../services/while-shown';
import { keyOf, shownChild } from '../chosen-child';
import { ParentApi } from '../parent-api';
import { ParentPage } from '../parent-page/parent-page';
import { ATTENDANCE_STATES, attendanceOn, createCalendar, monthAfter, monthText } from './month-grid';

const LEGEND = { absent: 'Absent', present: 'Present', holiday: 'Holiday' };

/** A child's attendance in the current month, day by day. For other months the server has no data. */
@Component({
  selector: 'app-attendence-report',
  imports: [Blank, DigitsPipe, Icon, ParentPage, TextPipe],
  templateUrl: './attendence-report.page.html',
  styleUrl: './attendence-report.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AttendenceReportPage {
  private readonly api = inject(ParentApi);
  private readonly child = shownChild();
  private readonly texts = inject(Texts);

  protected readonly days = WEEK_DAYS;
  protected readonly legend = ATTENDANCE_STATES.map(state => ({ state, word: LEGEND[state] }));
  /**
   * Kept as text because a signal ignores an equal string: setting "2026-10" once more leaves
   * `date` at the month to which the parent has stepped. A Date would be a new object each time
   * and would turn the calendar back.
   */
  private readonly currentDate = signal(monthText(new Date()));
  /** The month in the calendar, which turns to a new one by itself. */
  private readonly date = linkedSignal({ source: this.currentDate, computation: () => monthAfter(new Date(), 0) });

  /** The child's id, or the name if the server sends none. */
  private readonly stin = computed(() => this.child() && keyOf(this.child()!));
  protected readonly answer = load(
    () => ({ stin: this.stin(), month: this.currentDate() }),
    ({ stin, month }) => (stin ? this.month(stin, month) : of({})),
  );
  protected readonly known = computed(() => monthText(this.date()) === this.currentDate());
  /**
   * "2026-10-07" becomes the number 7. The null cells before the first day stay null and have no
   * state.
   */
  protected readonly daysArr = computed(() => {
    const lists = this.answer().value || null;
    return createCalendar(this.date()).map(day => ({
      day: day && Number(day.slice(8)),
      state: attendanceOn(day, lists),
    }));
  });
  /**
   * The Arabic locale names its calendar and digits explicitly, so that the title counts in
   * Gregorian months as the grid does.
   */
  protected readonly title = computed(() => {
    const locale = this.texts.lang() === 'ar' ? 'ar-u-ca-gregory-nu-arab' : 'en-GB';
    return new Intl.DateTimeFormat(locale, { month: 'long', year: 'numeric' }).format(this.date());
  });

  constructor() {
    whenDayTurns(() => this.again());
    whenBack(() => this.again());
  }

  /**
   * Both steps are needed: within the same month the first changes nothing, and only the second
   * fetches new lists.
   */
  private again() {
    this.currentDate.set(monthText(new Date()));
    this.answer.again();
  }

  /**
   * A reply about another month than the one asked for becomes {} and marks no day. A failure
   * passes unchanged, so that `answer` still carries it.
   */
  private month = (stin: string, month: string) =>
    this.api.month(stin, month).pipe(map(reply => (isFailure(reply) || (reply && reply.month === month) ? reply : {})));

  protected nextMonth = () => this.date.update(date => monthAfter(date, 1));
  protected previousMonth = () => this.date.update(date => monthAfter(date, -1));
}
