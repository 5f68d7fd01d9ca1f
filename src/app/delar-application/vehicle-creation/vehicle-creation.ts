import { inject, Injectable } from '@angular/core';
import { settings } from '../../../environments/settings';
import { picked } from '../../domain/picked';
import { isSame } from '../../domain/same';
import { textOf } from '../../domain/text';
import { answerOf } from '../../services/answer-of';
import { Chain, type StepResult } from '../../services/chain';
import { CommonService } from '../../services/common.service';
import { Dealer } from '../../services/sessions/dealer';
import { stored } from '../../services/stored';
import { SentVehicles } from '../../services/vehicle/sent-vehicles';
import { VehicleId } from '../../services/vehicle/vehicle-id';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';
import { AddCompanyApi } from '../add-company/add-company-api';
import { companyRequest } from '../add-company/records';
import { CompanyVehicleApi } from '../company-vehicle/company-vehicle-api';
import { CompaniesApi } from '../dashboard/companies-api';
import {
  COMPANY_KEYS,
  DEVICE_KEYS,
  type NewCompanyEntries,
  type NewDeviceEntries,
  type NewVehicleEntries,
} from './entries';
import { companyFault, lacksDetails } from './fields';
import { adminOf } from '../new-logins';
import { adminRequest, assignmentRecord, inventoryRequest, managerRecord, newCompany, vehicleRecord } from './records';
import { VehicleCreationApi } from './vehicle-creation-api';
import { verdict } from './verdict';

/** The ids of a company's vehicles end in a number from 100 to 999. */
const IDS = 900;
const TAKEN = 'Company Id Already Exist';
const DEVICE_ADDED = 'The device was added with your first entries.';

type Codes = Record<string, string> | null;

/** What the server's lists say before a try. */
interface Found {
  /** The company is one of the dealer's customers. */
  company: boolean;
  /**
   * Where the device is: in the dealer's stock or, after an earlier try, at the company or already in its vehicle. A new
   * one is nowhere yet.
   */
  device: 'new' | 'in stock' | 'at the company' | 'in the vehicle';
}

interface SentCompany {
  entries: NewCompanyEntries;
  /** Whether the server has confirmed it. If the answer was lost, somebody else may have created it. */
  isOurs: boolean;
  /** Those of its logins that exist. */
  logins: Set<string>;
}

/**
 * What this form has sent since it was opened. If the server's lists show such a record, it may come from this form.
 */
const sentNothing = () => ({
  /** The companies that were sent as new, by their ids. */
  companies: new Map<string, SentCompany>(),
  /** The new devices that were sent to the stock, by their IMEI numbers. */
  stocked: new Map<string, NewDeviceEntries>(),
  /** The companies to which devices were given, by their IMEI numbers. */
  devices: new Map<string, string>(),
  vehicles: new SentVehicles(),
});
const vehicleOf = ({ imeiNo, plateNo, assetCategory, odometer }: NewVehicleEntries) => ({
  imeiNo,
  plateNo,
  assetCategory,
  odometer,
});

/**
 * Creates a vehicle from a customer and a device, in several calls. Each try first looks at the server's lists, and
 * goes on where the last one stopped.
 */
@Injectable({ providedIn: 'root' })
export class VehicleCreation {
  private readonly api = inject(VehicleCreationApi);
  private readonly common = inject(CommonService);
  private readonly companies = inject(CompaniesApi);
  private readonly newCompanies = inject(AddCompanyApi);
  private readonly customers = inject(CompanyVehicleApi);
  private readonly dealer = inject(Dealer);
  private readonly ids = inject(VehicleId);
  private readonly vehicleLists = inject(VehicleListsApi);

  private readonly chain = new Chain();
  private sent = sentNothing();

  /** Call it when the form is opened: what an earlier form has sent is forgotten. */
  begin() {
    this.sent = sentNothing();
  }

  /** What this form has sent about a new device. Once that is in stock, another number would not be saved. */
  stocked = (imei: string): NewDeviceEntries | undefined => this.sent.stocked.get(imei);
  /** The same about a new company. */
  made = (company: string): NewCompanyEntries | undefined => this.sent.companies.get(company)?.entries;

