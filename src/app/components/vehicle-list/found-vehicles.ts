import { computed, inject, type Signal, untracked } from '@angular/core';
import { searchPlates, type Sort, sortVehicles } from '../../domain/fleet-list';
import { FleetSelection } from '../../services/fleet-selection';
import { FleetStore } from '../../services/fleet-store';

interface Wanted {
  /** A status, or a name for all or for those that were handed over. */
  status: Signal<string>;
  search: Signal<string>;
  sort: Signal<Sort | undefined>;
}

/** What a vehicle list shows of the fleet, as it is now. Live data changes the cards, but not their order. */
export function foundVehicles({ status, search, sort }: Wanted) {
  const fleet = inject(FleetStore);
  const selection = inject(FleetSelection);
  const size = computed(() => selection.list().length);
  const order = computed(() => {
    const by = sort();
    selection.filter();
    size();
    return by && untracked(() => sortVehicles(selection.list(), by).map(({ vin }) => vin));
  });
  const ordered = computed(() => {
    const vehicles = selection.of(status());
    const vins = order();
    if (!vins) return vehicles;
    const left = new Set(vehicles);
    const known = vins.flatMap(vin => fleet.vehicle(vin) ?? []).filter(vehicle => left.delete(vehicle));
    return [...known, ...left];
  });
  return computed(() => searchPlates(ordered(), search()));
}
