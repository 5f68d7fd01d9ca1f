import type { ReportRow } from '../../domain/reports/definition';

interface Point {
  lat: number;
  lng: number;
}

const pointOf = (text: unknown): Point | null => {
  const [lat, lng] = String(text ?? '')
    .split(',')
    .map(Number);
  return lat && lng ? { lat, lng } : null;
};

/** Where the trip began and ended; undefined if the row is no trip. */
export function tripOf(row: ReportRow) {
  const sourceLocation = pointOf(row['startLocation']);
  const destinationLocation = pointOf(row['stopLocation']);
  const plateNo = String(row['plateNo'] ?? '');
  return sourceLocation && destinationLocation ? { plateNo, sourceLocation, destinationLocation } : null;
}
