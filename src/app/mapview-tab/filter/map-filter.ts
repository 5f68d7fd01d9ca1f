import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { app } from '../../../environments/environment';
import { isWorkforce } from '../../domain/product-mode';
import type { Zone } from '../../domain/zones';
import { CommonService } from '../../services/common.service';
import { FleetSelection } from '../../services/fleet-selection';
import { FleetStore } from '../../services/fleet-store';
import { Device } from '../../services/platform/platform';
import { TextPipe, Texts } from '../../services/texts';
import { ComboBox, type ComboOption } from '../../shared-mod/combo-box/combo-box';
import { type MapChoice, valuesOf } from './choice';
import { FilterState } from './filter-state';
import { TickTree } from './tick-tree';

const options = (values: readonly string[]): ComboOption<string>[] => values.map(value => ({ label: value, value }));
const named = (zones: readonly Zone[]): ComboOption<Zone>[] => zones.map(value => ({ label: value.name, value }));
/** Stays the same list while it holds the same. */
const steady = <T>(values: () => readonly T[]) =>
  computed(values, { equal: (a, b) => a.length === b.length && a.every((each, i) => each === b[i]) });

/** Narrows the map by what the whole fleet has. Nothing happens before "Apply". */
@Component({
  selector: 'app-map-filter',
  imports: [ComboBox, TextPipe, TickTree],
  templateUrl: './map-filter.html',
  styleUrl: './map-filter.scss',
  host: { class: 'card', '[class.card--float]': 'phone' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MapFilter {
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);
  private readonly selection = inject(FleetSelection);
  private readonly texts = inject(Texts);
  protected readonly filter = inject(FilterState);
  protected readonly phone = inject(Device).phone;
  protected readonly workforce = computed(() => isWorkforce(app.entryPoint));

  // The fleet changes with every live frame, its kinds hardly ever.
  protected readonly types = steady(() => valuesOf(this.fleet.list(), ({ icon }) => icon));
  protected readonly statuses = steady(() =>
    this.selection
      .bar()
      .slice(1)
      .map(({ type }) => type),
  );
  private readonly capacities = steady(() => valuesOf(this.fleet.list(), ({ mileageInit }) => mileageInit));

  protected readonly typeOptions = computed(() => options(this.types()));
  protected readonly statusOptions = computed(() => options(this.statuses()));
  protected readonly capacityOptions = computed(() =>
    this.capacities().map(value => ({ label: this.texts.n(value), value })),
  );
  protected readonly zoneOptions = computed(() => named(this.filter.zones()));
  protected readonly areaOptions = computed(() => named(this.filter.zones().filter(({ type }) => type === 'freeForm')));

  protected choose(choice: Partial<MapChoice>) {
    this.filter.choice.update(before => ({ ...before, ...choice }));
  }
  protected filterToast() {
    const { state } = this.filter.company();
    if (state === 'ready' && !this.areaOptions().length)
      void this.common.presentToast('Kindly Configure the Geo-zone first!');
  }
}
