/*
 * Turns a track into a KML text with a start mark, an end mark and one line through all placed
 * points, in the order given.
 */
import { BETWEEN_NAMES } from '../../src/app/domain/text';
import type { TrackPoint } from '../../src/app/interfaces/track';

/**
 * Writes each mark as a numeric reference, so "&" becomes "&#38;".
 */
const escape = (text: string) => text.replace(/[&<>"]/g, mark => `&#${mark.charCodeAt(0)};`);

/** A track as a KML document. An empty text if no point has a position. */
export function kml(name: string, points: TrackPoint[]): string {
  // A latitude or longitude of zero counts as no position, like a missing one.
  const placed = points.filter(({ latitude, longitude }) => latitude && longitude);
  if (!placed.length) return '';
  // KML wants the longitude first.
  const place = ({ longitude, latitude }: TrackPoint) => `${longitude},${latitude}`;
  const mark = (title: string, point: TrackPoint) =>
    `<Placemark><name>${title}</name><description>${point.timeStamp}</description><Point><coordinates>${place(point)}</coordinates></Point></Placemark>`;
  // The XML declaration must be the very first characters.
  return `<?xml version="1.0" encoding="UTF-8"?>
<kml xmlns="http://www.opengis.net/kml/2.2"><Document>
<name>${escape(name.replace(BETWEEN_NAMES, ' / '))}</name>
${mark('Start', placed[0])}
${mark('End', placed[placed.length - 1])}
<Placemark><name>Route</name><LineString><tessellate>1</tessellate><coordinates>
${placed.map(place).join('\n')}
</coordinates></LineString></Placemark>
</Document></kml>`;
}
