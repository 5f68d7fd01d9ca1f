import Feature from 'ol/Feature';
import Circle from 'ol/geom/Circle';
import LineString from 'ol/geom/LineString';
import MultiPoint from 'ol/geom/MultiPoint';
import Point from 'ol/geom/Point';
import Polygon from 'ol/geom/Polygon';
import type VectorSource from 'ol/source/Vector';
import type { Position } from '../../../domain/place';
import type { ZoneShape } from '../../../domain/zones';
import { type TrackMarker, ZONE_PIN } from '../map-adapter';
import { areaLook, lineLook } from './looks';
import { isPlace, toMap } from './tile-map';

export const GREEN = '1eb15d';
export const RED = 'FF0000';

/** Metres on the ground in units of the map's projection, which stretches distances towards the poles. */
export const onMap = (metres: number, { lat }: Position) => metres / Math.cos((lat * Math.PI) / 180);

export const marker = (at: Position, icon: string, more = {}) =>
  new Feature({ geometry: new Point(toMap(at)), icon, ...more });

/** One feature for all markers with the same picture: thousands are then drawn and removed as quickly as a few. */
export function trackFeatures(markers: readonly TrackMarker[]): Feature<MultiPoint>[] {
  const alike = new Map<string, TrackMarker[]>();
  for (const marker of markers) {
    const group = alike.get(marker.icon);
    if (group) group.push(marker);
    else alike.set(marker.icon, [marker]);
  }
  return [...alike].map(([icon, group]) => {
    const geometry = new MultiPoint(group.map(({ at }) => toMap(at)));
    return new Feature({ geometry, icon, contents: group.map(({ content }) => content) });
  });
}

/** A line that ends where it began becomes a ring: it stays closed when the user drags that point. */
export function line(points: readonly Position[], color: string) {
  const corners = points.filter(isPlace).map(toMap);
  const closed = corners.length > 3 && corners[0].join() === corners.at(-1)!.join();
  const feature = new Feature(closed ? new Polygon([corners]) : new LineString(corners));
  feature.setStyle(lineLook(color));
  return feature;
}

export function circle(centre: Position, radius: number, color: string) {
  const feature = new Feature(new Circle(toMap(centre), onMap(radius, centre)));
  feature.setStyle(areaLook(color));
  return feature;
}

export function zoneFeatures(zone: ZoneShape): Feature[] {
  if (zone.kind === 'line') return [line(zone.points, 'green')];
  if (zone.kind === 'point') return [marker(zone.at, ZONE_PIN)];
  return [circle(zone.centre, zone.radius, zone.restricted ? RED : GREEN), marker(zone.centre, ZONE_PIN)];
}

/** Adds a feature in place of one with the same id. OpenLayers would keep the old one and drop the new one. */
export function put<F extends Feature>(source: VectorSource<F>, id: string, feature: F) {
  const old = source.getFeatureById(id) as F | null;
  if (old) source.removeFeature(old);
  feature.setId(id);
  source.addFeature(feature);
}
