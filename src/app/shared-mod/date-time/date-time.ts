import {
  afterEveryRender,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  Directive,
  inject,
  Injector,
  input,
  model,
  signal,
  ViewEncapsulation,
} from '@angular/core';
import { FormsModule } from '@angular/forms';
import { Button } from 'primeng/button';
import { DatePicker } from 'primeng/datepicker';
import { latinDigits } from '../../domain/text';
import { localClock, localDay, readTime } from '../../domain/time';
import { pageCover } from '../../services/covers';
import { AppPlatform } from '../../services/platform/platform';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';
import { inTurn } from '../in-turn';
import { Calendar } from '../prime-setup';
import { primeSteps } from '../prime-steps';

/** The calendar names its time buttons on the elements around them, where a screen reader doesn't look. */
Button.prototype.onInit = function (this: Button) {
  this.ariaLabel ??= this.el.nativeElement.getAttribute('aria-label') ?? undefined;
};

/**
 * Changes PrimeNG's date picker:
 * - the days are drawn when the calendar is first opened, not with the field;
 * - digits are shown, and can be typed, in the user's language;
 * - a date can be pasted: PrimeNG takes input only after a key, hence `isKeydown`;
 * - a date can be typed as the app's lists write it, "2026-10-19". It is read only once it is whole, because PrimeNG
 *   then rewrites the field in its own form.
 */
@Directive({ selector: 'p-datepicker', host: { '(beforeinput)': 'picker.isKeydown = true' } })
class OwnCalendar {
  protected readonly picker = inject(DatePicker);

  constructor() {
    const { n, dir } = inject(Texts);
    const { picker } = this;
    const { createMonths, showOverlay, formatDateTime, parseDateTime, getYear } = picker;
    picker.formatDateTime = date => n(formatDateTime.call(picker, date));
    picker.parseDateTime = typed => {
      const text = latinDigits(typed).trim();
      const moment = text.includes(' ') ? text : `${text} 00:00`;
      const whole = picker.showTime ? /^\d{4}-\d\d-\d\d \d\d:\d\d/ : /^\d{4}-\d\d-\d\d/;
      const time = whole.test(text) ? readTime(moment) : null;
      // `readTime` turns 31 June into 1 July: such a date is left to PrimeNG, which refuses it
      return time && text.startsWith(localDay(time)) ? time : parseDateTime.call(picker, text);
    };
    picker.getYear = month => n(getYear.call(picker, month));
    this.openWhenAsked(picker);
    this.closeByBack(picker);
    this.keepHalf(picker);
    this.stayOnDays(picker, () => dir() === 'rtl');
    this.writeTime(picker, n);
    let opened = false;
    picker.createMonths = (month, year) => opened && createMonths.call(picker, month, year);
    picker.showOverlay = () => {
      opened = true;
      showOverlay.call(picker);
    };
  }

  /** In a form, keeps a text that is no date. PrimeNG would empty the field, and the form would be saved without it. */
  private keepHalf(picker: DatePicker) {
    const { onInputBlur } = picker;
    picker.onInputBlur = event => {
      picker.keepInvalid = !picker.value && !!picker.name();
      onInputBlur.call(picker, event);
      picker.keepInvalid = false;
    };
  }

  /**
   * Takes the arrow keys to the next or last day and week. PrimeNG's own turn the wrong way in Arabic, and from the first
   * week go to the last day of the month before. They also go on to a month after the last allowed day, and PageUp or End
   * to a day that isn't there: PrimeNG then loses the focus, and hears no key any more.
   */
  private stayOnDays(picker: DatePicker, mirrored: () => boolean) {
    const { navForward, onDateCellKeydown, onMonthCellKeydown, onYearCellKeydown, updateFocus } = picker;
    const stepOf = (key: string) => {
      const side = mirrored() ? -1 : 1;
      return { ArrowLeft: -side, ArrowRight: side, ArrowUp: -7, ArrowDown: 7 }[key];
    };
    const toLastDay = () => {
      const panel: HTMLElement = picker.contentViewChild.nativeElement;
      const day = [...panel.querySelectorAll<HTMLElement>('.p-datepicker-day:not(.p-disabled)')].at(-1);
      if (!day) return;
      day.tabIndex = 0;
      day.focus();
    };
    picker.onDateCellKeydown = (event: KeyboardEvent, from, month) => {
      const step = stepOf(event.key);
      if (!step && event.key !== 'End') return onDateCellKeydown.call(picker, event, from, month);
      event.preventDefault();
      (event.currentTarget as HTMLElement).tabIndex = -1;
      if (!step) return toLastDay();
      const to = picker.formatDateKey(new Date(from.year, from.month, from.day + step));
      const name = `span[data-date='${to}']:not(.p-disabled)`;
      const day = picker.contentViewChild.nativeElement.querySelector(name);
      if (!day) return picker.navigateToMonth(step < 0, month, name);
      day.tabIndex = 0;
      day.focus();
    };
    // PrimeNG's own functions look only at the key's number
    const turned = (event: KeyboardEvent) => {
      const step = stepOf(event.key);
      if (Math.abs(step ?? 0) === 1) Object.defineProperty(event, 'which', { value: step === 1 ? 39 : 37 });
      return event;
    };
    picker.onMonthCellKeydown = (event, month) => onMonthCellKeydown.call(picker, turned(event), month);
    picker.onYearCellKeydown = (event, year) => onYearCellKeydown.call(picker, turned(event), year);
    picker.navForward = event => {
      const next = new Date(picker.currentYear, picker.currentMonth + 1);
      const byButton = picker.navigationState?.button;
      if (byButton || picker.currentView !== 'date' || !picker.maxDate || next <= picker.maxDate)
        return navForward.call(picker, event);
      picker.navigationState = picker._focusKey = null;
      toLastDay();
    };
    picker.updateFocus = () => {
      const { _focusKey: day, contentViewChild: panel } = picker;
      if (!day || panel.nativeElement.querySelector(day)) return updateFocus.call(picker);
      picker.navigationState = picker._focusKey = null;
      toLastDay();
    };
  }

