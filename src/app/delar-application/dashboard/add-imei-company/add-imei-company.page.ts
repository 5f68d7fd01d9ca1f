/*
 * Assigns one device to the customer whom the dealer picks from a list. The pick goes through a
 * guard to assign, which asks for confirmation, builds the record and leaves it to give to send it
 * and to settle a doubtful answer. On success the customer is stored as the selected company, the
 * vehicle page opens and the sheet closes. If the dealer cancels or the assignment fails, the
 * sheet stays open for another try.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { Blank } from '../../../components/answer/blank';
import { Search } from '../../../components/search/search';
import { Sheet } from '../../../components/sheet/sheet';
import { imeiAssignmentRecord } from '../../../domain/short-records';
import type { DealerCompanyRecord, DealerDeviceRecord } from '../../../interfaces/dealer';
import type { ImeiAssignmentRecord } from '../../../interfaces/short-records';
import { answerOf } from '../../../services/answer-of';
import { CommonService } from '../../../services/common.service';
import { SearchFilterService } from '../../../services/lists/list-filters';
import { load } from '../../../services/load';
import { oneAtATime } from '../../../services/one-at-a-time';
import { Dealer } from '../../../services/sessions/dealer';
import { stored } from '../../../services/stored';
import { TextPipe } from '../../../services/texts';
import { CompanyVehicleApi } from '../../company-vehicle/company-vehicle-api';
import { CompaniesApi } from '../companies-api';

/** Gives a device from the dealer's stock to a customer, and then opens the list of the customer's vehicles. */
@Component({
  selector: 'app-add-imei-company',
  imports: [Blank, Search, SearchFilterService, Sheet, TextPipe],
  templateUrl: './add-imei-company.page.html',
  styleUrl: './add-imei-company.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddImeiCompanyPage {
  private readonly api = inject(CompaniesApi);
  private readonly common = inject(CommonService);
  private readonly customers = inject(CompanyVehicleApi);
  private readonly user = inject(Dealer).user;
  private readonly router = inject(Router);
  private readonly sheet = viewChild.required(Sheet);

  readonly imeiDetails = input.required<DealerDeviceRecord>();

  /** The dealer's customers. Those of the last loaded list are offered at once. */
  protected readonly answer = load(() => this.api.companies());
  private readonly cached = stored('dashboardData');
  /**
   * The stored list fills in while the answer is on its way or if it fails. A loaded list replaces
   * it even when empty, since ?? gives way only to null and undefined.
   */
  protected readonly companies = computed(() => this.answer().value ?? this.cached());
  protected readonly term = signal('');
  private readonly once = oneAtATime();

  /**
   * The guard covers the question as well as the request, so a second tap meanwhile does not start
   * another assignment.
   */
  protected assignImeiToCompany = (company: DealerCompanyRecord) => this.once(() => this.assign(company));

  private async assign(company: DealerCompanyRecord) {
    const device = this.imeiDetails();
    const { companyId } = company;
    const message = `You want to assign ${device.imei} to this company ${companyId}`;
    // Closing the question in some other way counts as a cancel, since nothing but "Ok" goes on.
    if ((await this.common.ask({ header: 'Are you sure?', message, buttons: ['Cancel', 'Ok'] })) !== 'Ok') return;
    const record = imeiAssignmentRecord(device, { company: companyId, user: this.user() }, new Date());
    const assigned = await this.common.waitFor(this.give(record));
    // Not awaited, so the message can stay on the screen while the next page opens.
    void this.common.presentToast(
      assigned ? 'Your Imei assign successfully' : 'There was a problem to assign this Imei',
    );
    if (!assigned) return;
    // The vehicle page reads its company from this entry, so it must be set before the navigation,
    // or the page would open with the company chosen earlier.
    stored('selectedCompanyData').set(company);
    await this.router.navigateByUrl('/tabs-login/company-vehicle');
    this.sheet().close();
  }

  /** Resolves to whether the company has the device now. If the answer was lost, the list of devices tells. */
  private async give(record: ImeiAssignmentRecord) {
    // False may stand for a refusal or for a lost answer, so it is not yet taken as a failure.
    if (await firstValueFrom(this.api.assign(record))) return true;
    // A device that was just assigned is in no vehicle yet, so it should appear among the
    // company's unused ones. If this list can't be had either, the result is false and the dealer
    // is told of a problem.
    const given = await answerOf(this.customers.unusedDevices(record.companyId));
    return !!given?.includes(record.imei);
  }
}
