import type { FleetSnapshot, LiveVehicleRecord } from '../../src/app/interfaces/live';
import { fleetOf } from './accounts';
import { dateOf } from '../time';
import {
  chosenVehicles,
  companies,
  company,
  fromWallClock,
  record,
  servicedOn,
  statusesOf,
  type Asset,
  type Company,
} from '../world';

interface Maintenance {
  at: Date;
  /** The engine's whole running time at that moment, in minutes. */
  engine: number;
  /** The running time from there to the next maintenance, in minutes. */
  interval: number;
}

/** The live data of all companies: the simulated day, with the changes that users have made. */
export class Fleet {
  /** Companies to which vehicles were added, or in which some were changed. */
  private readonly companies = new Map<string, Company>();
  /** Companies that dealers have created, as they were at first. */
  private readonly founded = new Map<string, Company>();
  private readonly changes = new Map<string, Partial<LiveVehicleRecord>>();
  /** The last maintenance of the vehicles whose count was started again. */
  private readonly services = new Map<string, Maintenance>();
  /** For each list of vehicles, the same vehicles by their ids. */
  private readonly byVin = new WeakMap<readonly Asset[], ReadonlyMap<string, Asset>>();
  /** Tables that other classes keep by the company's id (see `keep`). */
  private readonly tables: Map<string, unknown>[] = [];
  /** Tables by the vehicles' ids (see `forgetWith`). */
  private readonly ofVehicles: { delete(vin: string, company: string): void }[] = [this.changes, this.services];
  /** Called when a user has changed a vehicle. */
  changed = () => {};

  constructor(
    private readonly now: () => Date,
    private readonly size?: number,
  ) {}

  company(id: string): Company {
    return this.companies.get(this.founded.has(id) ? id : fleetOf(id)) ?? this.origin(id);
  }

  /** Adds a company that a dealer has created. Data of an earlier company with the same id is deleted. */
  found(id: string, vehicles: readonly Asset[] = []): void {
    this.founded.set(id, { id, mode: 'RIR', vehicles });
    for (const table of [this.companies, ...this.tables]) table.delete(id);
    this.changed();
  }

  /** Changes a company's id, with everything that is stored under it. */
  rename(from: string, to: string): void {
    const moved = ({ vehicles }: Company) => vehicles.map(asset => ({ ...asset, company: to }));
    const vehicles = moved(this.company(from));
    this.found(to, moved(this.origin(from)));
    this.own(to, vehicles);
    for (const table of this.tables) if (table.has(from)) table.set(to, table.get(from));
    this.found(from);
  }

  /**
   * Keeps something for each company. `make` creates it when it is first needed, from the company as it was at first. It
   * is deleted when another company gets the id.
   */
  keep<Kept>(make: (company: Company) => Kept): (company: string) => Kept {
    const table = new Map<string, Kept>();
    this.tables.push(table);
    return name => {
      const company = this.company(name);
      if (!table.has(company.id)) table.set(company.id, make(this.origin(company.id)));
      return table.get(company.id)!;
    };
  }

  /** Whenever a vehicle is deleted, its entries in these tables are, too: another vehicle may get its id. */
  forgetWith(...tables: typeof this.ofVehicles): void {
    this.ofVehicles.push(...tables);
  }

  ids = () => new Set([...companies.keys(), ...this.founded.keys()]);

  /** The company with the vehicles that it had at first. */
  origin(id: string): Company {
    const found = this.founded.get(id) ?? company(fleetOf(id), this.size);
    if (!found) throw new Error(`No company ${id}`);
    return found;
  }

  /** Adds vehicles, or replaces those with the same ids. */
  save(companyId: string, assets: readonly Asset[]): void {
    const byVin = new Map(this.company(companyId).vehicles.map(asset => [asset.vin, asset]));
    for (const asset of assets) byVin.set(asset.vin, asset);
    this.own(companyId, [...byVin.values()]);
  }

  remove(companyId: string, vins: readonly string[]): void {
    const gone = new Set(vins);
    for (const vin of gone) for (const table of this.ofVehicles) table.delete(vin, companyId);
    this.own(
      companyId,
      this.company(companyId).vehicles.filter(({ vin }) => !gone.has(vin)),
    );
  }

