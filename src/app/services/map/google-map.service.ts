/*
 * Draws markers, vehicles, lines, circles, zones and popups on a Google map. A page makes the map
 * with `loadMap` and hands it to the later calls, while the service keeps the drawn objects, since
 * it needs them to move or remove anything. Single markers, shapes, zones and vehicle clusters are
 * kept apart, so each kind can be cleared without the others. The insets from `setInsets` tell how
 * much of the map is covered by panels, and centring, fitting and revealing all reckon with them.
 */
import type { Position } from '../../domain/place';
import { circleText, eastOf, type ZoneShape } from '../../domain/zones';
import type { Texts } from '../texts';
import { iconOf } from './google/icon';
import { infoWindowContent, vehicleText } from './google/info-window';
import { VehicleClusters } from './google/vehicle-clusters';
import { AuthMapService, FIT_ZOOM, LAYER, MARKER_ROOM, ZONE_PIN } from './map-adapter';
import type { ClusterMarkerData, Insets, MapAdapter, MapClick, TrackMarker } from './map-adapter';
import { Trail } from './trail';

/**
 * As a type, this hides JavaScript's own `Map` in this module.
 */
type Map = google.maps.Map;
type Drawn = google.maps.Polyline | google.maps.Circle | google.maps.Marker;

const RED = '#FF0000';
/** Degrees of longitude in a pixel at `FIT_ZOOM`. */
const DEGREES = 360 / (256 * 2 ** FIT_ZOOM);
/**
 * Only takes the objects off the map. The caller has to empty or replace the list that held them.
 */
const takeOff = (drawn: readonly Drawn[]) => drawn.forEach(each => each.setMap(null));

const polyline = (map: Map, line: readonly Position[], strokeColor: string) =>
  new google.maps.Polyline({ map, path: [...line], geodesic: true, strokeColor, strokeOpacity: 1, strokeWeight: 2 });

function circle(map: Map, center: Position, radius: number) {
  const stroke = { strokeColor: RED, strokeOpacity: 0.8, strokeWeight: 2 };
  return new google.maps.Circle({ map, center, radius, ...stroke, fillColor: RED, fillOpacity: 0.35 });
}

/** Draws on Google Maps, whose script must have loaded before a map is made. */
export class GoogleMapService extends AuthMapService implements MapAdapter<Map> {
  readonly engine = 'google';
  /**
   * Vehicles are not in here: `VehicleClusters` looks after their markers, so clearing the points
   * leaves them alone.
   */
  private markers: google.maps.Marker[] = [];
  private last?: google.maps.Marker;
  /** What the last marker was given to show while it moves. */
  private picture?: string;
  private shapes: Drawn[] = [];
  private zones: Drawn[] = [];
  /**
   * The circle created last, which is also among the shapes. Kept separately so that its radius
   * can be changed and read.
   */
  private circle?: google.maps.Circle;
  private clusters?: VehicleClusters;
  private trail?: Trail<google.maps.Polyline>;
  private popup?: google.maps.InfoWindow;
  private insets: Required<Insets> = { top: 0, right: 0, bottom: 0, left: 0 };
  /**
   * One window for each marker, used again at the next click. The weak keys let a window go
   * together with its marker.
   */
  private readonly windows = new WeakMap<google.maps.Marker, google.maps.InfoWindow>();
  /**
   * A click on a marker does not come through the map's own click listener, so `listen` also
   * registers its callback here for markers.
   */
  private readonly listeners = new Set<(click: MapClick) => void>();

  constructor(private readonly texts: Pick<Texts, 't' | 'splitNameArabic'>) {
    super();
  }

  loadMap(element: HTMLElement, center: Position, _clustered?: boolean, _onVehicle?: unknown, twoFingers?: boolean) {
    const gestureHandling = twoFingers ? 'cooperative' : 'auto';
    // without Google's own buttons: panels would cover them, and the page has buttons for all maps
    return new google.maps.Map(element, { zoom: 15, center, disableDefaultUI: true, gestureHandling });
  }

  /**
   * Puts the position in the middle of the part that no panel covers. With 400 pixels covered at
   * the bottom, the map is panned by 200 downwards, so the place ends up 200 above the true
   * middle.
   */
  setCenter(map: Map, at: Position | null | undefined) {
    if (!at) return;
    map.setCenter(at);
    const { top, right, bottom, left } = this.insets;
    if (top !== bottom || right !== left) map.panBy((right - left) / 2, (bottom - top) / 2);
  }

  /**
   * The id becomes the marker's title, by which `removeMarkersById` finds it again.
   */
  addMarker(map: Map, at: Position, id: string | null, icon: string) {
    this.remember(new google.maps.Marker({ map, position: at, title: id ?? undefined, icon: iconOf(icon) }));
    this.setCenter(map, at);
  }

