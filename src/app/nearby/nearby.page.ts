import { ChangeDetectionStrategy, Component } from '@angular/core';
import { VehiclePage } from '../components/vehicle-page/vehicle-page';
import RirNearbyComponent from './rir-nearby/rir-nearby.component';

/** The vehicles near the chosen one, on a page of their own. */
@Component({
  selector: 'app-nearby',
  imports: [RirNearbyComponent, VehiclePage],
  template: `
    <app-vehicle-page heading="Near By Vehicle">
      <ng-template><app-rir-nearby /></ng-template>
    </app-vehicle-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class NearbyPage {}
