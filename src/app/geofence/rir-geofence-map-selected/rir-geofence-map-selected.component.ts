import { ChangeDetectionStrategy, Component, computed, inject, input, output, signal, untracked } from '@angular/core';
import { Icon } from '../../components/icon/icon';
import { MapPanel, type Edge } from '../../components/map/map-panel';
import { Plate } from '../../components/plate/plate';
import { Search } from '../../components/search/search';
import { Segment } from '../../components/segment/segment';
import { ZoneMap } from '../../components/zones/zone-map';
import { searchBare } from '../../domain/list-search';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { FleetStore } from '../../services/fleet-store';
import { DigitsPipe, NamePipe, TextPipe } from '../../services/texts';
import { VirtualList } from '../../shared-mod/virtual-list';
import { drawable, geoId, type ZoneEntry } from '../zone-entries';
import { ZoneLinker } from '../linker';

const LISTS = ['Linked', 'Others'] as const;

/** On a desktop: the map with the chosen zone, the vehicles that are linked to it, and those that can be. */
@Component({
  selector: 'app-rir-geofence-map-selected',
  imports: [MapPanel, DigitsPipe, Icon, NamePipe, Plate, Search, Segment, TextPipe, VirtualList, ZoneMap],
  templateUrl: './rir-geofence-map-selected.component.html',
  styleUrl: './rir-geofence-map-selected.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RirGeofenceMapSelectedComponent {
  private readonly fleet = inject(FleetStore);
  private readonly linker = inject(ZoneLinker);

  readonly selectedGeofenceVinData = input<ZoneEntry>();
  /** The edge of the map at which the card with the vehicles lies. */
  readonly edge = input<Edge>('end');
  /** A vehicle was linked to the zone, or removed from it. */
  readonly geofenceClear = output();

  protected readonly lists = LISTS;
  protected readonly list = signal<(typeof LISTS)[number]>('Linked');
  /** The vehicles as they were when the list was chosen. With live data they would change while the user reads them. */
  private readonly vehicles = computed(() => {
    const members = this.selectedGeofenceVinData()?.members ?? new Set<string>();
    const linked = this.list() === 'Linked';
    this.fleet.state();
    return untracked(() =>
      linked
        ? [...members].flatMap(vin => this.fleet.vehicle(vin) ?? [])
        : this.fleet.list().filter(({ vin }) => !members.has(vin)),
    );
  });
  protected readonly search = signal('');
  protected readonly found = computed(() => searchBare(this.vehicles(), this.search(), 'plateNo'));
  /** The message while the list is empty. */
  protected readonly none = computed(() => {
    if (this.search()) return 'No vehicle found';
    return this.list() === 'Linked' ? 'No vehicles associated' : 'All vehicles are linked';
  });
  protected readonly row = 44;
  protected readonly vinOf = (_: number, { vin }: LiveVehicleRecord) => vin;

  protected readonly zones = computed(() => [this.selectedGeofenceVinData() ?? []].flat().map(drawable));

  protected async assignGeoToVehicle({ vin }: LiveVehicleRecord) {
    const geoIds = [String(this.selectedGeofenceVinData()!.id)];
    const done = 'Your geofence accociated successfully';
    if (await this.linker.change({ vin, geoIds, operation: 'association' }, done, 'Vehicle not added'))
      this.geofenceClear.emit();
  }

  protected async disassociateGeozone({ vin }: LiveVehicleRecord) {
    if (await this.linker.remove(vin, geoId(this.selectedGeofenceVinData()!))) this.geofenceClear.emit();
  }
}
