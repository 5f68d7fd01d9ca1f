import { CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  Injector,
  input,
  linkedSignal,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { map, tap } from 'rxjs';
import { app } from '../../../environments/environment';
import { Blank } from '../../components/answer/blank';
import { Late } from '../../components/answer/late';
import { GroupListApi } from '../../components/group-tree/group-list-api';
import { Icon } from '../../components/icon/icon';
import { MapPanel } from '../../components/map/map-panel';
import { narrowHost } from '../../components/map/narrow';
import { Plate } from '../../components/plate/plate';
import { Search } from '../../components/search/search';
import { searchBare, withTicked } from '../../domain/list-search';
import { isWorkforce } from '../../domain/product-mode';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { addressParam } from '../../services/address-param';
import { CommonService } from '../../services/common.service';
import { Dialogs } from '../../services/dialogs';
import { FleetStore } from '../../services/fleet-store';
import { JustAdded } from '../../services/lists/just-added';
import { load } from '../../services/load';
import { newestOf } from '../../services/newest';
import { oneAtATime } from '../../services/one-at-a-time';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { whenShownAgain } from '../../services/while-shown';
import { ZonesApi } from '../../services/zones/zones-api';
import { scrollToRow, VirtualList } from '../../shared-mod/virtual-list';
import { LongPress } from '../long-press';
import { RirGeofenceMapSelectedComponent } from '../rir-geofence-map-selected/rir-geofence-map-selected.component';
import { geoId, lookOf, type ZoneEntry, zoneEntries } from '../zone-entries';
import { ZoneLinker } from '../linker';
import { ZoneRemoval } from '../removal';

/** Windows of laptops are lower than this. */
const LOW_PX = 760;

/**
 * The company's zones. Opened for the company, zones can be added, changed and deleted; opened for a vehicle, the
 * vehicle can be linked to them. On a desktop, a map shows the chosen zone with its vehicles.
 */
@Component({
  selector: 'app-rir-geofence',
  imports: [
    Blank,
    MapPanel,
    DigitsPipe,
    Icon,
    Late,
    LongPress,
    Plate,
    RirGeofenceMapSelectedComponent,
    Search,
    TextPipe,
    VirtualList,
  ],
  templateUrl: './rir-geofence.component.html',
  styleUrl: './rir-geofence.component.scss',
  host: { '[class.on-phone]': 'phone', '[class.narrow]': 'narrow()', '[class.below]': 'below()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RirGeofenceComponent {
  private readonly api = inject(ZonesApi);
  private readonly common = inject(CommonService);
  private readonly dialogs = inject(Dialogs);
  private readonly groups = inject(GroupListApi);
  private readonly injector = inject(Injector);
  private readonly linker = inject(ZoneLinker);
  private readonly removal = inject(ZoneRemoval);
  private readonly session = inject(Session);
  protected readonly fleet = inject(FleetStore);
  protected readonly phone = inject(AppPlatform).phone;
  /**
   * Two cards don't fit side by side next to the map, so they stand one below the other. On a low screen that would
   * leave no room for their rows: there they stay side by side down to a smaller width.
   */
  protected readonly narrow = narrowHost(innerHeight < LOW_PX ? 740 : 900);
  /** Not even one card fits next to the map: both stand below it. */
  protected readonly below = narrowHost();

  /** Set if the list is a pane beside a vehicle. It is then about this vehicle, whatever the page's address says. */
  readonly vinGrid = input<unknown>();
  readonly gridLiveChange = input<LiveVehicleRecord>();
  /** The vehicle in the page's address. Empty if the list stands in a tab. */
  protected readonly type = addressParam('type');
  private readonly ofVehicle = computed(() => !!this.vinGrid() || !['', 'All'].includes(this.type()));
  protected readonly vehicle = computed(() =>
    this.ofVehicle() ? (this.gridLiveChange() ?? this.session.vehicle()) : null,
  );
  private readonly vin = computed(() => this.vehicle()?.vin);

  protected readonly answer = load(this.session.company, () =>
    this.api.list().pipe(
      map(rows => rows && zoneEntries(rows)),
      tap(zones => {
        if (zones && !zones.length) void this.common.presentToast('Create new geofence to show');
      }),
    ),
  );

  private readonly newest = newestOf(this.answer);

  protected readonly zones = computed(() => this.answer().value ?? []);
  protected readonly search = signal('');
  protected readonly found = computed(() => searchBare(this.zones(), this.search(), 'zone'));
  protected readonly people = computed(() => isWorkforce(app.entryPoint));
  protected readonly row = 60;
  protected readonly lookOf = lookOf;
  protected readonly keyOf = (_: number, { key }: ZoneEntry) => key;

  /** A zone that the user has just drawn. */
  protected readonly added = new JustAdded<ZoneEntry>(this.answer, ({ key }) => key);
  private readonly viewport = viewChild(CdkVirtualScrollViewport);

  private readonly wanted = signal('');
  /** The zone that the desktop's map shows. If it was deleted, the first one. */
  protected readonly chosen = computed(
    () => this.zones().find(({ key }) => key === this.wanted()) ?? (this.zones()[0] as ZoneEntry | undefined),
  );

  /** The keys of the picked zones, in the order in which they were picked. Cleared for another vehicle. */
  private readonly picked = linkedSignal<unknown, readonly string[]>({ source: this.vin, computation: () => [] });
  protected readonly selection = computed(() =>
    this.picked().flatMap(picked => this.zones().find(({ key }) => key === picked) ?? []),
  );
  /** What was picked when the search text last changed. A zone that is let go meanwhile stays where it is. */
  private readonly before = linkedSignal({
    source: () => [this.search(), this.vin()],
    computation: () => untracked(this.picked),
  });
  /** The zones that the search finds, below the picked ones that it would hide. */
  protected readonly shown = computed(() => {
    const before = new Set(this.before());
    return withTicked(
      this.found(),
      this.zones().filter(({ key }) => before.has(key)),
    );
  });
  /** Whether the user has picked a zone by a long press. From then on, a tap picks or unpicks further zones. */
  private picking = false;
  private readonly once = oneAtATime();

  constructor() {
    whenShownAgain(() => this.refreshGeoFence());
    let begun = false;
    effect(() => {
      this.vin();
      if (begun) untracked(() => this.refreshGeoFence());
      begun = true;
    });
    effect(() => {
      const zone = this.added.first();
      if (zone) untracked(() => this.show(zone));
    });
  }

  /** Chooses a zone and scrolls to it, also if the search has hidden it. */
  private show(zone: ZoneEntry) {
    this.wanted.set(zone.key);
    if (!this.shown().includes(zone)) this.search.set('');
    const read = () => scrollToRow(this.viewport()!, this.shown().indexOf(zone), this.row);
    afterNextRender({ read }, { injector: this.injector });
  }

  refreshGeoFence() {
    this.answer.again();
  }

  protected geoFenceModel(zone: ZoneEntry) {
    if (this.phone) this.editGeoFenceModel(zone);
    else this.wanted.set(zone.key);
  }

  protected editGeoFenceModel(zone: ZoneEntry) {
    if (this.vin() && this.picking) this.toggle(zone);
    else if (this.ofVehicle()) void this.common.presentToast('press + icon to associate geo-fence to vehicle');
    else void this.edit(zone);
  }

  protected onLongPress(zone: ZoneEntry) {
    if (this.ofVehicle()) this.toggle(zone);
    else void this.common.presentToast("Can't able to assign here!, Go to the vehicle and assign");
  }

  protected toggle({ key }: ZoneEntry) {
    this.picking = true;
    this.picked.update(picked => (picked.includes(key) ? picked.filter(each => each !== key) : [...picked, key]));
  }

  protected cancelSelected() {
    this.picked.set([]);
    this.refreshGeoFence();
  }

  /** Whether the map beside the list shows this zone. A phone has no such map. */
  protected isHere = (zone: ZoneEntry) => !this.phone && zone.key === this.chosen()?.key;
  /** Whether the list's vehicle is linked to this zone. */
  protected holds = (zone: ZoneEntry) => zone.members.has(this.vin() ?? '');

  /** Links the vehicle to all picked zones or to the given one, or removes it from them. */
  protected async assignGeoToVehicle(operation: 'association' | 'disassociation', zone?: ZoneEntry) {
    const zones = zone ? [zone] : this.selection();
    const request = { vin: this.vin()!, geoIds: zones.map(geoId), operation };
    if (!(await this.linker.change(request, 'Your,Vehicle updated successfully', 'Vehicle not added'))) return;
    // others may have been picked meanwhile
    this.picked.update(picked => picked.filter(key => !zones.some(zone => zone.key === key)));
    this.refreshGeoFence();
  }

  protected async deleteSelectedGeoZone(zone: ZoneEntry) {
    if (!(await this.removal.remove(zone))) return;
    this.picked.set([]);
    this.refreshGeoFence();
  }

  protected async listAssociated({ rows }: ZoneEntry) {
    if (!rows.length) return this.common.presentToast('No vehicles associated');
    const page = () => import('../geofence-list-model/geofence-list-model.page');
    await this.dialogs.open(page, { geozoneObject: rows }, 'sheet');
    this.refreshGeoFence();
  }

  protected open = () => this.openEditor();

  protected async openGeoFenceAssociation() {
    void this.groups.loadGroups(); // the form offers these vehicles
    const editor = () => import('../geofence-association-model/geofence-association-model.component');
    await this.dialogs.open(editor, { mode: 'add' }, 'sheet sheet--full');
    this.refreshGeoFence();
  }

  private edit = ({ key }: ZoneEntry) =>
    this.once(async () => {
      const zones = await this.newest();
      const zone = zones?.find(other => other.key === key);
      if (zone) await this.openEditor(zone);
      else if (zones) void this.common.presentToast('Please select a row to edit');
    });

  private async openEditor(zone?: ZoneEntry) {
    const page = () => import('../geofence-model/geofence-model.page');
    const closed = this.dialogs.open(page, { mode: zone ? 'edit' : 'add', vinData: zone }, 'geoFenceCreationModal');
    await (zone ? closed : this.added.by(closed));
    this.refreshGeoFence();
  }
}
