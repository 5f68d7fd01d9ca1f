import { ZONE_COLUMNS } from '../../src/app/domain/vehicle-record/entries';
import { readInputs, writeInputs } from '../../src/app/domain/vehicle-record/joined';
import { parsed } from '../../src/app/domain/reply';
import type { InputSetup } from '../../src/app/interfaces/login';
import type { VehicleDisplayRow } from '../../src/app/interfaces/vehicle-record';
import { type GeozoneCatalogue, ZONE_KINDS, type ZoneKind } from '../../src/app/interfaces/zones';
import type { Driven, Driver, Drivers } from './drivers';
import type { Fleet } from './fleet';
import type { TokenSession } from './sessions';
import type { Stock } from './stock';
import { dateAfter } from '../time';
import { given, papersFrom, type Sent, text } from './vehicle-papers';
import { type Papers, papersOf, placeInList } from './vehicle-seeds';
import { bilingualPlate, newcomer, plainPlate, untilFirstDay, wound, type Asset } from '../world';
import type { VehicleInZone, Zones } from './zones';

/** The numbers of a device's digital inputs. */
export const DIGITAL_INPUTS = [1, 2, 3, 4];

/** Ids that belong to vehicles on other servers, and so are taken. */
const ELSEWHERE = /[05]$/;
const ZONE_LISTS = { geoFence: 'prefRest', freeForm: 'freeForm', road: 'roadGeo', landMark: 'landMark' } as const;

/** The companies' own data about their vehicles, in addition to the live data in `Fleet`. */
export class VehicleRecords {
  private readonly papers = new Map<string, Papers>();

  constructor(
    private readonly fleet: Fleet,
    private readonly stock: Stock,
    private readonly zones: Zones,
    private readonly drivers: Drivers,
    private readonly now: () => Date,
  ) {}

  of(asset: Asset): Papers {
    const known = this.papers.get(asset.vin);
    if (known) return known;
    const papers = papersOf(asset, dateAfter(-90 - ((asset.index * 53) % 1500), untilFirstDay(this.now())));
    this.papers.set(asset.vin, papers);
    return papers;
  }

  rows(company: string): VehicleDisplayRow[] {
    const { vehicles: first } = this.fleet.origin(company);
    // the newest vehicle comes first; the others keep their places, also with another plate
    const place = ({ index }: Asset) => (index < first.length ? placeInList(first[index]) : -index);
    const vehicles = [...this.fleet.company(company).vehicles].sort((a, b) => place(a) - place(b));
    return vehicles.map(asset => this.row(asset));
  }

  private row(asset: Asset): VehicleDisplayRow {
    const { row, driver, lostZones = [] } = this.of(asset);
    const zones = [...keysOf(this.zones.catalogue(asset.company, asset.vin)), ...lostZones];
    const { odometer = 0 } = this.fleet.record(asset);
    return {
      'Vehicle Number': asset.vin,
      'Plate Number': asset.plateNo,
      'IMEI Number': asset.imeiNo,
      Group: asset.group.split(',').at(-1),
      iconUrl: asset.icon,
      Odometer: String(Math.round(Number(odometer) / 1000)),
      'Operator Name': asset.operatorName,
      OperatorId: driver,
      ...row,
      warrantyExpiry: String(this.stock.isSuspended(asset)),
      ...Object.fromEntries(Object.values(ZONE_KINDS).map(kind => [ZONE_COLUMNS[kind], idsOf(zones, kind)])),
    };
  }

  /** The names of a vehicle's digital inputs. */
  inputsOf = (asset: Asset): InputSetup[] =>
    readInputs(this.of(asset).row.ioDetails)
      .filter(({ pin, label }) => DIGITAL_INPUTS.includes(Number(pin)) && label)
      .map(({ pin, label }) => ({ ioname: label, IO: Number(pin) }));

