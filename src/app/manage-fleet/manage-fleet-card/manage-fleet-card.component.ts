import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { GroupListApi } from '../../components/group-tree/group-list-api';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import type { FleetAssetCard } from '../../interfaces/fleet-form';
import { Dialogs } from '../../services/dialogs';
import { FleetStore } from '../../services/fleet-store';
import { FleetApi } from '../fleet-form/fleet-api';

/** The company's vehicles on a phone, with a search and a form. */
@Component({
  selector: 'app-manage-fleet-card',
  imports: [RegisterView],
  template: `<app-register [of]="vehicles" />`,
  host: { class: 'fills' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ManageFleetCardComponent {
  private readonly api = inject(FleetApi);
  private readonly groups = inject(GroupListApi);
  private readonly dialogs = inject(Dialogs);
  private readonly fleet = inject(FleetStore);

  protected readonly vehicles: Register<FleetAssetCard> = {
    title: 'Manage Fleets',
    read: () => {
      void this.groups.loadGroups(); // other screens read the names of vehicles from there
      return this.api.cards();
    },
    id: ({ vin }) => vin,
    cards: true,
    columns: [
      { head: 'Plate No', field: 'plateNo' },
      { head: 'Vehicle type', field: 'iconUrl', word: true },
      // the card only has the driver's id
      { head: 'Operator', field: 'operator', value: card => this.nameOf(card) },
      { head: 'Imei Number', field: 'imeiNo', code: true },
      { head: 'Odometer', field: 'odometer', number: true },
    ],
    form: async card => {
      const inputs = card ? { value: { ...card, submit: 'available' as const } } : {};
      await this.dialogs.open(() => import('../fleet-form/fleet-form.component'), inputs, 'sheet sheet--wide');
      return true; // the form for new vehicles stays open after a save, so it can't tell whether it has added one
    },
  };

  private nameOf = ({ vin, operator }: FleetAssetCard) =>
    operator && operator !== '-NA-' ? this.fleet.vehicle(vin)?.operatorName || operator : '';
}
