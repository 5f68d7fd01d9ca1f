import { computed, inject, type Signal, signal, untracked } from '@angular/core';
import { cut, type FleetSort, searchPlates, sortVehicles } from '../../domain/fleet-list';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { FleetSelection } from '../../services/fleet-selection';

interface Wanted {
  /** A status, or `ALL_VEHICLES` or `HANDED_OVER` of `services/fleet-selection.ts`. */
  status: Signal<string>;
  search: Signal<string>;
  sort: Signal<FleetSort | undefined>;
}

/** The number of vehicles that are shown at first. More are added while the user scrolls. */
const FIRST = 20;
const MORE = 10;

/** The vehicles of a list, with live data. Live data changes the cards, but not their order. */
export function foundVehicles({ status, search, sort }: Wanted) {
  const selection = inject(FleetSelection);
  const size = computed(() => selection.list().length);
  /** Each vehicle's place in the list, by its id. */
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
    /** The vehicles as far as the user has scrolled. */
    listed: computed(() => cut(all(), count())),
    /** Changes when the list shows something else, and has to be scrolled to its top. */
    subject: computed(() => [status(), search(), sort()].join()),
    more: () => {
      if (all().length > count()) count.update(shown => shown + MORE);
    },
  };
}
