import type { Accounts, Person } from './accounts';
import {
  CUSTOMERS,
  customerAccount,
  dealerAccount,
  DEALERS,
  shelfSeeds,
  smallFleets,
  type Customer,
  type Dealer,
} from './dealer-seeds';
import type { Fleet } from './fleet';
import type { Sessions } from './sessions';
import { PROVIDERS, type Device, type Stock } from './stock';
import type { Asset } from '../world';

export type { Customer, Dealer };

/** A device of a dealer, which may be in the dealer's stock, in a customer's stock or in a vehicle. */
export interface DealtDevice extends Device {
  provider: string;
  /** The suffix of the dealer who has or has sold the device. */
  dealer: string;
  customer?: Customer;
  asset?: Asset;
}

const SILENT = ['No Transmission', 'Yet_to_transmit'];

/** The dealers with their customers and devices. */
export class Dealers {
  readonly all = new Map(DEALERS.map(dealer => [dealer.suffix, dealer]));
  readonly customers = new Map(CUSTOMERS.map(customer => [customer.id, customer]));
  /** The ids of vehicles whose service is suspended. */
  private readonly suspended = new Set<string>();

  constructor(
    private readonly accounts: Accounts,
    private readonly fleet: Fleet,
    private readonly stock: Stock,
    private readonly sessions: Sessions,
    now: Date,
  ) {
    fleet.forgetWith(this.suspended);
    for (const [id, vehicles] of smallFleets(now)) {
      fleet.found(id, vehicles);
      accounts.all.push(customerAccount(this.customers.get(id)!));
    }
    for (const dealer of DEALERS) {
      fleet.found(dealer.company);
      accounts.all.push({
        ...dealerAccount(dealer),
        about: dealer.by ? 'a dealer without customers' : "a dealer's customers",
      });
      for (const device of shelfSeeds(dealer, now)) this.stockUp(dealer.suffix, device);
    }
  }

  /** Whether a dealer may ask about a company: the dealer's own one, or a customer's. */
  mayReach = (suffix: string, company: string) =>
    company === this.all.get(suffix)?.company || this.customers.get(company)?.dealer === suffix;
  isFree = (company: string) => !this.accounts.all.some(account => account.company === company);
  customersOf = (suffix: string) => [...this.customers.values()].filter(({ dealer }) => dealer === suffix);

  /** The devices in a dealer's stock. */
  shelf(suffix: string): DealtDevice[] {
    const { company } = this.all.get(suffix)!;
    return this.stock.all(company).map(device => this.dealt(device, company, suffix));
  }

  /** The devices of all the dealer's customers. */
  sold = (suffix: string): DealtDevice[] => this.customersOf(suffix).flatMap(customer => this.devicesOf(customer));

  devicesOf(customer: Customer): DealtDevice[] {
    const holders = new Map(this.fleet.company(customer.id).vehicles.map(asset => [asset.imeiNo, asset]));
    return this.stock.all(customer.id).map(device => {
      const asset = holders.get(device.imei);
      return { ...this.dealt(device, customer.id, customer.dealer), customer, asset };
    });
  }

  /** The devices of all dealers. */
  devices = () => [...this.all.keys()].flatMap(suffix => [...this.shelf(suffix), ...this.sold(suffix)]);
  find = (imei: string) => this.devices().find(device => device.imei === imei);

  private dealt(device: Device, company: string, dealer: string): DealtDevice {
    return { ...device, dealer, provider: this.stock.providerOf(company, device.sim) };
  }

  /** When a device reported first and last. Both are empty if it never did. */
  heard({ asset, bought }: DealtDevice) {
    const { status = 'Yet_to_transmit', timeStamp = '' } = asset ? this.fleet.record(asset) : {};
    return { status, online: !SILENT.includes(status), first: timeStamp && `${bought} 09:30:00`, last: timeStamp };
  }

  isSubscribed = ({ vin }: Pick<Asset, 'vin'>) => !this.suspended.has(vin);
  /** Starts or suspends a vehicle's service. The company sees this, too. */
  subscribe(asset: Asset, on: boolean): void {
    if (on) this.suspended.delete(asset.vin);
    else this.suspended.add(asset.vin);
    this.fleet.change(asset, { warrantyExpiry: !on });
  }

  /** Adds a new device to a dealer's stock, with its SIM cards. */
  stockUp(suffix: string, device: Device, providers: readonly string[] = PROVIDERS): void {
    const { company } = this.all.get(suffix)!;
    [device.sim, device.sim2].forEach((simCardNo, i) => {
      if (simCardNo) this.stock.saveSim(company, { simCardNo, DOP: device.bought, provider: providers[i] });
    });
    this.stock.addDevice(company, device);
  }

  /** Gives a device from a dealer's stock to a customer. Its service is paid until `warranty`. */
  sell(suffix: string, imei: string, customer: string, bought: string, warranty: string): boolean {
    const reached = this.customers.get(customer)?.dealer === suffix;
    return reached && this.stock.move(imei, this.all.get(suffix)!.company, customer, { bought, warranty });
  }

  /** Gives a device to another dealer. If it comes back, it is as it was before. */
  transfer(imei: string, from: string, to: string): boolean {
    const giver = this.all.get(from);
    const taker = this.all.get(to);
    if (!giver || !taker) return false;
    const comesBack = this.stock.deviceOf(giver.company, { imeiNo: imei })?.former === to;
    return this.stock.move(imei, giver.company, taker.company, { former: comesBack ? undefined : from });
  }

  /** Pays a device's service until this day. */
  renew({ customer, imei }: DealtDevice, warranty: string): boolean {
    const device = customer && this.stock.deviceOf(customer.id, { imeiNo: imei });
    return !!device && this.stock.changeDevice(customer.id, imei, { ...device, warranty });
  }

  /** Removes a device, and the vehicle in which it is. */
  scrap({ customer, asset, dealer, imei }: DealtDevice): void {
    if (customer && asset) this.fleet.remove(customer.id, [asset.vin]);
    this.stock.deleteDevice(customer?.id ?? this.all.get(dealer)!.company, imei);
  }

  add(dealer: Dealer, about: Person, password: string): void {
    this.all.set(dealer.suffix, dealer);
    this.fleet.found(dealer.company);
    this.accounts.all.push(dealerAccount(dealer, about, password));
  }

  /** Adds a company, which has no vehicles and no logins yet. */
  addCustomer(customer: Customer): void {
    this.fleet.found(customer.id);
    this.customers.set(customer.id, customer);
  }

  /** Changes the id of a company whose owner has registered with a phone number, and now has another one. */
  rename(from: string, to: string): void {
    const customer = this.customers.get(from);
    if (!customer) return;
    this.customers.delete(from);
    this.customers.set(to, { ...customer, id: to, user: to });
    this.stock.rename(from, to);
    this.fleet.rename(from, to);
  }

  /**
   * Deletes a company with its vehicles and logins. Its users are signed out at once, and its devices go back into the
   * dealer's stock.
   */
  removeCustomer(id: string): void {
    const { dealer } = this.customers.get(id)!;
    const devices = this.stock.all(id);
    this.customers.delete(id);
    for (const { user } of this.accounts.all.filter(({ company }) => company === id)) {
      this.accounts.remove(id, user);
      this.sessions.closeAll(id, user);
    }
    const { vehicles } = this.fleet.company(id);
    this.fleet.remove(
      id,
      vehicles.map(({ vin }) => vin),
    );
    this.fleet.found(id);
    for (const { imei } of devices) this.stock.move(imei, id, this.all.get(dealer)!.company);
    this.stock.close(id);
  }
}
