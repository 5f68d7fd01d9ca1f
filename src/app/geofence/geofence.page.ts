import { ChangeDetectionStrategy, Component } from '@angular/core';
import { VehiclePage } from '../components/vehicle-page/vehicle-page';
import { addressParam } from '../services/address-param';
import RirGeofenceComponent from './rir-geofence/rir-geofence.component';

/** The zones on a page of their own: all zones of the company, or the chosen vehicle's. */
@Component({
  selector: 'app-geofence',
  imports: [RirGeofenceComponent, VehiclePage],
  template: `
    <app-vehicle-page heading="Geofence" [names]="type() === 'All'">
      <ng-template><app-rir-geofence /></ng-template>
    </app-vehicle-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class GeofencePage {
  protected readonly type = addressParam('type');
}
