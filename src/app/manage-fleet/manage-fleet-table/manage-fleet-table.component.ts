/*
 * Shows the vehicles in a register, or hands over to the card component on a phone. A single
 * `vehicles` definition tells the register how to read, show, export, edit and delete rows.
 * Adding, editing and multi-editing all open the same dialog through `open`, told apart by `mode`.
 * Deleting goes through `VehicleSave` instead and reports its result as a message.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { from, map } from 'rxjs';
import { app } from '../../../environments/environment';
import { State } from '../../components/mark/state';
import { Plate } from '../../components/plate/plate';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import { isCashMachines } from '../../domain/product-mode';
import type { VehicleDisplayRow } from '../../interfaces/vehicle-record';
import { Dialogs } from '../../services/dialogs';
import { Session } from '../../services/session';
import { AppPlatform } from '../../services/platform/platform';
import { GridCell } from '../../shared-mod/data-grid/data-grid';
import { ManageFleetCardComponent } from '../manage-fleet-card/manage-fleet-card.component';
import { VehicleSave } from '../vehicle-save';
import { VehiclesApi } from '../vehicles-api';

/** The company's vehicles as a table. They can be added, deleted, and changed one by one or many at once. */
@Component({
  selector: 'app-manage-fleet-table',
  imports: [GridCell, ManageFleetCardComponent, Plate, RegisterView, State],
  template: `
    @if (phone) {
      <app-manage-fleet-card />
    } @else {
      <app-register [of]="vehicles">
        <ng-template gridCell="Plate Number" let-vehicle>
          <app-plate size="s" [name]="vehicle['Plate Number']" />
        </ng-template>
        <ng-template gridCell="warrantyExpiry" let-vehicle><app-state [word]="vehicle.warrantyExpiry" /></ng-template>
      </app-register>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ManageFleetTableComponent {
  private readonly api = inject(VehiclesApi);
  private readonly saves = inject(VehicleSave);
  private readonly dialogs = inject(Dialogs);
  /**
   * Has to stand above `vehicles`, whose initializer calls it at once to decide about `remove`.
   * The right to delete is therefore settled when the component is created.
   */
  private readonly menu = inject(Session).menu;
  /**
   * Read once on creation, so a component that exists doesn't switch between cards and table.
   */
  protected readonly phone = inject(AppPlatform).phone;

  /**
   * The `gridCell` templates are named after a column's `field`, not its `head`: the one for
   * "warrantyExpiry" draws the column headed "Status". Rename both together.
   */
  protected readonly vehicles: Register<VehicleDisplayRow> = {
    title: 'Manage Fleets',
    read: () => {
      // The result is dropped here, and the register only gets the rows of `vehicles()`.
      void this.api.groups(); // the vehicle form reads its groups from there
      return this.api.vehicles();
    },
    // Rows are identified by "Vehicle Number", which has no column of its own; what the user sees
    // is "Plate Number".
    id: vehicle => vehicle['Vehicle Number'],
    select: 'many',
    columns: [
      {
        head: isCashMachines(app.entryPoint) ? 'ZOV Id' : 'Plate No',
        field: 'Plate Number',
      },
      { head: 'Imei Number', field: 'IMEI Number' },
      { head: 'Group', field: 'Group' },
      { head: 'Icon', field: 'iconUrl', word: true },
      // the server sends 0 if it does not know the odometer
      { head: 'Odometer', field: 'Odometer', number: true, value: ({ Odometer }) => (Odometer === 0 ? '' : Odometer) },
      { head: 'Model', field: 'Make' },
      { head: 'Make', field: 'Type' },
      { head: 'Operator', field: 'Operator Name' },
      { head: 'Status', field: 'warrantyExpiry', word: true },
    ],
    // Without a row the dialog opens in mode "add" and `selectedRow` is undefined; with one it
    // opens in mode "edit".
    form: selectedRow => this.open({ mode: selectedRow ? 'edit' : 'add', selectedRow }),
    actions: [
      {
        label: 'Multi-edit',
        icon: 'copy-simple',
        newest: true,
        run: (_, overallData) => this.open({ mode: 'multiEdit', overallData }),
      },
    ],
    remove: this.menu().includes('Delete')
      ? {
          // `from` turns the result of `remove` into an observable, and its truth value picks the
          // message. `done` carries the same value, so the register can tell a failed deletion
          // from a successful one.
          send: rows =>
            from(this.saves.remove(rows)).pipe(
              map(saved => ({ done: saved, tell: saved ? 'Deleted successfully' : 'Error in deleting' })),
            ),
        }
      : undefined,
    exports: [
      { head: 'Plate No', value: vehicle => vehicle['Plate Number'] },
      { head: 'Imei Number', value: vehicle => vehicle['IMEI Number'] },
      { head: 'Group', value: vehicle => vehicle.Group },
      { head: 'Icon', value: vehicle => vehicle.iconUrl },
      { head: 'Odometer', value: vehicle => vehicle.Odometer, number: true },
      { head: 'Model', value: vehicle => vehicle.Make },
      { head: 'Make', value: vehicle => vehicle.Type },
      { head: 'Operator', value: vehicle => vehicle['Operator Name'] },
      { head: 'Status', value: vehicle => vehicle.warrantyExpiry },
    ],
    say: { pickToDelete: 'Please select a row to Delete', lost: 'You want to delete!' },
  };

  /**
   * May stand below `vehicles` although that uses it, because the calls sit inside functions that
   * run only after the component is built. The dialog's code is loaded on the first opening.
   */
  private open = (inputs: object) =>
    this.dialogs.open(() => import('../adv-manage-vehicle/adv-manage-vehicle.component'), inputs, 'sheet sheet--full');
}