  /** Resolves to the reason if it failed, or else to the logins that the company still lacks. */
  async create(entries: NewVehicleEntries, codes?: Codes): Promise<{ fault: string } | { lacks: string[] }> {
    const { companyName: company, imeiNo } = entries;
    const found = await this.look(entries);
    if (found === 'away') return { fault: 'Your companies and devices did not load' };
    if ('refused' in found) {
      this.api.sendFirstCommands(this.sent.vehicles.last.imei).subscribe();
      return { fault: found.refused };
    }
    if (!found.company) {
      this.sent.companies.delete(company);
      // the company was deleted meanwhile, so it counts as new: the form now has to ask for its details
      if (lacksDetails(entries)) return { fault: companyFault(entries) };
    }
    const late = this.lateCorrection(entries, found);
    if (late) return { fault: late };
    const isNew = !found.company || this.sent.companies.has(company);
    if (found.device !== 'in the vehicle') {
      const isGiven = found.device === 'at the company';
      // the lists alone say what is missing: somebody may have deleted what an earlier try has made
      this.chain.forget();
      const ending = await this.chain.run(company, [
        { name: 'check', needed: !isGiven, call: () => this.check(entries, found) },
        { name: 'company', needed: !found.company, call: () => this.addCompany(entries, codes) },
        { name: 'whose company', needed: found.company && isNew, call: () => this.confirm(entries, found) },
        { name: 'logins', needed: isNew, call: () => this.addLogins(entries, codes) },
        { name: 'stock', needed: found.device === 'new', call: () => this.stockUp(entries) },
        { name: 'assign', needed: !isGiven, call: () => this.assign(entries) },
        { name: 'vehicle', look: () => this.lookForVehicle(entries), call: () => this.addVehicle(entries, isNew) },
      ]);
      if (!ending.done) return { fault: ending.tell ?? 'Something went wrong' };
    }
    this.api.sendFirstCommands(imeiNo).subscribe();
    if (isNew) this.companies.created = company;
    const logins = isNew ? [company, adminOf(company)] : [];
    return { lacks: logins.filter(login => !this.sent.companies.get(company)?.logins.has(login)) };
  }

  /** Looks at the server's lists, and for what an earlier try has made. */
  private async look(entries: NewVehicleEntries): Promise<Found | 'away' | { refused: string }> {
    const { companyName, imeiNo } = entries;
    const [companies, stock] = await Promise.all([answerOf(this.api.companies()), answerOf(this.api.stock())]);
    if (!companies || !stock) return 'away';
    const company = companies.includes(companyName);
    const made = company ? await this.lookForVehicle(entries) : 'missing';
    if (made === 'there') return { company, device: 'in the vehicle' };
    if (made !== 'missing') return made;
    if (stock.includes(imeiNo)) return { company, device: 'in stock' };
    if (!company || !this.sent.devices.has(imeiNo)) return { company, device: 'new' };
    const free = await answerOf(this.customers.unusedDevices(companyName));
    if (!free) return 'away';
    return { company, device: free.includes(imeiNo) ? 'at the company' : 'new' };
  }

  private lookForVehicle = (entries: NewVehicleEntries) =>
    this.sent.vehicles.lookIn(this.customers.vehicles(entries.companyName), vehicleOf(entries));

  /**
   * Asks the server whether company, device and SIM card fit together. For a device in stock, its own SIM card counts.
   */
  private async check(entries: NewVehicleEntries, { company, device }: Found): Promise<StepResult> {
    const { companyName, imeiNo, simNo } = entries;
    const inStock = device === 'in stock';
    const card = inStock ? await answerOf(this.api.device(imeiNo)) : { simCardNo: simNo };
    const reply = card && (await answerOf(this.api.validate(companyName, imeiNo, textOf(card.simCardNo))));
    if (!reply) return 'away';
    const refused = verdict(reply, { company, device: inStock });
    if (!refused) return 'done';
    return { refused: device === 'new' && this.isElsewhere(entries) ? DEVICE_ADDED : refused };
  }

  /**
   * Whether device or SIM card are taken by an earlier try: it gave the device to another company, or put the card into
   * a device with another IMEI.
   */
  private isElsewhere({ companyName, imeiNo, simNo }: NewVehicleEntries): boolean {
    const holder = this.sent.devices.get(imeiNo);
    if (holder) return holder !== companyName;
    return [...this.sent.stocked].some(([imei, device]) => imei !== imeiNo && device.simNo === simNo);
  }

