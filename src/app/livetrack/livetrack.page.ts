import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { VehiclePage } from '../components/vehicle-page/vehicle-page';
import { FleetSelection } from '../services/fleet-selection';
import { FleetStore } from '../services/fleet-store';
import VtslivetrackComponent from './vtslivetrack/vtslivetrack.component';

/** Follows the chosen vehicle on a page of its own. */
@Component({
  selector: 'app-livetrack',
  imports: [VehiclePage, VtslivetrackComponent],
  template: `
    <app-vehicle-page heading="Live Track" [leaving]="ondismiss">
      <ng-template><app-vtslivetrack /></ng-template>
    </app-vehicle-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class LivetrackPage {
  private readonly fleet = inject(FleetStore);
  private readonly nav = inject(NavController);
  private readonly selection = inject(FleetSelection);

  /** Goes back to the grid, which then shows all vehicles with the newest data. */
  protected readonly ondismiss = () => {
    this.selection.begin(this.selection.filter());
    void this.nav.navigateBack('/tabs/gridview/All');
    this.fleet.refresh();
  };
}
