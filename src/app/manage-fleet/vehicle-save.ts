import { inject, Injectable } from '@angular/core';
import { from, type Observable } from 'rxjs';
import { utcDay } from '../domain/time';
import type { Circumstances, Replacing } from '../domain/vehicle-record/draft';
import { entriesFrom, typedOf, type UnlistedFacts } from '../domain/vehicle-record/entries';
import { vehicleDetailsRecord } from '../domain/vehicle-record/record';
import type { VehicleDisplayRow, VehicleEntries, VehicleEntryKey } from '../interfaces/vehicle-record';
import { answerOf, readingOf } from '../services/answer-of';
import { FleetStore } from '../services/fleet-store';
import { Session } from '../services/session';
import { inParts } from '../services/tasks';
import { CacheRefresh } from '../services/vehicle/cache-refresh';
import { VehicleId } from '../services/vehicle/vehicle-id';
import { UnlistedFactsReader } from './unlisted-facts';
import { VehiclesApi } from './vehicles-api';

/** The outcome for the form. */
interface Saved {
  done?: boolean;
  tell: string;
  /** The field that has to be corrected. */
  at?: VehicleEntryKey;
}
/** The records are written in parts of this size, so that the page does not freeze. */
const FEW = 100;
const FAILED: Saved = { tell: 'Problem in persisting, Try after some time' };
const DELETED: Saved = { tell: 'This vehicle was deleted' };

/** A vehicle of the company's list, with what that list doesn't tell. */
export interface StoredVehicle {
  row: VehicleDisplayRow;
  facts: UnlistedFacts;
}

/** Saves vehicles, and updates what depends on them. */
@Injectable({ providedIn: 'root' })
export class VehicleSave {
  private readonly api = inject(VehiclesApi);
  private readonly facts = inject(UnlistedFactsReader);
  private readonly ids = inject(VehicleId);
  private readonly caches = inject(CacheRefresh);
  private readonly fleet = inject(FleetStore);
  private readonly session = inject(Session);

  /** `known` is what the form has already loaded. */
  async add(entered: VehicleEntries, known: Partial<UnlistedFacts>): Promise<Saved> {
    if (!entered.imei?.trim()) return { tell: 'Please assign imei properly', at: 'imei' };
    const facts = await this.facts.complete([], known.managers);
    const vin = facts && (await this.ids.draw());
    if (!vin) return FAILED;
    const typed = typedOf(entered, Object.keys(entered) as VehicleEntryKey[]);
    const record = vehicleDetailsRecord({ road: 'add', vin, typed }, this.circumstances(facts));
    return this.send(this.api.add(record), 'Vehicle added successfully', [vin], [vin]);
  }

  edit(entered: VehicleEntries, changed: readonly VehicleEntryKey[], { row, facts }: StoredVehicle): Promise<Saved> {
    const vin = row['Vehicle Number'];
    const typed = typedOf(entered, changed);
    const own = entriesFrom(facts)(row);
    const record = vehicleDetailsRecord({ road: 'edit', vin, typed, own, row }, this.circumstances(facts));
    const retyped = (typed.category ?? own.category) !== own.category;
    return this.send(this.api.edit(record), 'Vehicle updated successfully', [vin], retyped ? [vin] : []);
  }

  /**
   * Only the fields in `changed` are taken from the form. All others keep each vehicle's own values, which are read anew:
   * a colleague may have changed them since the form was opened.
   */
  async editMany(
    entered: VehicleEntries,
    changed: readonly VehicleEntryKey[],
    chosen: readonly VehicleDisplayRow[],
    replace: Replacing,
  ): Promise<Saved> {
    if (!chosen.length) return { tell: 'Please Select Plate No' };
    const vehicles = await readingOf(() => from(this.read(vinsOf(chosen))));
    if (!vehicles) return FAILED;
    if (!vehicles.length) return DELETED;
    const rows = vehicles.map(({ row }) => row);
    const [{ facts }] = vehicles;
    const typed = typedOf(entered, changed);
    const ownOf = entriesFrom(facts);
    const circumstances = this.circumstances(facts);
    const recordOf = (row: VehicleDisplayRow) => {
      const draft = { road: 'multiEdit', vin: row['Vehicle Number'], typed, own: ownOf(row), row, replace } as const;
      return JSON.stringify(vehicleDetailsRecord(draft, circumstances));
    };
    const records = await inParts(rows, FEW, part => part.map(recordOf));
    const { category } = typed;
    const retyped = category ? rows.filter(({ iconUrl }) => iconUrl !== category) : [];
    return this.send(this.api.editMany(records.flat()), 'Presisted successfully', vinsOf(rows), vinsOf(retyped));
  }

  /** Deletes vehicles. Resolves to whether it worked. */
  async remove(rows: readonly VehicleDisplayRow[]): Promise<boolean> {
    const vins = vinsOf(rows);
    const { done } = await this.send(this.api.remove(rows), '', [], vins);
    if (done && vins.includes(this.session.vehicle()?.vin ?? '')) this.session.choose(null);
    return !!done;
  }

  /** These vehicles as they are now, without those that were deleted. Null if something did not load. */
  async read(vins: readonly string[]): Promise<StoredVehicle[] | null> {
    const wanted = new Set(vins);
    const rows = (await answerOf(this.api.vehicles()))?.filter(row => wanted.has(row['Vehicle Number']));
    const facts = rows && (await this.facts.complete(rows));
    return facts ? rows.map(row => ({ row, facts })) : null;
  }

  /** Sends a request. Then has alert rules, zones and live data updated in the background. */
  private async send(
    call: Observable<boolean>,
    tell: string,
    vins: readonly string[],
    retyped: readonly string[],
  ): Promise<Saved> {
    if (!(await answerOf(call))) return FAILED;
    this.caches.vehicles(retyped, { quiet: true });
    this.caches.zones(vins);
    this.fleet.refresh();
    return { done: true, tell };
  }

  private circumstances({ managers, managersOf }: UnlistedFacts): Circumstances {
    const company = this.session.company();
    const user = this.session.user();
    const today = utcDay(new Date());
    return { managers, managersOf, sender: { company, user, admin: this.session.role() === 'CompanyAdmin' }, today };
  }
}

const vinsOf = (rows: readonly VehicleDisplayRow[]) => rows.map(row => row['Vehicle Number']);
