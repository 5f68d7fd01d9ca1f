import { inject, Injectable } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { app } from '../../../environments/environment';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Dialogs } from '../../services/dialogs';
import { PlaceLinks } from '../../services/vehicle/place-links';
import { Screens } from '../../services/screens';
import { Session } from '../../services/session';
import { actionsOf, type VehicleAction } from './actions';

/** The actions on a vehicle's card. */
@Injectable({ providedIn: 'root' })
export class VehicleActions {
  private readonly dialogs = inject(Dialogs);
  private readonly links = inject(PlaceLinks);
  private readonly nav = inject(NavController);
  private readonly screens = inject(Screens);
  private readonly session = inject(Session);

  /** The actions that the server grants for this type of vehicle, as far as their screens exist. */
  of = ({ icon }: LiveVehicleRecord): VehicleAction[] =>
    actionsOf(icon, this.session.cardMenu(), app.appName).filter(({ screen }) => !screen || this.screens.has(screen));

  /** Runs an action for this vehicle. It becomes the chosen vehicle first, because the screens show that one. */
  async run(action: VehicleAction, vehicle: LiveVehicleRecord): Promise<unknown> {
    this.session.choose(vehicle);
    switch (action.does) {
      case 'command':
        return this.dialogs.open(() => import('../action-mode/action-mode.page'), { mode: action.name, vin: vehicle });
      case 'share':
        return this.links.share(vehicle);
      case 'copy':
        return this.links.copy(vehicle);
      case 'navigate':
        return this.links.open(vehicle);
    }
    const { path, load } = this.screens.get(action.screen!)!;
    if (!path) return this.dialogs.open(load, {}, 'sheet');
    return this.nav.navigateForward(['/', ...path.split('/'), ...(action.rest?.(vehicle) ?? [])]);
  }
}