  /** Names a digital input. Returns false if that is not possible. */
  nameInput(asset: Asset, pin: string, label: string): boolean {
    if (!DIGITAL_INPUTS.includes(Number(pin)) || /[,|]/.test(label)) return false;
    const papers = this.of(asset);
    const inputs = readInputs(papers.row.ioDetails);
    const own = { min: '', max: '', unit: '', flag: 'null', ...inputs.find(each => each.pin === pin), pin, label };
    const all = [...inputs.filter(each => each.pin !== pin), own].sort((a, b) => Number(a.pin) - Number(b.pin));
    this.papers.set(asset.vin, { ...papers, row: { ...papers.row, ioDetails: writeInputs(all) } });
    return true;
  }

  /** Whether a vehicle has this id, on this server or another one. */
  isTaken = (vin: string) =>
    ELSEWHERE.test(vin) || [...this.fleet.ids()].some(company => this.fleet.find(company, vin));

  /** Adds or changes vehicles. If one of them is not valid, none is saved. */
  save({ company, user }: Pick<TokenSession, 'company' | 'user'>, list: readonly Sent[], isNew = false): boolean {
    const { vehicles } = this.fleet.company(company);
    const byVin = new Map(vehicles.map(asset => [asset.vin, asset]));
    const holders = new Map(vehicles.flatMap(asset => [asset.imeiNo, plainPlate(asset)].map(key => [key, asset.vin])));
    const drivers = this.drivers.of(company);
    const saved = list.map((sent): [Asset, Papers] | null => {
      const vin = text(sent['vin']);
      const before = byVin.get(vin);
      const asset = this.assetOf(company, sent, drivers, before);
      const free = asset && [asset.imeiNo, plainPlate(asset)].every(key => (holders.get(key) ?? vin) === vin);
      // a new vehicle needs a free id, a changed one must exist
      const fits = isNew ? !before && !this.isTaken(vin) : !!before;
      if (!free || !fits || !this.isFree(company, text(sent['operatorID']), before)) return null;
      return [asset, papersFrom(sent, dateAfter(0, this.now()), before && this.of(before))];
    });
    if (!saved.every(vehicle => vehicle !== null)) return false;
    for (const [{ vin }, papers] of saved) this.papers.set(vin, papers);
    this.fleet.save(
      company,
      saved.map(([asset]) => asset),
    );
    this.link(company, user, list);
    return true;
  }

  /** Links each vehicle to the zones that were sent with it, and removes all its other links. */
  private link(company: string, user: string, list: readonly Sent[]) {
    const known = new Set(keysOf(this.zones.catalogue(company)));
    const added: VehicleInZone[] = [];
    const gone: VehicleInZone[] = [];
    for (const sent of list) {
      const vin = text(sent['vin']);
      const pair = (key: string) => ({ zone: parseInt(key, 10), vin });
      const has = keysOf(this.zones.catalogue(company, vin));
      const wanted = Object.values(ZONE_KINDS).flatMap(kind => {
        const ids = sent[ZONE_LISTS[kind]];
        return Array.isArray(ids) ? ids.filter(id => Number(id) > 0).map(id => `${id}-${kind}`) : [];
      });
      added.push(...wanted.filter(key => known.has(key) && !has.includes(key)).map(pair));
      gone.push(...has.filter(key => !wanted.includes(key)).map(pair));
      const lostZones = [...new Set(wanted)].filter(key => !known.has(key));
      this.papers.set(vin, { ...this.papers.get(vin)!, lostZones });
    }
    if (added.length) this.zones.link(company, user, added);
    if (gone.length) this.zones.unlink(company, gone);
  }

  /** The vehicle with its live data, or null if it has no plate or a device that is not the company's. */
  private assetOf(company: string, sent: Sent, drivers: ReadonlyMap<string, Driver>, before?: Asset): Asset | null {
    const plate = text(sent['plateNo']).trim();
    const device = this.stock.deviceOf(company, { imeiNo: text(sent['imeiNo']) });
    if (!plate || !device) return null;
    const asset = {
      vin: text(sent['vin']),
      plateNo: bilingualPlate(plate),
      icon: text(sent['icon']),
      group: given(sent['group']),
      imeiNo: device.imei,
      make: device.maker,
      model: device.model,
      expires: device.imei === before?.imeiNo ? before.expires : device.warranty,
      operatorName: drivers.get(text(sent['operatorID']))?.name ?? '',
    };
    const metres = Math.round(parseFloat(given(sent['odometer'])) * 1000);
    if (!before) return newcomer(this.fleet.company(company), asset, metres || 0);
    // the form also sends the old reading, which is outdated by now: only take it if the user has changed it
    const typed = metres >= 0 && 'Odometer' in parsed<object>(sent['oldValue'], {});
    const more = typed ? metres - Number(this.fleet.record(before).odometer) : 0;
    const same = Object.entries(asset).every(([name, value]) => before[name as keyof Asset] === value);
    const changed = same ? before : { ...this.handOver(before, asset.operatorName), ...asset };
    return more ? wound(changed, more) : changed;
  }

