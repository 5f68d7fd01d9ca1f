/*
 * Carries out the map operations on OpenLayers sources and the view, after turning positions into
 * map coordinates. Callers pass the map each time, but the pen, the circle and the zones drawn
 * last are kept here, so one instance serves one map. `loadMap` comes first; later calls such as
 * `setCircleRadius` and `setZoneType` change what earlier ones left, and do nothing if there is
 * none.
 */
import { boundingExtent } from 'ol/extent';
import type Feature from 'ol/Feature';
import Circle from 'ol/geom/Circle';
import type Point from 'ol/geom/Point';
import type { Position } from '../../domain/place';
import { circleText, type ZoneShape } from '../../domain/zones';
import { AuthMapService, FIT_ZOOM, LAYER } from './map-adapter';
import type {
  ClusterMarkerData,
  DrawingStep,
  Insets,
  MapAdapter,
  MapClick,
  PointLike,
  TrackMarker,
} from './map-adapter';
import { listen, onVehicles } from './tiles/clicks';
import { circle, GREEN, line, marker, onMap, put, RED, trackFeatures, zoneFeatures } from './tiles/features';
import { areaLook } from './tiles/looks';
import { panToMarker, showPopup } from './tiles/popup';
import { isPlace, motion, TileMap, toMap, toPosition } from './tiles/tile-map';
import { lastShape, sketched, ZonePen } from './tiles/zone-pen';

const FIT_MS = 2000;
const ZOOM_MS = 250;
/** Adding markers with these ids does not move the view. */
const QUIET = ['addGeoZone', 'livetrack'];

/** Draws on raster tiles. */
export class OpenlayerMapService extends AuthMapService implements MapAdapter<TileMap> {
  readonly engine = 'tiles';
  /**
   * Kept for `circleGeoZone`, which is given no map.
   */
  private map?: TileMap;
  private pen?: ZonePen;
  private circle?: { centre: Position; feature: Feature };
  private zones: Feature[] = [];

  loadMap(
    element: HTMLElement,
    centre: Position,
    clustered: boolean,
    onVehicle: ((vehicle: ClusterMarkerData) => void) | false,
    twoFingers: boolean,
  ) {
    const map = new TileMap(element, centre, clustered, twoFingers);
    if (onVehicle) onVehicles(map, onVehicle);
    // A pen is tied to the map it was made with; `setToPolygon` would otherwise go on using the
    // old one.
    this.pen = undefined;
    return (this.map = map);
  }

  setCenter(map: TileMap, at: Position | null | undefined) {
    if (isPlace(at)) map.getView().setCenter(toMap(at));
  }

  addMarker(map: TileMap, at: Position, id: string | null, icon: string) {
    if (!isPlace(at)) return;
    // Without an id a marker is simply added, so repeated calls pile up; with one, it replaces its
    // predecessor.
    if (id === null) map.markers.addFeature(marker(at, icon));
    else put(map.markers, id, marker(at, icon));
    if (!QUIET.includes(id ?? '')) this.setCenter(map, at);
  }

  addMarkerWithInfoWindow(map: TileMap, at: Position, content: unknown, icon: string) {
    this.addTrackMarkers(map, [{ at, content, icon }]);
  }

  addTrackMarkers(map: TileMap, markers: readonly TrackMarker[]) {
    map.points.addFeatures(trackFeatures(markers.filter(({ at }) => isPlace(at))));
  }

  removeMarkersById(map: TileMap, id: string) {
    const old = map.markers.getFeatureById(id) as Feature<Point> | null;
    if (old) map.markers.removeFeature(old);
  }

  moveMarker(
    map: TileMap,
    id: string,
    lng: number,
    lat: number,
    icon: string,
    _content: unknown,
    trail: readonly Position[],
  ) {
    const moving = map?.markers.getFeatureById(id) as Feature<Point> | null;
    // Only a marker that was added before can move: an unknown id draws no trail either.
    if (!moving || !isPlace({ lat, lng })) return;
    const place = toMap({ lat, lng });
    // Set silently, because the new coordinates on the next line announce the change anyway, and
    // one redraw is enough.
    moving.set('icon', icon, true);
    moving.getGeometry()!.setCoordinates(place);
    if (!map.shows(place)) map.getView().setCenter(place);
    map.trail.add(trail);
  }

