import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, input, output } from '@angular/core';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { FleetStore } from '../../services/fleet-store';
import { DeviceCommands, type Switch } from '../../services/vehicle/device-commands';
import { TextPipe } from '../../services/texts';

/**
 * The switch that cuts a vehicle's engine, or the one for its watch mode. It shows the state in the vehicle's record.
 */
@Component({
  selector: 'app-vehicle-switch',
  imports: [TextPipe],
  template: `
    @if (fleet.current(vehicle())) {
      <label class="tile">
        <span>
          <b>{{ (field() === 'lockstatus' ? 'Immobilize' : 'Watch mode') | t }}</b>
          @if (hint(); as hint) {
            <small>{{ hint | t }}</small>
          }
        </span>
        <input #box type="checkbox" role="switch" class="switch" [checked]="on()" (change)="turn(box)" />
      </label>
    } @else {
      <p role="status">{{ 'This vehicle was deleted' | t }}</p>
    }
  `,
  styles: `
    label {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: 12px;
      cursor: pointer;
    }
    b,
    small {
      display: block;
    }
    b {
      font-weight: 600;
    }
    small {
      font: var(--type-label);
      color: var(--text-2);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehicleSwitch {
  private readonly commands = inject(DeviceCommands);
  protected readonly fleet = inject(FleetStore);
  private readonly life = inject(DestroyRef);

  readonly vehicle = input.required<LiveVehicleRecord>();
  readonly field = input<Switch>('lockstatus');
  /** A text key. */
  readonly hint = input<string>();
  /** The device has answered, whatever it said. Not emitted if another vehicle is shown by then. */
  readonly answered = output();

  protected readonly on = computed(() => this.commands.stands(this.field(), this.vehicle()));

  protected async turn(box: HTMLInputElement) {
    const vehicle = this.vehicle();
    const wanted = box.checked;
    const answer =
      this.field() === 'lockstatus' ? this.commands.immobilise(vehicle, wanted) : this.commands.watch(vehicle, wanted);
    box.checked = this.on(); // while a command is running, a tap does nothing: turn the box back
    if ((await answer) && !this.life.destroyed && vehicle.vin === this.vehicle().vin) this.answered.emit();
  }
}
