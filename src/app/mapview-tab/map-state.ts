import { computed, inject, Injectable, linkedSignal, signal, untracked } from '@angular/core';
import { app } from '../../environments/environment';
import { foundVehicles } from '../components/vehicle-list/found-vehicles';
import type { FleetSort } from '../domain/fleet-list';
import { withTicked } from '../domain/list-search';
import { isWorkforce } from '../domain/product-mode';
import { isSame } from '../domain/same';
import type { LiveVehicleRecord } from '../interfaces/live';
import { FleetSelection } from '../services/fleet-selection';
import { FleetStore } from '../services/fleet-store';
import { Markers } from '../services/vehicle/markers';
import { VehicleMarker } from '../services/vehicle/vehicle-marker';
import { AppPlatform } from '../services/platform/platform';
import { Texts } from '../services/texts';
import { isDrawable } from './markers';

export const NONE_TICKED: ReadonlySet<string> = new Set();

type Drawing = () => readonly VehicleMarker[];

/** Makes something when it is first read, and keeps it. What it was made from may change without effect. */
const made = <T>(make: () => T) => computed(() => untracked(make));

/** The vehicles that the map screen lists, and those that it draws. */
@Injectable()
export class MapState {
  private readonly fleet = inject(FleetStore);
  private readonly selection = inject(FleetSelection);
  private readonly plates = inject(Markers);
  private readonly phone = inject(AppPlatform).phone;
  private readonly texts = inject(Texts);
  private readonly workforce = computed(() => isWorkforce(app.entryPoint));

  /** What the user searches for: a part of a plate. */
  readonly search = linkedSignal({ source: this.selection.look, computation: () => '' });
  readonly sort = signal<FleetSort | undefined>(undefined);
  /** The ids of the ticked vehicles. The map shows only these, unless the filter hides all of them. */
  readonly picked = signal(NONE_TICKED);

  readonly found = foundVehicles({ status: this.selection.status, search: this.search, sort: this.sort });
  readonly total = computed(() => this.found.all().length);
  /** What was ticked when the search text last changed. A vehicle that is let go meanwhile stays where it is. */
  private readonly before = linkedSignal({ source: this.search, computation: () => untracked(this.picked) });
  /** The list: the vehicles found, as far as the user has scrolled, below the ticked ones that the search would hide. */
  readonly listed = computed(() => {
    const before = this.before();
    if (!this.search() || !before.size) return this.found.listed();
    const found = new Set(this.found.all());
    const hidden = this.selection.of(this.selection.status()).filter(each => before.has(each.vin) && !found.has(each));
    return withTicked(this.found.listed(), hidden);
  });

  /** What the user wants to see. */
  private readonly wanted = computed(() => [
    [this.selection.status(), this.selection.vins(), this.selection.filter()],
    [this.search(), this.picked()],
  ]);
  /**
   * The vehicle whose live card is open. On the map it is never part of a group. The card closes when the user turns to
   * other vehicles; it stays open when only the vehicle's status changes.
   */
  readonly clicked = linkedSignal<unknown, LiveVehicleRecord | null>({
    source: this.wanted,
    computation: (_, last) => {
      const open = last?.value;
      const stays = open && untracked(() => this.shown()).some(({ vin }) => vin === open.vin);
      return stays ? open : null;
    },
  });

  private readonly turn = signal(0);
  private readonly frames = signal(0);
  /** A new value makes the map show all its vehicles, for example those that a filter has found. */
  readonly frame = computed(() => [this.frames(), this.selection.filter()], { equal: isSame });

  /**
   * The markers are drawn again when one of these changes. Vehicles that have only moved wait for the next regular
   * drawing; employees are followed at once.
   */
  private readonly causes = computed(() => [
    [this.turn(), this.fleet.state(), this.texts.lang()],
    this.wanted(),
    this.workforce() && this.fleet.list(),
  ]);
  private readonly markers = computed(() => {
    this.causes();
    return made(() =>
      this.shown()
        .filter(isDrawable)
        .map(vehicle => this.marker(vehicle)),
    );
  });
  /**
   * The markers on the map. The clicked vehicle has a marker of its own, at its newest place. When its card is closed,
   * the marker stays there until the next drawing.
   */
  readonly drawn = linkedSignal<{ markers: Drawing; clicked?: string }, Drawing>({
    source: () => ({ markers: this.markers(), clicked: this.clicked()?.vin }),
    computation: ({ markers, clicked }, last) => {
      const before = last?.source.markers === markers ? last.value : markers;
      return made(() => {
        const markers = before().map(marker => {
          if (marker.vin === clicked) return this.marker(this.fleet.vehicle(clicked) ?? marker.data, true);
          return marker.alone ? this.marker(marker.data) : marker;
        });
        if (!clicked || markers.some(({ vin }) => vin === clicked)) return markers;
        // the list doesn't count it any more, for example because it has stopped, but its card is still open
        const open = this.fleet.vehicle(clicked);
        return open && isDrawable(open) ? [...markers, this.marker(open, true)] : markers;
      });
    },
  });

  private readonly picture = (vehicle: LiveVehicleRecord) => this.plates.plate(vehicle);
  private marker = (vehicle: LiveVehicleRecord, alone = false) => new VehicleMarker(vehicle, this.picture, alone);

  private ticked(): readonly LiveVehicleRecord[] {
    const picked = this.picked();
    return picked.size ? this.selection.list().filter(({ vin }) => picked.has(vin)) : [];
  }
  private shown(): readonly LiveVehicleRecord[] {
    const ticked = this.ticked();
    return ticked.length ? ticked : this.found.all();
  }

  tick({ vin }: LiveVehicleRecord) {
    const picked = new Set(this.picked());
    if (!picked.delete(vin)) picked.add(vin);
    this.picked.set(picked);
    this.showAll();
  }

  /** Moves the view to all markers. The search runs now, and not together with the drawing, which takes long enough. */
  showAll() {
    this.frames.update(frame => frame + 1);
    this.found.all();
  }

  /**
   * Draws the vehicles at their newest places. Returns the vehicle that the view follows, if any: the only ticked one
   * or, on a phone, the only one that a search has found.
   */
  redraw(): VehicleMarker | undefined {
    this.turn.update(turn => turn + 1);
    if (this.workforce()) return undefined;
    const ticked = this.ticked().length;
    const single = ticked ? ticked === 1 : this.phone && !!this.search() && this.total() === 1;
    return single ? this.drawn()()[0] : undefined;
  }
}