  /** Replaces a vehicle and the company's data about it. */
  replace(asset: Asset, papers: Papers): void {
    this.papers.set(asset.vin, papers);
    this.fleet.save(asset.company, [asset]);
  }

  /** Sets the managers of a vehicle or an employee. */
  entrust(asset: Asset, managers: readonly string[]): void {
    this.papers.set(asset.vin, { ...this.of(asset), managers });
  }

  /** Moves the vehicles of a manager who has got another name. */
  passOn(company: string, from: string, to: string): void {
    for (const asset of this.fleet.company(company).vehicles) {
      const { managers } = this.of(asset);
      if (managers.includes(from))
        this.entrust(
          asset,
          managers.map(name => (name === from ? to : name)),
        );
    }
  }

  remove(company: string, vins: readonly string[]): boolean {
    if (!vins.length || !vins.every(vin => this.fleet.find(company, vin))) return false;
    this.fleet.remove(company, vins);
    for (const vin of vins) this.papers.delete(vin);
    return true;
  }

  /** The vehicle with another driver. Reports about the time before go on naming the former one. */
  private handOver(asset: Asset, operatorName: string): Asset {
    const { formerly = [], operatorName: name } = asset;
    if (name === operatorName) return asset;
    const former = { driver: this.of(asset).driver, name, until: this.now() };
    return { ...asset, operatorName, formerly: [...formerly, former] };
  }

  /** Gives a vehicle this driver, who leaves his former one. */
  seat(company: string, vin: string, driver: string): void {
    const operatorName = this.drivers.of(company).get(driver)?.name ?? '';
    for (const asset of this.fleet.company(company).vehicles) {
      const papers = this.of(asset);
      if (asset.vin === vin) this.replace(this.handOver(asset, operatorName), { ...papers, driver });
      else if (driver && papers.driver === driver) this.replace(this.handOver(asset, ''), { ...papers, driver: '' });
    }
  }

  /** Whether a vehicle can have this driver: meanwhile, nobody has deleted him, and no other vehicle has got him. */
  private isFree(company: string, driver: string, asset?: Asset): boolean {
    const isOwn = !!asset && this.of(asset).driver === driver;
    return !driver || isOwn || (this.drivers.of(company).has(driver) && !this.driven(company).has(driver));
  }

  /** The vehicles by their drivers. If a driver has several, the first one counts. */
  driven(company: string): Driven {
    const { vehicles } = this.fleet.company(company);
    return new Map(vehicles.toReversed().map(asset => [this.of(asset).driver, asset]));
  }
  /** Writes a driver's new name into the live data of his vehicle, and into the past of those that he had before. */
  rename(company: string, { operatorID, name }: Driver): void {
    const renamed = this.fleet.company(company).vehicles.flatMap(asset => {
      const isOutdated = this.of(asset).driver === operatorID && asset.operatorName !== name;
      const wasHis = asset.formerly?.some(({ driver }) => driver === operatorID);
      if (!isOutdated && !wasHis) return [];
      const formerly = asset.formerly?.map(each => (each.driver === operatorID ? { ...each, name } : each));
      return { ...asset, formerly, operatorName: isOutdated ? name : asset.operatorName };
    });
    if (renamed.length) this.fleet.save(company, renamed);
  }
}

/** "12-freeForm" */
const keysOf = (catalogue: GeozoneCatalogue) => Object.values(catalogue).flatMap(zones => Object.keys(zones));
const idsOf = (zones: readonly string[], kind: ZoneKind) =>
  zones
    .filter(key => key.endsWith(`-${kind}`))
    .map(key => parseInt(key, 10))
    .join(',');
