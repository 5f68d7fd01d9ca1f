import { inject, Injectable } from '@angular/core';
import { settings } from '../../../environments/settings';
import { textOf } from '../../domain/text';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { Dealer } from '../../services/sessions/dealer';
import { stored } from '../../services/stored';
import { SentVehicles } from '../../services/vehicle/sent-vehicles';
import { VehicleId } from '../../services/vehicle/vehicle-id';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';
import { CompanyVehicleApi } from '../company-vehicle/company-vehicle-api';
import { CompaniesApi } from '../dashboard/companies-api';
import type { NewDeviceEntries, NewVehicleEntries } from './entries';
import { companyFault, lacksDetails } from './fields';
import {
  adminOf,
  adminRequest,
  assignmentRecord,
  companyRequest,
  inventoryRequest,
  managerRecord,
  vehicleRecord,
} from './records';
import { VehicleCreationApi } from './vehicle-creation-api';
import { type KnownToDealer, verdict } from './verdict';

/** The ids of a company's vehicles end in a number from 100 to 999. */
const IDS = 900;
const FAILED = 'Something went wrong';
const TAKEN = 'Company Id Already Exist';
const NOT_GIVEN = 'There was a problem to assign this Imei, Please check the IMEI and SIM NO';

type Codes = Record<string, string> | null;
/** Resolves to true if the step worked, to the reason for a refusal, or to false if no answer came. */
type Step = () => Promise<boolean | string>;

/** What the server's lists say before a try. */
interface Found extends KnownToDealer {
  /** The company has the device already, but it is in no vehicle yet. */
  given: boolean;
  /** An earlier try has already created the vehicle. */
  made: boolean;
}

/**
 * What this form has sent since it was opened. If the server's lists show such a record, it may come from this form.
 */
const sentNothing = () => ({
  /**
   * The companies that were sent as new, by their ids: whether the server has confirmed them, and which of their logins
   * exist.
   */
  companies: new Map<string, { made: boolean; logins: Set<string> }>(),
  /** The new devices that were sent to the stock, by their IMEI numbers. */
  stocked: new Map<string, NewDeviceEntries>(),
  /** The IMEI numbers of devices that were given to a company. */
  devices: new Set<string>(),
  vehicles: new SentVehicles(),
});
const vehicleOf = ({ plateNo, assetCategory, odometer }: NewVehicleEntries) => ({ plateNo, assetCategory, odometer });

/**
 * Creates a vehicle from a customer and a device, in several calls. Each try first looks at the server's lists, and
 * goes on where the last one stopped.
 */
@Injectable({ providedIn: 'root' })
export class VehicleCreation {
  private readonly api = inject(VehicleCreationApi);
  private readonly common = inject(CommonService);
  private readonly companies = inject(CompaniesApi);
  private readonly customers = inject(CompanyVehicleApi);
  private readonly dealer = inject(Dealer);
  private readonly ids = inject(VehicleId);
  private readonly vehicleLists = inject(VehicleListsApi);

  private sent = sentNothing();

  /** Call it when the form is opened: what an earlier form has sent is forgotten. */
  begin() {
    this.sent = sentNothing();
  }

  /** What this form has sent about a new device. Once that is in stock, another number would not be saved. */
  stocked = (imei: string): NewDeviceEntries | undefined => this.sent.stocked.get(imei);

  /** Resolves to the reason if it failed, or else to the logins that the company still lacks. */
  async create(entries: NewVehicleEntries, codes?: Codes): Promise<{ fault: string } | { lacks: string[] }> {
    const { companyName: company, imeiNo } = entries;
    const found = await this.look(entries);
    if (!found) return { fault: 'Your companies and devices did not load' };
    if (!found.company) {
      this.sent.companies.delete(company);
      // the company was deleted meanwhile, so it counts as new: the form now has to ask for its details
      if (lacksDetails(entries)) return { fault: companyFault(entries) };
    }
    const isNew = !found.company || this.sent.companies.has(company);
    if (!found.made) {
      const fault = await this.run([
        ...(found.given ? [] : [() => this.check(entries, found)]),
        ...(isNew ? [() => this.addCompany(entries, codes), () => this.addLogins(entries, codes)] : []),
        ...(found.device || found.given ? [] : [() => this.stockUp(entries)]),
        ...(found.given ? [] : [() => this.assign(entries)]),
        () => this.addVehicle(entries, isNew),
      ]);
      if (fault) return { fault };
    }
    this.api.sendFirstCommands(imeiNo).subscribe();
    const logins = isNew ? [company, adminOf(company)] : [];
    return { lacks: logins.filter(login => !this.sent.companies.get(company)?.logins.has(login)) };
  }

