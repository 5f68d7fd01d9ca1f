import type { DeviceInventoryRow, SimInventoryRow } from '../../src/app/interfaces/stock';
import type { Fleet } from './fleet';
import { dateAfter } from '../time';
import { companies, expiryOf, seedOf, type Asset, type Company } from '../world';

export interface Device {
  imei: string;
  maker: string;
  model: string;
  bought: string;
  /** The day until which the service is paid. Of a device in a vehicle, `expiryOf` tells it. */
  warranty: string;
  sim: string;
  /** The number of a second SIM card. */
  sim2?: string;
  /** The suffix of the dealer who had the device before. */
  former?: string;
}
type Card = Omit<SimInventoryRow, 'imeiNo'>;

/** The models that the dealers of the demo sell, all of one maker. */
export const SOLD = { maker: 'M1', models: ['FMB920', 'FMB120', 'TK003'] };

/** The device of this vehicle has no SIM card yet. */
const WITHOUT_CARD = 'CRL00022';
/** The number of the SIM card that a vehicle's device has at first. */
const simOf = ({ company, index, vin }: Asset) =>
  vin === WITHOUT_CARD ? '' : `89966${markOf(company, 5)}${String(index + 1).padStart(9, '0')}`;
/** Some digits that differ from company to company. */
const markOf = (company: string, digits: number) => String(seedOf(company) % 10 ** digits).padStart(digits, '0');

/** The devices and SIM cards of one company. The fleet knows which vehicle has a device. */
class Store {
  readonly devices = new Map<string, Device>();
  readonly cards = new Map<string, Card>();

  constructor({ id, vehicles: fleet }: Company, now: Date) {
    const day = (index: number) => dateAfter(-60 - ((index * 83) % 900), now);
    const add = (index: number, imei: string, maker: string, model: string, sim: string, asset?: Asset) => {
      const end = asset && expiryOf(asset, now);
      // a device whose service has ended was bought before that, and one that has reported was there the day before
      const known = Math.min(+now, end ? Date.parse(end) : Infinity);
      const bought = asset ? dateAfter(-1 - (seedOf(imei) % 900), new Date(known)) : day(index);
      const warranty = end ?? dateAfter(365, new Date(`${bought}T12:00:00Z`));
      this.devices.set(imei, { imei, maker, model, bought, warranty, sim });
      if (sim) this.cards.set(sim, card(index, sim, bought));
    };
    for (const asset of fleet) add(asset.index, asset.imeiNo, asset.make, asset.model, simOf(asset), asset);
    if (!fleet.length || !companies.has(id)) return;
    const mark = markOf(id, 3);
    const spare = (n: number) => String(n).padStart(2, '0');
    for (let n = 1; n <= 12; n++) {
      const { make, model } = fleet[n % fleet.length];
      add(n, `8652009${mark}000${spare(n)}`, make, model, n % 3 ? '' : `899669${mark}00000000${spare(n)}`);
    }
    for (let n = 20; n < 34; n++)
      this.cards.set(`899669${mark}00000000${n}`, card(n, `899669${mark}00000000${n}`, n === 20 ? '' : day(n)));
  }
}

const card = (n: number, simCardNo: string, DOP: string): Card => ({
  simCardNo,
  DOP,
  provider: PROVIDERS[n % PROVIDERS.length],
  plan: PLANS[n % 2],
  pukCode: String(10_000_000 + ((n * 7_919_317) % 89_999_999)),
  supportNo: '900',
  pinCode: n % 4 ? '0' : String(1000 + (n % 9000)),
  warrantyExpiry: String(n % 17 === 3),
});
export const PROVIDERS = ['STC', 'Mobily', 'Zain'];
export const PLANS = ['Postpaid', 'Prepaid'];

/** The stocks of all companies. Each is made when it is first needed. */
export class Stock {
  private readonly stores = new Map<string, Store>();

  constructor(
    private readonly fleet: Fleet,
    private readonly now: () => Date,
  ) {}

  private of(company: string): Store {
    const origin = this.fleet.origin(company);
    if (!this.stores.has(origin.id)) this.stores.set(origin.id, new Store(origin, this.now()));
    return this.stores.get(origin.id)!;
  }

  /** The company's devices. The service of one in a vehicle is paid as long as the vehicle's. */
  all(company: string): readonly Device[] {
    const holders = this.holders(company);
    return [...this.of(company).devices.values()].map(device => {
      const holder = holders.get(device.imei);
      return holder ? { ...device, warranty: expiryOf(holder, this.now()) } : device;
    });
  }
  /** The company's vehicles by their devices. */
  private holders = (company: string) =>
    new Map(this.fleet.company(company).vehicles.map(asset => [asset.imeiNo, asset]));

