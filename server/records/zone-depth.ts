import LineString from 'ol/geom/LineString.js';
import Polygon from 'ol/geom/Polygon.js';
import { fromLonLat } from 'ol/proj.js';
import { type Position, radians } from '../../src/app/domain/place';
import { readCircle, readPoint } from '../../src/app/domain/zones';
import type { ZoneGroup, ZoneRecord } from '../../src/app/interfaces/zones';
import type { Depth } from '../world';

/** Who is so near to a landmark, or to the line of a road, counts as being there, in metres. */
const NEAR = 50;

const onMap = ({ lat, lng }: Position) => fromLonLat([lng, lat]);

/** Returns a function that tells how many metres inside a zone's edge a position lies. */
export function depthIn(group: ZoneGroup, latlng: ZoneRecord['latlng']): Depth {
  const circle = group === 'Circle' ? readCircle(latlng) : null;
  const places = circle ? [circle.centre] : [latlng].flat().map(text => readPoint(text)!);
  const points = places.map(onMap);
  const area = group === 'Freeform' ? new Polygon([[...points, points[0]]]) : undefined;
  const outline = area ?? new LineString(points);
  const reach = circle?.radius ?? NEAR;
  return position => {
    const here = onMap(position);
    const [x, y] = outline.getClosestPoint(here);
    // the map draws everything larger, the farther it is from the equator
    const metres = Math.hypot(x - here[0], y - here[1]) * Math.cos(radians(position.lat));
    if (area) return area.intersectsCoordinate(here) ? metres : -metres;
    return reach - metres;
  };
}
