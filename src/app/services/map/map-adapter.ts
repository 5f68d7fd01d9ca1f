import { Injectable } from '@angular/core';
import type OlMap from 'ol/Map';
import type { Position } from '../../domain/place';
import type { ZoneShape } from '../../domain/zones';
import type { LiveVehicleRecord } from '../../interfaces/live';

/** The engine's own map: what `loadMap` returns and every other operation takes. */
export type MapHandle = OlMap | google.maps.Map;

/** The places of the tile map's layers in its list. Points are drawn above shapes. */
export const LAYER = { road: 0, points: 1, shapes: 2, satellite: 3 } as const;

/** Fitting the map to places zooms in no further than this. */
export const FIT_ZOOM = 16;

/** Marks the centre of a circle zone, and a landmark. */
export const ZONE_PIN = 'assets/vtstrackhisIcon/Idle.png';

/** A vehicle, or a stop, that is grouped with its neighbours while they stand close together. */
export interface ClusterMarkerData {
  /** Picture address. Only pictures that show are read, so a getter may draw it on demand. */
  img: string;
  plateNo: string;
  status: string;
  timeStamp: string;
  lat: number;
  lng: number;
  data: LiveVehicleRecord | string;
  vin?: string;
  /** The one that the map is about: it is never grouped. */
  alone?: boolean;
}

export const vehicleId = ({ vin, data }: ClusterMarkerData) => vin ?? (typeof data === 'object' ? data.vin : undefined);

/** One of many markers without an id of its own, such as the points of a track. */
export interface TrackMarker {
  at: Position;
  /** What the screen wants to know again when the marker is clicked. */
  content: unknown;
  icon: string;
}

export interface MapClick {
  at: Position;
  /** Content of the track marker that was clicked, or else of the nearest one. */
  marker?: unknown;
}

/** The user has set another corner, which gives so many, or has finished the shape. */
export type DrawingStep = number | 'finished';

/** How much of the map lies under panels, in pixels. */
export interface Insets {
  top?: number;
  right?: number;
  bottom?: number;
  left?: number;
}

/** How far a picture reaches around its place, in pixels. */
export type Room = Required<Insets>;
/** How far a marker with its plate reaches from its place. Fitting the map to markers leaves this room at the edges. */
export const MARKER_ROOM: Room = { top: 56, right: 58, bottom: 24, left: 42 };

export type PointLike = Record<'latitude' | 'longitude', number | string>;

/** One set of operations for both engines. What an engine can't do, it leaves out silently. */
export interface MapAdapter<M extends MapHandle = MapHandle> {
  readonly engine: 'tiles' | 'google';

  /** With `twoFingers`, a single finger does not move the map, but the page around it. */
  loadMap(
    element: HTMLElement,
    centre: Position,
    clustered: boolean,
    onVehicle: ((vehicle: ClusterMarkerData) => void) | false,
    twoFingers: boolean,
  ): M;
  setCenter(map: M, at: Position | null | undefined): void;

  /** An id that the map already holds gets the new marker in place of the old one. */
  addMarker(map: M, at: Position, id: string | null, icon: string): void;
  /** Not in use yet: part of the agreed interface. */
  addMarkerWithInfoWindow(map: M, at: Position, content: unknown, icon: string): void;
  /** Not in use yet: part of the agreed interface. */
  removeMarkersById(map: M, id: string): void;
  /**
   * Moves a marker and draws `line`. A line that starts where the last one started replaces it, and one that starts at
   * its end lengthens it, so that a trail stays one line however long it grows.
   */
  moveMarker(
    map: M,
    id: string,
    lng: number,
    lat: number,
    icon: string,
    content: unknown,
    line: readonly Position[],
  ): void;

  /**
   * The tile map adds to its vehicles, Google's map replaces them. For live vehicles use `updateVehicles`.
   * Not in use yet: part of the agreed interface.
   */
  addClusteringMarkers(
    map: M,
    at: Position | readonly Position[],
    vehicle: ClusterMarkerData | readonly ClusterMarkerData[],
  ): void;
  /** Not in use yet: part of the agreed interface. */
  clearClusteringMarkers(map: M, layers: readonly number[]): void;
  fitBoundsForCluster(map: M): void;

  clearLayers(map: M, layers: readonly number[]): void;
  /** Shows all of a layer (tile map only) or all of the positions. */
  fitBounds(map: M, what: number | readonly Position[]): void;

  createLine(map: M, line: readonly Position[]): void;
  createLine_stop(map: M, line: readonly Position[], color: string): void;
  setRoadLineString(map: M, points: readonly PointLike[]): void;

  createCircle(map: M, centre: Position, radius: number, zoneType: string): void;
  setCircleRadius(radius: number): void;
  /** Not in use yet: part of the agreed interface. */
  circleGeoZone(): string;

  /**
   * Lets the user draw one shape and move its corners. `changed` is called whenever it is another, also while it is
   * unfinished. `told` is called with each step of the drawing.
   */
  setToPolygon(
    map: M,
    shape: 'Polygon' | 'LineString',
    zoneType: string,
    changed?: (finished: boolean) => void,
    told?: (step: DrawingStep) => void,
  ): void;
  /** Gives another type's colour to the circle and to what is drawn. */
  setZoneType(map: M, zoneType: string): void;
  polyLineClear(map: M): void;
  getPolygonCoordinates(map: M): string[] | undefined;
  getRoadFromCoordinate(map: M): string[] | undefined;
  /**
   * The points of the shape that is being drawn. Right after a tap they are all set; later, another one follows the
   * pointer.
   */
  getSketch(map: M): string[] | undefined;

  /** Shows exactly these vehicles. What stays the same is kept, pictures included. */
  updateVehicles(map: M, vehicles: readonly ClusterMarkerData[]): void;
  /** Many `addMarkerWithInfoWindow` at once. */
  addTrackMarkers(map: M, markers: readonly TrackMarker[]): void;
  /** Shows exactly these saved zones, on the shapes layer. */
  showZones(map: M, zones: readonly ZoneShape[]): void;
  /** Opens a popup at a place and pans it into view; without a place it closes. */
  showPopup(map: M, content: HTMLElement, at: Position | null): void;
  /** Moves the view no further than it must to show a marker at this place. */
  reveal(map: M, at: Position): void;
  /** Calls `clicked` for every click, until the returned function is called. */
  listen(map: M, clicked: (click: MapClick) => void): () => void;
  zoom(map: M, by: number): void;
  /** Does what a tap in the middle of the map would do; the middle of what no panel covers. */
  tapMiddle(map: M): void;
  showSatellite(map: M, on: boolean): void;
  /**
   * Keeps what is centred or fitted clear of the panels over the map. The view moves only if the panels have changed
   * sides, or the phone was turned: what the user saw between them would now lie under them.
   */
  setInsets(map: M, insets: Insets, keepsMiddle: boolean): void;
  /** Ends a map whose screen is gone. */
  close(map: M): void;
}

/** The base class of both map services, by which a screen can inject its own. */
@Injectable({ providedIn: 'root' })
export class AuthMapService {}
