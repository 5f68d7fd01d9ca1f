/*
 * Shows rows of speeds as cards in one of two fixed looks. The `report` input picks the look, and
 * ReportCards does the rest, calling the look's `where` to learn what its map shows for a row.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { positionIn } from '../../domain/reports/cells';
import type { ReportRow } from '../../domain/reports/definition';
import { readTime } from '../../domain/time';
import type { CardLook } from './card-look';
import { ReportCards } from './report-cards';

const OVERSPEED: CardLook = {
  key: 'overspeedReport',
  title: 'plateNo',
  fields: ['start', 'end', 'duration', 'min', 'max', 'avg'],
  // A way needs the vehicle and both times; if one is missing the result is null and the card is
  // not placed.
  where: ({ vin, start, end }) => {
    const from = readTime(String(start));
    const to = readTime(String(end));
    return vin && from && to ? { vin: String(vin), from, to, none: 'No data found' } : null;
  },
};
const SPEED: CardLook = {
  key: 'speedReport',
  title: 'plateNo',
  fields: ['speed', 'time', 'date', 'operator', 'descripition', 'latlng'],
  // A speed belongs to one moment, so a single position is enough and no times are read.
  where: ({ latlng }) => {
    const at = positionIn(latlng);
    return at && { at, as: 'start' };
  },
};

/** Cards of speeds. The map shows where a speed was driven or, for "overspeed", the whole way. */
@Component({
  selector: 'app-report-modal2',
  imports: [ReportCards],
  template: `<app-report-cards [look]="look()" [commonData]="commonData()" [displayCount]="displayCount()" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReportModal2Component {
  readonly commonData = input.required<readonly ReportRow[]>();
  readonly report = input.required<'overspeed' | 'speed'>();
  readonly displayCount = input(30);
  protected readonly look = computed(() => (this.report() === 'overspeed' ? OVERSPEED : SPEED));
}
