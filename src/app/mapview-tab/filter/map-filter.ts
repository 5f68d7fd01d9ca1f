import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { app } from '../../../environments/environment';
import { valuesOf } from '../../domain/fleet-list';
import { isWorkforce } from '../../domain/product-mode';
import type { Zone } from '../../domain/zones';
import { CommonService } from '../../services/common.service';
import { ALL_VEHICLES, FleetSelection, HANDED_OVER } from '../../services/fleet-selection';
import { FleetStore } from '../../services/fleet-store';
import type { Loading } from '../../services/load';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe, Texts } from '../../services/texts';
import { ComboBox, type ComboOption } from '../../shared-mod/combo-box/combo-box';
import type { MapChoice } from './choice';
import { FilterState } from './filter-state';
import { TickTree } from './tick-tree';

interface Field {
  key: keyof MapChoice;
  label: string;
  options: readonly ComboOption<unknown>[];
  /** The answer from which the options come, if the server is asked for them. */
  from?: Loading<unknown>;
  /** The name of the "all" entry on a phone, where the lists are always open. */
  all?: string;
  /** The toast if the user opens the list while it is empty. */
  empty?: string;
}

const named = (zones: readonly Zone[]) => zones.map(value => ({ label: value.name, value }));
/** Keeps the old list if the new one has the same values: the fleet changes with every live frame. */
const steady = <T>(values: () => readonly T[]) =>
  computed(values, { equal: (a, b) => a.length === b.length && a.every((each, i) => each === b[i]) });

/** Filters the map by vehicle types, statuses, zones and so on. Nothing changes before "Apply". */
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
  protected readonly phone = inject(AppPlatform).phone;

  // the fleet changes with every live frame, but its vehicle types hardly ever
  private readonly types = steady(() => valuesOf(this.fleet.list(), ({ icon }) => icon));
  private readonly capacities = steady(() => valuesOf(this.fleet.list(), ({ mileageInit }) => mileageInit));
  private readonly statuses = steady(() =>
    this.selection
      .bar()
      .filter(({ type }) => type !== ALL_VEHICLES && type !== HANDED_OVER)
      .map(({ type }) => type),
  );

  protected readonly fields = computed((): Field[] => {
    const words = (values: readonly string[]) => values.map(value => ({ label: this.texts.t(value), value }));
    const zones = this.filter.zones();
    const areas = {
      options: named(zones.filter(({ type }) => type === 'freeForm')),
      from: this.filter.company,
      empty: 'Kindly Configure the Geo-zone first!',
    };
    const status: Field = {
      key: 'statuses',
      label: 'Status',
      options: words(this.statuses()),
      all: 'Select All Vehicle Status',
    };
    if (isWorkforce(app.entryPoint))
      return [
        status,
        {
          key: 'employeeTypes',
          label: 'Employee type',
          options: this.filter.employeeTypes().value ?? [],
          from: this.filter.employeeTypes,
        },
        { key: 'regions', label: 'Employee region', ...areas },
      ];
    const capacities = this.capacities().map(value => ({ label: this.texts.n(value), value }));
    return [
      { key: 'types', label: 'Asset type', options: words(this.types()), all: 'Select All Vehicle Type' },
      status,
      { key: 'zones', label: 'Zone', options: named(zones), from: this.filter.company },
      { key: 'zoneGroups', label: 'Zone group', ...areas },
      { key: 'capacities', label: 'Genset capacity', options: capacities },
    ];
  });

  protected choose(key: keyof MapChoice, chosen: readonly unknown[]) {
    this.filter.choice.update(before => ({ ...before, [key]: chosen }));
  }
  protected explain({ empty, options }: Field) {
    if (empty && !options.length && this.filter.company().state === 'ready') void this.common.presentToast(empty);
  }
}
