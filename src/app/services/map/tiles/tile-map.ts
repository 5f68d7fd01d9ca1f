import Collection from 'ol/Collection';
import { createEmpty, extend, type Extent, isEmpty } from 'ol/extent';
import Feature, { type FeatureLike } from 'ol/Feature';
import LineString from 'ol/geom/LineString';
import type Point from 'ol/geom/Point';
import { defaults as interactions } from 'ol/interaction/defaults';
import DragPan from 'ol/interaction/DragPan';
import VectorLayer from 'ol/layer/Vector';
import VectorImageLayer from 'ol/layer/VectorImage';
import OlMap from 'ol/Map';
import { fromLonLat, toLonLat } from 'ol/proj';
import VectorSource from 'ol/source/Vector';
import { shared as iconCache } from 'ol/style/IconImageCache';
import type { StyleLike } from 'ol/style/Style';
import View from 'ol/View';
import type { Position } from '../../../domain/place';
import { LAYER, MARKER_ROOM, type Room } from '../map-adapter';
import { Trail } from '../trail';
import { roads, satellite } from './backdrop';
import { groupLook, lineLook, SHAPE } from './looks';
import { DENSITY, Pictures } from './pictures';
import { SteadyLayer } from './steady-layers';
import { MARK, membersOf, VehicleGroups } from './vehicle-groups';

const NO_ROOM: Room = { top: 0, right: 0, bottom: 0, left: 0 };
/** The size of a marker without a plate, whose tip is on its place. */
const PIN = { width: 32, height: 36 };

iconCache.setSize(200); // less than usual: `Pictures` caches the markers, too

/** A movement's duration: 0 if the user has asked for reduced motion. */
export const motion = (ms: number) => (matchMedia('(prefers-reduced-motion: reduce)').matches ? 0 : ms);

export const toMap = ({ lat, lng }: Position) => fromLonLat([lng, lat]);
export function toPosition(coordinate: number[]): Position {
  const [lng, lat] = toLonLat(coordinate);
  return { lat, lng };
}
export const isPlace = (at: Position | null | undefined): at is Position =>
  Number.isFinite(at?.lat) && Number.isFinite(at?.lng);

/** A layer that OpenLayers draws as one picture. Hidden while it is empty: drawing would take as long. */
function picture(options: { source: VectorSource; zIndex: number; style: StyleLike }) {
  const layer = new VectorImageLayer({ ...options, imageRatio: 1.3, visible: false });
  options.source.on('change', () => layer.setVisible(!options.source.isEmpty()));
  return layer;
}

/**
 * An OpenLayers map for the tracking screens. Its four layers are road tiles, points, shapes and satellite tiles.
 * Single markers and trails move often: they have layers of their own, so that a move redraws only them.
 */
export class TileMap extends OlMap {
  /** Markers that were added one by one. */
  readonly markers = new VectorSource<Feature<Point>>();
  /** Markers that come by the thousand, such as a track's. */
  readonly points: VectorSource;
  readonly vehicles?: VehicleGroups;
  /** In the order in which they were added. */
  readonly shapes = new VectorSource({ features: new Collection<Feature>() });
  readonly trails = new VectorSource();
  /** Finished parts of the trail. */
  readonly ways = new VectorSource();
  readonly trail = new Trail(
    corners => {
      const finished = this.trails.getFeatures();
      this.trails.clear();
      this.ways.addFeatures(finished);
      const line = new LineString(corners.map(toMap));
      this.trails.addFeature(new Feature(line));
      return line;
    },
    (line, corners) => line.setCoordinates(corners.map(toMap)),
  );

  private readonly pictures = new Pictures(() =>
    [this.vehicles, this.points, this.shapes, this.markers].forEach(source => source?.changed()),
  );
  /** While `show` moves the view: starts this movement again. */
  moving?: () => void;
  private begun = false;
  private readonly closed = new AbortController();

  constructor(target: HTMLElement, centre: Position, clustered: boolean, twoFingers = false) {
    // only whole zoom levels: between them, the names on the tiles are blurred
    const steps = { minZoom: 3, constrainResolution: true };
    const view = new View({ center: toMap(centre), zoom: 11, enableRotation: false, ...steps });
    // OpenLayers' default interactions let a finger or the wheel move the map only after a click
    super({
      target,
      view,
      controls: [],
      pixelRatio: DENSITY,
      interactions: interactions({ altShiftDragRotate: false, pinchRotate: false, dragPan: !twoFingers }),
    });
    if (twoFingers) {
      const pan: DragPan = new DragPan({ condition: () => pan.getPointerCount() === 2 });
      this.addInteraction(pan);
    }
    if (clustered) this.vehicles = new VehicleGroups();
    this.points = clustered ? this.markers : new VectorSource();
    this.setLayers([roads(this.closed.signal), ...this.contents(), satellite(this.closed.signal)]);
  }

  protected override disposeInternal() {
    this.closed.abort();
    super.disposeInternal();
  }

