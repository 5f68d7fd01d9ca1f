import { isWorkforce } from '../../src/app/domain/product-mode';
import type { FastifyRequest } from 'fastify';
import type { TrackPoint } from '../../src/app/interfaces/track';
import { fields } from '../http/request';
import { inPieces } from '../in-pieces';
import type { Service } from '../service';
import { dateOf, datesBetween, readMoment, readPeriod, type Period } from '../time';
import { stretchesBetween } from '../trips';
import { plainPlate, record, track, wallClock, type Asset } from '../world';

export type ReplyRow = Record<string, unknown>;

/** "0:00:46:10": days, hours, minutes and seconds. */
export const duration = (seconds: number) => {
  const pad = (value: number) => String(Math.floor(value)).padStart(2, '0');
  return `${Math.floor(seconds / 86_400)}:${pad((seconds / 3600) % 24)}:${pad((seconds / 60) % 60)}:${pad(seconds % 60)}`;
};
/** The name of a vehicle or an employee in a report: a plate without its Arabic part, or a name in both languages. */
export const nameInReport = ({ mode, plateNo }: Asset) => (isWorkforce(mode) ? plateNo : plainPlate({ plateNo }));
/** The time of driving. Driving too fast is counted separately, and belongs to it. */
export const runningOf = ({ drive, speed }: { drive: number; speed: number }) => drive + speed;
export const secondsOf = ({ from, to }: Period) => (+to - +from) / 1000;
export const inKilometres = (metres: number) => (metres / 1000).toFixed(1);
export const isTrue = (text?: string) => /^true$/i.test(text ?? '');

/** Whether a value is on the side of a limit that a report asks for. */
export function compares(value: number, sign: string, limit: number): boolean {
  if (sign === '=') return value === limit;
  return sign === '<' ? value < limit : value > limit;
}

/** The vehicles that a report is about. If nothing is chosen, there are none. */
export function reportVehicles({ fleet }: Service, request: FastifyRequest): readonly Asset[] {
  const { vin = '', multivins = vin } = fields(request);
  const vins = multivins.replace(/[[\]"]|,$/g, '');
  return vins ? fleet.choose(request.session.company, vins) : [];
}

function periodOf(request: FastifyRequest, now: Date): Period | undefined {
  const f = fields(request);
  return readPeriod(
    f['fromDate'] ?? f['fromdata'] ?? f['fromdate'] ?? f['fdate'],
    f['toDate'] ?? f['todate'] ?? f['tdate'],
    now,
  );
}

/** Makes the rows for all chosen vehicles, in several tasks, so that other requests are answered meanwhile. */
export async function rows(
  service: Service,
  request: FastifyRequest,
  work: (asset: Asset, period: Period) => ReplyRow[],
): Promise<ReplyRow[]> {
  const period = periodOf(request, service.now());
  return period ? inPieces(reportVehicles(service, request), asset => work(asset, period)) : [];
}

export const datesIn = ({ from, to }: Period) => datesBetween(dateOf(from), dateOf(to));
export const dayAt = (date: string): Period => ({
  from: new Date(`${date}T00:00:00+03:00`),
  to: new Date(`${date}T23:59:59+03:00`),
});

/** The place of an asset at a moment: the street if the request asks for addresses, or else the position. */
export function placeAt(asset: Asset, at: Date, street?: string): string {
  const { latitude, longitude, location = '' } = record(asset, at);
  if (isTrue(street)) return location;
  return latitude ? `${latitude},${longitude}` : '';
}

/**
 * From an asset's first movement in a period to its last one, even on another day. The whole period if it did not move.
 */
export function outing(asset: Asset, period: Period): Period {
  const movesOn = (date: string) => {
    const day = dayAt(date);
    const from = new Date(Math.max(+day.from, +period.from));
    const to = new Date(Math.min(+day.to, +period.to));
    return stretchesBetween(asset, from, to).filter(({ doing }) => doing !== 'stop');
  };
  const dates = datesIn(period);
  const first = dates.find(date => movesOn(date).length);
  if (!first) return period;
  const last = dates.findLast(date => movesOn(date).length)!;
  return { from: movesOn(first)[0].from, to: movesOn(last).at(-1)!.to };
}

/**
 * The time in which an asset was idle, in seconds. For employees, this includes the time at home: they have no other
 * state for it.
 */
export const idleOf = ({ mode }: Asset, { idle, stop }: { idle: number; stop: number }) =>
  isWorkforce(mode) ? idle + stop : idle;

/** Periods in which all reports of an asset fit. Each ends with the first report that doesn't. */
export function runs(asset: Asset, { from, to }: Period, fits: (point: TrackPoint) => boolean) {
  const found: { points: TrackPoint[]; end: TrackPoint }[] = [];
  let open = false;
  for (const point of track(asset, from, to)) {
    const fit = fits(point);
    if (fit && !open) found.push({ points: [], end: point });
    if (fit || open) found.at(-1)!.end = point;
    if (fit) found.at(-1)!.points.push(point);
    open = fit;
  }
  return found.map(({ points, end }) => ({ points, from: momentOf(points[0]), to: momentOf(end) }));
}
const momentOf = ({ timeStamp }: TrackPoint) => readMoment(timeStamp)!;

/** The time of a point, "2026-10-19 07:02:10". Tracks have it in another form. */
export const timeOfPoint = (point: TrackPoint) => wallClock(momentOf(point));
