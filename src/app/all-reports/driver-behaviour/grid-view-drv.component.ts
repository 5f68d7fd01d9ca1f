/*
 * Shows each vehicle's driving figures on a card, with the overall score set apart at its end. One
 * constant look serves every card, and the labels are built once per component, so the row is what
 * differs between cards. The card list draws them by pages of `displayCount`.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { app } from '../../../environments/environment';
import { CardList, CardOf } from '../../components/card-list/card-list';
import type { ReportRow } from '../../domain/reports/definition';
import { headsOf } from '../../domain/reports/grids';
import { DigitsPipe, TextPipe } from '../../services/texts';
import type { CardLook } from '../report-cards/card-look';
import { ReportCard } from '../report-cards/report-card';
import { wholeScore } from './score';

/**
 * `overAllScore` is not among the fields, because the template adds it by itself. A field in
 * `durations` also stands in `fields`: the second list names what is shown, the first which of it
 * is a duration.
 */
const LOOK: CardLook = {
  key: 'driverBehavior',
  title: 'plateNo',
  fields: [
    'driverName',
    'Group',
    'HARSHBRAKING',
    'HARSHACCELERATION',
    'DRIFT',
    'TILT',
    'SEATBELT',
    'distanceTravelled',
    'engineOnDuration',
    'runningDuration',
    'excessiveIdling',
    'avgSpeed',
    'topSpeed',
    'fuelConsumption',
  ],
  durations: ['engineOnDuration', 'runningDuration', 'excessiveIdling'],
};

/** How vehicles were driven, as cards. */
@Component({
  selector: 'app-grid-view-drv',
  imports: [CardList, CardOf, DigitsPipe, ReportCard, TextPipe],
  template: `
    <app-card-list [page]="displayCount()">
      <app-report-card *card="let row of commonData()" [row]="row" [look]="look" [heads]="heads">
        <span end>
          {{ 'Over All Score' | t }} <b class="num">{{ score(row['overAllScore']) ?? '--' | n }}</b>
        </span>
      </app-report-card>
    </app-card-list>
  `,
  styles: `
    :host {
      display: block;
      padding: 12px 12px 0;
    }
    span {
      display: flex;
      align-items: baseline;
      gap: 8px;
      font: var(--type-label);
      color: var(--text-2);
    }
    b {
      font: var(--type-figure-l);
      color: var(--text);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GridViewDrvComponent {
  readonly commonData = input.required<readonly ReportRow[]>();
  readonly displayCount = input(30);

  protected readonly look = LOOK;
  /**
   * The last entry for a key wins in a `Map`, so `TILT` is labelled `Tilt` whatever `headsOf`
   * says. No rows are passed, so the labels do not depend on the data.
   */
  protected readonly heads = new Map([...headsOf(LOOK.key, [], app), ['TILT', 'Tilt']]);
  /**
   * Templates reach class members, not imports. A score without a number gives null and shows as
   * `--`, while a score of 0 stays 0.
   */
  protected readonly score = wholeScore;
}