  /**
   * Writes hours and minutes in the user's digits. PrimeNG has no template for them, so their text is changed after each
   * drawing.
   */
  private writeTime(picker: DatePicker, written: (text: string) => string) {
    afterEveryRender({
      write: () => {
        if (!picker.overlayVisible || !picker.showTime) return;
        const panel: HTMLElement | undefined = picker.contentViewChild?.nativeElement;
        const parts = panel?.querySelectorAll('.p-datepicker-time-picker span') ?? [];
        for (const text of [...parts].flatMap(part => [...part.childNodes])) {
          // the nodes themselves must stay, because PrimeNG writes the next time into them
          if (text instanceof Text) text.data = written(text.data);
        }
      },
    });
  }

  private closeByBack(picker: DatePicker) {
    const cover = pageCover();
    let uncover = () => {};
    picker.onShow.subscribe(() => (uncover = cover(() => picker.hideOverlay())));
    picker.onClose.subscribe(() => uncover());
    inject(DestroyRef).onDestroy(() => uncover());
  }

  /** Opens the calendar on a click or ArrowDown. PrimeNG opens it on focus, which holds up the Tab key. */
  private openWhenAsked(picker: DatePicker) {
    const { onInputKeydown } = picker;
    picker.showOnFocus = false;
    picker.onInputClick = () => picker.overlayVisible || picker.showOverlay();
    picker.onInputKeydown = event => {
      if (event.key !== 'ArrowDown' || picker.overlayVisible) return onInputKeydown.call(picker, event);
      event.preventDefault();
      const shown = picker.onShow.subscribe((panel: HTMLElement) => {
        shown.unsubscribe();
        const day = panel.querySelector<HTMLElement>('.p-datepicker-day-selected');
        if (!day) return;
        day.tabIndex = 0;
        day.focus();
      });
      picker.showOverlay();
    };
  }
}

/** Whether a date is only half typed: a part is missing, or the year has only begun and reads "0002". */
const isHalf = ({ value, validity }: HTMLInputElement) => validity.badInput || value.startsWith('0');

/** A field for a day, with or without a time. On a phone it is the browser's own date field. */
@Component({
  selector: 'app-date-time',
  imports: [DigitsPipe, FormsModule, DatePicker, OwnCalendar, TextPipe],
  template: `
    @if (phone) {
      <input
        #field
        class="in"
        [name]="key()"
        [type]="time() ? 'datetime-local' : 'date'"
        [attr.aria-label]="label() | t"
        [max]="written(max())"
        [value]="shown(field)"
        (change)="read(field)"
      />
    } @else if (turn()) {
      <!-- For another language it is built anew: PrimeNG would keep the field's text, and the panel's old place. -->
      @for (lang of [texts.lang()]; track lang) {
        <p-datepicker
          #picker
          [pt]="roles"
          appendTo="body"
          dateFormat="d M yy"
          iconDisplay="input"
          [showIcon]="true"
          [showTime]="time()"
          [inputId]="name()"
          [name]="key()"
          [ariaLabel]="label() | t"
          [maxDate]="max()"
          [ngModel]="this.date()"
          (ngModelChange)="this.date.set($event)"
        >
          <ng-template #date let-each
            >{{ each.day | n
            }}<span class="sr"
              >{{ picker.getTranslation('monthNames')[each.month] }} {{ each.year | n }}</span
            ></ng-template
          >
        </p-datepicker>
      }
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
  readonly max = input<Date>();
  /** Its text key, for a screen reader, where no label stands above it. */
  readonly label = input<string>();
  /** The id of its field, for a label elsewhere. */
  readonly name = input<string>();
  /** The key of the form's field that it fills. */
  readonly key = input('');

  private readonly injector = inject(Injector);
  protected readonly texts = inject(Texts);
  private last = '';
  /** Without a role, a screen reader does not read the day that has the focus. */
  protected readonly roles = { day: { role: 'button' }, month: { role: 'button' }, year: { role: 'button' } };
  protected readonly phone = inject(AppPlatform).phone;
  protected readonly turn = this.phone
    ? signal(true)
    : inTurn(...primeSteps(this.injector), () => this.injector.get(Calendar));

  protected written(date?: Date | null) {
    if (!date) return '';
    return this.time() ? `${localDay(date)}T${localClock(date).slice(0, 5)}` : localDay(date);
  }

  /** The text for the browser's field. A half typed date counts as none, but must stay in the field. */
  protected shown(field: HTMLInputElement) {
    const text = this.written(this.date());
    return (this.last = text || !isHalf(field) ? text : this.last);
  }

  /** Reads the browser's field. On an iPhone, days after `max` can be chosen as well: they become `max`. */
  protected read(field: HTMLInputElement) {
    const text = isHalf(field) ? '' : field.value;
    const date = text ? new Date(text.includes('T') ? text : `${text}T00:00`) : null;
    const max = this.max();
    this.date.set(date && max && date > max ? max : date);
    if (date) field.value = this.written(this.date());
  }
}
