import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { map, of, switchMap } from 'rxjs';
import { app } from '../../../environments/environment';
import { isWorkforce } from '../../domain/product-mode';
import { type Zone, zoneShape, zonesOf } from '../../domain/zones';
import { CommonService } from '../../services/common.service';
import { ALL_VEHICLES, FleetSelection } from '../../services/fleet-selection';
import { FleetStore } from '../../services/fleet-store';
import { load } from '../../services/load';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { ZonesApi } from '../../services/zones/zones-api';
import { MapState, NONE_TICKED } from '../map-state';
import { isDrawable } from '../markers';
import { MapviewApi } from '../mapview-api';
import {
  chosenZones,
  filterMapMultiple,
  type MapChoice,
  NOTHING_CHOSEN,
  vehicleUnderZone,
  withCurrentZones,
} from './choice';

/** The map's own filter: the choices that it offers, the current choice, and the zones that it draws. */
@Injectable()
export class FilterState {
  private readonly api = inject(MapviewApi);
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);
  private readonly phone = inject(AppPlatform).phone;
  private readonly selection = inject(FleetSelection);
  private readonly session = inject(Session);
  private readonly state = inject(MapState);
  private readonly zonesApi = inject(ZonesApi);

  /** Whether its panel is open. */
  readonly open = signal(false);
  /** The ids of the vehicles that this filter has found. */
  private passed: readonly string[] | null = null;
  /** The vehicles of each area, as they were last loaded. */
  private members = vehicleUnderZone([]);

  readonly company = load(this.session.company, () => this.companyZones());
  readonly employeeTypes = load(this.session.company, () => this.api.employeeTypes());
  readonly zones = computed(() => this.company().value ?? []);
  readonly choice = this.chosen();
  private readonly applied = this.chosen();

  /** The zones on the map. They stay until another filter is applied. */
  readonly shapes = computed(() =>
    chosenZones(this.applied())
      .map(zoneShape)
      .filter(shape => shape !== null),
  );

  /** Call it when the map comes into view. */
  enter() {
    if (this.company().state !== 'loading') this.company.again();
    if (this.selection.filter() !== this.passed) {
      // the user has applied another filter on another page, or ended this one
      this.choice.set(NOTHING_CHOSEN);
      this.applied.set(NOTHING_CHOSEN);
      this.passed = null;
    } else if (this.passed && isWorkforce(app.entryPoint)) {
      // employees may be in other zones by now
      this.narrow(this.applied());
    }
  }

  mapFilterSelected() {
    const found = this.narrow(this.choice());
    this.selection.choose(ALL_VEHICLES);
    this.state.picked.set(NONE_TICKED);
    this.state.showAll();
    if (this.phone) this.open.set(false); // on a phone, the panel covers the map
    if (found && !found.some(isDrawable)) void this.common.presentToast('No Vehicles to show');
  }

  filterRefreshMap() {
    this.choice.set(NOTHING_CHOSEN);
    this.state.search.set('');
    this.state.sort.set(undefined);
    this.mapFilterSelected();
  }

  private chosen() {
    return linkedSignal<readonly Zone[], MapChoice>({
      source: this.zones,
      computation: (zones, before) => (before ? withCurrentZones(before.value, zones) : NOTHING_CHOSEN),
    });
  }

  private companyZones() {
    return this.zonesApi.catalogue().pipe(
      switchMap(found => {
        if (!found) return of(null);
        return this.zonesApi.links().pipe(
          map(rows => {
            if (rows?.length) this.members = vehicleUnderZone(rows);
            return zonesOf(found);
          }),
        );
      }),
    );
  }

  private narrow(choice: MapChoice) {
    const found = filterMapMultiple(this.fleet.list(), choice, this.members);
    this.passed = found && found.map(({ vin }) => vin);
    this.selection.narrow(this.passed);
    this.applied.set(choice);
    return found;
  }
}