  addMarkerWithInfoWindow(map: Map, at: Position, content: unknown, icon: string) {
    const marker = this.remember(new google.maps.Marker({ map, position: at, icon: iconOf(icon) }));
    marker.addListener('click', () => {
      // Text opens in a window here; other content is passed to the listeners, and the page
      // decides what to show.
      if (typeof content === 'string') this.open(map, marker, infoWindowContent([content]));
      else this.listeners.forEach(tell => tell({ at, marker: content }));
    });
  }

  addTrackMarkers(map: Map, markers: readonly TrackMarker[]) {
    for (const { at, content, icon } of markers) this.addMarkerWithInfoWindow(map, at, content, icon);
  }

  private remember(marker: google.maps.Marker) {
    this.markers.push(marker);
    // The picture belonged to the marker before. Without the reset, `moveMarker` could take the
    // new marker's icon for already set.
    this.picture = undefined;
    return (this.last = marker);
  }

  /** Opens a marker's info window. */
  private open(map: Map, anchor: google.maps.Marker, content: HTMLElement) {
    const window = this.windows.get(anchor) ?? new google.maps.InfoWindow();
    this.windows.set(anchor, window);
    window.setContent(content);
    window.open({ map, anchor });
  }

  removeMarkersById(_map: Map, id: string) {
    const named = this.markers.filter(marker => marker.getTitle() === id);
    takeOff(named);
    this.markers = this.markers.filter(marker => !named.includes(marker));
  }

  /**
   * Moves the marker added last, whatever the id, and does nothing if there was none. Note the
   * order of the numbers: longitude comes before latitude.
   */
  moveMarker(
    map: Map,
    _id: string,
    lng: number,
    lat: number,
    icon: string,
    _content: unknown,
    line: readonly Position[],
  ) {
    if (!this.last) return;
    this.last.setPosition({ lat, lng });
    // Sets the icon only when the picture changes, not at every step of a movement.
    if (icon !== this.picture) {
      this.picture = icon;
      this.last.setIcon(iconOf(icon));
    }
    this.trail ??= new Trail(
      corners => {
        const trail = polyline(map, corners, 'black');
        // Being one of the shapes, the trail's line goes when that layer is cleared.
        this.shapes.push(trail);
        return trail;
      },
      (trail, corners) => trail.setPath(corners),
    );
    this.trail.add(line);
  }

  addClusteringMarkers(
    map: Map,
    at: Position | readonly Position[],
    vehicle: ClusterMarkerData | readonly ClusterMarkerData[],
  ) {
    this.clusters ??= new VehicleClusters(map, ({ data }, marker) => {
      this.open(map, marker, typeof data === 'object' ? vehicleText(data, this.texts) : infoWindowContent([data]));
    });
    // Accepts one vehicle or many: wrapping and flattening turns both into a list. Places and
    // vehicles must come in the same order.
    this.clusters.replace([at].flat() as Position[], [vehicle].flat() as ClusterMarkerData[]);
  }

  updateVehicles(map: Map, vehicles: readonly ClusterMarkerData[]) {
    const places = vehicles.map(({ lat, lng }) => ({ lat, lng })); // Google Maps refuses objects with further fields
    this.addClusteringMarkers(map, places, vehicles);
  }

  clearClusteringMarkers() {
    // Empties the clusters but keeps the object for the next vehicles.
    this.clusters?.replace([], []);
  }

  fitBoundsForCluster(map: Map) {
    this.fitBounds(map, this.clusters?.places ?? []);
  }

  clearLayers(_map: Map, layers: readonly number[]) {
    // `splice(0)` empties the list and returns what was in it, so the markers are taken off and
    // forgotten in one step.
    if (layers.includes(LAYER.points)) takeOff(this.markers.splice(0));
    if (!layers.includes(LAYER.shapes)) return;
    takeOff(this.shapes.splice(0));
    takeOff(this.zones.splice(0));
    // The trail's line has just gone with the shapes, so the trail must not go on extending it.
    this.trail?.forget();
  }

  fitBounds(map: Map, what: number | readonly Position[]) {
    // A number names a layer, which has no positions to fit here. An empty list would give bounds
    // without a usable centre.
    if (typeof what === 'number' || !what.length) return;
    const bounds = new google.maps.LatLngBounds();
    for (const { lat, lng } of what) bounds.extend({ lat, lng });
    const padding = this.padding();
    // The width left between the panels and the room for markers. Bounds are widened by 0.4 of it
    // to either side: 400 free pixels give 320, about 0.0069 degrees. Bounds that are wider
    // already stay as they are.
    const width = map.getDiv().clientWidth - padding.left - padding.right;
    // Read before the bounds are widened, so that both added points lie equally far from the
    // middle.
    const { lat, lng } = bounds.getCenter().toJSON();
    // widens the bounds to the view at `FIT_ZOOM`: for a single place, Google Maps would zoom in as far as it can
    if (width > 0) for (const side of [-0.4, 0.4]) bounds.extend({ lat, lng: lng + side * width * DEGREES });
    map.fitBounds(bounds, padding);
  }

