/*
 * Shows the distance per day as columns, with the total above them. The same template serves
 * twice: bare when `gridView` gives an id, and inside a sheet otherwise. The answer is reloaded on
 * a timer, and `days` and `total` follow from it, so the columns and the sum can't disagree.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { Columns } from '../../components/chart/columns';
import { Sheet } from '../../components/sheet/sheet';
import { DayDistances } from '../../services/vehicle/day-distances';
import { load } from '../../services/load';
import { Session } from '../../services/session';
import { DigitsPipe, Texts, TextPipe } from '../../services/texts';
import { whileShown } from '../../services/while-shown';

/**
 * Two minutes, in milliseconds.
 */
const REPEAT_MS = 120_000;

/** How far the vehicle drove on each of its last days. Also opens as a dialog about the chosen vehicle. */
@Component({
  selector: 'app-week-odometer',
  imports: [NgTemplateOutlet, Blank, Columns, Sheet, DigitsPipe, TextPipe],
  template: `
    @if (gridView()) {
      <ng-container *ngTemplateOutlet="week" />
    } @else {
      <app-sheet heading="Distance per day"><ng-container *ngTemplateOutlet="week" /></app-sheet>
    }
    <ng-template #week>
      @if (days().length) {
        <p>
          <b class="num">{{ total() | n }}</b> {{ 'km' | t }}
        </p>
        <app-columns [columns]="days()" color="#1f5baa" />
      } @else {
        <app-blank [answer]="answer()" form="columns" (again)="answer.again()" />
      }
    </ng-template>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      min-inline-size: 0;
    }
    p {
      color: var(--text-2);
    }
    b {
      font: var(--type-figure);
      color: var(--text);
    }
    app-columns {
      flex: 1;
      min-block-size: 110px;
    }
    app-blank {
      flex: 1;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class WeekOdometerComponent {
  private readonly distances = inject(DayDistances);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** A vehicle's id. */
  readonly gridView = input<string>();
  /** The vehicle's id for the dialog, if it is not about the chosen vehicle. */
  readonly vin = input<string>();

  /**
   * The first id that is not null or undefined wins: the tile's, then the dialog's, then that of
   * the chosen vehicle.
   */
  protected readonly answer = load(
    () => this.gridView() ?? this.vin() ?? this.session.vehicle()?.vin ?? '',
    vin => this.distances.of(vin),
  );
  /**
   * A distance that is missing or not a number counts as 0, so it can't turn the total into NaN.
   * `reverse` works in place, which is harmless here because `map` has already made a new array.
   */
  protected readonly days = computed(() =>
    (this.answer().value ?? [])
      .map(({ date, odometer }) => ({ name: this.nameOf(date), value: Number(odometer) || 0 }))
      .reverse(),
  );
  /**
   * Rounded only after adding up: 12.34 and 7.5 give 19.84, shown as 19.8. The result is a string.
   */
  protected readonly total = computed(() =>
    this.days()
      .reduce((sum, { value }) => sum + value, 0)
      .toFixed(1),
  );

  constructor() {
    // The returned function clears the timer; without it, the requests would go on after the
    // component has gone.
    whileShown(() => {
      const timer = setInterval(() => this.answer.again(), REPEAT_MS);
      return () => clearInterval(timer);
    });
  }

  /**
   * Gives the short weekday in the user's language, or the text as it came if it doesn't start
   * with a day that can be read.
   */
  private nameOf(date: string) {
    // a time behind the day would be read in this device's zone
    const [day = ''] = /^\d{4}[-/]\d\d[-/]\d\d/.exec(date) ?? [];
    // Hyphens matter: a plain day in this form is read as midnight UTC, while one with slashes
    // would be read in local time. As the formatting uses UTC too, the weekday is the same in
    // every time zone.
    const time = new Date(day.replaceAll('/', '-'));
    if (isNaN(+time)) return date;
    return new Intl.DateTimeFormat(this.texts.lang(), { weekday: 'short', timeZone: 'UTC' }).format(time);
  }
}
