import type { Position } from '../../domain/place';
import { placesOf } from '../../domain/track';
import type { TimedPoint } from './loaded-track';

/** The colours of the legs, in this order. A link to a leg has the name of its colour. */
export const LEG_COLORS = ['grey', 'blue', 'brown', 'orange', 'indigo', 'green', 'purple', 'red'] as const;

export interface StopSegmentCard {
  color: string;
  startTime: Date;
  endTime: Date;
  maxSpeed: number;
  metres: number;
}

/** The way between two long stops. */
interface Leg {
  color: string;
  places: readonly Position[];
  card?: StopSegmentCard;
}

/** If the last leg has fewer places, it is drawn but gets no card. */
const FEWEST_PLACES = 20;

/** Splits a track at each stop that lasted at least so many minutes. `end` is the end of the last leg. */
export function legsOf(points: readonly TimedPoint[], end: Date, minutes: number): Leg[] {
  if (!(minutes > 0) || points.some(({ status }) => status === 'Towed')) return [];
  const stood = (i: number) => Math.floor((+points[i + 1].time - +points[i].time) / 60_000);
  const opens = ({ status }: TimedPoint, i: number) =>
    status === 'Stop' && i > 0 && i < points.length - 1 && stood(i) >= minutes;
  const starts = points.flatMap((point, i) => (opens(point, i) ? i : []));

  return starts.map((start, n): Leg => {
    const color = LEG_COLORS[n % LEG_COLORS.length];
    const next = starts[n + 1];
    const part = points.slice(start, next);
    const places = placesOf(part);
    if (part.length < 2 || (!next && places.length < FEWEST_PLACES)) return { color, places };
    const card = {
      color,
      startTime: part[1].time,
      endTime: next ? points[next].time : end,
      maxSpeed: part.reduce((most, { speed }) => Math.max(most, speed), 0),
      metres: part.reduce((sum, { metres }) => sum + metres, 0),
    };
    return { color, places, card };
  });
}

/** The duration of a leg, without leading zeros: "1:5:9". */
export function legDuration({ startTime, endTime }: StopSegmentCard): string {
  const seconds = Math.floor((+endTime - +startTime) / 1000);
  return [seconds / 3600, (seconds / 60) % 60, seconds % 60].map(Math.floor).join(':');
}

/** The distance in whole metres. Below one metre, with decimals. */
export const distanceText = (metres: number) =>
  metres > 0 && metres < 1 ? metres.toFixed(3) : String(Math.trunc(metres));
