import { placeOf, type Position } from '../place';
import { BETWEEN_NAMES } from '../text';
import { timeConverter } from '../time';
import type { ReportColumn, ReportRow } from './definition';
import { studentAlerts } from './school';
import { sensorText } from './sensors';

/** Fields that hold an employee's name or a plate in two languages. */
const NAMES = ['empName', 'EmployeeName', 'employeeName', 'plateNo'];
const both = (name: string, gap: string) => {
  const [english, other] = name.split(BETWEEN_NAMES);
  return other ? `${english}${gap}(${other})` : english;
};

const valueOf = (row: ReportRow, field: string): unknown =>
  field.startsWith('Alerts ') ? studentAlerts(row).find(({ type }) => `Alerts ${type}` === field)?.status : row[field];

/** The text of a cell; null if it is empty. */
export function reportCellText(row: ReportRow, field: string): string | null {
  const value = valueOf(row, field);
  if (value === null || value === undefined || value === '' || value === 'null' || value === "{ 'alertCount': '' }")
    return null;
  const text = typeof value === 'object' ? JSON.stringify(value) : String(value);
  if (NAMES.includes(field)) return both(text, ' ');
  return text.trim() && Number(text) === 0 ? '0' : text;
}

/**
 * The value of a cell for an export, as the server has sent it. For `people`, both languages of a name have no blank
 * between them; plates have one, as in all other lists.
 */
export function exportedCell(row: ReportRow, field: string, people = false): unknown {
  const sensor = /^TEMPERATURESENSOR(\d)$/.exec(field);
  if (sensor) return sensorText(row, +sensor[1]);
  const value = valueOf(row, field);
  if (field === 'totalCount') return value || '0';
  if (typeof value !== 'string' || !NAMES.includes(field)) return value ?? '';
  return both(value, field === 'plateNo' && !people ? ' ' : '');
}

export const exportedRows = (rows: readonly ReportRow[], columns: readonly ReportColumn[], people?: boolean) =>
  rows.map(row => columns.map(([, field]) => exportedCell(row, field, people)));

/** "0:05:30:00" as "05h 30m". A text in another form stays as it is. */
export function durationText(sent: unknown): string {
  const text = String(sent ?? '');
  return /^\d+(:\d\d?){3}$/.test(text) ? timeConverter(text, 'display').trim() : text || '--';
}

/** The position at the start of a text such as "24.7,46.7". Null for an address in words. */
export function positionIn(text: unknown): Position | null {
  const figures = String(text ?? '')
    .split(',')
    .map(part => (part.trim() ? Number(part) : NaN));
  const [latitude, longitude] = figures;
  const known = figures.length > 1 && !figures.some(isNaN) && Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180;
  return known ? placeOf({ latitude, longitude }) : null;
}

const PLACES = ['Begin At', 'startLatLng', 'address', 'Begin Location', 'endLocation', 'Violation Place'];

/** The position of a row, or null if it only has an address in words. */
export function placeOfRow(row: ReportRow): { latitude: number; longitude: number } | null {
  const place = positionIn(PLACES.map(field => row[field]).find(Boolean));
  return place && { latitude: place.lat, longitude: place.lng };
}
