import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { Late } from '../../components/answer/late';
import { CardList, CardOf } from '../../components/card-list/card-list';
import { Icon } from '../../components/icon/icon';
import { RowCard } from '../../components/register/row-card';
import type { DealerDeviceRecord } from '../../interfaces/dealer';
import { CommonService } from '../../services/common.service';
import { DealerPassword } from '../../services/dealer/dealer-password';
import { Dialogs } from '../../services/dialogs';
import { SearchFilterService } from '../../services/lists/list-filters';
import { load } from '../../services/load';
import { TextPipe } from '../../services/texts';
import { whenShownAgain } from '../../services/while-shown';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import { CompaniesApi } from './companies-api';

const PAGE = 30;
const COLUMNS: readonly GridColumn<DealerDeviceRecord>[] = [
  { field: 'imei', head: 'IMEI no', code: true },
  { field: 'simno', head: 'Sim card no', code: true },
  { field: 'provider', head: 'Provider' },
  { field: 'manufacture', head: 'Manufacturer' },
  { field: 'modal', head: 'Model', code: true },
];

/** The devices on a dealer's shelf: a tap gives one to a customer. */
@Component({
  selector: 'app-device-cards',
  imports: [Blank, CardList, CardOf, Icon, Late, RowCard, SearchFilterService, TextPipe],
  template: `
    @let found = answer().value | searchDealer: term().trim();
    @if (found.length) {
      <app-card-list [page]="page">
        <app-row-card
          *card="let device of found"
          [row]="device"
          [columns]="columns"
          [opens]="true"
          (open)="selectedImei(device)"
        >
          <ng-container ngProjectAs="[foot]">
            <button type="button" class="btn btn--s" (click)="selectedImei(device)">{{ 'Assign device' | t }}</button>
            <button type="button" class="btn btn--s btn--quiet btn--danger" (click)="deleteSelectedImei(device)">
              <app-icon name="trash" />{{ 'Delete' | t }}
            </button>
          </ng-container>
        </app-row-card>
      </app-card-list>
    } @else {
      <app-blank
        form="cards"
        [answer]="answer()"
        [empty]="term() ? 'No device matches the search' : 'No data available'"
        (again)="answer.again()"
      />
    }
    <app-late [answer]="answer()" says="Not updated since" (again)="answer.again()" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DeviceCards {
  private readonly api = inject(CompaniesApi);
  private readonly common = inject(CommonService);
  private readonly dialogs = inject(Dialogs);
  private readonly password = inject(DealerPassword);

  readonly term = input('');

  protected readonly page = PAGE;
  protected readonly columns = COLUMNS;
  protected readonly answer = load(
    () => 'all',
    () => this.api.devices(),
  );

  constructor() {
    whenShownAgain(() => this.answer.again());
  }

  protected selectedImei = (imeiDetails: DealerDeviceRecord) =>
    this.dialogs.open(() => import('./add-imei-company/add-imei-company.page'), { imeiDetails }, 'sheet');

  protected async deleteSelectedImei({ imei }: DealerDeviceRecord) {
    if (!(await this.password.confirm(`You want to Delete ${imei}`))) return;
    const gone = await this.common.waitFor(firstValueFrom(this.api.deleteDevice(imei)));
    void this.common.presentToast(gone ? `This ${imei} Imei No deleted successfully..!` : 'Something went wrong');
    if (gone) this.answer.again();
  }
}
