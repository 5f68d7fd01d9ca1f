/*
 * Loads one day of temperatures for a vehicle and draws a line per sensor. The answer goes through
 * `option`, which turns it into chart settings or into undefined. With settings, the chart is
 * shown, its code being deferred; without them, the blank form takes its place and offers a new
 * try.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { Late } from '../../components/answer/late';
import { Chart } from '../../components/chart/chart';
import { lineChart } from '../../components/chart/options';
import { load } from '../../services/load';
import { Session } from '../../services/session';
import { Texts, TextPipe } from '../../services/texts';
import { whenDayTurns } from '../../services/while-shown';
import { WidgetsApi } from './widgets-api';

/** Today's temperatures of each sensor. */
@Component({
  selector: 'app-temprature-range',
  imports: [Blank, Chart, Late, TextPipe],
  template: `
    <app-late [answer]="answer()" (again)="answer.again()" />
    @if (option(); as option) {
      @defer {
        <app-chart [option]="option" [label]="'Temperature (°C)' | t" />
      }
    } @else {
      <app-blank [answer]="answer()" form="columns" (again)="answer.again()" />
    }
  `,
  styles: `
    :host {
      display: block;
      block-size: 200px;
    }
    app-chart,
    app-blank {
      block-size: 100%;
    }
    app-late {
      position: absolute;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TempratureRangeComponent {
  private readonly api = inject(WidgetsApi);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** A vehicle's id. */
  readonly gridView = input<string>();

  protected readonly answer = load(
    () => this.gridView() ?? this.session.vehicle()?.vin ?? '',
    vin => this.api.temperatures(vin),
  );
  constructor() {
    // The request carries the day on which it is made, so without this reload a page left open
    // past midnight would go on showing yesterday.
    whenDayTurns(this.answer.again);
  }

  protected readonly option = computed(() => {
    const reply = this.answer().value;
    // The reply is a pair of the hours and an object of values by sensor name. Anything that is
    // not an array leaves both undefined, and the blank form stays. A sensor `S1` with the values
    // 4 and 5 becomes one line named S1 with these two points.
    const [hours, sensors] = Array.isArray(reply) ? reply : [];
    if (!hours || !sensors) return undefined;
    // Both are called without their object from here on, so they must work without `this`.
    const { t, n } = this.texts;
    return lineChart(
      {
        labels: hours.Hours,
        lines: Object.entries(sensors).map(([name, values]) => ({ name, values })),
        title: 'Temperature (°C)',
        min: -40,
        max: 40,
        tell: (sensor, value, hour) => [
          [t('Temperature Sensor'), [sensor]],
          [t('Range:'), [value], t('at'), [n(hour)]],
        ],
      },
      this.texts,
    );
  });
}
