import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { PageFrame } from '../components/page-frame/page-frame';
import { addressParam } from '../services/address-param';
import RirTripSummaryComponent, { ANY } from './rir-trip-summary/rir-trip-summary.component';

/** Trips by hand on a page of their own: opened from the menu for any vehicle, or from one vehicle's card. */
@Component({
  selector: 'app-trip-summary',
  imports: [PageFrame, RirTripSummaryComponent],
  template: ` <app-frame title="Trip" [back]="back()" [still]="true"><app-rir-trip-summary /></app-frame> `,
  styles: `
    app-rir-trip-summary {
      block-size: 100%;
      padding: 14px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TripSummaryPage {
  private readonly type = addressParam('type');
  protected readonly back = computed(() => (this.type() === ANY ? undefined : '/tabs/gridview/All'));
}
