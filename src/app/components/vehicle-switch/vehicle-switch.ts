import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, input, output } from '@angular/core';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { DeviceCommands, type Switch } from '../../services/vehicle/device-commands';
import { TextPipe } from '../../services/texts';

/** Cuts a vehicle's engine, or switches its watch mode. It stands where the vehicle's record says. */
@Component({
  selector: 'app-vehicle-switch',
  imports: [TextPipe],
  template: `
    <label class="tile">
      <span>
        <b>{{ (field() === 'lockstatus' ? 'Immobilize' : 'Watch mode') | t }}</b>
        @if (hint(); as hint) {
          <small>{{ hint | t }}</small>
        }
      </span>
      <input #box type="checkbox" role="switch" class="switch" [checked]="on()" (change)="turn(box)" />
    </label>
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
  private readonly life = inject(DestroyRef);

  readonly vehicle = input.required<LiveVehicleRecord>();
  readonly field = input<Switch>('lockstatus');
  /** A text key. */
  readonly hint = input<string>();
  /** The device has answered, whatever it said. An answer about a vehicle shown before is not for this host. */
  readonly answered = output();

  protected readonly on = computed(() => this.commands.stands(this.field(), this.vehicle()));

  protected async turn(box: HTMLInputElement) {
    const vehicle = this.vehicle();
    const wanted = box.checked;
    const answer =
      this.field() === 'lockstatus' ? this.commands.immobilise(vehicle, wanted) : this.commands.watch(vehicle, wanted);
    box.checked = this.on(); // a second tap asks for nothing
    if ((await answer) && !this.life.destroyed && vehicle.vin === this.vehicle().vin) this.answered.emit();
  }
}
