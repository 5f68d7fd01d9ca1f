import { containsXY, createEmpty, extend, type Extent, extendXY, getHeight, getWidth } from 'ol/extent';
import Feature from 'ol/Feature';
import Point from 'ol/geom/Point';
import VectorSource from 'ol/source/Vector';
import { fromEPSG4326 } from 'ol/proj/epsg3857';
import type { Position } from '../../../domain/place';
import { declutter, nearestFirst, gather, type Group, withoutFarthest } from '../grouping';
import { type ClusterMarkerData, type Room, vehicleId } from '../map-adapter';

const REACH_PX = 40;
/** How far a vehicle's pin with its plate, and a group's disc, reach around their place. */
const PLATE: Room = { top: 56, right: 56, bottom: 6, left: 40 };
export const MARK: Room = { top: 16, right: 16, bottom: 16, left: 16 };
/** Metres in a pixel. On a finer map the user looks at streets: plates may overlap there. */
const STREETS = 5;

const times = ({ top, right, bottom, left }: Room, factor: number): Room => ({
  top: top * factor,
  right: right * factor,
  bottom: bottom * factor,
  left: left * factor,
});

class Vehicle {
  x = 0;
  y = 0;
  id?: string;
  alone = false;
  private picture?: string;

  constructor(
    private at: Position,
    private record: ClusterMarkerData,
  ) {
    this.move(at);
    this.take(record);
  }

  private move(at: Position) {
    this.at = at;
    [this.x, this.y] = fromEPSG4326([at.lng, at.lat]);
  }

  private take(record: ClusterMarkerData) {
    this.record = record;
    this.picture = undefined;
    this.id = vehicleId(record);
    this.alone = !!record.alone;
  }

  get data() {
    return this.record;
  }

  /** Takes a newer record. Returns whether the groups have to be made again. */
  update(record: ClusterMarkerData): boolean {
    if (record === this.record) return false;
    const before = this.alone;
    this.take(record);
    const { lat, lng } = record;
    const moved = lat !== this.at.lat || lng !== this.at.lng;
    if (moved) this.move({ lat, lng });
    return moved || this.alone !== before;
  }

  /** The map reads it for every frame, but the picture is made once for each record. */
  get img() {
    return (this.picture ??= this.record.img);
  }
}
type Vehicles = Group<Vehicle> & { feature?: Feature<Point> };

/**
 * The vehicles of a map, grouped while they stand within 40 pixels of each other.
 * OpenLayers' own `Cluster` makes and indexes a feature for every group at each change, which takes too long with
 * thousands of vehicles. Here only groups in view become features.
 */
export class VehicleGroups extends VectorSource<Feature<Point>> {
  private vehicles: Vehicle[] = [];
  private groups: Vehicles[] = [];
  /** The resolution for which the groups were made; undefined if they have to be made again. */
  private grouped?: number;
  private extent?: Extent;
  private extentMost?: Extent;

  add(at: Position, data: ClusterMarkerData) {
    this.vehicles.push(new Vehicle(at, data));
    this.regroup();
  }

  /** Shows exactly these vehicles. Groups are made again only if one has moved, come or gone. */
  replace(list: readonly ClusterMarkerData[]) {
    const before = this.vehicles;
    let places: Map<string | undefined, Vehicle> | undefined;
    // quick if most have the same place in the list as before
    const held = (id: string, i: number) =>
      before[i]?.id === id ? before[i] : (places ??= new Map(before.map(each => [each.id, each]))).get(id);
    let moved = list.length !== before.length;
    this.vehicles = list.map((data, i) => {
      const id = vehicleId(data);
      const old = id === undefined ? undefined : held(id, i);
      if (!old) {
        moved = true;
        return new Vehicle(data, data);
      }
      if (old.update(data)) moved = true;
      return old;
    });
    if (moved) this.regroup();
    else this.changed();
  }

  override clear() {
    this.vehicles = [];
    this.regroup();
  }

  private regroup() {
    this.grouped = undefined;
    this.extent = this.extentMost = undefined;
    this.changed();
  }

  /** The group nearest to a place, however far away. */
  nearest([x, y]: number[]): readonly Vehicle[] | undefined {
    const distance = (group: Vehicles) => (group.x - x) ** 2 + (group.y - y) ** 2;
    let found: Vehicles | undefined;
    for (const group of this.groups) if (!found || distance(group) < distance(found)) found = group;
    return found?.members;
  }

  /** OpenLayers calls this before it draws. */
  override loadFeatures(_extent: Extent, resolution: number) {
    if (resolution === this.grouped) return;
    const together = this.vehicles.filter(({ alone }) => !alone);
    this.groups = gather(together, REACH_PX * resolution);
    if (resolution > STREETS) this.groups = declutter(this.groups, times(PLATE, resolution), times(MARK, resolution));
    const apart = this.vehicles.filter(({ alone }) => alone);
    this.groups.push(...apart.map(vehicle => ({ x: vehicle.x, y: vehicle.y, members: [vehicle] })));
    this.grouped = resolution;
  }

  override getFeaturesInExtent(extent: Extent) {
    return this.groups.filter(group => containsXY(extent, group.x, group.y)).map(featureOf);
  }

  override getExtent() {
    return (this.extent ??= extentOf(this.vehicles));
  }

  /** The extent without the few most distant vehicles. */
  extentOfMost() {
    return (this.extentMost ??= extentOf(withoutFarthest(this.vehicles)));
  }

  /** As many pictures as a window of this size can show whole, from the middle of the fleet outwards. */
  extentOfWhole(width: number, height: number, resolution: number): Extent {
    this.loadFeatures([], resolution);
    let shown = createEmpty();
    for (const { x, y, members } of nearestFirst(this.groups, this.vehicles)) {
      const { top, right, bottom, left } = times(members.length > 1 ? MARK : PLATE, resolution);
      const wider = extend([...shown], [x - left, y - bottom, x + right, y + top]);
      if (getWidth(wider) <= width * resolution && getHeight(wider) <= height * resolution) shown = wider;
    }
    return shown;
  }
  override isEmpty() {
    return !this.vehicles.length;
  }
}

function extentOf(vehicles: readonly Vehicle[]): Extent {
  const extent = createEmpty();
  for (const { x, y } of vehicles) extendXY(extent, x, y);
  return extent;
}

const featureOf = (group: Vehicles) =>
  (group.feature ??= new Feature({ geometry: new Point([group.x, group.y]), members: group.members }));

/** The vehicles behind a feature of the map, if it is a group. */
export const membersOf = (feature: { get(name: string): unknown }) =>
  feature.get('members') as readonly Vehicle[] | undefined;
