/*
 * Shows trips or status summaries as cards in one of two fixed looks. The `report` input picks the
 * look and ReportCards draws it. The looks differ mainly in `where`: a status gives a single
 * point, a trip gives a vehicle with a span of time.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { positionIn } from '../../domain/reports/cells';
import type { ReportRow } from '../../domain/reports/definition';
import { readTime } from '../../domain/time';
import type { CardLook } from './card-look';
import { ReportCards } from './report-cards';

const STATUS: CardLook = {
  key: 'statusSummary',
  title: 'Plate No',
  fields: [
    'operatorName',
    'Group',
    'Odometer',
    'Begin',
    'Begin At',
    'End',
    'End At',
    'Stop',
    'Towed',
    'Running',
    'Idle',
  ],
  // Only the place of the beginning is used; a row without a readable one gives null.
  where: row => {
    const at = positionIn(row['Begin At']);
    return at && { at, as: 'Idle' };
  },
};
const TRIP: CardLook = {
  key: 'tripSummaryReport',
  title: 'plateNo',
  fields: ['startTime', 'endTime', 'startAddress', 'stopAddress', 'odometer', 'runningDuration', 'idleDuration'],
  durations: ['runningDuration', 'idleDuration'],
  // The vehicle and both times are required, but the two places are not: without them the way can
  // still be asked for.
  where: ({ vin, startTime, endTime, startLocation, stopLocation }) => {
    const from = readTime(String(startTime));
    const to = readTime(String(endTime));
    const start = positionIn(startLocation);
    const stop = positionIn(stopLocation);
    // Both ends or none: if only the start is readable, `ends` is undefined, and the start alone
    // is not passed on.
    const ends = start && stop ? ([start, stop] as const) : undefined;
    return vin && from && to ? { vin: String(vin), from, to, ends, none: 'No data available' } : null;
  },
};

/**
 * Cards of trips, or of the time that vehicles spent in each status. The map shows the way of a trip, or the place
 * where the status began.
 */
@Component({
  selector: 'app-reports-card',
  imports: [ReportCards],
  template: `<app-report-cards [look]="look()" [commonData]="commonData()" [displayCount]="displayCount()" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReportsCardComponent {
  readonly commonData = input.required<readonly ReportRow[]>();
  readonly report = input.required<'StatusSummary' | 'TripSummary'>();
  readonly displayCount = input(30);
  protected readonly look = computed(() => (this.report() === 'StatusSummary' ? STATUS : TRIP));
}