  addClusteringMarkers(
    map: TileMap,
    at: Position | readonly Position[],
    vehicle: ClusterMarkerData | readonly ClusterMarkerData[],
  ) {
    const vehicles = [vehicle].flat() as ClusterMarkerData[];
    // Places and vehicles are paired by index, so an invalid place is skipped inside the loop;
    // filtering first would shift the pairs.
    ([at].flat() as Position[]).forEach((place, i) => {
      if (isPlace(place)) map.vehicles?.add(place, vehicles[i]);
    });
  }

  updateVehicles(map: TileMap, vehicles: readonly ClusterMarkerData[]) {
    map.vehicles?.replace(vehicles.filter(isPlace));
  }

  clearClusteringMarkers(map: TileMap, layers: readonly number[]) {
    if (layers.includes(LAYER.points)) map.vehicles?.clear();
  }

  fitBoundsForCluster(map: TileMap) {
    if (map.vehicles && !map.vehicles.isEmpty()) map.showFleet(FIT_MS, FIT_ZOOM);
  }

  clearLayers(map: TileMap, layers: readonly number[]) {
    // `clear(true)` skips the removal event for each feature, which matters with many markers.
    if (layers.includes(LAYER.points)) [map.markers, map.points].forEach(source => source.clear(true));
    if (!layers.includes(LAYER.shapes)) return;
    map.getView().cancelAnimations(); // or OpenLayers shows the old shapes until the movement ends
    [map.shapes, map.ways, map.trails].forEach(source => source.clear());
    map.trail.forget();
  }

  fitBounds(map: TileMap, what: number | readonly Position[]) {
    // A number means a layer, whose whole extent is shown; a list is reduced to its valid places
    // first.
    const extent = typeof what === 'number' ? map.extentOf(what) : boundingExtent(what.filter(isPlace).map(toMap));
    map.show(extent, FIT_MS, FIT_ZOOM);
  }

  createLine(map: TileMap, points: readonly Position[]) {
    this.createLine_stop(map, points, 'black');
  }

  createLine_stop(map: TileMap, points: readonly Position[], color: string) {
    map.shapes.addFeature(line(points, color));
  }

  setRoadLineString(map: TileMap, points: readonly PointLike[]) {
    const numbers = points.map(({ latitude, longitude }) => ({ lat: Number(latitude), lng: Number(longitude) }));
    this.createLine_stop(map, numbers, 'green');
    this.fitBounds(map, LAYER.shapes);
  }

  createCircle(map: TileMap, centre: Position, radius: number, zoneType: string) {
    // Ends a drawing in progress, so that the pen and the circle are not both at work.
    this.polyLineClear();
    const feature = circle(centre, radius, zoneType === 'Preferred' || zoneType === 'Prefered' ? GREEN : RED);
    // The id holds the centre: a circle at the same centre replaces the earlier one, one elsewhere
    // is added beside it.
    put(map.shapes, `circleZone${JSON.stringify(centre)}`, feature);
    this.circle = { centre, feature };
  }

  setCircleRadius(radius: number) {
    const shape = this.circle?.feature.getGeometry() as Circle | undefined;
    // Without a circle the optional call also skips its arguments, so `this.circle!` is never read
    // then.
    shape?.setRadius(onMap(radius, this.circle!.centre));
  }

  circleGeoZone() {
    const shapes = this.map?.shapes.getFeatures().map(feature => feature.getGeometry());
    const first = shapes?.find(shape => shape instanceof Circle);
    if (!first) return '';
    const [x, y] = first.getCenter();
    // Describes the circle by its centre and the point on its eastern edge: centre 100, 50 with
    // radius 20 gives 100, 50 and 120, 50 in map units.
    return circleText(toPosition([x, y]), toPosition([x + first.getRadius(), y]));
  }