  createLine(map: Map, line: readonly Position[]) {
    this.createLine_stop(map, line, 'black');
  }

  createLine_stop(map: Map, line: readonly Position[], color: string) {
    this.shapes.push(polyline(map, line, color));
  }

  createCircle(map: Map, centre: Position, radius: number) {
    this.circle = circle(map, centre, radius);
    this.shapes.push(this.circle);
    this.setCenter(map, centre);
  }

  setCircleRadius(radius: number) {
    this.circle?.setRadius(radius);
  }

  /**
   * Describes the current circle as text, from its centre and the point that `eastOf` gives for
   * its radius. Empty if no circle was created.
   */
  circleGeoZone() {
    const centre = this.circle?.getCenter()?.toJSON();
    return centre ? circleText(centre, eastOf(centre, this.circle!.getRadius())) : '';
  }

  /** Saved zones show on this map too; drawing new ones is the tile map's business. */
  showZones(map: Map, zones: readonly ZoneShape[]) {
    // The list need not be emptied, as it is replaced right after.
    takeOff(this.zones);
    const pin = (position: Position) => new google.maps.Marker({ map, position, icon: ZONE_PIN });
    this.zones = zones.flatMap((zone): Drawn[] => {
      if (zone.kind === 'line') return [polyline(map, zone.points, 'green')];
      if (zone.kind === 'point') return [pin(zone.at)];
      // The pin marks a circle that would be too small to see when zoomed out.
      return [circle(map, zone.centre, zone.radius), pin(zone.centre)];
    });
  }

  zoom(map: Map, by: number) {
    map.setZoom(map.getZoom()! + by);
  }

  showSatellite(map: Map, on: boolean) {
    map.setMapTypeId(on ? 'hybrid' : 'roadmap');
  }

  /**
   * This and the methods down to `getSketch` do nothing on this map, so a page can call them
   * without asking which map it has.
   */
  setRoadLineString() {}
  tapMiddle() {}
  setToPolygon() {}
  setZoneType() {}
  polyLineClear() {}
  getPolygonCoordinates() {
    return undefined;
  }
  getRoadFromCoordinate() {
    return undefined;
  }
  getSketch() {
    return undefined;
  }

  /** Google's info windows pan themselves into view. */
  showPopup(map: Map, content: HTMLElement, at: Position | null) {
    // At most one popup is open: each call closes the one before, and a call without a position
    // does only that.
    this.popup?.close();
    this.popup = undefined;
    if (!at) return;
    this.popup = new google.maps.InfoWindow({ content, position: at, headerDisabled: true });
    this.popup.open({ map });
  }

  reveal(map: Map, at: Position) {
    const bounds = map.getBounds()?.toJSON();
    // Google Maps knows no bounds until the map has been laid out.
    if (!bounds) return;
    const { north, east, south, west } = bounds;
    const { clientWidth, clientHeight } = map.getDiv();
    const { top, right, bottom, left } = this.padding();
    // Turns the position into pixels from the top left corner. In a view from latitude 24 to 25
    // that is 1000 pixels high, 24.6 gives 400. A position within the padding counts as out of
    // view, and only then does the map move.
    const x = ((at.lng - west) / (east - west)) * clientWidth;
    const y = ((north - at.lat) / (north - south)) * clientHeight;
    if (x < left || x > clientWidth - right || y < top || y > clientHeight - bottom) this.setCenter(map, at);
  }

  /**
   * Reports clicks on the map and on markers whose content is not text. The returned function ends
   * both, so the caller must keep it and call it when done.
   */
  listen(map: Map, clicked: (click: MapClick) => void) {
    this.listeners.add(clicked);
    const key = map.addListener('click', ({ latLng }: google.maps.MapMouseEvent) => {
      if (latLng) clicked({ at: latLng.toJSON() });
    });
    return () => {
      this.listeners.delete(clicked);
      key.remove();
    };
  }

  setInsets(map: Map, { top = 0, right = 0, bottom = 0, left = 0 }: Insets, keepsMiddle: boolean) {
    const old = this.insets;
    // Keeps the place that was in the middle of the free part there when the panels change. If the
    // bottom inset grows from 0 to 400, the free middle rises by 200 pixels, and panning by 200
    // lifts the map along with it.
    if (keepsMiddle) map.panBy((old.left - old.right - left + right) / 2, (old.top - old.bottom - top + bottom) / 2);
    this.insets = { top, right, bottom, left };
  }

  /** The room that a fit leaves at the edges, so that whole markers are in view. */
  private padding(): Required<Insets> {
    const { top, right, bottom, left } = this.insets;
    const room = MARKER_ROOM;
    return {
      top: top + room.top,
      right: right + room.right,
      bottom: bottom + room.bottom,
      left: left + room.left,
    };
  }

  close(map: Map) {
    // Removes every listener on the map itself, those of `listen` included; listeners on markers
    // are not affected.
    google.maps.event.clearInstanceListeners(map);
  }
}
