import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { localClock, localDay, readTime } from '../../domain/time';
import { DateTime } from '../../shared-mod/date-time/date-time';
import { Field } from '../field/field';

/** A day, as text that begins with year, month and day; with its `time`: "2026-10-19T06:30". */
@Component({
  selector: 'app-day',
  imports: [DateTime],
  template: `
    <app-date-time
      [time]="time()"
      [max]="latest()"
      [name]="around.id"
      [key]="around.at().name"
      [label]="around.at().field().label"
      [date]="date()"
      (dateChange)="take($event)"
      (input)="correct()"
    />
  `,
  // without `min-inline-size`, a phone's native date field is wider than half a line
  styles: `
    :host {
      display: block;
      min-inline-size: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DayField {
  protected readonly around = inject(Field);
  readonly time = input(false);
  readonly latest = input<Date>();
  protected readonly date = computed(() => {
    const text = String(this.around.at().value() ?? '');
    if (this.time()) return readTime(text);
    // only its day counts, whatever time or zone follows
    return readTime(/^\d{4}-\d\d?-\d\d?/.test(text) ? `${text.split(/[T ]/)[0]} 00:00` : text);
  });

  /** Somebody changes a text that was refused. If it was no date, and is none yet, `dateChange` doesn't tell. */
  protected correct() {
    const entry = this.around.at();
    entry.set(entry.value());
  }

  protected take(date: Date | null) {
    const clock = date && this.time() ? `T${localClock(date).slice(0, 5)}` : '';
    this.around.at().set(date ? localDay(date) + clock : '');
  }
}
