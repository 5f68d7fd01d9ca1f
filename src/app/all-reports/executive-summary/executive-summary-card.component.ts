/*
 * Shows one row of the executive summary as a card with its fields, the time spent in each state
 * and the alerts counted by type. What depends on the product mode is settled once, when the card
 * is created. What depends on the row is computed from `commonData`, so a new row renews the
 * times, the odometer and the alerts.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { app } from '../../../environments/environment';
import { StateTimes } from '../../components/state-times/state-times';
import { isWorkforce } from '../../domain/product-mode';
import type { ReportRow } from '../../domain/reports/definition';
import { headsOf } from '../../domain/reports/grids';
import { timesOf } from '../../domain/state-times';
import { textOf } from '../../domain/text';
import { DigitsPipe, TextPipe } from '../../services/texts';
import type { CardLook } from '../report-cards/card-look';
import { ReportCard } from '../report-cards/report-card';
import { alertCounts } from './alert-counts';

/**
 * Spread into both lists below, so a change here reaches vehicles and employees alike.
 */
const PERIOD = ['begin', 'beginLocation', 'end', 'endLocation'];
const VEHICLE = ['operatorName', 'groupName', ...PERIOD, 'maxSpeed'];
/**
 * The same fields as for vehicles without `operatorName`, and with the top speed ahead of the
 * period.
 */
const EMPLOYEE = ['groupName', 'maxSpeed', ...PERIOD];

/** Labels of fields that have no column in the report's table. */
const OTHERS: [field: string, head: string][] = [
  ['operatorName', 'Driver'],
  ['groupName', 'Group'],
];

/** How one vehicle, or one employee, spent the period. */
@Component({
  selector: 'app-executive-summary-card',
  imports: [DigitsPipe, ReportCard, StateTimes, TextPipe],
  template: `
    <app-report-card [row]="commonData()" [look]="look" [heads]="heads">
      <app-state-times [times]="times()" [odometer]="odometer()" />
      @if (alerts().length) {
        <ul>
          @for (alert of alerts(); track alert.type) {
            <li>
              {{ alert.type | t }} <b class="num">{{ alert.count | n }}</b>
            </li>
          }
        </ul>
      }
    </app-report-card>
  `,
  styles: `
    :host {
      display: block;
    }
    app-state-times {
      margin-block-start: 12px;
    }
    ul {
      display: flex;
      flex-wrap: wrap;
      gap: 6px;
      margin-block-start: 12px;
    }
    li {
      padding: 4px 10px;
      border-radius: 12px;
      background: var(--well);
      font: var(--type-label);
      color: var(--text-2);
      overflow-wrap: anywhere;
    }
    b {
      font-weight: 600;
      color: var(--text);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ExecutiveSummaryCardComponent {
  readonly commonData = input.required<ReportRow>();

  /**
   * Has to stay above `look`, which reads it while the fields are being initialised.
   */
  private readonly people = isWorkforce(app.entryPoint);
  protected readonly look: CardLook = {
    key: 'executiveSummaryReport',
    title: 'plateNo',
    fields: this.people ? EMPLOYEE : VEHICLE,
  };
  /**
   * `OTHERS` comes last, so its labels win should `headsOf` know the same field. The empty list
   * means that no rows take part in finding the labels.
   */
  protected readonly heads = new Map([...headsOf(this.look.key, [], app), ...OTHERS]);
  protected readonly times = computed(() => timesOf(this.commonData(), this.people));
  /**
   * Employees have no odometer here: undefined is passed on even if the row holds a value.
   */
  protected readonly odometer = computed(() => (this.people ? undefined : textOf(this.commonData()['odometer'])));
  /**
   * A row without counts gives an empty list, and the template then leaves out the whole `ul`.
   * Counts of `{ Speeding: 3 }` give one entry with the text `3`.
   */
  protected readonly alerts = computed(() => alertCounts(this.commonData()));
}
