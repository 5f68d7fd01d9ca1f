/*
 * Turns the zones assigned to an employee into outlines for the map. The assignment is a text in
 * the vehicle's record, while the shapes come from the zone catalogue. The outlines are computed
 * anew when either changes.
 */
import { computed, inject, Injectable } from '@angular/core';
import { map, NEVER } from 'rxjs';
import { app } from '../../../environments/environment';
import type { Position } from '../../domain/place';
import { isWorkforce } from '../../domain/product-mode';
import { zoneShape } from '../../domain/zones';
import type { LiveVehicleRecord } from '../../interfaces/live';
import type { ZoneRecord } from '../../interfaces/zones';
import { load } from '../../services/load';
import { ZonesApi } from '../../services/zones/zones-api';
import { LoadedTrack } from './loaded-track';

type Employee = Pick<LiveVehicleRecord, 'empDetails'>;

/** The outlines of an employee's work zones. A zone only counts if it still has the name that was assigned. */
export function workAreas({ empDetails }: Employee, areas: Readonly<Record<string, ZoneRecord>>): Position[][] {
  // '61#North Park,62#Olaya Towers' becomes the pairs 61 with North Park and 62 with Olaya Towers.
  const assigned = (empDetails?.workZone ?? '').split(',').map(entry => entry.split('#'));
  return assigned.flatMap(([id, name]) => {
    const area = areas[`${id}-freeForm`];
    // For an entry such as 'null', both names are undefined and therefore equal. `zoneShape` then
    // gets nothing but the type, and no outline results.
    const shape = area?.name === name ? zoneShape({ ...area, type: 'freeForm' }) : null;
    return shape?.kind === 'line' ? [shape.points] : [];
  });
}

/** The work zones of the tracked employee. Vehicles have none. */
@Injectable()
export class WorkZones {
  private readonly api = inject(ZonesApi);
  private readonly vehicle = inject(LoadedTrack).vehicle;
  /**
   * Other products get a stream that never emits, so the catalogue isn't requested and the
   * outlines stay empty.
   */
  private readonly areas = load(
    () => isWorkforce(app.entryPoint),
    workforce => (workforce ? this.api.catalogue().pipe(map(zones => zones?.Freeform ?? {})) : NEVER),
  );
  readonly outlines = computed(() => workAreas(this.vehicle() ?? {}, this.areas().value ?? {}));
}