  private contents() {
    const marker = (feature: FeatureLike) => this.pictures.look(feature, feature.get('icon'));
    const shape = (feature: FeatureLike) => (feature.get('icon') ? marker(feature) : SHAPE);

    // the order of drawing: groups above single vehicles, larger ones above smaller ones, or "376" would read as "76";
    // and above all the vehicle that the map is about
    const rank = (feature: FeatureLike) => {
      const members = membersOf(feature)!;
      if (members.length > 1) return members.length;
      return members[0].alone ? Number.MAX_SAFE_INTEGER : 0;
    };
    const south = (feature: FeatureLike) => feature.getGeometry()!.getExtent()[1];
    const points = this.vehicles
      ? new SteadyLayer({
          source: this.vehicles,
          zIndex: 3,
          style: this.look,
          renderOrder: (a, b) => rank(a) - rank(b) || south(b) - south(a),
        })
      : picture({ source: this.points, zIndex: 3, style: marker });
    const live = { updateWhileAnimating: true }; // or these would stand still while the view moves
    const shapes = new VectorLayer({ source: this.shapes, zIndex: 2, style: shape });
    const trails = new VectorLayer({ source: this.trails, zIndex: 2, style: lineLook('black'), ...live });
    const ways = picture({ source: this.ways, zIndex: 2, style: lineLook('black') });
    const markers = new VectorLayer({ source: this.markers, zIndex: 3, style: marker, ...live });
    for (const layer of [ways, trails, markers]) layer.setMap(this);
    this.on('precompose', () => this.pictures.sweep());
    return [points, shapes];
  }

  /** How a vehicle looks, or a group of them. */
  private readonly look = (feature: FeatureLike) => {
    const members = membersOf(feature)!;
    const [first] = members;
    return members.length > 1 ? groupLook(members.length) : this.pictures.look(first, first.img, first.alone);
  };

  /** Whether the whole picture of a marker at this place is in view. */
  shows([x, y]: number[]) {
    const view = this.getView();
    const [left, bottom, right, top] = view.calculateExtent();
    const resolution = view.getResolution()!;
    const side = PIN.width / 2;
    return Math.min(x - left, right - x) >= side * resolution && y >= bottom && top - y >= PIN.height * resolution;
  }

  /** Everything on a layer. */
  extentOf(layer: number): Extent {
    const sources =
      layer === LAYER.shapes ? [this.shapes, this.ways, this.trails] : [this.vehicles ?? this.points, this.markers];
    const all = createEmpty();
    for (const source of sources) if (!source.isEmpty()) extend(all, source.getExtent()!);
    return all;
  }

  /**
   * Shows the fleet. If a few distant vehicles would make the map so small that the others become one heap, it zooms in
   * on the others, and shows as many of the distant ones as still find room.
   */
  showFleet(duration: number, maxZoom: number) {
    const vehicles = this.vehicles!;
    const all = vehicles.getExtent();
    const finest = this.getView().getResolutionForZoom(maxZoom);
    const most = vehicles.extentOfMost();
    // without the distant ones the map would be no larger
    if (Math.max(this.step(most, MARKER_ROOM), finest) >= this.step(all, MARKER_ROOM))
      return this.show(all, duration, maxZoom);
    const near = Math.max(this.step(most, MARK), finest);
    const [width, height] = this.free();
    const whole = vehicles.extentOfWhole(width, height, near);
    this.show(whole, duration, maxZoom, NO_ROOM, () => this.showFleet(duration, maxZoom));
  }

  /** The resolution at which an extent fits into the view with this room around it. */
  private step(extent: Extent, room: Room) {
    const view = this.getView();
    const [top, right, bottom, left] = this.padding(room);
    const [width, height] = this.free();
    return view.getConstrainedResolution(
      view.getResolutionForExtent(extent, [width - left - right, height - top - bottom]),
      1,
    )!;
  }

  /** The size of the map without what lies under panels. */
  private free() {
    const [width, height] = this.getSize() ?? [0, 0];
    const [top, right, bottom, left] = this.getView().padding ?? [0, 0, 0, 0];
    return [width - left - right, height - top - bottom];
  }

  /** The room to leave at the edges: on a small map, a quarter of its size at most. */
  private padding({ top, right, bottom, left }: Room) {
    const [width, height] = this.free();
    return [
      Math.min(top, height / 4),
      Math.min(right, width / 4),
      Math.min(bottom, height / 4),
      Math.min(left, width / 4),
    ];
  }

  /** Moves the view to show an extent. If the map has no size yet, this happens as soon as it has one. */
  show(
    extent: Extent,
    duration: number,
    maxZoom?: number,
    room: Room = MARKER_ROOM,
    again = () => this.show(extent, duration, maxZoom, room),
  ) {
    if (!this.getSize()?.every(Boolean)) {
      this.once('change:size', again);
      return;
    }
    if (isEmpty(extent)) return;
    const view = this.getView();
    view.cancelAnimations();
    this.moving = again;
    const callback = () => {
      if (this.moving === again) this.moving = undefined;
      this.begun = true;
    };
    const options = { maxZoom, padding: this.padding(room) };
    const time = this.begun ? motion(duration) : 0; // the first view appears without a movement
    const moves = time && this.drawAhead(() => view.fit(extent, options));
    view.fit(extent, { ...options, duration: moves ? time : 0, callback });
    if (!moves) this.prepare();
  }

  /** Makes groups and pictures before the next frame, which would take too long with thousands of vehicles. */
  private prepare() {
    const { vehicles } = this;
    const extent = this.getView().calculateExtent();
    const resolution = this.getView().getResolution()!;
    vehicles?.loadFeatures(extent, resolution);
    vehicles?.getFeaturesInExtent(extent).forEach(feature => this.look(feature));
  }

  /**
   * Draws the map at the movement's end before it begins: OpenLayers draws no new pictures while the view moves.
   * Returns whether the view moves at all.
   */
  private drawAhead(arrive: () => void): boolean {
    const view = this.getView();
    const centre = view.getCenter()!;
    const resolution = view.getResolution()!;
    arrive();
    const [x, y] = view.getCenter()!;
    const moves = resolution !== view.getResolution() || Math.hypot(x - centre[0], y - centre[1]) > resolution;
    if (moves) this.renderSync();
    view.setCenter(centre);
    view.setResolution(resolution);
    return moves;
  }
}
