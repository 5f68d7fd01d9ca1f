import {
  ChangeDetectionStrategy,
  Component,
  Directive,
  inject,
  Injector,
  input,
  model,
  signal,
  ViewEncapsulation,
} from '@angular/core';
import { FormsModule } from '@angular/forms';
import { DatePicker } from 'primeng/datepicker';
import { localClock, localDay, readTime } from '../../domain/time';
import { Device } from '../../services/platform/platform';
import { inTurn } from '../in-turn';
import { Calendar } from '../kit';
import { kitSteps } from '../kit-steps';

/** The kit draws a calendar before anybody has opened it: its days come with the first opening. */
@Directive({ selector: 'p-datepicker' })
export class DaysWhenOpened {
  constructor() {
    const picker = inject(DatePicker);
    const { createMonths, showOverlay } = picker;
    let opened = false;
    picker.createMonths = (month, year) => opened && createMonths.call(picker, month, year);
    picker.showOverlay = () => {
      opened = true;
      showOverlay.call(picker);
    };
  }
}

/** The kit hears only what is typed, in its own form. A date may also be pasted, as the app's lists write it. */
@Directive({ selector: 'p-datepicker', host: { '(beforeinput)': 'picker.isKeydown = true' } })
export class PastedDates {
  protected readonly picker = inject(DatePicker);

  constructor() {
    const { parseDateTime } = this.picker;
    this.picker.parseDateTime = (text: string) => {
      const [day, clock = '00:00'] = text.trim().split(' ');
      return (/^\d{4}-/.test(day) && readTime(`${day} ${clock}`)) || parseDateTime.call(this.picker, text);
    };
  }
}

/** A day and its time, or a day alone. A phone shows its own wheel for it. */
@Component({
  selector: 'app-date-time',
  imports: [FormsModule, DatePicker, DaysWhenOpened, PastedDates],
  template: `
    @if (phone) {
      <input
        class="in"
        [type]="time() ? 'datetime-local' : 'date'"
        [attr.aria-label]="label()"
        [min]="written(min())"
        [max]="written(max())"
        [value]="written(date())"
        (change)="read($any($event.target).value)"
      />
    } @else if (turn()) {
      <p-datepicker
        appendTo="body"
        dateFormat="d M yy"
        iconDisplay="input"
        [showIcon]="true"
        [showTime]="time()"
        [inputId]="name()"
        [ariaLabel]="label()"
        [minDate]="min()"
        [maxDate]="max()"
        [ngModel]="date()"
        (ngModelChange)="date.set($event)"
      />
    }
  `,
  host: { '[style.min-block-size]': "'var(--fill)'" },
  styleUrl: '../prime.scss',
  encapsulation: ViewEncapsulation.None,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DateTime {
  readonly date = model<Date | null>(null);
  readonly time = input(true);
  readonly min = input<Date>();
  readonly max = input<Date>();
  /** For a screen reader, where no label stands above it. */
  readonly label = input<string>();
  /** The id of its field, for a label elsewhere. */
  readonly name = input<string>();

  private readonly injector = inject(Injector);
  protected readonly phone = inject(Device).phone;
  protected readonly turn = this.phone
    ? signal(true)
    : inTurn(...kitSteps(this.injector), () => this.injector.get(Calendar));

  protected written(date?: Date | null) {
    if (!date) return '';
    return this.time() ? `${localDay(date)}T${localClock(date).slice(0, 5)}` : localDay(date);
  }

  protected read(text: string) {
    this.date.set(text ? new Date(text.includes('T') ? text : `${text}T00:00`) : null);
  }
}