  setToPolygon(
    map: TileMap,
    shape: 'Polygon' | 'LineString',
    zoneType: string,
    changed?: (finished: boolean) => void,
    told?: (step: DrawingStep) => void,
  ) {
    this.pen ??= new ZonePen(map);
    this.pen.draw(shape, zoneType === 'Restricted' ? RED : GREEN, changed, told);
  }

  setZoneType(_map: TileMap, zoneType: string) {
    const color = zoneType === 'Restricted' ? RED : GREEN;
    this.circle?.feature.setStyle(areaLook(color));
    this.pen?.colour(color);
  }

  polyLineClear() {
    this.pen?.stop();
  }

  getPolygonCoordinates(map: TileMap) {
    // A closed ring ends with its first corner again, so the last entry is dropped: a triangle's
    // four entries become three.
    return lastShape(map, this.pen?.sketch).slice(0, -1);
  }

  getRoadFromCoordinate(map: TileMap) {
    return lastShape(map, this.pen?.sketch);
  }

  getSketch() {
    return sketched(this.pen?.sketch);
  }

  showZones(map: TileMap, zones: readonly ZoneShape[]) {
    // Removes only the zones of the last call, since lines and circles share this source.
    for (const old of this.zones) map.shapes.removeFeature(old);
    this.zones = zones.flatMap(zoneFeatures);
    map.shapes.addFeatures(this.zones);
  }

  showPopup(map: TileMap, content: HTMLElement, at: Position | null) {
    showPopup(map, content, at);
  }

  reveal(map: TileMap, at: Position) {
    panToMarker(map, at);
  }

  listen(map: TileMap, clicked: (click: MapClick) => void) {
    return listen(map, clicked);
  }

  /** The library hears it as a mouse, so whatever is being drawn or chosen takes it for a tap. */
  tapMiddle(map: TileMap) {
    const ground = map.getViewport()!;
    const { left, top } = ground.getBoundingClientRect();
    // The pixel counts from the viewport's corner, but events need window coordinates: a viewport
    // at 10, 50 and a pixel 200, 300 give 210, 350.
    const [x, y] = map.getPixelFromCoordinate(map.getView().getCenter()!);
    const at = { clientX: left + x, clientY: top + y, pointerId: 1, isPrimary: true, bubbles: true };
    // OpenLayers makes a click of a press and a release at the same spot; the move before them
    // brings a sketch's loose point there.
    for (const type of ['pointermove', 'pointerdown', 'pointerup']) ground.dispatchEvent(new PointerEvent(type, at));
  }

  zoom(map: TileMap, by: number) {
    const view = map.getView();
    view.cancelAnimations();
    // Rounding ends on a whole zoom level: from 12.4, one step in leads to 13 and one step out to
    // 11.
    view.animate({ zoom: Math.round(view.getZoom()! + by), duration: motion(ZOOM_MS) });
  }

  showSatellite(map: TileMap, on: boolean) {
    // The two backgrounds are switched in opposite directions, so one of them is always visible.
    map.getLayers().item(LAYER.road).setVisible(!on);
    map.getLayers().item(LAYER.satellite).setVisible(on);
  }

  setInsets(map: TileMap, { top = 0, right = 0, bottom = 0, left = 0 }: Insets, keepsMiddle: boolean) {
    const view = map.getView();
    const padding = [top, right, bottom, left];
    // Arrays are compared by their text, as two equal ones are still different objects. Returning
    // here leaves a running movement alone.
    if (String(padding) === String(view.padding)) return;
    // The movement and the centre must be read before the padding is set, because that stops the
    // one and shifts the other.
    const { moving } = map;
    const centre = view.getCenter();
    view.padding = padding; // stops a movement of the view, so it is started again below
    // Setting the padding leaves the picture where it is; this moves the old centre into the
    // middle of the newly uncovered area.
    if (keepsMiddle) view.setCenter(centre);
    moving?.();
  }

  close(map: TileMap) {
    map.dispose();
  }
}
