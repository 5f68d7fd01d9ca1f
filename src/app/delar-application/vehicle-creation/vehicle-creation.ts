import { inject, Injectable, signal } from '@angular/core';
import { from } from 'rxjs';
import { settings } from '../../../environments/settings';
import { textOf } from '../../domain/text';
import { answerOf } from '../../services/answer-of';
import { Chain, type Step } from '../../services/chain';
import { CommonService } from '../../services/common.service';
import { Dealer } from '../../services/sessions/dealer';
import { stored } from '../../services/stored';
import { VehicleId } from '../../services/vehicle/vehicle-id';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';
import { CompanyVehicleApi } from '../company-vehicle/company-vehicle-api';
import type { VehicleEntries } from './entries';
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
import { type Known, verdict } from './verdict';

type Name = 'check' | 'company' | 'manager' | 'admin' | 'stock' | 'assign' | 'vehicle';

/** A company's ids end in three digits. */
const IDS = 900;

/** Does it, unless it is done. While nobody can tell, it is left to the next try: it would be there twice. */
async function unlessDone(known: Promise<boolean | null | undefined>, act: () => Promise<boolean | string>) {
  const done = await known;
  return done === false ? act() : !!done;
}

/** Makes a vehicle of a customer and a device. What an earlier try has done is not done again. */
@Injectable({ providedIn: 'root' })
export class VehicleCreation {
  private readonly api = inject(VehicleCreationApi);
  private readonly common = inject(CommonService);
  private readonly customers = inject(CompanyVehicleApi);
  private readonly dealer = inject(Dealer);
  private readonly ids = inject(VehicleId);
  private readonly vehicleLists = inject(VehicleListsApi);
  private readonly chain = new Chain<Name>();

  /** What it has created is the dealer's own, also before their lists say so. */
  readonly companies = signal<readonly string[]>([]);
  readonly devices = signal<readonly string[]>([]);
  /** New companies whose first vehicle isn't there yet, each with what is done: a login may be missing. */
  private readonly begun = new Map<string, readonly Name[]>();

  /** Answers why it failed, or which logins the company still lacks. Nothing, while it is at work. */
  async create(entries: VehicleEntries, known: Known, codes?: Record<string, string> | null) {
    const { companyName: company, imeiNo } = entries;
    const isNew = !known.company || this.begun.has(company);
    const steps: Step<Name>[] = [
      { name: 'check', call: () => this.check(entries, known) },
      ...(isNew ? this.companySteps(entries, codes) : []),
      ...(known.device ? [] : [this.stockStep(entries)]),
      {
        name: 'assign',
        call: () => this.assign(entries),
        again: () => unlessDone(this.hasLeft(imeiNo), () => this.assign(entries)),
        refusal: 'There was a problem to assign this Imei, Please check the IMEI and SIM NO',
      },
      {
        name: 'vehicle',
        call: () => this.addVehicle(entries, isNew),
        again: () =>
          unlessDone(answerOf(this.customers.isFitted(company, imeiNo)), () => this.addVehicle(entries, isNew)),
      },
    ];
    const ending = await this.chain.run(
      [company, imeiNo],
      steps.map(step => ({ refusal: 'Something went wrong', ...step })),
    );
    if (!ending) return null;
    if (ending.at) return { fault: ending.tell };
    this.begun.delete(company);
    this.devices.update(imeis => imeis.filter(imei => imei !== imeiNo)); // it is the customer's now
    this.api.sendFirstCommands(imeiNo).subscribe();
    const logins = { manager: company, admin: adminOf(company) };
    return { lacks: ending.missed.map(name => logins[name as keyof typeof logins]) };
  }

  /** Whether name, device and SIM card go together. A device of the stock has its own card. */
  private async check({ companyName, imeiNo, simNo }: VehicleEntries, known: Known) {
    const device = known.device ? await answerOf(this.api.device(imeiNo)) : { simCardNo: simNo };
    const reply = device && (await answerOf(this.api.validate(companyName, imeiNo, textOf(device.simCardNo))));
    return !!reply && verdict(reply, known);
  }

  private companySteps(entries: VehicleEntries, codes?: Record<string, string> | null): Step<Name>[] {
    const manager = managerRecord(entries, codes);
    const { password: _, ...stays } = manager;
    const steps: Step<Name>[] = [
      {
        name: 'company',
        call: () => this.addCompany(entries, codes),
        again: () => this.addCompany(entries, codes, true),
      },
      {
        name: 'manager',
        optional: true,
        call: () => {
          stored('fleetData').set(stays);
          return this.api.addManager(manager);
        },
      },
      { name: 'admin', optional: true, call: () => this.api.addAdmin(adminRequest(manager, this.dealer.suffix())) },
    ];
    return steps.map(step => {
      const { name, call, again = call } = step;
      const once = (call: Step['call']) => () => this.once(entries.companyName, { name, call });
      return { ...step, call: once(call), again: once(again) };
    });
  }

  /** A company is made once, also if the next try has another device. */
  private async once(company: string, { name, call }: Step<Name>) {
    const done = this.begun.get(company) ?? [];
    const answer = done.includes(name) || (await answerOf(from(call())));
    if (answer === true) this.begun.set(company, [...done, name]);
    return answer ?? false;
  }

  /** `again`: one that is there already is ours, as for a device. */
  private async addCompany(entries: VehicleEntries, codes?: Record<string, string> | null, again = false) {
    const record = companyRequest(entries, settings.initialCompanyPassword!, codes);
    const reply = await answerOf(this.api.addCompany(record));
    const exists = reply?.['Error Message'] === 'Company already exist.';
    if (exists && !again) return 'Company Id Already Exist';
    if (!exists && reply?.Message !== 'Company added successfully.') return false;
    this.companies.update(names => [...names, entries.companyName]);
    return true;
  }

  private stockStep = (entries: VehicleEntries): Step<Name> => ({
    name: 'stock',
    call: () => this.stockUp(entries),
    again: () => this.stockUp(entries, true),
  });

  private async stockUp(entries: VehicleEntries, again = false) {
    const { result, simCardNo, imeiNo } = (await answerOf(this.api.addDevice(inventoryRequest(entries)))) ?? {};
    if (result === 'persisted successfully' || (again && imeiNo === 'exists')) {
      this.devices.update(imeis => [...imeis, entries.imeiNo]);
      return true;
    }
    if (simCardNo === 'NotAvailable') return 'sim card not available';
    if (imeiNo === 'exists') return 'imeiNo already available';
    return simCardNo === 'exists' && 'simCardNo already exists';
  }

  private async assign(entries: VehicleEntries) {
    const device = await answerOf(this.api.device(entries.imeiNo));
    if (!device) return 'Something went wrong';
    if (!(await answerOf(this.api.assign(assignmentRecord(entries, device, new Date()))))) return false;
    void this.common.presentToast('Your Imei assign successfully');
    return true;
  }

  /** A device that is no longer in the stock has gone to its customer. */
  private async hasLeft(imei: string) {
    const stock = await answerOf(this.api.stock());
    return stock && !stock.includes(imei);
  }

  private async addVehicle(entries: VehicleEntries, isNew: boolean) {
    const { companyName: company } = entries;
    const managers = isNew ? [] : await answerOf(this.vehicleLists.fleetManagers(company));
    const id = await this.ids.draw(undefined, { company, range: IDS });
    if (!id) return 'please contact support team';
    return !!(await answerOf(this.api.addVehicle(vehicleRecord(entries, id, managers ?? []))));
  }
}
