/*
 * Lists the alerts of one vehicle and period in the reports mode of the alerts component. Without
 * any, the blank component gets the same answer, and its event asks again.
 */
import { ChangeDetectionStrategy, Component, inject, output } from '@angular/core';
import { AlertsComponent } from '../../components/alerts/alerts';
import { Blank } from '../../components/answer/blank';
import { localStamp } from '../../domain/time';
import type { VehicleAlert } from '../../interfaces/alerts';
import { AlertsApi } from '../../services/vehicle/alerts-api';
import { askPanel } from './ask-panel';

const CLOCK = { hour: '2-digit', minute: '2-digit', second: '2-digit' } as const;

/** The vehicle's alerts within the chosen period. */
@Component({
  selector: 'app-route-alerts',
  imports: [AlertsComponent, Blank],
  template: `
    @if (answer().value?.length) {
      <app-alerts mode="reports" [commonData]="answer().value" />
    } @else {
      <app-blank failed="The alerts did not load" [answer]="answer()" (again)="answer.again()" />
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RouteAlerts {
  private readonly api = inject(AlertsApi);
  /** The list is empty. */
  readonly none = output();

  protected readonly answer = askPanel<VehicleAlert>(
    (vin, { from, to }) => {
      // An empty list of locales means the browser's own, so the text may read 09:05:03 AM or
      // 09:05:03. The clock is read at each request, so a repeated one carries the new time.
      const currentTime = new Date().toLocaleTimeString([], CLOCK);
      return this.api.find({ vin, fromDate: localStamp(from), toDate: localStamp(to), currentTime });
    },
    this.none,
    'Alerts not found',
  );
}
