import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NoVehicle } from '../components/no-vehicle/no-vehicle';
import { PageFrame } from '../components/page-frame/page-frame';
import { Plate } from '../components/plate/plate';
import { Device } from '../services/platform/platform';
import { Session } from '../services/session';
import RirNearbyComponent from './rir-nearby/rir-nearby.component';

/** Who is near the chosen vehicle, on a page of its own. */
@Component({
  selector: 'app-nearby',
  imports: [NoVehicle, PageFrame, Plate, RirNearbyComponent],
  template: `
    <app-frame title="Near By Vehicle" back="/tabs/gridview/All" [still]="true">
      @if (vehicle(); as vehicle) {
        <app-plate end [name]="vehicle.plateNo" />
      }
      @if (vehicle()) {
        <app-rir-nearby [class.on-desktop]="desktop" />
      } @else {
        <app-no-vehicle />
      }
    </app-frame>
  `,
  styles: `
    .on-desktop {
      block-size: 100%;
      padding: 14px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class NearbyPage {
  protected readonly desktop = inject(Device).desktop;
  protected readonly vehicle = inject(Session).vehicle;
}
