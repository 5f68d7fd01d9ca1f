import { ChangeDetectionStrategy, Component, effect, inject, output, untracked } from '@angular/core';
import { NEVER } from 'rxjs';
import { AlertsComponent } from '../../components/alerts/alerts';
import { Blank } from '../../components/answer/blank';
import { localClock, localDay } from '../../domain/time';
import { AlertsApi } from '../../services/alerts-api';
import { CommonService } from '../../services/common.service';
import { load } from '../../services/load';
import { Texts } from '../../services/texts';
import { LoadedTrack } from './loaded-track';

const stamp = (time: Date) => `${localDay(time)} ${localClock(time)}`;
const TWO = '2-digit';

/** What the vehicle raised alerts for in the chosen time. */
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
  private readonly common = inject(CommonService);
  private readonly loaded = inject(LoadedTrack);
  private readonly texts = inject(Texts);
  /** There is nothing to show. */
  readonly none = output();

  protected readonly answer = load(this.loaded.period, period => {
    const vin = this.loaded.vehicle()?.vin;
    if (!period || !vin) return NEVER;
    const currentTime = new Date().toLocaleTimeString([], { hour: TWO, minute: TWO, second: TWO });
    return this.api.find({ vin, fromDate: stamp(period.from), toDate: stamp(period.to), currentTime });
  });

  constructor() {
    effect(() => {
      const { state, value } = this.answer();
      if (state === 'ready' && !value!.length) untracked(() => this.tellNone());
    });
  }

  private tellNone() {
    const { t } = this.texts;
    this.none.emit();
    void this.common.presentAlert(t('Warning'), t('Alerts not found'));
  }
}
