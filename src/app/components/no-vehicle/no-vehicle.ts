import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { FleetStore } from '../../services/fleet-store';
import { Session } from '../../services/session';
import { PickVehicle } from '../vehicle-page/pick-vehicle';

/** Shown on a page about the chosen vehicle if none is chosen. Lets the user choose one of all vehicles. */
@Component({
  selector: 'app-no-vehicle',
  imports: [PickVehicle],
  template: `<app-pick-vehicle [vehicles]="served()" (pick)="session.choose($event)" />`,
  styles: `
    :host {
      display: grid;
      grid-template-rows: minmax(0, 1fr);
      block-size: 100%;
      min-block-size: 360px;
      padding: var(--edge);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NoVehicle {
  protected readonly session = inject(Session);
  private readonly fleet = inject(FleetStore);
  /** The vehicles to choose from. Suspended ones are left out. */
  protected readonly served = computed(() => this.fleet.list().filter(({ warrantyExpiry }) => !warrantyExpiry));
}
