import { inject, Injectable } from '@angular/core';
import { GridFilterApi } from '../components/grid-filter/grid-filter-api';
import { isRecord } from '../domain/reply';
import { areCurrent, hasAnalog, type UnlistedFacts } from '../domain/vehicle-record/entries';
import type { CalibrationReply, VehicleDisplayRow } from '../interfaces/vehicle-record';
import { answerOf } from '../services/answer-of';
import { VehiclesApi } from './vehicles-api';

/** So many calls for calibrations run at the same time. */
const AT_ONCE = 6;

/** Loads what a save needs to know about vehicles, and the company's list doesn't tell. */
@Injectable({ providedIn: 'root' })
export class UnlistedFactsReader {
  private readonly lists = inject(GridFilterApi);
  private readonly api = inject(VehiclesApi);

  /**
   * Returns all facts about these vehicles. Loads only what is not in `known`. Null if something could not be loaded.
   */
  async complete(known: Partial<UnlistedFacts>, rows: readonly VehicleDisplayRow[]): Promise<UnlistedFacts | null> {
    const currentGroups = () => {
      if (known.groups && areCurrent(known.groups, rows)) return known.groups;
      return rows.length ? this.api.groups() : [];
    };
    const [managers, managersOf, groups, calibration] = await Promise.all([
      known.managers ?? answerOf(this.lists.managers()),
      rows.length ? (known.managersOf ?? answerOf(this.lists.associations())) : {},
      currentGroups(),
      this.calibrations(known.calibration, rows.filter(hasAnalog)),
    ]);
    if (!Array.isArray(managers) || !isRecord(managersOf) || !groups || !calibration) return null;
    return { managers, managersOf, groups, calibration };
  }

  private async calibrations(known: UnlistedFacts['calibration'] = {}, rows: readonly VehicleDisplayRow[]) {
    const found: Record<string, CalibrationReply> = { ...known };
    const missing = rows.map(row => row['Vehicle Number']).filter(vin => !Object.hasOwn(found, vin));
    let failed = false;
    const ask = async () => {
      for (let vin = missing.pop(); vin !== undefined && !failed; vin = missing.pop()) {
        const reply = await answerOf(this.api.calibration(vin));
        if (reply) found[vin] = reply;
        else failed = true;
      }
    };
    await Promise.all(Array.from({ length: AT_ONCE }, ask));
    return failed ? null : found;
  }
}
