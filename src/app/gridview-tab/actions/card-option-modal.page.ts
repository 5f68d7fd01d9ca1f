/*
 * Shows a tapped vehicle's head and place, and a button for each action that `VehicleActions`
 * offers for it. The fleet's current record drives what is displayed, while the record handed in
 * at opening decides the actions and is the one they run with. Once the fleet has no current
 * record, the buttons give way to a notice that the vehicle was deleted.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Icon } from '../../components/icon/icon';
import { VehicleHead } from '../../components/vehicle-head/vehicle-head';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { dialogCloser } from '../../services/dialogs';
import { FleetStore } from '../../services/fleet-store';
import { NamePipe, TextPipe } from '../../services/texts';
import type { VehicleAction } from './actions';
import { VehicleActions } from './vehicle-actions';

/** The actions for a vehicle whose card was tapped on a phone. */
@Component({
  selector: 'app-card-option-modal',
  imports: [Icon, VehicleHead, NamePipe, TextPipe],
  template: `
    <app-vehicle-head [vehicle]="vehicle() ?? cardData()" [closes]="true" (closed)="closeModal()" />
    @if (vehicle(); as vehicle) {
      @if (vehicle.location; as place) {
        <p>{{ place | name }}</p>
      }
      <div class="actions">
        @for (action of actions(); track action.name) {
          <button type="button" (click)="act(action)">
            <app-icon [name]="action.icon" />
            <span>{{ action.name | t }}</span>
          </button>
        }
      </div>
    } @else {
      <p role="status">{{ 'This vehicle was deleted' | t }}</p>
    }
  `,
  styleUrl: './card-option-modal.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class CardOptionModalPage {
  private readonly fleet = inject(FleetStore);
  private readonly offered = inject(VehicleActions);

  /** The vehicle as it was when its card was tapped. */
  readonly cardData = input.required<LiveVehicleRecord>();

  /**
   * Without a current record, the template's head falls back to `cardData`, so the dialog still
   * names the vehicle above the notice.
   */
  protected readonly vehicle = computed(() => this.fleet.current(this.cardData()));
  protected readonly actions = computed(() => this.offered.of(this.cardData()));

  protected async act(action: VehicleAction) {
    // An action without `does` opens a screen and a command opens a dialog of its own, so this
    // dialog closes first. For "Reports" this is true; for "Link", with `does: 'copy'`, it is
    // false and the dialog stays open.
    const opens = !action.does || action.does === 'command';
    if (opens) await this.closeModal();
    await this.offered.run(action, this.cardData()); // "Share" sends the place that the tapped card showed
  }

  protected readonly closeModal = dialogCloser();
}
