import type { FastifyRequest } from 'fastify';
import { piecewise } from './piecewise';
import type { Service } from './service';
import { fields } from './gate';
import { readPeriod, type Period } from './time';
import { stretches, type Stretch } from './trips';
import { record, track, wallClock, type Asset, type Doing } from './world';

export type Row = Record<string, unknown>;

/** "0:00:46:10": days, hours, minutes and seconds. */
export const duration = (seconds: number) => {
  const pad = (value: number) => String(Math.floor(value)).padStart(2, '0');
  return `${Math.floor(seconds / 86_400)}:${pad((seconds / 3600) % 24)}:${pad((seconds / 60) % 60)}:${pad(seconds % 60)}`;
};
export const secondsOf = ({ from, to }: Pick<Stretch, 'from' | 'to'>) => (+to - +from) / 1000;
export const kilometres = (metres: number) => (metres / 1000).toFixed(1);

/** Where a vehicle was, as "latitude,longitude". */
export function pointAt(asset: Asset, at: Date): string {
  const { latitude, longitude } = record(asset, at);
  return `${latitude},${longitude}`;
}

/** The vehicles that a report is about; an empty choice has none. */
export function chosen({ fleet }: Service, request: FastifyRequest): readonly Asset[] {
  const { vin = '', multivins } = fields(request);
  const text = (multivins || vin).replace(/[[\]"]/g, '');
  if (vin === 'All' && !multivins) return fleet.choose(request.session.company, 'All');
  const vins = text.split(',').filter(Boolean);
  return vins.length ? fleet.choose(request.session.company, vins.join(',')) : [];
}

/** Whole days, where a report is asked for days. */
export function periodOf(request: FastifyRequest, now: Date): Period | undefined {
  const f = fields(request);
  return readPeriod(f.fromDate ?? f.fromdata ?? f.fromdate ?? f.fdate, f.toDate ?? f.todate ?? f.tdate, now);
}

/** Rows of each chosen vehicle, worked out without keeping others waiting. */
export async function rows(
  service: Service,
  request: FastifyRequest,
  work: (asset: Asset, period: Period) => Row[],
): Promise<Row[]> {
  const period = periodOf(request, service.now());
  return period ? piecewise(chosen(service, request), asset => work(asset, period)) : [];
}

/** What a vehicle did in a period, added up. */
export function totals(asset: Asset, { from, to }: Period) {
  const parts = stretches(asset, from, to);
  const seconds: Record<Doing, number> = { drive: 0, idle: 0, stop: 0, tow: 0 };
  for (const part of parts) seconds[part.doing] += secondsOf(part);
  const points = track(asset, from, to);
  return {
    parts,
    seconds,
    metres: parts.reduce((sum, { metres }) => sum + metres, 0),
    maxSpeed: Math.max(0, ...points.map(({ speed }) => speed)),
    begin: wallClock(parts[0]?.from ?? from),
    beginLocation: parts[0]?.place ?? '',
    end: wallClock(parts.at(-1)?.to ?? to),
    endLocation: parts.at(-1)?.place ?? '',
  };
}
