/*
 * Connects a date picker with the entry of the field that surrounds it. The entry is text such as
 * "2026-10-19T06:00": it becomes a Date for the picker, and the picked Date is written back as
 * text, or as an empty text if it was cleared.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Field } from '../../components/field/field';
import { splitDate } from '../../domain/reports/dates';
import { localClock, localDay } from '../../domain/time';
import { DateTime } from '../../shared-mod/date-time/date-time';

/** A day, and its time where the report asks for one. */
@Component({
  selector: 'app-moment',
  imports: [DateTime],
  template: `
    <app-date-time
      [time]="time()"
      [max]="max()"
      [name]="around.id"
      [label]="around.at().field().label"
      [date]="date()"
      (dateChange)="take($event)"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Moment {
  protected readonly around = inject(Field);
  readonly time = input(false);
  /** "2026-10-19" */
  readonly latest = input.required<string>();
  protected readonly max = computed(() => new Date(`${this.latest()}T23:59`));
  protected readonly date = computed(() => {
    const { day, time } = splitDate(String(this.around.at().value() ?? ''));
    return day ? new Date(`${day}T${time}`) : null;
  });

  protected take(date: Date | null) {
    const { at } = this.around;
    const { time } = splitDate(String(at().value() ?? ''));
    // Without a time input, the entry keeps its former clock: a new day for "2026-10-19T23:59"
    // still ends at 23:59.
    const clock = date && this.time() ? localClock(date).slice(0, 5) : time;
    at().set(date ? `${localDay(date)}T${clock || '00:00'}` : '');
  }
}
