import { inject, Injectable } from '@angular/core';
import { GridFilterApi } from '../components/grid-filter/grid-filter-api';
import { isRecord } from '../domain/reply';
import { hasAnalog, type UnlistedFacts } from '../domain/vehicle-record/entries';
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

  /** Returns all facts about these vehicles. Null if something could not be loaded. `managers` may be known already. */
  async complete(
    rows: readonly VehicleDisplayRow[],
    managers?: UnlistedFacts['managers'],
  ): Promise<UnlistedFacts | null> {
    const [all, managersOf, groups, calibration] = await Promise.all([
      managers ?? answerOf(this.lists.managers()),
      rows.length ? answerOf(this.lists.associations()) : ({} as UnlistedFacts['managersOf']),
      rows.length ? this.api.groups() : [],
      this.calibrations(rows.filter(hasAnalog)),
    ]);
    if (!Array.isArray(all) || !isRecord(managersOf) || !groups || !calibration) return null;
    return { managers: all, managersOf, groups, calibration };
  }

  private async calibrations(rows: readonly VehicleDisplayRow[]) {
    const found: Record<string, CalibrationReply> = {};
    const missing = rows.map(row => row['Vehicle Number']);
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
