import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { app } from '../../../environments/environment';
import { Cover } from '../../components/cover/cover';
import { DayAlerts } from '../../components/day-alerts/day-alerts';
import { MapPanel } from '../../components/map/map-panel';
import { narrowHost } from '../../components/map/narrow';
import { GridCardWebsiteComponent } from '../../components/vehicle-card/grid-card-website';
import { VehicleMap } from '../../components/vehicle-map/vehicle-map';
import { engineHours } from '../../domain/hours';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { VehicleActions } from '../actions/vehicle-actions';
import { FIRST_VIEW, VehicleFunctionComponent } from '../actions/vehicle-function.component';
import { MaintenanceCard } from '../detail-view/maintenance-card';
import { PaneScreen } from './pane-screen';
import { VehicleDays } from './vehicle-days';

/** In a narrower pane, the cards don't fit side by side. */
const NARROW_PX = 600;

/**
 * On a desktop, the chosen vehicle beside the list: on a map with cards, or in a screen that the action bar has opened.
 */
@Component({
  selector: 'app-vehicle-pane',
  imports: [
    Cover,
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

  /** The live record. It is a new object only if this vehicle has changed. */
  readonly vehicle = input.required<LiveVehicleRecord>();

  protected readonly home = FIRST_VIEW;
  protected readonly narrow = narrowHost(NARROW_PX);
  /** The record as it was when the vehicle was chosen. */
  protected readonly picked = computed(() => this.vehicle(), { equal: (a, b) => a.vin === b.vin });
  protected readonly counted = computed(() => !!engineHours(this.vehicle(), app.entryPoint));

  protected readonly asked = signal(FIRST_VIEW);
  /** The open screen, or the map if this vehicle does not offer that screen. */
  protected readonly pageSeleter = computed(() => {
    const offered = this.actions.of(this.picked()).some(({ screen }) => screen === this.asked());
    return offered ? this.asked() : FIRST_VIEW;
  });

  /** Goes back to the map. Returns whether a screen was open. */
  closeScreen() {
    // a pane that was loaded while its page was left has no vehicle yet, so `pageSeleter` can't be read
    const wasOpen = this.asked() !== FIRST_VIEW && this.pageSeleter() !== FIRST_VIEW;
    this.asked.set(FIRST_VIEW);
    return wasOpen;
  }
}
