import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { PageFrame } from '../components/page-frame/page-frame';
import { Plate } from '../components/plate/plate';
import { FleetStore } from '../services/fleet-store';
import { Device } from '../services/platform/platform';
import { Session } from '../services/session';
import { TextPipe } from '../services/texts';
import VtslivetrackComponent from './vtslivetrack/vtslivetrack.component';

const GRID = '/tabs/gridview/All';

/** The chosen vehicle, followed on a page of its own. */
@Component({
  selector: 'app-livetrack',
  imports: [PageFrame, Plate, RouterLink, TextPipe, VtslivetrackComponent],
  template: `
    <app-frame title="Live Track" [still]="true" [leaving]="ondismiss">
      @if (vehicle(); as vehicle) {
        <app-plate end [name]="vehicle.plateNo" />
      }
      @if (vehicle()) {
        <app-vtslivetrack [class.on-desktop]="desktop" />
      } @else {
        <div class="none">
          <b>{{ 'Select a vehicle' | t }}</b>
          <a class="btn btn--s" [routerLink]="grid">{{ 'Grid view' | t }}</a>
        </div>
      }
    </app-frame>
  `,
  styles: `
    .none {
      block-size: 100%;
    }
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
  protected readonly grid = GRID;

  /** Always to the whole grid, and to the fleet as it is now. */
  protected readonly ondismiss = () => {
    void this.nav.navigateBack(GRID);
    this.fleet.refresh();
  };
}
