import { computed, inject, Injectable } from '@angular/core';
import type { Outcome } from '../../components/record-form/form';
import { imeiAssignmentRecord, otherManagers, siteVehicleRecord } from '../../domain/short-records';
import type { FleetAssetCard } from '../../interfaces/fleet-form';
import { answerOf } from '../../services/answer-of';
import { Chain, type Step } from '../../services/chain';
import { CommonService } from '../../services/common.service';
import { FleetStore } from '../../services/fleet-store';
import { Session } from '../../services/session';
import { CacheRefresh } from '../../services/vehicle/cache-refresh';
import { SentVehicles } from '../../services/vehicle/sent-vehicles';
import { VehicleId } from '../../services/vehicle/vehicle-id';
import { ZonesApi } from '../../services/zones/zones-api';
import { COOLED, type FleetEntries, locationOf, mileageOf, type StockDevice, updateRecord } from './entries';
import { FleetApi, UNSOLVED } from './fleet-api';

type StepName = 'stock' | 'read' | 'assign' | 'create';
type Saved = Outcome<FleetEntries>;
export const CHECKING = { value: 0.25, says: 'Checking inventory' };
const NOT_ADDED = ' Vehicle not added, Please check the details ';

/**
 * Adds a device to the stock, gives it to the company, and creates its vehicle. Also changes and deletes vehicles. Each
 * form has an instance of its own.
 */
@Injectable()
export class FleetSave {
  private readonly api = inject(FleetApi);
  private readonly ids = inject(VehicleId);
  private readonly zones = inject(ZonesApi);
  private readonly caches = inject(CacheRefresh);
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);
  private readonly session = inject(Session);
  private readonly chain = new Chain<StepName>();
  private readonly sent = new SentVehicles();

  /** How far the creation of a vehicle is; null if none is being created. */
  readonly progress = computed(() => {
    if (!this.chain.running()) return null;
    const done = this.chain.done();
    if (done.includes('assign')) return { value: 0.85, says: 'Sim added successfully' };
    if (done.includes('stock')) return { value: 0.6, says: 'Plate number added successfully' };
    return CHECKING;
  });

  /**
   * `read` is called with a new device as it is listed in the stock. `managers` are all fleet managers of the company.
   */
  async add(
    entered: FleetEntries,
    isNew: boolean,
    managers: readonly string[],
    read: (device: StockDevice) => void,
  ): Promise<Saved> {
    const sender = { company: this.session.company(), user: this.session.user() };
    let device: StockDevice = entered;
    let vin: string | null = null;
    const create = async () => {
      const record = recordOf(entered, { ...sender, vin: '' }, managers);
      vin = await this.sent.find(this.api.vehicles(), entered.imei, record);
      if (vin) return true;
      vin = vin === null ? null : await this.ids.draw();
      if (!vin) return false;
      this.sent.add(vin, record);
      return !!(await answerOf(this.api.create({ ...record, vin })));
    };
    const toStock: Step<StepName>[] = [
      { name: 'stock', call: () => this.api.stock(entered), refusal: UNSOLVED },
      {
        name: 'read',
        call: async () => {
          const found = await answerOf(this.api.details(entered.imei));
          if (found) read((device = found));
          return !!found;
        },
        refusal: NOT_ADDED,
      },
    ];
    const ending = await this.chain.run(
      [sender.company, entered.imei],
      [
        ...(isNew ? toStock : []),
        {
          name: 'assign',
          call: async () => {
            const { maker: manufacture = '', model: modal = '', provider = '', simNo: simno = '' } = device;
            const record = { manufacture, provider, imei: entered.imei, simno, modal };
            const done = await answerOf(this.api.assign(imeiAssignmentRecord(record, sender, new Date())));
            if (done) void this.common.presentToast('Your imei assign successfully');
            return !!done;
          },
          refusal: 'There was a problem to assign imei',
        },
        { name: 'create', call: create, refusal: NOT_ADDED },
      ],
    );
    if (!ending || ending.at) return { tell: ending?.tell };
    this.fleet.refresh();
    if (entered.category === COOLED) void this.locate(vin!, entered, sender);
    return { done: true, tell: ' Vehicle added successfully!' };
  }

  async change(entered: FleetEntries, card: FleetAssetCard, managers: readonly string[]): Promise<Saved> {
    const saved = await answerOf(this.api.update(updateRecord(entered, card, managers)));
    if (!saved) return { tell: ' Vehicle not added !' };
    this.fleet.refresh();
    return { done: saved, tell: ' Vehicle updated successfully!' };
  }

  async remove(card: FleetAssetCard): Promise<Outcome> {
    const outcome = (await answerOf(this.api.remove(card))) ?? { tell: 'Error in deleting' };
    if (outcome.done) {
      this.fleet.refresh();
      if (this.session.vehicle()?.vin === card.vin) this.session.choose(null);
    }
    return outcome;
  }

  /** Saves the place where a new vehicle belongs as a zone. This happens in the background. */
  private async locate(vin: string, entered: FleetEntries, { company, user }: { company: string; user: string }) {
    const reply = await answerOf(
      this.api.locate({
        location: locationOf(entered),
        vin,
        area: 'Preferred',
        ...(entered.circle && { latlng: entered.circle }),
        shape: 'Circle',
        zone: entered.plate.trim(),
        userId: user,
        companyId: company,
        branchId: company,
        operation: 'association',
      }),
    );
    if (!reply) return; // the session has ended
    if (reply.message !== 'Success') return void this.common.presentToast('Device location update error');
    void this.common.presentToast('Device location added successfully');
    if (reply.geozone !== 'Success') return;
    await answerOf(this.zones.associate(vin, [String(reply.geoId)]));
    this.fleet.refresh();
    if (await answerOf(this.caches.vehicle(vin))) void this.common.presentToast('Alerts are enabled');
  }
}

function recordOf(
  entered: FleetEntries,
  { company, user, vin }: { company: string; user: string; vin: string },
  managers: readonly string[],
) {
  const { imei, plate, category = '', managers: chosen = [], odometer, driver = '' } = entered;
  return siteVehicleRecord({
    company,
    user,
    vin,
    imeiNo: imei,
    plateNo: plate.trim(),
    category,
    iconUrl: category,
    odometer: odometer || '0',
    fleetUser: `${user},${chosen.join(',')}`,
    emailId: otherManagers(managers, chosen).join(','),
    type: 'BikeApp',
    mileageInit: mileageOf(entered),
    operatorID: driver,
  });
}
