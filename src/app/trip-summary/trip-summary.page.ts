import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { VehiclePage } from '../components/vehicle-page/vehicle-page';
import { addressParam } from '../services/address-param';
import RirTripSummaryComponent, { ANY_VEHICLE } from './rir-trip-summary/rir-trip-summary.component';

/**
 * The trips that were marked by hand, on a page of their own: from the menu for any vehicle, or from the card of one
 * vehicle.
 */
@Component({
  selector: 'app-trip-summary',
  imports: [RirTripSummaryComponent, VehiclePage],
  template: `
    <app-vehicle-page heading="Trip" [names]="true" [menu]="any()">
      <ng-template><app-rir-trip-summary /></ng-template>
    </app-vehicle-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TripSummaryPage {
  private readonly type = addressParam('type');
  protected readonly any = computed(() => this.type() === ANY_VEHICLE);
}
