/*
 * Loads the device of the vehicle whose `vin` it is given and lists its make, model and SIM
 * number. One answer feeds the facts, the marker in the head and, while there is no value, the
 * blank; the last two can both ask for a new load.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { Blank } from '../components/answer/blank';
import { Late } from '../components/answer/late';
import { load } from '../services/load';
import { TextPipe } from '../services/texts';
import { VehicleDetails } from '../services/vehicle/vehicle-details';

/** The tracking device in a vehicle. */
@Component({
  selector: 'app-device-card',
  imports: [Blank, Late, TextPipe],
  template: `
    <div class="card__head">
      <h2>{{ 'Device' | t }}</h2>
      <app-late [answer]="device()" (again)="device.again()" />
    </div>
    @if (device().value; as device) {
      <dl class="facts facts--columns">
        <dt>{{ 'Make' | t }}</dt>
        <dd>{{ device.manufacture || '--' }}</dd>
        <dt>{{ 'Model' | t }}</dt>
        <dd>{{ device.model || '--' }}</dd>
        <dt>{{ 'SIM number' | t }}</dt>
        <dd>
          <bdi class="num">{{ device.simNo || '--' }}</bdi>
        </dd>
      </dl>
    } @else {
      <app-blank [answer]="device()" (again)="device.again()" />
    }
  `,
  styleUrl: './details.scss',
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DeviceCard {
  private readonly api = inject(VehicleDetails);
  readonly vin = input.required<string>();
  /**
   * Must stay below `vin`, as fields are initialised in order. It takes the signal itself, because
   * a required input throws when it is read before the parent has set it.
   */
  protected readonly device = load(this.vin, vin => this.api.device(vin));
}
