/*
 * Describes the SIM card list as one `Register` object, which `app-register` receives whole: how
 * to read the rows, which fields to show and export, and how to add, edit or delete a card.
 * Requests go through `StockApi` and the form through `Dialogs`. Only the `warrantyExpiry` cell
 * has a template of its own, which draws the value as a state.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { State } from '../../components/mark/state';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import type { SimInventoryRow } from '../../interfaces/stock';
import { Dialogs } from '../../services/dialogs';
import { Session } from '../../services/session';
import { StockApi } from '../../services/vehicle/stock-api';
import { GridCell } from '../../shared-mod/data-grid/data-grid';

/** The company's SIM cards, with the device that has each of them. */
@Component({
  selector: 'app-rir-sim',
  imports: [GridCell, RegisterView, State],
  template: `
    <app-register [of]="sims">
      <ng-template gridCell="warrantyExpiry" let-sim><app-state [word]="sim.warrantyExpiry" /></ng-template>
    </app-register>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RirSimComponent {
  private readonly api = inject(StockApi);
  private readonly dialogs = inject(Dialogs);
  /**
   * Must stay above `sims`: fields are initialised in order, and that object calls `menu()` while
   * it is being built.
   */
  private readonly menu = inject(Session).menu;

  /**
   * Built once per component, so `remove` is settled by the menu as it is at that moment; a later
   * change of the menu does not add or take away deleting.
   */
  protected readonly sims: Register<SimInventoryRow> = {
    title: 'SIM Card Details',
    read: () => this.api.sims(),
    id: sim => sim.simCardNo,
    cards: ['simCardNo', 'imeiNo', 'warrantyExpiry', 'provider', 'plan'],
    columns: [
      { head: 'Sim card no', field: 'simCardNo' },
      { head: 'Imei no', field: 'imeiNo' },
      { head: 'Date of purchase', field: 'DOP' },
      { head: 'Provider', field: 'provider' },
      { head: 'Plan', field: 'plan', word: true },
      { head: 'Puk code', field: 'pukCode' },
      { head: 'Support number', field: 'supportNo' },
      { head: 'Status', field: 'warrantyExpiry', word: true },
    ],
    // Without a `sim` the dialog opens in mode "Add", with one in mode "edit". The dialog's code
    // is loaded only when the form is opened.
    form: (sim, remove) =>
      this.dialogs.open(
        () => import('../../components/sim-device-modal/sim-device-modal.component'),
        { page: 'Sim', mode: sim ? 'edit' : 'Add', selectedRow: sim, remove },
        'sheet',
      ),
    remove: this.menu().includes('Delete')
      ? {
          // A card that still has an `imeiNo` belongs to a device and gives the refusal text; any
          // other gives `undefined`. Only the first of the picked rows is looked at, here and in
          // `send`.
          refuse: ([sim]) => (sim.imeiNo ? 'Associated simcard cannot be deleted' : undefined),
          // Turns the server's answer into the outcome and its message: a truthy `saved` tells of
          // success, a falsy one of an error. A request that fails outright does not pass through
          // this `map`.
          send: ([sim]) =>
            this.api
              .deleteSim(sim)
              .pipe(
                map(saved => ({ done: saved, tell: saved ? 'Sim card deleted successfully' : 'Error in deleting' })),
              ),
        }
      : undefined,
    exports: [
      { head: 'SIM Card Number', value: sim => sim.simCardNo },
      { head: 'IMEI Number', value: sim => sim.imeiNo },
      { head: 'Date of Purchase', value: sim => sim.DOP },
      { head: 'Provider', value: sim => sim.provider },
      { head: 'Plan', value: sim => sim.plan },
      { head: 'PUK Code', value: sim => sim.pukCode },
      { head: 'Support Number', value: sim => sim.supportNo },
      { head: 'Status', value: sim => sim.warrantyExpiry },
    ],
    say: { pickToEdit: 'please select one row' },
  };
}