  private async addCompany(entries: NewVehicleEntries, codes?: Codes): Promise<StepResult> {
    const request = companyRequest(newCompany(entries, settings.initialCompanyPassword!), codes);
    const result = await answerOf(this.newCompanies.create(request, this.dealer.company()), 'away');
    if (result === 'exists') return { refused: TAKEN };
    if (result !== 'refused') {
      const sent = { entries: picked(entries, COMPANY_KEYS), isOurs: result === 'done', logins: new Set<string>() };
      this.sent.companies.set(entries.companyName, sent);
    }
    return result;
  }

  /**
   * Finds out whether this form has created the company, which it has sent before and which is in the list by now. If
   * the answer was lost, somebody else may have created it: a company from this form has its id as its name.
   */
  private async confirm(entries: NewVehicleEntries, known: Found): Promise<StepResult> {
    const { companyName: company } = entries;
    const sent = this.sent.companies.get(company)!;
    if (sent.isOurs) return 'done';
    const found = await answerOf(this.companies.lookFor(company, company), 'away');
    if (found === 'away') return 'away';
    if (found === 'missing') {
      this.sent.companies.delete(company);
      return { refused: TAKEN };
    }
    sent.isOurs = true;
    const refused = this.lateCorrection(entries, known);
    return refused ? { refused } : 'done';
  }

  /**
   * What to tell if company or device are there since an earlier try, but the user has corrected them since: that would
   * not be saved. The form then shows the first entries again.
   */
  private lateCorrection(entries: NewVehicleEntries, found: Found): string | undefined {
    const company = this.sent.companies.get(entries.companyName);
    if (found.company && company?.isOurs && !isSame(company.entries, picked(entries, COMPANY_KEYS)))
      return 'The company was added with your first entries.';
    const device = this.sent.stocked.get(entries.imeiNo);
    if (found.device !== 'new' && device && !isSame(device, picked(entries, DEVICE_KEYS))) return DEVICE_ADDED;
    return undefined;
  }

  /** Creates the company's two logins. Goes on if one of them fails: the next try sends it again. */
  private async addLogins(entries: NewVehicleEntries, codes?: Codes): Promise<StepResult> {
    const manager = managerRecord(entries, codes);
    const { password: _, ...stays } = manager;
    stored('fleetData').set(stays);
    const { companyName: company } = entries;
    const { logins } = this.sent.companies.get(company)!;
    if (!logins.has(company) && (await answerOf(this.api.addManager(manager)))) logins.add(company);
    const admin = adminRequest(manager, this.dealer.suffix());
    if (!logins.has(admin.userId) && (await answerOf(this.api.addAdmin(admin)))) logins.add(admin.userId);
    return 'done';
  }

  private async stockUp(entries: NewVehicleEntries): Promise<StepResult> {
    this.sent.stocked.set(entries.imeiNo, picked(entries, DEVICE_KEYS));
    const result = await answerOf(this.api.addDevice(inventoryRequest(entries)), 'away');
    if (result !== 'done' && result !== 'away') this.sent.stocked.delete(entries.imeiNo);
    return result;
  }

  private async assign(entries: NewVehicleEntries): Promise<StepResult> {
    const device = await answerOf(this.api.device(entries.imeiNo));
    if (!device) return 'away';
    this.sent.devices.set(entries.imeiNo, entries.companyName);
    const done = await answerOf(this.api.assign(assignmentRecord(entries, device, new Date())));
    if (!done) return { refused: 'There was a problem to assign this Imei, Please check the IMEI and SIM NO' };
    void this.common.presentToast('Your Imei assign successfully');
    return 'done';
  }

  private async addVehicle(entries: NewVehicleEntries, isNew: boolean): Promise<StepResult> {
    const { companyName: company } = entries;
    const managers = isNew ? [] : await answerOf(this.vehicleLists.fleetManagers(company));
    const vin = await this.ids.draw(undefined, { company, range: IDS });
    if (!vin) return { refused: 'please contact support team' };
    this.sent.vehicles.add(vin, entries.imeiNo, vehicleOf(entries));
    return answerOf(this.api.addVehicle(vehicleRecord(entries, vin, managers ?? [])), 'away');
  }
}
