import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AnswerCards } from '../../components/card-list/answer-cards';
import { CardOf } from '../../components/card-list/card-list';
import { Icon } from '../../components/icon/icon';
import { RowCard } from '../../components/register/row-card';
import type { DealerDeviceRecord } from '../../interfaces/dealer';
import { CommonService } from '../../services/common.service';
import { DealerPassword } from '../../services/dealer/dealer-password';
import { Dialogs } from '../../services/dialogs';
import { SearchFilterService } from '../../services/lists/list-filters';
import { load } from '../../services/load';
import { TextPipe, Texts } from '../../services/texts';
import { whenShownAgain } from '../../services/while-shown';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import { CompaniesApi } from './companies-api';

const COLUMNS: readonly GridColumn<DealerDeviceRecord>[] = [
  { field: 'imei', head: 'IMEI no', code: true },
  { field: 'simno', head: 'Sim card no', code: true },
  { field: 'provider', head: 'Provider' },
  { field: 'manufacture', head: 'Manufacturer' },
  { field: 'modal', head: 'Model', code: true },
];

/** The devices in a dealer's stock. A tap on a card gives the device to a customer. */
@Component({
  selector: 'app-device-cards',
  imports: [AnswerCards, CardOf, Icon, RowCard, SearchFilterService, TextPipe],
  template: `
    <app-answer-cards
      label="Devices"
      [page]="30"
      [answer]="answer()"
      [empty]="term() ? 'No device matches the search' : 'No data available'"
      (again)="answer.again()"
    >
      <app-row-card
        *card="let device of answer().value | searchDealer: term().trim()"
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
    </app-answer-cards>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DeviceCards {
  private readonly api = inject(CompaniesApi);
  private readonly common = inject(CommonService);
  private readonly dialogs = inject(Dialogs);
  private readonly password = inject(DealerPassword);
  private readonly texts = inject(Texts);

  readonly term = input('');

  protected readonly columns = COLUMNS;
  protected readonly answer = load(() => this.api.devices());

  constructor() {
    whenShownAgain(() => this.answer.again());
  }

  protected async selectedImei(imeiDetails: DealerDeviceRecord) {
    await this.dialogs.open(() => import('./add-imei-company/add-imei-company.page'), { imeiDetails }, 'sheet');
    this.answer.again(); // a customer may have the device although the answer was lost
  }

  protected async deleteSelectedImei({ imei }: DealerDeviceRecord) {
    if (!(await this.password.confirm(`You want to Delete ${imei}`))) return;
    const gone = await this.common.waitFor(firstValueFrom(this.api.deleteDevice(imei)));
    const told = this.texts.t('This # Imei No deleted successfully..!').replace('#', imei);
    void this.common.presentToast(gone ? told : 'Something went wrong');
    this.answer.again(); // the server may have deleted the device although its answer was lost
  }
}
