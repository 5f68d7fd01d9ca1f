import { CdkConnectedOverlay, type ConnectedPosition } from '@angular/cdk/overlay';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  Injector,
  input,
  output,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { DateRange, MatCalendar } from '@angular/material/datepicker';
import { localDay, twoDigits } from '../../domain/time';
import { pageCover } from '../../services/covers';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { ScrolledAway } from '../scrolled-away';
import { CALENDAR_DATES } from './calendar-dates';
import { CalendarHead } from './calendar-head';

/** Below the field, or above it. Where there is no room for either, beside it: a second click must not hit a day. */
const PLACES: ConnectedPosition[] = [
  { originX: 'start', originY: 'bottom', overlayX: 'start', overlayY: 'top', offsetY: 4 },
  { originX: 'end', originY: 'bottom', overlayX: 'end', overlayY: 'top', offsetY: 4 },
  { originX: 'start', originY: 'top', overlayX: 'start', overlayY: 'bottom', offsetY: -4 },
  { originX: 'end', originY: 'top', overlayX: 'end', overlayY: 'bottom', offsetY: -4 },
  { originX: 'end', originY: 'center', overlayX: 'start', overlayY: 'center' },
  { originX: 'start', originY: 'center', overlayX: 'end', overlayY: 'center' },
];

const upTo = (count: number) => Array.from({ length: count }, (_, at) => at);

/** The calendar of a date field, with the time below it. It is there only while it is open. */
@Component({
  selector: 'app-calendar',
  imports: [CdkConnectedOverlay, DigitsPipe, MatCalendar, ScrolledAway, TextPipe],
  providers: [CALENDAR_DATES],
  templateUrl: './calendar.html',
  styleUrl: './calendar.scss',
  encapsulation: ViewEncapsulation.None, // for what the library draws
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Calendar {
  /** The field at which it opens. */
  readonly place = input.required<HTMLElement>();
  /** With each new number, the chosen day takes the focus. */
  readonly asked = input.required<number>();
  readonly date = input.required<Date | null>();
  readonly time = input.required<boolean>();
  readonly max = input.required<Date | undefined>();

  readonly choose = output<Date>();
  /** The user goes on by typing, or wants this text in the field. */
  readonly write = output<string | undefined>();
  /** The user is done, and goes back to the field. */
  readonly done = output();
  /** The user has clicked elsewhere, or scrolls the page. */
  readonly left = output();

  protected readonly places = PLACES;
  protected readonly head = CalendarHead;
  protected readonly hours = upTo(24);
  protected readonly minutes = upTo(60);
  protected readonly two = twoDigits;
  /** As a range of one day: of a single one, the calendar doesn't tell when it is chosen again. */
  protected readonly chosen = computed(() => new DateRange(this.date(), this.date()));
  /** The latest time, if the chosen day is the last one. */
  private readonly latest = computed(() => {
    const date = this.date();
    const max = this.max();
    return date && max && localDay(date) === localDay(max) ? max : undefined;
  });

  private readonly injector = inject(Injector);
  private readonly calendar = viewChild<MatCalendar<Date>>(MatCalendar);
  private readonly hour = viewChild<ElementRef<HTMLSelectElement>>('hour');
  private readonly panel = viewChild<ElementRef<HTMLElement>>('panel');

  constructor() {
    const cover = pageCover();
    inject(DestroyRef).onDestroy(cover(() => this.done.emit()));
    effect(() => {
      if (this.asked()) this.calendar()?.focusActiveCell();
    });
    effect(() => {
      const calendar = this.calendar();
      const date = this.date();
      if (calendar && date) calendar.activeDate = date; // it may have been typed meanwhile
    });
  }

  protected isLate(hour: number, minute = 0) {
    const latest = this.latest();
    return !!latest && hour * 60 + minute > latest.getHours() * 60 + latest.getMinutes();
  }

  /** The chosen day keeps the time that was set. */
  protected take(day: Date | null) {
    if (!day) return;
    const date = new Date(day);
    const before = this.date();
    if (before) date.setHours(before.getHours(), before.getMinutes(), before.getSeconds());
    this.choose.emit(date);
    if (this.time()) afterNextRender({ read: () => this.hour()?.nativeElement.focus() }, { injector: this.injector });
    else this.done.emit();
  }

  protected setTime(hour: number, minute: number) {
    const date = new Date(this.date()!);
    date.setHours(hour, minute, 0);
    this.choose.emit(date);
  }

  protected press(event: KeyboardEvent) {
    const { key, altKey, ctrlKey, metaKey, shiftKey, target } = event;
    const isInTime = (target as Element).matches('select'); // there, keys are for the time
    const erases = (key === 'Delete' || key === 'Backspace') && !isInTime;
    if (erases || ((ctrlKey || metaKey) && key.toLowerCase() === 'a')) {
      event.preventDefault();
      this.write.emit(erases ? '' : undefined);
    } else if (key.length === 1 && key !== ' ' && !altKey && !ctrlKey && !metaKey && !isInTime) {
      this.write.emit(undefined);
    }
    if (key !== 'Tab') return;
    const controls = this.panel()!.nativeElement.querySelectorAll<HTMLButtonElement>(':is(button, select):enabled');
    const stops = [...controls].filter(({ tabIndex }) => tabIndex >= 0);
    if (target !== (shiftKey ? stops[0] : stops.at(-1))) return;
    if (shiftKey) event.preventDefault();
    this.done.emit(); // from the field, the browser goes on to the next one
  }
}
