import { LiveAnnouncer } from '@angular/cdk/a11y';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { app } from '../../../environments/environment';
import { valuesOf } from '../../domain/fleet-list';
import { isWorkforce } from '../../domain/product-mode';
import { CommonService } from '../../services/common.service';
import { dialogCloser } from '../../services/dialogs';
import { FleetSelection } from '../../services/fleet-selection';
import { FleetStore } from '../../services/fleet-store';
import { load, mapped } from '../../services/load';
import { Texts, TextPipe } from '../../services/texts';
import { ComboBox } from '../../shared-mod/combo-box/combo-box';
import { inTurn } from '../../shared-mod/in-turn';
import { groupNodes } from '../group-tree/nodes';
import { VehicleTree } from '../group-tree/vehicle-tree';
import { Search } from '../search/search';
import { Segment } from '../segment/segment';
import { Sheet } from '../sheet/sheet';
import { GridfilterComponent } from './device-filter';
import { GridFilterApi } from './grid-filter-api';
import { EMPLOYEE_LISTS, type FilterField, matching, VEHICLE_LISTS } from './rules';

const NONE: readonly string[] = [];

/**
 * Filters the fleet for grid and map. As a dialog, it closes when the filter is applied. With `beside` it stays open
 * beside the list, and the filter ends when it is closed.
 */
@Component({
  selector: 'app-grid-filter',
  imports: [ComboBox, GridfilterComponent, Search, Segment, Sheet, TextPipe, VehicleTree],
  templateUrl: './grid-filter.page.html',
  styleUrl: './grid-filter.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class GridFilterPage {
  private readonly announcer = inject(LiveAnnouncer);
  private readonly api = inject(GridFilterApi);
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);
  private readonly close = dialogCloser();
  private readonly selection = inject(FleetSelection);
  private readonly texts = inject(Texts);

  readonly beside = input(false);
  readonly closed = output();

  /**
   * The vehicles as they were when the filter opened: with live data, the choices would change while the user reads
   * them.
   */
  private readonly vehicles = untracked(this.fleet.list);
  protected readonly workforce = isWorkforce(app.entryPoint);
  protected readonly lists = (this.workforce ? EMPLOYEE_LISTS : VEHICLE_LISTS).map(({ field, label, words }) => ({
    field,
    label,
    options: computed(() =>
      valuesOf(this.vehicles, vehicle => String(vehicle[field] || '')).map(value => ({
        label: words ? this.texts.t(value) : value,
        value,
      })),
    ),
  }));
  protected readonly nodes = computed(() => groupNodes(this.vehicles, { none: 'None group' }));
  /** The lists are made one after the other: with thousands of vehicles, each takes a moment. */
  protected readonly turn = inTurn(...this.lists.map(({ options }) => options), () => this.nodes());
  private readonly managersOf = load(this.api.associations);
  protected readonly managers = mapped(load(this.api.managers), names =>
    (names || []).map(name => ({ label: name, value: name })),
  );

  /** Whether vehicles are found by their own values or by their device. */
  protected readonly by = signal<'Vehicle' | 'Device'>('Vehicle');
  private readonly devices = viewChild(GridfilterComponent);
  protected readonly search = signal('');
  protected readonly fields = signal<ReadonlyMap<FilterField, readonly string[]>>(new Map());
  protected readonly chosenManagers = signal<readonly string[]>([]);
  protected readonly ticked = signal<ReadonlySet<string>>(new Set());

  protected chosen = (field: FilterField) => this.fields().get(field) ?? NONE;

  protected choose(field: FilterField, values: readonly string[]) {
    this.fields.update(fields => new Map(fields).set(field, values));
  }

  protected async searchGridViewData() {
    const criteria = { fields: this.fields(), managers: this.chosenManagers(), vins: this.ticked() };
    const devices = this.devices();
    const { state, value } = this.managersOf();
    // the names of the vehicles' managers did not load: the result would be empty, though there are such vehicles
    if (!devices && criteria.managers.length && value === undefined) {
      if (state === 'failed') this.managersOf.again();
      return this.common.presentToast('The data did not load');
    }
    const found = devices ? devices.filteringValue() : matching(this.fleet.list(), criteria, value || {});
    if (found) this.selection.narrow(found.length ? found.map(({ vin }) => vin) : null);
    if (found?.length) {
      const { counted, n } = this.texts;
      void this.announcer.announce(`${n(found.length)} ${counted('vehicles', found.length)}`);
    }
    if (found?.length === 0) await this.common.presentAlert(this.texts.t('No Data'), this.texts.t('No Data Available'));
    if (!this.beside()) await this.close();
  }
}
