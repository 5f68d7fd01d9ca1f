import { placeOf, type Position } from '../place';
import { BETWEEN_NAMES } from '../text';
import { timeConverter } from '../time';
import type { ReportColumn, ReportRow } from './definition';
import { told } from './school';
import { sensorText } from './sensors';

/** Fields that hold an employee's name, or a plate, in two languages. */
const NAMES = ['empName', 'EmployeeName', 'employeeName', 'plateNo'];
const both = (name: string, gap: string) => {
  const [english, other] = name.split(BETWEEN_NAMES);
  return other ? `${english}${gap}(${other})` : english;
};

const valueOf = (row: ReportRow, field: string): unknown =>
  field.startsWith('Alerts ') ? told(row).find(({ type }) => `Alerts ${type}` === field)?.status : row[field];

/** What a grid's cell shows; null for nothing. */
export function cellOf(row: ReportRow, field: string): string | null {
  const value = valueOf(row, field);
  if (value === null || value === undefined || value === '' || value === 'null' || value === "{ 'alertCount': '' }")
    return null;
  const text = typeof value === 'object' ? JSON.stringify(value) : String(value);
  if (NAMES.includes(field)) return both(text, ' ');
  return text.trim() && Number(text) === 0 ? '0' : text;
}

/** What an export writes: the value as it was sent. */
export function exportedCell(row: ReportRow, field: string): unknown {
  const sensor = /^TEMPERATURESENSOR(\d)$/.exec(field);
  if (sensor) return sensorText(row, +sensor[1]);
  const value = valueOf(row, field);
  if (field === 'totalCount') return value || '0';
  return typeof value === 'string' && NAMES.includes(field) ? both(value, '') : (value ?? '');
}

export const exportedRows = (rows: readonly ReportRow[], columns: readonly ReportColumn[]) =>
  rows.map(row => columns.map(([, field]) => exportedCell(row, field)));

/** "0:05:30:00" as people read it: "05h 30m". What has another form stands as it came. */
export function durationText(sent: unknown): string {
  const text = String(sent ?? '');
  return /^\d+(:\d\d?){3}$/.test(text) ? timeConverter(text, 'display').trim() : text || '--';
}

/** The position that a text begins with: "24.7,46.7", perhaps with further figures. An address in words is none. */
export function positionIn(text: unknown): Position | null {
  const figures = String(text ?? '')
    .split(',')
    .map(part => (part.trim() ? Number(part) : NaN));
  const [latitude, longitude] = figures;
  const known = figures.length > 1 && !figures.some(isNaN) && Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180;
  return known ? placeOf({ latitude, longitude }) : null;
}

const PLACES = ['Begin At', 'startLatLng', 'address', 'Begin Location', 'endLocation', 'Violation Place'];

/** The position that a row tells, if it does; an address in words is none. */
export function placeOfRow(row: ReportRow): { latitude: number; longitude: number } | null {
  const place = positionIn(PLACES.map(field => row[field]).find(Boolean));
  return place && { latitude: place.lat, longitude: place.lng };
}
