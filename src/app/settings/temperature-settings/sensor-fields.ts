import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { FigureInput } from '../../components/field/figure';
import { Icon } from '../../components/icon/icon';
import { readPoint } from '../../domain/zones';
import type { TemperatureSensorEntry } from '../../interfaces/settings';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { sensorName } from './sensors';

/** The fields of one temperature sensor. Device and place only exist for the sensors of a single vehicle. */
@Component({
  selector: 'app-sensor-fields',
  imports: [DigitsPipe, FigureInput, Icon, TextPipe],
  templateUrl: './sensor-fields.html',
  styleUrl: './sensor-fields.scss',
  host: { class: 'tile' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SensorFields {
  readonly sensor = input.required<TemperatureSensorEntry>();
  /** The serial numbers to choose from. Without this list, the fields are about all vehicles. */
  readonly serials = input<readonly string[]>();
  /** The serial number that is saved for the sensor. Only the bin button takes such a device out. */
  readonly saved = input('');
  readonly changed = output<Partial<TemperatureSensorEntry>>();
  readonly located = output();
  readonly mapped = output();
  readonly removed = output();

  /** The choices. The sensor's own serial numbers are added if the list lacks them. */
  protected readonly choices = computed(() =>
    [...new Set([...(this.serials() ?? []), this.saved(), this.sensor().imei])].filter(Boolean),
  );
  protected readonly place = computed(() => {
    const place = readPoint(this.sensor().latLng);
    return place && `${place.lat.toFixed(4)}, ${place.lng.toFixed(4)}`;
  });

  protected name(field: HTMLInputElement) {
    field.value = sensorName(field.value);
    this.changed.emit({ name: field.value });
  }
}
