import { computed, inject, Injectable } from '@angular/core';
import type { Outcome } from '../../components/record-form/form';
import {
  imeiAssignmentRecord,
  otherManagers,
  siteVehicleRecord,
  type SiteVehicleRecord,
} from '../../domain/short-records';
import type { Sender } from '../../domain/stock';
import type { FleetAssetCard } from '../../interfaces/fleet-form';
import { answerOf } from '../../services/answer-of';
import { Chain, type StepResult } from '../../services/chain';
import { CommonService } from '../../services/common.service';
import { FleetStore } from '../../services/fleet-store';
import { Session } from '../../services/session';
import { CacheRefresh } from '../../services/vehicle/cache-refresh';
import { SentVehicles } from '../../services/vehicle/sent-vehicles';
import { VehicleId } from '../../services/vehicle/vehicle-id';
import { ZonesApi } from '../../services/zones/zones-api';
import { COOLED, type FleetEntries, locationOf, mileageOf, type StockDevice, updateRecord } from './entries';
import { FleetApi } from './fleet-api';

type Saved = Outcome<FleetEntries>;
export const CHECKING = { value: 0.25, says: 'Checking inventory' };
const NOT_ADDED = ' Vehicle not added, Please check the details ';
/** What the user is told about a step that failed without a reason of its own. */
const FAILED = {
  stock: "your request wasn't solved, Kindly Contact support team",
  read: NOT_ADDED,
  assign: 'There was a problem to assign imei',
  create: NOT_ADDED,
};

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
  private readonly chain = new Chain<keyof typeof FAILED>();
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
    const record = recordOf(entered, sender, managers);
    let device: StockDevice = entered;
    const ending = await this.chain.run(
      [sender.company, entered.imei],
      [
        { name: 'stock', needed: isNew, call: () => this.api.stock(entered) },
        {
          name: 'read',
          needed: isNew,
          call: async () => {
            const found = await answerOf(this.api.details(entered.imei));
            if (!found) return 'away';
            device = found;
            read(found);
            return 'done';
          },
        },
        { name: 'assign', call: () => this.assign(entered.imei, device, sender) },
        {
          name: 'create',
          look: () => this.sent.lookIn(this.api.vehicles(), enteredIn(record)),
          call: () => this.create(record),
        },
      ],
    );
    if (ending.done || ending.at === 'create') this.fleet.refresh(); // it may be there although the answer was lost
    if (!ending.done) return { tell: ending.tell ?? FAILED[ending.at] };
    if (entered.category === COOLED) void this.locate(this.sent.last.vin, entered, sender);
    return { done: true, tell: ' Vehicle added successfully!' };
  }

  /** Gives the device to the company. */
  private async assign(imei: string, device: StockDevice, sender: Sender): Promise<StepResult> {
    const { maker: manufacture = '', model: modal = '', provider = '', simNo: simno = '' } = device;
    const record = { manufacture, provider, imei, simno, modal };
    const result = await answerOf(this.api.assign(imeiAssignmentRecord(record, sender, new Date())), 'away');
    if (result === 'done') void this.common.presentToast('Your imei assign successfully');
    return result;
  }

  private async create(record: SiteVehicleRecord): Promise<StepResult> {
    const vin = await this.ids.draw();
    if (!vin) return 'refused';
    this.sent.add(vin, record.imeiNo, enteredIn(record));
    return answerOf(this.api.create({ ...record, vin }), 'away');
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
  private async locate(vin: string, entered: FleetEntries, { company, user }: Sender) {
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

/** The request that creates the vehicle, still without an id. */
function recordOf(entered: FleetEntries, { company, user }: Sender, managers: readonly string[]) {
  const { imei, plate, category = '', managers: chosen = [], odometer, driver = '' } = entered;
  return siteVehicleRecord({
    company,
    user,
    vin: '',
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

/** What comes from the user. The names of the other managers come from a list, which may have changed between two tries. */
const enteredIn = ({ emailId: _, ...entered }: SiteVehicleRecord) => entered;
