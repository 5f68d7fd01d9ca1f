import { computed, inject, type Signal, signal, untracked } from '@angular/core';
import { cut, searchPlates, type Sort, sortVehicles } from '../../domain/fleet-list';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { FleetSelection } from '../../services/fleet-selection';

interface Wanted {
  /** A status, or a name for all or for those that were handed over. */
  status: Signal<string>;
  search: Signal<string>;
  sort: Signal<Sort | undefined>;
}

/** The list grows while it is read. */
const FIRST = 20;
const MORE = 10;

/** What a vehicle list shows of the fleet, as it is now. Live data changes the cards, but not their order. */
export function foundVehicles({ status, search, sort }: Wanted) {
  const selection = inject(FleetSelection);
  const size = computed(() => selection.list().length);
  /** The place of each vehicle, by its id. */
  const order = computed(() => {
    const by = sort();
    selection.filter();
    size();
    return by && untracked(() => new Map(sortVehicles(selection.list(), by).map(({ vin }, place) => [vin, place])));
  });
  const ordered = computed(() => {
    const vehicles = selection.of(status());
    const places = order();
    if (!places) return vehicles;
    const known = new Array<LiveVehicleRecord>(places.size);
    const others = vehicles.filter(vehicle => {
      const place = places.get(vehicle.vin);
      if (place !== undefined) known[place] = vehicle;
      return place === undefined;
    });
    return [...known.filter(Boolean), ...others];
  });
  const all = computed(() => searchPlates(ordered(), search()));
  const count = signal(FIRST);
  return {
    all,
    /** As far as it has been read. */
    listed: computed(() => cut(all(), count())),
    /** Another list starts at its top. */
    subject: computed(() => [status(), search(), sort()].join()),
    more: () => {
      if (all().length > count()) count.update(shown => shown + MORE);
    },
  };
}
