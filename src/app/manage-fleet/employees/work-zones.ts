import { computed, inject } from '@angular/core';
import { zoneId } from '../../interfaces/zones';
import { load, type Load } from '../../services/load';
import { Texts } from '../../services/texts';
import { ZonesApi } from '../../services/zones/zones-api';

export interface WorkZone {
  /** The zone's number. */
  value: string;
  label: string;
}

/** The areas in which people work: of the company's zones those that are drawn as one. */
export function workZones() {
  const [api, texts] = [inject(ZonesApi), inject(Texts)];
  const catalogue = load(
    () => 'zones',
    () => api.catalogue(),
  );
  // a list that is asked for anew stays the same until the answer
  const areas = computed(() => {
    const { value } = catalogue();
    return (
      value &&
      Object.entries(value.Freeform ?? {}).map(([id, { name }]): WorkZone => ({
        value: zoneId({ id }),
        label: texts.splitNameArabic(name),
      }))
    );
  });
  const zones = computed((): Load<readonly WorkZone[]> => ({ ...catalogue(), value: areas() }));
  return Object.assign(zones, { again: catalogue.again });
}