  private own(companyId: string, vehicles: readonly Asset[]) {
    const company = this.company(companyId);
    this.companies.set(company.id, { ...company, vehicles });
    this.changed();
  }

  /** The company's vehicle with this id. */
  find(companyId: string, vin: string | undefined): Asset | undefined {
    const { vehicles } = this.company(companyId);
    if (!this.byVin.has(vehicles)) this.byVin.set(vehicles, new Map(vehicles.map(asset => [asset.vin, asset])));
    return this.byVin.get(vehicles)!.get(vin!);
  }

  /** The vehicles that a request asks for: "All", or ids joined by ",". */
  choose(companyId: string, vins?: string): readonly Asset[] {
    return chosenVehicles(this.company(companyId), vinsOf(vins));
  }

  record(asset: Asset): LiveVehicleRecord {
    const live = record(asset, this.now());
    const last = this.services.get(asset.vin);
    const count = last && { preventiveMaintenance: last.engine + last.interval - runtime(live) };
    const changes = this.changes.get(asset.vin);
    return count || changes ? { ...live, ...count, ...changes } : live;
  }

  snapshot(companyId: string): FleetSnapshot {
    const liveDatas: Record<string, LiveVehicleRecord> = {};
    const { mode, vehicles } = this.company(companyId);
    // also those that no vehicle has now: the dashboard then has a tile for each, and none moves when one gets a vehicle
    const statusCount: Record<string, number> = Object.fromEntries(statusesOf(mode).map(status => [status, 0]));
    for (const asset of vehicles) {
      const live = this.record(asset);
      liveDatas[asset.vin] = { ...live, timeDifference: age(live, this.now()) };
      statusCount[live.status] = (statusCount[live.status] ?? 0) + 1;
    }
    return { liveDatas, statusCount: { ...statusCount, Total: vehicles.length } };
  }

  change(asset: Asset, values: Partial<LiveVehicleRecord>): void {
    this.changes.set(asset.vin, { ...this.changes.get(asset.vin), ...values });
    this.changed();
  }

  /** Sets the temperature above which a cash machine is too warm from now on. */
  allowWarmth(asset: Asset, degrees: number): void {
    const { life, company } = asset;
    const warmest = [...(life.warmest ?? []), { since: this.now(), degrees }];
    this.save(company, [{ ...asset, life: { ...life, warmest } }]);
  }

  /**
   * Starts the count to the next maintenance, which is due after so many minutes of running time from this reading of
   * the hour meter. Returns false if the meter has not reached it yet.
   */
  countToService(asset: Asset, interval: number, reading?: number): boolean {
    const meter = runtime(this.record(asset));
    const engine = reading ?? meter;
    if (engine > meter) return false;
    const then = servicedOn(asset, engine, this.now());
    const at = dateOf(then) === dateOf(this.now()) ? this.now() : then;
    this.services.set(asset.vin, { at, engine, interval });
    this.changed();
    return true;
  }

  /** The last maintenance. Undefined if there was none: none is planned, or the engine has not run long enough. */
  lastService(asset: Asset): Maintenance | undefined {
    const { preventiveMaintenance: left, preventivedue } = this.record(asset);
    const known = this.services.get(asset.vin);
    if (known || left === undefined) return known;
    const interval = Number(preventivedue?.[0]);
    const engine = runtime(this.record(asset)) + Number(left) - interval;
    return engine < 0 ? undefined : { at: servicedOn(asset, engine, this.now()), engine, interval };
  }
}

/** Some screens send an empty list if nothing is chosen: it means all vehicles. */
export const vinsOf = (vins?: string) => (!vins || vins === '[]' ? 'All' : vins);

const runtime = ({ totalRuntime }: LiveVehicleRecord) => Number(totalRuntime) || 0;

/** The time since a vehicle's last report, in hours and minutes. */
function age({ timeStamp }: LiveVehicleRecord, now: Date): string | undefined {
  if (!timeStamp) return undefined;
  const minutes = Math.max(0, Math.floor((+now - +fromWallClock(timeStamp)) / 60_000));
  return [minutes / 60, minutes % 60].map(part => String(Math.floor(part)).padStart(2, '0')).join(':');
}
