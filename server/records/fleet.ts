import type { FleetSnapshot, LiveVehicleRecord } from '../../src/app/interfaces/live';
import { fleetOf } from './accounts';
import { chosen, companies, company, fromWallClock, record, type Asset, type Company } from '../world';

/** The companies' live state: the simulated day and, over it, what users have changed. */
export class Fleet {
  /** Companies whose vehicles are no longer those that they began with. */
  private readonly companies = new Map<string, Company>();
  /** Those that dealers have brought, as they began. */
  private readonly founded = new Map<string, Company>();
  private readonly changes = new Map<string, Partial<LiveVehicleRecord>>();
  /** The engine minutes at which the next service is due, where a user has begun to count. */
  private readonly services = new Map<string, number>();
  /** The vehicles of each list by their ids. */
  private readonly byVin = new WeakMap<readonly Asset[], ReadonlyMap<string, Asset>>();
  /** What others keep by the company's id. */
  private readonly tables: Map<string, unknown>[] = [];
  /** Is told when a user has changed a vehicle. */
  changed = () => {};

  constructor(
    private readonly now: () => Date,
    private readonly size?: number,
  ) {}

  company(id: string): Company {
    return this.companies.get(this.founded.has(id) ? id : fleetOf(id)) ?? this.origin(id);
  }

  /** A company of a dealer's; whoever had its id before is gone. */
  found(id: string, vehicles: readonly Asset[] = []): void {
    this.founded.set(id, { id, mode: 'RIR', vehicles });
    for (const table of [this.companies, ...this.tables]) table.delete(id);
    this.changed();
  }

  /** A company has another id from now on, and all that is kept of it goes along. */
  rename(from: string, to: string): void {
    const vehicles = this.company(from).vehicles.map(asset => ({ ...asset, company: to }));
    this.found(to, vehicles);
    for (const table of this.tables) if (table.has(from)) table.set(to, table.get(from));
    this.found(from);
  }

  /** What somebody keeps for each company: made when it is first asked for, gone when another company takes the id. */
  keep<Kept>(make: (company: Company) => Kept): (company: string) => Kept {
    const table = new Map<string, Kept>();
    this.tables.push(table);
    return name => {
      const company = this.company(name);
      if (!table.has(company.id)) table.set(company.id, make(company));
      return table.get(company.id)!;
    };
  }

  ids = () => new Set([...companies.keys(), ...this.founded.keys()]);

  /** The company with the vehicles that it began with. */
  origin(id: string): Company {
    const found = this.founded.get(id) ?? company(fleetOf(id), this.size);
    if (!found) throw new Error(`No company ${id}`);
    return found;
  }

  /** Puts vehicles in the place of those with the same ids; others are new. */
  save(companyId: string, assets: readonly Asset[]): void {
    const byVin = new Map(this.company(companyId).vehicles.map(asset => [asset.vin, asset]));
    for (const asset of assets) byVin.set(asset.vin, asset);
    this.own(companyId, [...byVin.values()]);
  }

  remove(companyId: string, vins: readonly string[]): void {
    const gone = new Set(vins);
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

  /** The vehicle, if the company has it. */
  find(companyId: string, vin: string | undefined): Asset | undefined {
    const { vehicles } = this.company(companyId);
    if (!this.byVin.has(vehicles)) this.byVin.set(vehicles, new Map(vehicles.map(asset => [asset.vin, asset])));
    return this.byVin.get(vehicles)!.get(vin!);
  }

  /** The vehicles that a call names: "All", or ids joined by ",". */
  choose(companyId: string, vins?: string): readonly Asset[] {
    return chosen(this.company(companyId), vinsOf(vins));
  }

  record(asset: Asset): LiveVehicleRecord {
    const live = record(asset, this.now());
    const serviceAt = this.services.get(asset.vin);
    const count = serviceAt === undefined ? undefined : { preventiveMaintenance: serviceAt - runtime(live) };
    const changes = this.changes.get(asset.vin);
    return count || changes ? { ...live, ...count, ...changes } : live;
  }

  snapshot(companyId: string): FleetSnapshot {
    const liveDatas: Record<string, LiveVehicleRecord> = {};
    const statusCount: Record<string, number> = {};
    const { vehicles } = this.company(companyId);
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

  /** Counts to the next service, so many engine minutes from now. */
  countToService(asset: Asset, minutes: number): void {
    this.services.set(asset.vin, runtime(this.record(asset)) + minutes);
    this.changed();
  }
}

/** Screens send an empty list while nothing is chosen: it stands for all. */
export const vinsOf = (vins?: string) => (!vins || vins === '[]' ? 'All' : vins);

const runtime = ({ totalRuntime }: LiveVehicleRecord) => Number(totalRuntime) || 0;

/** Hours and minutes since a vehicle's last report. */
function age({ timeStamp }: LiveVehicleRecord, now: Date): string | undefined {
  if (!timeStamp) return undefined;
  const minutes = Math.max(0, Math.floor((+now - +fromWallClock(timeStamp)) / 60_000));
  return [minutes / 60, minutes % 60].map(part => String(Math.floor(part)).padStart(2, '0')).join(':');
}