  devices(company: string): DeviceInventoryRow[] {
    const holders = this.holders(company);
    return this.all(company).map(device => this.row(device, holders.get(device.imei)));
  }
  private row(device: Device, holder?: Asset): DeviceInventoryRow {
    const { imei, maker, model, bought, warranty, sim } = device;
    return {
      'IMEI Number': imei,
      'Plate Number': holder?.plateNo,
      Manufacturer: maker,
      Model: model,
      'Date of Purchase': bought,
      'Warranty Expiry Date': warranty,
      'SIM Card Number': sim,
      warrantyExpiry: String(holder ? this.isSuspended(holder) : this.isOver(warranty)),
      additionalWarranty: '',
      serialNumber: '',
    };
  }

  /**
   * Whether a vehicle is suspended, as its device is. What the dealer has decided counts; otherwise, whether the service
   * is paid.
   */
  isSuspended = (asset: Asset): boolean =>
    this.fleet.record(asset).warrantyExpiry ?? this.isOver(expiryOf(asset, this.now()));
  private isOver = (warranty: string) => !!warranty && warranty < dateAfter(0, this.now());

  sims(company: string): SimInventoryRow[] {
    const holders = this.cardHolders(company);
    return [...this.of(company).cards.values()].map(card => ({ ...card, imeiNo: holders.get(card.simCardNo) ?? '' }));
  }
  /** The devices' IMEIs by the numbers of their SIM cards. A device may have two. */
  private cardHolders = (company: string) =>
    new Map(
      [...this.of(company).devices.values()].flatMap(({ imei, sim, sim2 }) =>
        [sim, sim2].flatMap(no => (no ? [[no, imei] as const] : [])),
      ),
    );
  /** Whether a device can have this SIM card: meanwhile, nobody has deleted it, and no other device has got it. */
  isFreeCard(company: string, no: string, imei?: string): boolean {
    const holder = this.cardHolders(company).get(no);
    return holder ? holder === imei : !no || this.hasSim(company, no);
  }

  /** The models of each maker: those that are sold, and those that the company has. */
  catalogue(company: string): Record<string, string[]> {
    const makers = new Map([[SOLD.maker, new Set(SOLD.models)]]);
    for (const { maker, model } of this.of(company).devices.values()) {
      const models = makers.get(maker) ?? new Set();
      if (maker) makers.set(maker, model ? models.add(model) : models);
    }
    // a device may have been uploaded without its model
    return Object.fromEntries(
      [...makers].map(([maker, models]) => [maker, [...(models.size ? models : SOLD.models)].sort()]),
    );
  }

  hasDevice = (company: string, imei: string) => this.of(company).devices.has(imei);
  hasSim = (company: string, no: string) => this.of(company).cards.has(no);
  addDevice = (company: string, device: Device) => void this.of(company).devices.set(device.imei, device);
  /**
   * Changes a device. Returns false if another one has the same IMEI, by which vehicles know their device, or the same
   * SIM card.
   */
  changeDevice(company: string, imei: string, device: Device): boolean {
    const { devices } = this.of(company);
    const holder = this.holder(company, imei);
    const renamed = imei !== device.imei;
    const before = devices.get(imei);
    if (!before || (renamed && (holder || devices.has(device.imei)))) return false;
    if (!this.isFreeCard(company, device.sim, imei)) return false;
    if (renamed) devices.delete(imei);
    devices.set(device.imei, { ...before, ...device });
    if (holder) {
      const { maker: make, model, warranty: expires } = device;
      this.fleet.save(company, [{ ...holder, make, model, expires }]);
    }
    return true;
  }
  /** The device in a vehicle. */
  deviceOf = (company: string, { imeiNo }: Pick<Asset, 'imeiNo'>) => this.of(company).devices.get(imeiNo);
  private holder = (company: string, imei: string) =>
    this.fleet.company(company).vehicles.find(asset => asset.imeiNo === imei);
  saveSim = (company: string, card: Card) =>
    void this.of(company).cards.set(card.simCardNo, { ...this.of(company).cards.get(card.simCardNo), ...card });

  providerOf = (company: string, sim: string | undefined) => this.of(company).cards.get(sim ?? '')?.provider ?? '';
  /** Moves a device to another company, with its SIM cards. */
  move(imei: string, from: string, to: string, changes: Partial<Device> = {}): boolean {
    const giver = this.of(from);
    const taker = this.of(to);
    const device = giver.devices.get(imei);
    if (!device || this.holder(from, imei)) return false;
    for (const sim of [device.sim, device.sim2]) {
      const card = sim && giver.cards.get(sim);
      if (card) taker.cards.set(sim, card);
      giver.cards.delete(sim ?? '');
    }
    giver.devices.delete(imei);
    taker.devices.set(imei, { ...device, ...changes });
    return true;
  }
  /** Deletes the stock of a company, so that the next one with this id begins with a new one. */
  close = (company: string) => void this.stores.delete(company);
  rename(from: string, to: string): void {
    this.stores.set(to, this.of(from));
    this.close(from);
  }

  /** Deletes a device, unless a vehicle has it. */
  deleteDevice(company: string, imei: string): boolean {
    return !this.holder(company, imei) && this.of(company).devices.delete(imei);
  }
  deleteSim(company: string, no: string): boolean {
    return this.isFreeCard(company, no) && this.of(company).cards.delete(no);
  }
}
