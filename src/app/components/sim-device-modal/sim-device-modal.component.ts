import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { DeviceInventoryRow, SimInventoryRow } from '../../interfaces/stock';
import type { Removal } from '../record-form/record-form';
import { DeviceForm } from './device-form';
import { SimForm } from './sim-form';

/** The form for a device or a SIM card of the company's stock. */
@Component({
  selector: 'app-sim-device-modal',
  imports: [DeviceForm, SimForm],
  template: `
    @if (page() === 'Sim') {
      <app-sim-form [row]="$any(selectedRow())" [remove]="remove()" />
    } @else {
      <app-device-form [row]="$any(selectedRow())" [remove]="remove()" />
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SimDeviceModalComponent {
  readonly page = input.required<'Sim' | 'Device'>();
  /** Not in use yet: part of the agreed interface. */
  readonly mode = input.required<'Add' | 'edit'>();
  /** The device or card to change. Without it, a new one is added. */
  readonly selectedRow = input<SimInventoryRow | DeviceInventoryRow>();
  readonly remove = input<Removal>();
}
