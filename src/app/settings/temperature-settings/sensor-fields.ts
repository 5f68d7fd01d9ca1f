import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { typed } from '../../components/field/entry';
import { Icon } from '../../components/icon/icon';
import { readPoint } from '../../domain/zones';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { nameOf, type Sensor } from './sensors';

/** One temperature sensor. Only a vehicle's own has a device with its serial, and a place. */
@Component({
  selector: 'app-sensor-fields',
  imports: [DigitsPipe, Icon, TextPipe],
  templateUrl: './sensor-fields.html',
  styleUrl: './sensor-fields.scss',
  host: { class: 'tile' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SensorFields {
  readonly sensor = input.required<Sensor>();
  /** Those that the vehicle can have; without a list it is about no single vehicle. */
  readonly serials = input<readonly string[]>();
  readonly changed = output<Partial<Sensor>>();
  readonly located = output();
  readonly mapped = output();
  readonly removed = output();

  /** One that the list lacks is still the sensor's own. */
  protected readonly choices = computed(() => {
    const { imei } = this.sensor();
    return [...new Set([...(this.serials() ?? []), imei])].filter(Boolean);
  });
  protected readonly place = computed(() => {
    const place = readPoint(this.sensor().latLng);
    return place && `${place.lat.toFixed(4)}, ${place.lng.toFixed(4)}`;
  });

  protected name = (field: HTMLInputElement) => this.changed.emit({ name: (field.value = nameOf(field.value)) });
  protected bound = (name: 'min' | 'max', field: HTMLInputElement) =>
    this.changed.emit({ [name]: (field.value = typed('number').read!(field.value)) });
}
