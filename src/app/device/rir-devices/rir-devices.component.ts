import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { app } from '../../../environments/environment';
import { State } from '../../components/mark/state';
import { Plate } from '../../components/plate/plate';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import { isWorkforce } from '../../domain/product-mode';
import type { DeviceInventoryRow } from '../../interfaces/stock';
import { Dialogs } from '../../services/dialogs';
import { Session } from '../../services/session';
import { StockApi } from '../../services/vehicle/stock-api';
import { TextPipe } from '../../services/texts';
import { GridCell } from '../../shared-mod/data-grid/data-grid';

/** The company's tracking devices, with the vehicle or employee that has each of them. */
@Component({
  selector: 'app-rir-devices',
  imports: [GridCell, Plate, RegisterView, State, TextPipe],
  template: `
    <app-register [of]="devices">
      @if (!people) {
        <ng-template gridCell="Plate Number" let-device>
          @if (device['Plate Number']) {
            <app-plate size="s" [name]="device['Plate Number']" />
          } @else {
            <span class="is-blank">{{ blank | t }}</span>
          }
        </ng-template>
      }
      <ng-template gridCell="warrantyExpiry" let-device><app-state [word]="device.warrantyExpiry" /></ng-template>
    </app-register>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RirDevicesComponent {
  private readonly api = inject(StockApi);
  private readonly dialogs = inject(Dialogs);
  private readonly menu = inject(Session).menu;
  protected readonly people = isWorkforce(app.entryPoint);
  protected readonly blank = 'no data of a device';

  protected readonly devices: Register<DeviceInventoryRow> = {
    title: 'Device Details',
    read: () => this.api.devices(),
    id: device => device['IMEI Number'],
    cards: ['IMEI Number', 'Plate Number', 'warrantyExpiry', 'Manufacturer', 'Model', 'SIM Card Number'],
    columns: [
      { head: 'Imei no', field: 'IMEI Number' },
      {
        head: this.people ? 'Employee name' : 'Plate no',
        field: 'Plate Number',
      },
      { head: 'Manufacture name', field: 'Manufacturer' },
      { head: 'Model', field: 'Model' },
      { head: 'Date of purchase', field: 'Date of Purchase' },
      { head: 'Warrenty experiy date', field: 'Warranty Expiry Date' },
      { head: 'Sim card no', field: 'SIM Card Number', code: true },
      { head: 'Status', field: 'warrantyExpiry', word: true },
    ],
    form: (device, remove) =>
      this.dialogs.open(
        () => import('../../components/sim-device-modal/sim-device-modal.component'),
        { page: 'Device', mode: device ? 'edit' : 'Add', selectedRow: device, remove },
        'sheet',
      ),
    remove: this.menu().includes('Delete')
      ? {
          refuse: ([device]) => (device['Plate Number'] ? 'Associated device cannot be deleted' : undefined),
          send: ([device]) =>
            this.api
              .deleteDevice(device)
              .pipe(map(saved => ({ done: saved, tell: saved ? 'Device deleted successfully' : 'Error in deleting' }))),
        }
      : undefined,
    exports: [
      { head: 'IMEI Number', value: device => device['IMEI Number'] },
      { head: this.people ? 'Employee name' : 'Plate Number', value: device => device['Plate Number'] },
      { head: 'Manufacturer', value: device => device.Manufacturer },
      { head: 'Model', value: device => device.Model },
      { head: 'Date Of Purchase', value: device => device['Date of Purchase'] },
      { head: 'Warrenty experiy date', value: device => device['Warranty Expiry Date'] },
      { head: 'SIM Card Number', value: device => device['SIM Card Number'] },
      { head: 'Status', value: device => device.warrantyExpiry },
    ],
    say: { pickToEdit: 'Please select row', blank: this.blank },
  };
}
