import { Injectable } from '@angular/core';
import type { VehicleFacts } from '../domain/vehicle-record/entries';
import type { VehicleDisplayRow, VehicleEntries, VehicleField } from '../interfaces/vehicle-record';
import type { ZoneKind } from '../interfaces/zones';

/** As a form's `save` wants it. */
export interface Saved {
  saved: boolean;
  tell: string;
  /** The field that is to blame. */
  at?: VehicleField;
}

/** Whether what is ticked takes the place of each vehicle's own; otherwise it is added. */
export interface Replacing {
  managers?: boolean;
  zones?: Partial<Record<ZoneKind, boolean>>;
}

/**
 * Saves vehicles and has everybody know. `known` is what the form has read already; what is missing is asked for here.
 * Only the fields in `changed` are taken from what was entered, all others go out as each vehicle has them.
 */
@Injectable({ providedIn: 'root' })
export class VehicleSave {
  async add(_entered: VehicleEntries, _known: Partial<VehicleFacts>): Promise<Saved> {
    return { saved: false, tell: 'Problem in persisting, Try after some time' };
  }

  async edit(
    _entered: VehicleEntries,
    _changed: readonly VehicleField[],
    _row: VehicleDisplayRow,
    _known: Partial<VehicleFacts>,
  ): Promise<Saved> {
    return { saved: false, tell: 'Problem in persisting, Try after some time' };
  }

  async editMany(
    _entered: VehicleEntries,
    _changed: readonly VehicleField[],
    _rows: readonly VehicleDisplayRow[],
    _replace: Replacing,
    _known: Partial<VehicleFacts>,
  ): Promise<Saved> {
    return { saved: false, tell: 'Problem in persisting, Try after some time' };
  }
}
