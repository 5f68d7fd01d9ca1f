/*
 * Draws how many people of each status are in each work zone. The zones come from the server and
 * the people from the live fleet store; peopleInZones joins the two, and the chart's option is
 * built from the result. The total of the fleet sets the top of both the steps beside the chart
 * and the chart itself, so the two stay in line.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Chart } from '../../components/chart/chart';
import { GROUPED_ROOM, groupedChart } from '../../components/chart/options';
import { scale } from '../../components/chart/scale';
import { Steps } from '../../components/chart/steps';
import { FleetStore } from '../../services/fleet-store';
import { Texts, TextPipe } from '../../services/texts';
import { ZonesApi } from '../../services/zones/zones-api';
import { figures } from '../figures';
import { peopleInZones } from '../replies';
import { ChartCard } from './chart-card';

/**
 * The order must be that of ZONE_STATUSES in replies.ts, because the counts are matched by index:
 * values[2] counts 'Out_Of_Zone' and is drawn as 'Out of the zone'. The names here are only labels
 * and may differ from the statuses in the data.
 */
const GROUPS = [
  { name: 'Working', color: '#1eb15d' },
  { name: 'Idle', color: '#1f5baa' },
  { name: 'Out of the zone', color: '#FF0000' },
  { name: 'No transmission', color: '#000000' },
];

/** Who is at work in which zone, now. */
@Component({
  selector: 'app-zones-chart',
  imports: [Chart, ChartCard, Steps, TextPipe],
  template: `
    <app-chart-card [heading]="heading()" [answer]="answer()" [filled]="!!zones().length" (again)="answer.again()">
      <p>
        {{ 'Employee status report' | t }} <span>{{ 'Zone wise' | t }}</span>
      </p>
      <ul>
        @for (group of groups; track group.name) {
          <li><i [style.background]="group.color"></i>{{ group.name | t }}</li>
        }
      </ul>
      <div
        class="wide"
        tabindex="0"
        [style.--zones]="zones().length"
        [style.--above.px]="room.above"
        [style.--names.px]="room.names"
      >
        <app-steps heading="Employee count" [steps]="steps()" [top]="total()" />
        @defer (when zones().length) {
          <app-chart [option]="option()" [label]="heading() | t" />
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
    ul {
      display: flex;
      flex-wrap: wrap;
      gap: 4px 16px;
    }
    li {
      display: flex;
      align-items: center;
      gap: 8px;
      font: var(--type-label);
      color: var(--text-2);
    }
    i {
      inline-size: 10px;
      block-size: 10px;
      border-radius: 3px;
    }
    /* The chart only scrolls if the zones don't fit side by side. */
    .wide {
      flex: 1;
      display: grid;
      grid-template-columns: auto minmax(calc(var(--zones) * 100px), 1fr);
      min-block-size: 240px;
      overflow: auto hidden;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ZonesChart {
  private readonly api = inject(ZonesApi);
  private readonly fleet = inject(FleetStore);
  private readonly texts = inject(Texts);

  readonly heading = input.required<string>();

  /**
   * The question has no period, which figures treats as 'Current': while the chart is shown, a
   * loaded list is asked for again every minute.
   */
  protected readonly answer = figures(
    () => ({}),
    () => this.api.list(),
    zones => zones,
  );
  /** Keeps the old list if a live frame has not changed any number: the chart is then not drawn again. */
  protected readonly zones = computed(
    () => (this.fleet.state() === 'ready' ? peopleInZones(this.answer().value ?? [], this.fleet.list()) : []),
    { equal: (a, b) => JSON.stringify(a) === JSON.stringify(b) },
  );
  protected readonly groups = GROUPS;
  protected readonly room = GROUPED_ROOM;
  /**
   * A missing or zero total becomes 1, so that the axis still has a height.
   */
  protected readonly total = computed(() => this.fleet.counts()['Total'] || 1);
  /**
   * The axis ends at the total, so higher steps are dropped: if scale gave 0, 5, 10 and 15 for a
   * total of 12, the first three would stay.
   */
  protected readonly steps = computed(() => scale(this.total(), 5).filter(step => step <= this.total()));
  /**
   * Turns rows by zone into series by status. With North [1, 1, 0, 0] and South [0, 1, 0, 0], the
   * 'Idle' series gets [1, 1]. The categories come from the same list, so a value and its zone's
   * name share an index.
   */
  protected readonly option = computed(() =>
    groupedChart(
      {
        categories: this.zones().map(({ name }) => name),
        groups: GROUPS.map((group, i) => ({ ...group, values: this.zones().map(({ values }) => values[i]) })),
        max: this.total(),
        steps: this.steps(),
      },
      this.texts,
    ),
  );
}
