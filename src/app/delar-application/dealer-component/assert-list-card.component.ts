import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { Chip } from '../../components/mark/mark';
import { RowCard } from '../../components/register/row-card';
import type { CompanyVehicleRow, DealerAssetRecord } from '../../interfaces/dealer';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { DealerPassword } from '../../services/dealer/dealer-password';
import { Texts, TextPipe } from '../../services/texts';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import { CompanyVehicleApi } from '../company-vehicle/company-vehicle-api';
import { AssetApi } from './asset-api';

const PLATE: GridColumn<DealerAssetRecord> = { field: 'plateNo', head: 'Plate No' };
/** The fields that a card shows, as far as the record has them. */
const FACTS: readonly (GridColumn<DealerAssetRecord> & { field: keyof DealerAssetRecord })[] = [
  { field: 'companyName', head: 'Company name' },
  { field: 'imei', head: 'IMEI no', code: true },
  { field: 'vin', head: 'Vehicle id', code: true },
  { field: 'warrantyExpiryDate', head: 'Service until' },
];

interface Device {
  imei: string;
  companyId: string;
}
interface Passwords {
  Password: string;
  userPassword: string;
}

/** A customer's vehicle with its device. The dealer can suspend the service and delete the device. */
@Component({
  selector: 'app-assert-list-card',
  imports: [Chip, RowCard, TextPipe],
  template: `
    <app-row-card [row]="cardDetail()" [columns]="columns()">
      @if (cardDetail().status; as status) {
        <app-chip [status]="status" />
      }
      <ng-container ngProjectAs="[foot]">
        <button type="button" class="btn btn--s" [disabled]="!cardDetail().vin" (click)="subscrib()">
          {{ (subscribed() ? 'UnSubscribe' : 'Subscribe') | t }}
        </button>
        <button
          type="button"
          class="btn btn--s btn--quiet btn--danger"
          [disabled]="!cardDetail().imei || !cardDetail().companyId"
          (click)="deleteVehicle()"
        >
          {{ 'Delete device' | t }}
        </button>
        <ng-content />
      </ng-container>
    </app-row-card>
  `,
  styles: `
    :host {
      display: grid;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AssertListCardComponent {
  private readonly api = inject(AssetApi);
  private readonly common = inject(CommonService);
  private readonly customers = inject(CompanyVehicleApi);
  private readonly password = inject(DealerPassword);
  private readonly router = inject(Router);
  private readonly texts = inject(Texts);

  readonly cardDetail = input.required<DealerAssetRecord>();
  /** Emits "Subscribe" after each try to change the subscription, successful or not. */
  readonly refreshVehicle = output<string>();

  protected readonly subscribed = computed(() => this.cardDetail().subscribe === 'true');
  protected readonly columns = computed(() => [PLATE, ...FACTS.filter(({ field }) => this.cardDetail()[field])]);

  protected async subscrib() {
    const { vin, plateNo } = this.cardDetail();
    const [verb, choice] = this.subscribed() ? ['unsubscribe', 'UnSubscribe'] : ['subscribe', 'Subscribe'];
    const message = `You want to ${verb}  the vehicle (${this.texts.splitNameArabic(plateNo)})`;
    const chosen = await this.common.enter<string | undefined>(
      { header: 'Are you sure?', message, buttons: ['Cancel', 'Ok'] },
      [{ type: 'radio', label: this.texts.t(choice), value: choice }],
    );
    if (chosen === null) return;
    const wanted = chosen === 'Subscribe' ? 'true' : 'false';
    const status = await this.common.waitFor(firstValueFrom(this.api.subscribe(vin, wanted)));
    this.refreshVehicle.emit('Subscribe');
    void this.common.presentToast(status ? `Vehicle ${status}` : 'Something went wrong');
  }

  protected async deleteVehicle() {
    const { t, splitNameArabic } = this.texts;
    const { imei, companyId = '' } = this.cardDetail(); // the card may show another record after the question
    const device = { imei, companyId };
    const vehicle = await this.common.waitFor(this.vehicleWith(device));
    if (vehicle === 'away') return void this.common.presentToast('Something went wrong');
    const plate = vehicle && ` (${splitNameArabic(vehicle.plateno) || vehicle.vin})`;
    const typed = await this.common.enter<Passwords>(
      { header: 'Are you sure?', message: `You want to Delete ${imei}${plate ?? ''}`, buttons: ['Cancel', 'Ok'] },
      [
        { name: 'Password', type: 'password', placeholder: t('Enter dealer password') },
        { name: 'userPassword', type: 'password', placeholder: t('Enter user pasword') },
      ],
    );
    if (!typed) return;
    const refusal = await this.common.waitFor(this.remove(device, vehicle?.vin, typed));
    void this.common.presentToast(refusal ?? 'Successfully deleted');
    if (!refusal) void this.router.navigateByUrl('/tabs-login/dashboard');
  }

  /** The customer's vehicle that has the device now: it may have been moved since the dealer signed in. */
  private async vehicleWith({ imei, companyId }: Device): Promise<CompanyVehicleRow | undefined | 'away'> {
    const vehicles = await answerOf(this.customers.vehicles(companyId));
    return vehicles ? vehicles.find(vehicle => vehicle.imei === imei) : 'away';
  }

  /**
   * Checks both passwords, then deletes the device with its vehicle, which must still be the one that the question has
   * named. Resolves to the reason if that failed.
   */
  private async remove(
    device: Device,
    vin: string | undefined,
    { Password, userPassword }: Passwords,
  ): Promise<string | undefined> {
    const dealer = await this.password.check(Password);
    if (dealer !== 'right') return dealer === 'wrong' ? 'Please check dealer password' : 'Something went wrong';
    const customer = await firstValueFrom(this.api.checkPassword(device.companyId, userPassword));
    if (customer !== 'right') return customer === 'wrong' ? 'Please check user password' : 'Something went wrong';
    const vehicle = await this.vehicleWith(device);
    if (vehicle === 'away') return 'Something went wrong';
    if (vehicle?.vin !== vin) return 'The device was moved to another vehicle.';
    return (await firstValueFrom(this.api.remove(device.imei))) ? undefined : 'contact support team';
  }
}
