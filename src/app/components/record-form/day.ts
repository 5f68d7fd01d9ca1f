import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { localDay, readTime } from '../../domain/time';
import { DateTime } from '../../shared-mod/date-time/date-time';
import { Field } from '../field/field';

/** A day, as text that begins with year, month and day. */
@Component({
  selector: 'app-day',
  imports: [DateTime],
  template: `
    <app-date-time
      [time]="false"
      [max]="latest()"
      [name]="around.id"
      [label]="around.at().field().label"
      [date]="date()"
      (dateChange)="around.at().set($event ? day($event) : '')"
    />
  `,
  // a phone's own field would be wider than half a line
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
  readonly latest = input<Date>();
  protected readonly day = localDay;
  protected readonly date = computed(() => {
    const text = String(this.around.at().value() ?? '');
    // only its day counts, whatever time or zone follows
    return readTime(/^\d{4}-\d\d?-\d\d?/.test(text) ? `${text.split(/[T ]/)[0]} 00:00` : text);
  });
}
