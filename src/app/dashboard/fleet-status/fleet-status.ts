/*
 * Counts vehicles by status and shows them as tiles and a donut. The numbers follow the live fleet
 * store; total, entries and slices all derive from the same counts, so they agree with each other.
 * Opening a status passes on the same vehicle ids that limited the count, so the grid is narrowed
 * in the same way.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Late } from '../../components/answer/late';
import { Donut } from '../../components/chart/donut';
import { StatusTile } from '../../components/status-bar/status-tile';
import { recount } from '../../domain/fleet';
import { statusEntries } from '../../domain/status-entries';
import { ALL_VEHICLES } from '../../services/fleet-selection';
import { FleetStore } from '../../services/fleet-store';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { ToGrid } from '../to-grid';

/** How many vehicles have which status, now. A tile or a slice opens its vehicles. */
@Component({
  selector: 'app-fleet-status',
  imports: [Donut, Late, StatusTile, DigitsPipe, TextPipe],
  templateUrl: './fleet-status.html',
  styleUrl: './fleet-status.scss',
  host: { '[class.low]': 'entries().length < 7' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FleetStatus {
  protected readonly fleet = inject(FleetStore);
  private readonly grid = inject(ToGrid);
  private readonly session = inject(Session);
  /** On narrow phones, the tile for all vehicles is a line above the others, which stand in pairs. */
  protected readonly line = inject(AppPlatform).desktop || innerWidth < 380;

  readonly heading = input.required<string>();
  /** Counts only these vehicles. An empty list means all. */
  readonly vins = input.required<readonly string[]>();

  /**
   * A set, because the filter below looks up every vehicle of the fleet again whenever the live
   * list changes.
   */
  private readonly chosen = computed(() => new Set(this.vins()));
  private readonly counts = computed(() => {
    const chosen = this.chosen();
    const counts = this.fleet.counts();
    // Without a choice, the store's own counts are used and nothing is counted again.
    return chosen.size
      ? recount(
          this.fleet.list().filter(({ vin }) => chosen.has(vin)),
          counts,
        )
      : counts;
  });
  protected readonly total = computed(() => this.counts()['Total'] ?? 0);
  protected readonly entries = computed(() => statusEntries(this.counts(), this.session.settings().statusColor));
  /**
   * Renames the fields for the donut: type 'Idle' with a count of 4 becomes name 'Idle' with value
   * 4.
   */
  protected readonly slices = computed(() =>
    this.entries().map(({ type, count, color }) => ({ name: type, value: count, color })),
  );

  /**
   * Without a type, the vehicles of all statuses open. A count below 1 leads to a message instead
   * of the grid; ToGrid.status decides that.
   */
  protected open(count: number, type = ALL_VEHICLES) {
    return this.grid.status(count, this.vins(), type);
  }
}