  /** Runs the steps one after another. Resolves to the reason if one of them failed. */
  private async run(steps: readonly Step[]): Promise<string | undefined> {
    for (const step of steps) {
      const answer = await step();
      if (answer !== true) return answer || FAILED;
    }
    return undefined;
  }

  /** Looks at the server's lists. Null if one of them could not be loaded. */
  private async look(entries: NewVehicleEntries): Promise<Found | null> {
    const { companyName, imeiNo } = entries;
    const [companies, stock] = await Promise.all([answerOf(this.api.companies()), answerOf(this.api.stock())]);
    if (!companies || !stock) return null;
    const known = { company: companies.includes(companyName), device: stock.includes(imeiNo) };
    const found = { ...known, given: false, made: false };
    if (!found.company || found.device || !this.sent.devices.has(imeiNo)) return found;
    const [free, made] = await Promise.all([
      answerOf(this.customers.unusedDevices(companyName)),
      this.sent.vehicles.find(this.customers.vehicles(companyName), imeiNo, vehicleOf(entries)),
    ]);
    return free && made !== null ? { ...found, given: free.includes(imeiNo), made: !!made } : null;
  }

  /**
   * Asks the server whether company, device and SIM card fit together. For a device in stock, its own SIM card counts.
   */
  private async check({ companyName, imeiNo, simNo }: NewVehicleEntries, known: KnownToDealer) {
    const device = known.device ? await answerOf(this.api.device(imeiNo)) : { simCardNo: simNo };
    const reply = device && (await answerOf(this.api.validate(companyName, imeiNo, textOf(device.simCardNo))));
    return !!reply && verdict(reply, known);
  }

  private async addCompany(entries: NewVehicleEntries, codes?: Codes): Promise<boolean | string> {
    const { companyName: company } = entries;
    const { companies } = this.sent;
    const earlier = companies.get(company);
    if (earlier) {
      // The company is in the list now. If the answer to the first try was lost, somebody else may have created it: a
      // company from this form has its id as its name.
      const ours = earlier.made || (await answerOf(this.companies.has(company, company)));
      if (ours === false) companies.delete(company);
      earlier.made = !!ours;
      return ours === false ? TAKEN : !!ours;
    }
    const sent = { made: false, logins: new Set<string>() };
    companies.set(company, sent);
    const reply = await answerOf(this.api.addCompany(companyRequest(entries, settings.initialCompanyPassword!, codes)));
    sent.made = reply?.Message === 'Company added successfully.';
    if (reply && !sent.made) companies.delete(company);
    return sent.made || (reply?.['Error Message'] === 'Company already exist.' && TAKEN);
  }

  /** Creates the company's two logins. Goes on if one of them fails: the next try sends it again. */
  private async addLogins(entries: NewVehicleEntries, codes?: Codes) {
    const manager = managerRecord(entries, codes);
    const { password: _, ...stays } = manager;
    stored('fleetData').set(stays);
    const { companyName: company } = entries;
    const { logins } = this.sent.companies.get(company)!;
    if (!logins.has(company) && (await answerOf(this.api.addManager(manager)))) logins.add(company);
    const admin = adminRequest(manager, this.dealer.suffix());
    if (!logins.has(admin.userId) && (await answerOf(this.api.addAdmin(admin)))) logins.add(admin.userId);
    return true;
  }

  private async stockUp(entries: NewVehicleEntries) {
    const { manufacture, model, simNo, provider, simNo2, provider2 } = entries;
    this.sent.stocked.set(entries.imeiNo, { manufacture, model, simNo, provider, simNo2, provider2 });
    const { result, simCardNo, imeiNo } = (await answerOf(this.api.addDevice(inventoryRequest(entries)))) ?? {};
    if (result === 'persisted successfully') return true;
    if (simCardNo === 'NotAvailable') return 'sim card not available';
    if (imeiNo === 'exists') return 'imeiNo already available';
    return simCardNo === 'exists' && 'simCardNo already exists';
  }

  private async assign(entries: NewVehicleEntries) {
    const device = await answerOf(this.api.device(entries.imeiNo));
    if (!device) return false;
    this.sent.devices.add(entries.imeiNo);
    if (!(await answerOf(this.api.assign(assignmentRecord(entries, device, new Date()))))) return NOT_GIVEN;
    void this.common.presentToast('Your Imei assign successfully');
    return true;
  }

  private async addVehicle(entries: NewVehicleEntries, isNew: boolean) {
    const { companyName: company } = entries;
    const managers = isNew ? [] : await answerOf(this.vehicleLists.fleetManagers(company));
    const id = await this.ids.draw(undefined, { company, range: IDS });
    if (!id) return 'please contact support team';
    this.sent.vehicles.add(id, vehicleOf(entries));
    return !!(await answerOf(this.api.addVehicle(vehicleRecord(entries, id, managers ?? []))));
  }
}
