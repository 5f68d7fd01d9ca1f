import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { NoVehicle } from '../components/no-vehicle/no-vehicle';
import { PageFrame } from '../components/page-frame/page-frame';
import { Plate } from '../components/plate/plate';
import { FleetStore } from '../services/fleet-store';
import { Device } from '../services/platform/platform';
import { Session } from '../services/session';
import VtslivetrackComponent from './vtslivetrack/vtslivetrack.component';

/** The chosen vehicle, followed on a page of its own. */
@Component({
  selector: 'app-livetrack',
  imports: [NoVehicle, PageFrame, Plate, VtslivetrackComponent],
  template: `
    <app-frame title="Live Track" [still]="true" [leaving]="ondismiss">
      @if (vehicle(); as vehicle) {
        <app-plate end [name]="vehicle.plateNo" />
      }
      @if (vehicle()) {
        <app-vtslivetrack [class.on-desktop]="desktop" />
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
export default class LivetrackPage {
  private readonly fleet = inject(FleetStore);
  private readonly nav = inject(NavController);
  protected readonly desktop = inject(Device).desktop;
  protected readonly vehicle = inject(Session).vehicle;

  /** Always to the whole grid, and to the fleet as it is now. */
  protected readonly ondismiss = () => {
    void this.nav.navigateBack('/tabs/gridview/All');
    this.fleet.refresh();
  };
}
