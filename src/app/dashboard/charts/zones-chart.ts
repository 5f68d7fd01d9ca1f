import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Chart } from '../../components/chart/chart';
import { groupedChart } from '../../components/chart/options';
import { FleetStore } from '../../services/fleet-store';
import { Texts, TextPipe } from '../../services/texts';
import { DashboardApi } from '../dashboard-api';
import { figures } from '../figures';
import { workZones } from '../replies';
import { ChartCard } from './chart-card';

const GROUPS = [
  { name: 'Working', color: '#1eb15d' },
  { name: 'Idle', color: '#1f5baa' },
  { name: 'Out of the zone', color: '#FF0000' },
  { name: 'No transmission', color: '#000000' },
];

/** Who is at work in which zone, now. */
@Component({
  selector: 'app-zones-chart',
  imports: [Chart, ChartCard, TextPipe],
  template: `
    <app-chart-card [title]="title()" [answer]="answer()" [filled]="!!zones().length" (again)="answer.again()">
      <p>
        {{ 'Employee status report' | t }} <span>{{ 'Zone wise' | t }}</span>
      </p>
      <div class="wide" tabindex="0">
        @defer (when zones().length) {
          <app-chart [option]="option()" [label]="title() | t" />
        }
      </div>
    </app-chart-card>
  `,
  styles: `
    p {
      font-weight: 500;
    }
    span {
      margin-inline-start: 8px;
      color: var(--text-2);
      font-weight: 400;
    }
    .wide {
      flex: 1;
      overflow: auto hidden;
    }
    app-chart {
      min-inline-size: 1250px;
      block-size: 100%;
      min-block-size: 280px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ZonesChart {
  private readonly api = inject(DashboardApi);
  private readonly fleet = inject(FleetStore);
  private readonly texts = inject(Texts);

  readonly title = input.required<string>();

  protected readonly answer = figures(
    () => ({}),
    () => this.api.zones(),
    zones => zones,
  );
  /** A live frame changes the chart only where it changes a number. */
  protected readonly zones = computed(
    () => (this.fleet.state() === 'ready' ? workZones(this.answer().value ?? [], this.fleet.list()) : []),
    { equal: (a, b) => JSON.stringify(a) === JSON.stringify(b) },
  );
  private readonly total = computed(() => this.fleet.counts()['Total']);
  protected readonly option = computed(() =>
    groupedChart(
      {
        categories: this.zones().map(({ name }) => name),
        groups: GROUPS.map((group, i) => ({ ...group, values: this.zones().map(({ values }) => values[i]) })),
        title: 'Employee count',
        max: this.total(),
      },
      this.texts,
    ),
  );
}
