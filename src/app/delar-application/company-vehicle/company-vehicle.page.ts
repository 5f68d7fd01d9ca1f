/*
 * Shows the vehicles of the stored company, narrows them by plate, and lets the dealer add or
 * delete one. The loaded answer passes through vehicles, which adds the names and defaults that
 * the cards need, and then through found, which applies the search term. Changes are not made in
 * the local list: after a deletion, a subscription or a return to the page the answer is loaded
 * again, so the screen follows the server.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { firstValueFrom, of } from 'rxjs';
import { AnswerCards } from '../../components/card-list/answer-cards';
import { CardOf } from '../../components/card-list/card-list';
import { Icon } from '../../components/icon/icon';
import { PageFrame } from '../../components/page-frame/page-frame';
import { Search } from '../../components/search/search';
import { searchBare } from '../../domain/list-search';
import type { CompanyVehicleRow, DealerCompanyRecord } from '../../interfaces/dealer';
import { CommonService } from '../../services/common.service';
import { DealerPassword } from '../../services/dealer/dealer-password';
import { Dialogs } from '../../services/dialogs';
import { load } from '../../services/load';
import { stored } from '../../services/stored';
import { Texts, TextPipe } from '../../services/texts';
import { whenShownAgain } from '../../services/while-shown';
import { AssertListCardComponent } from '../dealer-component/assert-list-card.component';
import { CompanyVehicleApi } from './company-vehicle-api';
import { assetDeletion } from './records';

/** The vehicles of the customer whom the dealer has chosen. */
@Component({
  selector: 'app-company-vehicle',
  imports: [AnswerCards, AssertListCardComponent, CardOf, Icon, PageFrame, Search, TextPipe],
  templateUrl: './company-vehicle.page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class CompanyVehiclePage {
  private readonly api = inject(CompanyVehicleApi);
  private readonly common = inject(CommonService);
  private readonly dialogs = inject(Dialogs);
  private readonly password = inject(DealerPassword);
  private readonly texts = inject(Texts);

  protected readonly company = stored('selectedCompanyData');
  protected readonly term = signal('');
  /**
   * The load depends on the company's id, so choosing another company loads anew. Without a
   * company the list is empty and no request is made.
   */
  protected readonly answer = load(
    () => this.company()?.companyId,
    company => (company ? this.api.vehicles(company) : of([])),
  );
  private readonly vehicles = computed(() =>
    this.answer().value?.map(row => {
      const { plateno, imei } = row;
      // The row is copied, not changed. One with a plateno of null and no imei gets empty texts
      // for both, so that search and cards can rely on them.
      return Object.assign({}, row, { plateNo: plateno ?? '', imei: imei ?? '', companyId: this.company()!.companyId });
    }),
  );
  protected readonly found = computed(() => searchBare(this.vehicles(), this.term().trim(), 'plateNo'));

  constructor() {
    whenShownAgain(() => this.answer.again());
  }

  protected vehicleRefresh(value: string) {
    if (value === 'Subscribe') this.answer.again();
  }

  /**
   * The code of the sheet is loaded when it is first opened. The key selectedCompany has to match
   * the required input of that page.
   */
  protected add = () =>
    this.dialogs.open(
      () => import('./add-company-vehicle/add-company-vehicle.page'),
      { selectedCompany: this.company()! },
      'sheet',
    );

  protected async delete(vehicle: CompanyVehicleRow) {
    const company = this.company()!;
    // A vehicle without a readable plate is named by its id, so the question still says which one
    // is meant.
    const name = this.texts.splitNameArabic(vehicle.plateno) || vehicle.vin;
    if (!(await this.password.confirm(`You want to Delete ${name}`))) return;
    // Both requests of remove run under one wait, and its result is the message to show, be it
    // success or failure.
    const tell = await this.common.waitFor(this.remove(company, vehicle));
    void this.common.presentToast(tell);
    this.answer.again(); // the server may have deleted the vehicle although its answer was lost
  }

  private async remove(company: DealerCompanyRecord, vehicle: CompanyVehicleRow) {
    // This has to come first, because the deletion must name what is stored with the vehicle. A
    // text instead of a record is the reason why that can't be had, and then nothing is deleted.
    const found = await firstValueFrom(this.api.associations(vehicle.vin));
    if (typeof found === 'string') return found;
    const done = await firstValueFrom(this.api.remove(assetDeletion(company, vehicle, found)));
    return done ? 'Your vehicle deleted successfully' : 'Something wrong! Try again later...';
  }
}
