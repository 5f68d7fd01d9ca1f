import { computed, inject, Injectable, signal } from '@angular/core';
import { recount } from '../domain/fleet';
import { statusEntries } from '../domain/status-entries';
import type { LiveVehicleRecord } from '../interfaces/live';
import { FleetStore } from './fleet-store';
import { Session } from './session';

/** Every vehicle. */
export const ALL_VEHICLES = 'All';
/** The vehicles that were handed over one by one. */
export const HANDED_OVER = 'Vin';

/** Which vehicles dashboard, grid and map show: they share one choice, which lasts as long as the page. */
@Injectable({ providedIn: 'root' })
export class FleetSelection {
  private readonly fleet = inject(FleetStore);
  private readonly session = inject(Session);

  private readonly chosen = signal<string>(ALL_VEHICLES);
  private readonly handed = signal<readonly string[]>([]);
  private readonly passed = signal<readonly string[] | null>(null);
  private readonly looks = signal(0);

  /** A status, `ALL_VEHICLES` or `HANDED_OVER`. */
  readonly status = this.chosen.asReadonly();
  /** Ids of what `HANDED_OVER` stands for. */
  readonly vins = this.handed.asReadonly();
  /** Ids of the vehicles that the filter in force lets through; null without a filter. */
  readonly filter = this.passed.asReadonly();
  /** Changes with each `begin`. Screens then clear what they filter by themselves, such as a search. */
  readonly look = this.looks.asReadonly();

  /** The fleet, or what the filter leaves of it, as it is now. */
  readonly list = computed(() => {
    const passed = this.passed();
    return passed ? this.find(passed) : this.fleet.list();
  });
  readonly counts = computed(() => (this.passed() ? recount(this.list(), this.fleet.counts()) : this.fleet.counts()));
  /**
   * All vehicles and each status with its number, for a status bar. What was handed over stands beside them while it
   * is shown. A status that the settings don't name comes last.
   */
  readonly bar = computed(() => {
    const { Total = 0, ...counts } = this.counts();
    const named = statusEntries(counts, this.session.settings().statusColor);
    const others = Object.keys(counts).filter(type => !named.some(entry => entry.type === type));
    return [
      { type: ALL_VEHICLES, count: Total, word: 'Total' },
      ...(this.chosen() === HANDED_OVER
        ? [{ type: HANDED_OVER, count: this.of(HANDED_OVER).length, word: 'Selected' }]
        : []),
      ...named,
      ...others.map(type => ({ type, count: counts[type] })),
    ];
  });

  /** Shows the whole fleet when the user opens the grid or the map. A phone's tabs pass on their filter. */
  begin(filter: readonly string[] | null = null) {
    this.chosen.set(ALL_VEHICLES);
    this.passed.set(filter);
    this.looks.update(look => look + 1);
  }

  choose(status: string) {
    this.chosen.set(status);
  }

  /** Makes these the vehicles of `HANDED_OVER`. */
  handOver(vins: readonly string[]) {
    this.handed.set(vins);
  }

  narrow(vins: readonly string[] | null) {
    this.passed.set(vins);
  }

  /** The vehicles of a status, of `ALL_VEHICLES` or of `HANDED_OVER`, within the filter. */
  of(status: string): readonly LiveVehicleRecord[] {
    if (status === ALL_VEHICLES) return this.list();
    if (status !== HANDED_OVER) return this.list().filter(vehicle => vehicle.status === status);
    const passed = this.passed();
    const among = passed && new Set(passed);
    return this.find(among ? this.handed().filter(vin => among.has(vin)) : this.handed());
  }

  private find(vins: readonly string[]) {
    return vins.flatMap(vin => this.fleet.vehicle(vin) ?? []);
  }
}
