/*
 * Offers five single-choice lists and turns the choices into a set of vehicles. Each choice is
 * stored under its list's name, and `filteringValue` looks up a rule by that same name and hands
 * the resulting tests to `stepwise`. The parent has to call that method, as choosing alone filters
 * nothing.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal, untracked } from '@angular/core';
import { valuesOf } from '../../domain/fleet-list';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { CommonService } from '../../services/common.service';
import { FleetStore } from '../../services/fleet-store';
import { load } from '../../services/load';
import { Texts } from '../../services/texts';
import { ComboBox } from '../../shared-mod/combo-box/combo-box';
import { GridFilterApi } from './grid-filter-api';
import { reportedWithin, stepwise } from './rules';

const MINUTES = [5, 15, 30, 60];
/**
 * These are compared with `vehicle.status` letter by letter, and only their labels are translated.
 * A status that no vehicle has can still be chosen.
 */
const STATUSES = ['Running', 'Idle', 'No Transmission', 'Overspeed', 'Stop'];
const KEPT = 'There is no data found, It wont affect your earlier action';

type Passes = (vehicle: LiveVehicleRecord) => boolean;

/**
 * Finds vehicles by their device. Each choice narrows the result. If a choice would leave no vehicle, it is ignored,
 * and the user is told.
 */
@Component({
  selector: 'app-gridfilter',
  imports: [ComboBox],
  template: `
    @for (list of lists(); track list.name) {
      <app-combo-box
        [label]="list.label"
        [one]="true"
        [options]="list.options"
        [state]="vehiclesOf().state"
        [chosen]="chosen()[list.name] ?? none"
        (chosenChange)="choose(list.name, $event)"
        (again)="vehiclesOf.again()"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GridfilterComponent {
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);
  private readonly texts = inject(Texts);

  /**
   * Read once, so the makes and models on offer stay put while live data arrives. The filter
   * itself reads the store again.
   */
  private readonly vehicles = untracked(this.fleet.list);
  /** The vehicles of each fleet manager. */
  protected readonly vehiclesOf = load(inject(GridFilterApi).vehiclesOfManagers);
  protected readonly none: readonly string[] = [];
  /**
   * A missing name, an empty array and the value '' all mean that this list does not filter.
   */
  protected readonly chosen = signal<Partial<Record<string, readonly string[]>>>({});
  /**
   * The order of the lists is also the order in which their choices are applied. Each name needs a
   * rule in `filteringValue`, which calls it without a check.
   */
  protected readonly lists = computed(() =>
    [
      { name: 'make', label: 'Device make', values: valuesOf(this.vehicles, ({ make }) => String(make || '')) },
      { name: 'time', label: 'Reported within minutes', values: MINUTES.map(String) },
      { name: 'model', label: 'Device model', values: valuesOf(this.vehicles, ({ model }) => String(model || '')) },
      { name: 'status', label: 'Select Vehicle Status', values: STATUSES },
      { name: 'manager', label: 'Select Vehicle Fleet Manager', values: Object.keys(this.vehiclesOf().value || {}) },
    ].map(({ values, ...list }) => {
      const { n, t } = this.texts;
      const write = { time: n, status: t }[list.name] ?? String;
      const options = values.map(value => ({ label: write(value), value }));
      // Until the managers have loaded, their list stays empty, without even "All".
      const isLoaded = list.name !== 'manager' || this.vehiclesOf().value !== undefined;
      // "All" has the value '', which `filteringValue` drops as no choice.
      return { ...list, options: isLoaded ? [{ label: t('All'), value: '' }, ...options] : [] };
    }),
  );

  protected choose(name: string, values: readonly string[]) {
    this.chosen.update(chosen => ({ ...chosen, [name]: values }));
  }

  /** The vehicles that are left after all choices. Null if nothing is chosen. */
  filteringValue(): LiveVehicleRecord[] | null {
    // One moment for all vehicles, so that each is measured against the same time.
    const now = new Date();
    const rules: Record<string, (value: string) => Passes> = {
      make: value => vehicle => vehicle.make === value,
      time: value => vehicle => reportedWithin(vehicle, Number(value), now),
      model: value => vehicle => vehicle.model === value,
      status: value => vehicle => vehicle.status === value,
      manager: value => {
        // Built once per run rather than per vehicle. An unknown manager gives an empty set, which
        // no vehicle passes.
        const vins = new Set((this.vehiclesOf().value || {})[value]);
        return vehicle => vins.has(vehicle.vin);
      },
    };
    const steps = this.lists().flatMap(({ name }) => {
      const [value] = this.chosen()[name] ?? [];
      return value ? { name, passes: rules[name](value) } : [];
    });
    return stepwise(this.fleet.list(), steps, name => {
      if (name === 'status') void this.common.presentAlert(this.texts.t('Warning'), this.texts.t(KEPT));
      else void this.common.presentToast(KEPT);
    });
  }
}
