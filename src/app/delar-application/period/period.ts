/*
 * Edits a period of two days that its parent holds as text. `dates` turns the texts of the
 * `period` model into dates for the two fields, and `take` writes a chosen date back into the
 * model as text. The model is the only place where the days are kept.
 */
import { ChangeDetectionStrategy, Component, computed, input, model } from '@angular/core';
import { localDay, readTime } from '../../domain/time';
import { TextPipe } from '../../services/texts';
import { DateTime } from '../../shared-mod/date-time/date-time';

/** The first and the last day, such as "2026-10-20". */
export interface DayRange {
  from: string;
  to: string;
}

const ENDS = [
  { key: 'from', label: 'From' },
  { key: 'to', label: 'To' },
] as const;
/**
 * "2026-10-20" is read as "2026-10-20 00:00". An empty day is passed on as it is; otherwise "
 * 00:00" would be read as a time.
 */
const dateOf = (day: string) => readTime(day && `${day} 00:00`);
/**
 * Gives each instance its own ids, such as "period-0-from" and "period-1-from", so that a label
 * doesn't point to another period's field.
 */
let periods = 0;

/** The fields for the two days of a period. They are not put in order if the first is later than the last. */
@Component({
  selector: 'app-period',
  imports: [DateTime, TextPipe],
  template: `
    @for (end of ends; track end.key) {
      <fieldset class="f" role="none" [disabled]="rests()">
        <label class="f__name" [for]="id + end.key">{{ end.label | t }}</label>
        <app-date-time
          [time]="false"
          [name]="id + end.key"
          [label]="end.label"
          [date]="dates()[end.key]"
          (dateChange)="take(end.key, $event)"
        />
      </fieldset>
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: 12px;
    }
    fieldset {
      flex: 1;
      inline-size: 180px;
      margin: 0;
      padding: 0;
      border: 0;
      &:disabled {
        opacity: 0.5;
        pointer-events: none;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PeriodFields {
  readonly period = model.required<DayRange>();
  /** Disables the fields. */
  readonly rests = input(false);

  protected readonly ends = ENDS;
  protected readonly id = `period-${periods++}-`;
  protected readonly dates = computed(() => {
    const { from, to } = this.period();
    return { from: dateOf(from), to: dateOf(to) };
  });

  protected take(end: keyof DayRange, date: Date | null) {
    // Makes a new object, since a signal does not report a change inside the same one. A cleared
    // date is kept as an empty text.
    this.period.update(period => ({ ...period, [end]: date ? localDay(date) : '' }));
  }
}
