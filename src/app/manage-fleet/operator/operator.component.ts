/*
 * Lists the drivers in a register and opens a form to add or change one. `COLUMNS` feeds both the
 * table and the exports, so a column added there appears in both. `OperatorCardComponent` extends
 * this class and builds its own register from a copy of `drivers`, so changes to that object reach
 * the cards too, except where they replace a member.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Plate } from '../../components/plate/plate';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import type { OperatorInfoRow } from '../../interfaces/drivers';
import { Dialogs } from '../../services/dialogs';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import { GridCell } from '../../shared-mod/data-grid/data-grid';
import { OperatorApi } from './operator-api';

/**
 * Some fields hold something other than their name says: `surName` is the tag id and `address2`
 * the city. The head "emergencyContactNo" is compared word for word in `exports`, so change it in
 * both places.
 */
const COLUMNS: readonly GridColumn<OperatorInfoRow>[] = [
  { head: 'Operator Name', field: 'name' },
  { head: 'Tag Id', field: 'surName', code: true },
  { head: 'Contact', field: 'telNo', code: true },
  { head: 'Address Line 1', field: 'address' },
  { head: 'City', field: 'address2' },
  { head: 'Plate No', field: 'plateNo' },
  { head: 'Country', field: 'nationality', word: true },
  { head: 'Email Address', field: 'eMailAddress' },
  { head: 'emergencyContactNo', field: 'emergencyContactNo', code: true },
  { head: 'License', field: 'licenseNo', code: true },
  { head: 'License Expiry Date', field: 'licenseExpiry' },
];

/** The company's drivers. */
@Component({
  selector: 'app-operator',
  imports: [GridCell, Plate, RegisterView],
  template: `
    <app-register [of]="drivers">
      <ng-template gridCell="plateNo" let-row>
        @if (row.plateNo) {
          <app-plate size="s" [name]="row.plateNo" />
        } @else {
          <span class="is-blank">----</span>
        }
      </ng-template>
    </app-register>
  `,
  host: { class: 'fills' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OperatorComponent {
  /**
   * Protected rather than private, because the subclass reads its cards through it.
   */
  protected readonly api = inject(OperatorApi);
  private readonly dialogs = inject(Dialogs);
  /**
   * Must stand above `drivers`, whose initializer reads it at once: on a phone there are no
   * exports.
   */
  private readonly phone = inject(AppPlatform).phone;

  /**
   * Deleting from the list passes no `words` to the API, so an answer such as "gone" counts as
   * deleted here, while the driver form insists on "success".
   */
  protected readonly drivers: Register<OperatorInfoRow> = {
    title: 'Operator',
    pdfTitle: 'Operator_List',
    read: () => this.api.drivers(),
    id: ({ operatorID }) => operatorID,
    cards: ['name', 'telNo', 'plateNo', 'surName', 'licenseExpiry', 'eMailAddress'],
    columns: COLUMNS,
    // Without a value the same form adds a driver.
    form: value => this.dialogs.open(() => import('./operatorform.component'), { value }, 'sheet'),
    remove: inject(Session).menu().includes('Delete') ? { send: ([driver]) => this.api.remove(driver) } : undefined,
    exports: this.phone
      ? undefined
      : COLUMNS.map(({ head, field }) => ({
          head: head === 'emergencyContactNo' ? 'Emergency ContactNo' : head,
          value: driver => driver[field as keyof OperatorInfoRow],
        })),
    asksTranslated: true,
    say: {
      blank: '----',
      pickToDelete: 'Please select a row to delete',
      sure: 'delete',
      lost: 'Are you sure you want to delete?',
    },
  };
}
