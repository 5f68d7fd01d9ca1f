import { inject } from '@angular/core';
import { zoneId } from '../../interfaces/zones';
import { load, mapped } from '../../services/load';
import { Texts } from '../../services/texts';
import { ZonesApi } from '../../services/zones/zones-api';

export interface WorkZone {
  /** The zone's number. */
  value: string;
  label: string;
}

/** The company's zones that can be work areas: those that are drawn as areas. */
export function workZones() {
  const api = inject(ZonesApi);
  const texts = inject(Texts);
  return mapped(
    load(() => api.catalogue()),
    zones =>
      zones &&
      Object.entries(zones.Freeform ?? {}).map(([id, { name }]): WorkZone => ({
        value: zoneId({ id }),
        label: texts.splitNameArabic(name),
      })),
  );
}
