import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  linkedSignal,
  model,
  signal,
  viewChild,
} from '@angular/core';
import { localClock, localDay } from '../../domain/time';
import { isShortYear, readTypedDate, shownDate } from '../../domain/typed-date';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe, Texts } from '../../services/texts';
import { Calendar } from './calendar';

/** Whether a date is only half typed: a part is missing, or the year has only begun and reads "0002". */
const isHalf = ({ value, validity }: HTMLInputElement) => validity.badInput || value.startsWith('0');

/**
 * A field for a day, with or without a time. On a phone it is the browser's own date field. Elsewhere, a date is typed,
 * or chosen in a calendar, which is loaded on its own. A text that is no date stays in the field, makes it invalid, and
 * counts as no date.
 */
@Component({
  selector: 'app-date-time',
  imports: [Calendar, TextPipe],
  templateUrl: './date-time.html',
  styleUrl: './date-time.scss',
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

  private readonly texts = inject(Texts);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');
  protected readonly phone = inject(AppPlatform).phone;
  /** How often the open calendar was asked for: each time, it takes the focus. 0 while it is closed. */
  protected readonly asked = signal(0);

  /** The date as the browser's own field takes it. */
  private readonly written = computed(() => this.write(this.date()));
  /** The date that was read from the typed text. */
  private taken = '';
  /** What is being typed, or is no date. If another date comes from elsewhere, the field shows that. */
  private readonly typed = linkedSignal<string, string | null>({
    source: this.written,
    computation: (written, last) => (written === this.taken ? (last?.value ?? null) : null),
  });
  /** The newest date that there was: a day without a time gets the time of this one. */
  private readonly last = linkedSignal<Date | null, Date | null>({
    source: this.date,
    computation: (date, last) => date ?? last?.value ?? null,
  });
  protected readonly shown = computed(() => {
    const date = this.date();
    return this.typed() ?? (date ? shownDate(date, this.texts.lang(), this.time()) : '');
  });

  /** What is half typed in the browser's own field. */
  private half = '';

  /** Why the typed text is refused. */
  private readonly fault = computed(() => {
    const typed = this.typed()?.trim();
    if (this.date() || !typed) return '';
    const { t, lang } = this.texts;
    const max = this.max();
    if (max && readTypedDate(typed)) return `${t('The latest day is')} ${shownDate(max, lang())}.`;
    return t(isShortYear(typed) ? 'Enter the year with four digits.' : 'Enter a date.');
  });

  constructor() {
    // on a phone, the browser finds the faults
    if (!this.phone) afterRenderEffect({ write: () => this.field().nativeElement.setCustomValidity(this.fault()) });
  }

  protected take(text: string) {
    const date = readTypedDate(text, this.last());
    const max = this.max();
    const isLate = !!date && !!max && localDay(date) > localDay(max);
    const taken = isLate ? null : this.upToMax(date);
    this.taken = this.write(taken);
    this.date.set(taken);
    this.typed.set(text);
  }

  /** Once the field is left, it shows a typed date as all others. */
  protected leave() {
    if (this.date() || !this.typed()?.trim()) this.typed.set(null);
  }

  protected choose(day: Date) {
    this.typed.set(null);
    this.date.set(this.upToMax(day));
  }

  private upToMax(date: Date | null) {
    const max = this.max();
    return date && max && date > max ? max : date;
  }

  protected show(event: Event) {
    event.preventDefault();
    this.asked.update(times => times + 1);
  }

  /** Loads the page again: the calendar's file is gone. A date can still be typed. */
  protected reload = () => location.reload();

  /** Closes the calendar, and goes back to the field. */
  protected close() {
    if (!this.asked()) return;
    this.asked.set(0);
    this.field().nativeElement.focus();
  }

  /** Somebody types, pastes or deletes while the calendar has the focus: that is meant for the field's text. */
  protected edit(text?: string) {
    this.field().nativeElement.focus();
    this.field().nativeElement.select();
    if (text !== undefined) this.take(text);
  }

  protected write(date?: Date | null) {
    if (!date) return '';
    return this.time() ? `${localDay(date)}T${localClock(date).slice(0, 5)}` : localDay(date);
  }

  /** The text for the browser's own field. A half typed date counts as none, but must stay in the field. */
  protected kept(field: HTMLInputElement) {
    const text = this.written();
    return (this.half = text || !isHalf(field) ? text : this.half);
  }

  /** Reads the browser's field. On an iPhone, days after `max` can be chosen as well: they become `max`. */
  protected read(field: HTMLInputElement) {
    const text = isHalf(field) ? '' : field.value;
    const date = text ? new Date(text.includes('T') ? text : `${text}T00:00`) : null;
    this.date.set(this.upToMax(date));
    if (date) field.value = this.written();
  }
}
