import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { app } from '../../../environments/environment';
import { DayAlerts } from '../../components/day-alerts/day-alerts';
import { MapPanel } from '../../components/map/map-panel';
import { narrowHost } from '../../components/map/narrow';
import { GridCardWebsiteComponent } from '../../components/vehicle-card/grid-card-website';
import { VehicleMap } from '../../components/vehicle-map/vehicle-map';
import { engineHours } from '../../domain/hours';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { VehicleActions } from '../actions/vehicle-actions';
import { HOME, VehicleFunctionComponent } from '../actions/vehicle-function.component';
import { MaintenanceCard } from '../detail-view/maintenance-card';
import { PaneScreen } from './pane-screen';
import { VehicleDays } from './vehicle-days';

/** Below this width the cards have no room side by side. */
const NARROW_PX = 600;

/** The chosen vehicle beside the list, on a desktop: on its map, or in the screen that its action bar has opened. */
@Component({
  selector: 'app-vehicle-pane',
  imports: [
    MapPanel,
    DayAlerts,
    GridCardWebsiteComponent,
    MaintenanceCard,
    PaneScreen,
    VehicleDays,
    VehicleFunctionComponent,
    VehicleMap,
  ],
  templateUrl: './vehicle-pane.html',
  styleUrl: './vehicle-pane.scss',
  host: { '[class.narrow]': 'narrow()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehiclePane {
  private readonly actions = inject(VehicleActions);

  /** As it is now: another object whenever that vehicle changed, and only then. */
  readonly vehicle = input.required<LiveVehicleRecord>();

  protected readonly home = HOME;
  protected readonly narrow = narrowHost(NARROW_PX);
  /** As it was when it was chosen. */
  protected readonly picked = computed(() => this.vehicle(), { equal: (a, b) => a.vin === b.vin });
  protected readonly counted = computed(() => !!engineHours(this.vehicle(), app.entryPoint));

  protected readonly asked = signal(HOME);
  /** A vehicle that doesn't offer the open screen shows its map. */
  protected readonly pageSeleter = computed(() => {
    const offered = this.actions.of(this.picked()).some(({ screen }) => screen === this.asked());
    return offered ? this.asked() : HOME;
  });
}
