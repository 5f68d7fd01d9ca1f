import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { map, tap } from 'rxjs';
import { app } from '../../../environments/environment';
import { Blank } from '../../components/answer/blank';
import { Late } from '../../components/answer/late';
import { Icon } from '../../components/icon/icon';
import { MapPanel } from '../../components/map/map-panel';
import { narrowHost } from '../../components/map/narrow';
import { Plate } from '../../components/plate/plate';
import { Search } from '../../components/search/search';
import { searchBare } from '../../domain/list-search';
import { isWorkforce } from '../../domain/product-mode';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { addressParam } from '../../services/address-param';
import { CommonService } from '../../services/common.service';
import { Dialogs } from '../../services/dialogs';
import { load } from '../../services/load';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { whenShownAgain } from '../../services/while-shown';
import { ZonesApi } from '../../services/zones/zones-api';
import { VirtualList } from '../../shared-mod/virtual-list';
import { LongPress } from '../long-press';
import { RirGeofenceMapSelectedComponent } from '../rir-geofence-map-selected/rir-geofence-map-selected.component';
import { geoId, lookOf, type ZoneEntry, zoneEntries } from '../zone-entries';
import { ZoneLinker } from '../linker';
import { ZoneRemoval } from '../removal';

/** A laptop's window. */
const LOW_PX = 760;

/**
 * The company's zones. For the company they can be changed; for one vehicle, it is linked to them. A desktop shows the
 * chosen one on a map, with its vehicles.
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
  private readonly linker = inject(ZoneLinker);
  private readonly removal = inject(ZoneRemoval);
  private readonly session = inject(Session);
  protected readonly phone = inject(AppPlatform).phone;
  /** With no room for two cards beside the map. On a low screen they leave it less: below each other they would show nothing. */
  protected readonly narrow = narrowHost(innerHeight < LOW_PX ? 740 : 900);
  /** Nor for one: both lie below what the map shows. */
  protected readonly below = narrowHost();

  /** Stands beside a vehicle: the list is about that one, whatever the address says. */
  readonly vinGrid = input<unknown>();
  readonly gridLiveChange = input<LiveVehicleRecord>();
  /** A tab has none. */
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

  protected readonly zones = computed(() => this.answer().value ?? []);
  protected readonly search = signal('');
  protected readonly shown = computed(() => searchBare(this.zones(), this.search(), 'zone'));
  protected readonly people = computed(() => isWorkforce(app.entryPoint));
  protected readonly row = 60;
  protected readonly lookOf = lookOf;
  protected readonly keyOf = (_: number, { key }: ZoneEntry) => key;

  private readonly wanted = signal('');
  /** On a desktop's map. One that is gone gives its place to the first. */
  protected readonly chosen = computed(
    () => this.zones().find(({ key }) => key === this.wanted()) ?? (this.zones()[0] as ZoneEntry | undefined),
  );

  /** In the order in which they were picked; none for another vehicle. */
  private readonly picked = linkedSignal<unknown, readonly string[]>({ source: this.vin, computation: () => [] });
  protected readonly selection = computed(() =>
    this.picked().flatMap(picked => this.zones().find(({ key }) => key === picked) ?? []),
  );
  /** Once somebody has picked a zone, taps go on picking. */
  private picking = false;

  constructor() {
    whenShownAgain(() => this.refreshGeoFence());
    let begun = false;
    effect(() => {
      this.vin();
      if (begun) untracked(() => this.refreshGeoFence());
      begun = true;
    });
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
    else void this.openEditor(zone);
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

  /** Whether the list's vehicle belongs to a zone. */
  protected holds = (zone: ZoneEntry) => zone.members.has(this.vin() ?? '');

  /** Does it for all that is picked, or for one zone. */
  protected async assignGeoToVehicle(operation: 'association' | 'disassociation', zone?: ZoneEntry) {
    const zones = zone ? [zone] : this.selection();
    const request = { vin: this.vin()!, geoIds: zones.map(geoId), operation };
    if (!(await this.linker.change(request, 'Your,Vehicle updated successfully', 'Vehicle not added'))) return;
    this.picked.set([]);
    this.refreshGeoFence();
  }

  protected async deleteSelectedGeoZone(zone: ZoneEntry) {
    if ((await this.removal.remove(zone)) === undefined) return;
    this.picked.set([]);
    this.refreshGeoFence(); // it may be gone, and only the answer lost
  }

  protected async listAssociated({ rows }: ZoneEntry) {
    if (!rows.length) return this.common.presentToast('No vehicles associated');
    const page = () => import('../geofence-list-model/geofence-list-model.page');
    await this.dialogs.open(page, { geozoneObject: rows }, 'sheet');
    this.refreshGeoFence();
  }

  protected open = () => this.openEditor();

  protected async openGeoFenceAssociation() {
    const editor = () => import('../geofence-association-model/geofence-association-model.component');
    await this.dialogs.open(editor, { mode: 'add' }, 'sheet sheet--full');
    this.refreshGeoFence();
  }

  private async openEditor(zone?: ZoneEntry) {
    const page = () => import('../geofence-model/geofence-model.page');
    await this.dialogs.open(page, { mode: zone ? 'edit' : 'add', vinData: zone }, 'geoFenceCreationModal');
    this.refreshGeoFence();
  }
}
