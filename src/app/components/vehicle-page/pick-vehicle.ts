/*
 * Offers the given vehicles as a list of plates and emits the record of the one picked. With an
 * empty list it shows the state of the fleet store instead, and asking again there refreshes the
 * store.
 */
import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { FleetStore } from '../../services/fleet-store';
import { TextPipe } from '../../services/texts';
import { Blank } from '../answer/blank';
import { PlateList } from '../plate-list/plate-list';

/** Shown on a screen about one vehicle while none is chosen. */
@Component({
  selector: 'app-pick-vehicle',
  imports: [Blank, PlateList, TextPipe],
  template: `
    <h2>{{ 'Select a vehicle' | t }}</h2>
    @if (vehicles().length) {
      <app-plate-list [vehicles]="vehicles()" (pick)="pick.emit(fleet.vehicle($event)!)" />
    } @else {
      <app-blank [answer]="{ state: fleet.state() }" (again)="fleet.refresh()" />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      gap: 12px;
      min-block-size: 0;
      padding: 14px 14px 0;
      @media (min-width: 601px) {
        inline-size: 360px;
      }
    }
    app-plate-list {
      flex: 1;
    }
  `,
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PickVehicle {
  protected readonly fleet = inject(FleetStore);
  readonly vehicles = input.required<readonly LiveVehicleRecord[]>();
  /**
   * The list's event is looked up in the fleet store before it is emitted. The template asserts
   * that a record is found, so the vehicles passed in must also be known to the store.
   */
  readonly pick = output<LiveVehicleRecord>();
}
