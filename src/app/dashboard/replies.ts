import type { AlertCountsReply, DistributionReply, SummaryReply, Top5Reply } from '../interfaces/charts';
import type { LiveVehicleRecord } from '../interfaces/live';
import { type GeofenceZone, zoneId } from '../interfaces/zones';

const whole = (value: unknown) => parseInt(String(value), 10) || 0;

/** Vehicles with their values, the largest first. Of two equal values, the later one in the answer comes first. */
export function ranking(reply: Top5Reply, round = false): { name: string; value: number }[] {
  return Object.entries(reply)
    .map(([name, text]) => ({ name, value: round ? whole(text) : parseFloat(text) || 0 }))
    .reverse()
    .sort((a, b) => b.value - a.value);
}

interface Bucket {
  name: string;
  value: number;
  vins: string[];
}

/** The ranges in order of their numbers. A range without a number comes last. */
export function buckets(reply: SummaryReply): Bucket[] {
  const start = ({ name }: Bucket) => (/^\d/.test(name) ? parseInt(name, 10) : Infinity);
  return Object.entries(reply)
    .map(([name, { count, vehicle }]) => ({
      name: name.toUpperCase(),
      value: whole(count),
      vins: (vehicle ?? '').split(',').filter(Boolean),
    }))
    .sort((a, b) => (start(a) === start(b) ? 0 : start(a) - start(b)));
}

export const shares = (reply: DistributionReply) =>
  Object.entries(reply).map(([name, share]) => ({ name, value: parseFloat(String(share)) || 0 }));

/** How many alerts of each type there were, added up over all parts of the answer. */
export function alertTotals(parts: readonly AlertCountsReply[]) {
  const counts = new Map<string, number>();
  for (const [type, count] of parts.flatMap(part => Object.entries(part)))
    counts.set(type, (counts.get(type) ?? 0) + whole(count));
  return [...counts].map(([type, value]) => ({ type, value }));
}

export const total = (rows: readonly { value: number }[]) => rows.reduce((sum, { value }) => sum + value, 0);

/** The statuses that a work zone counts. */
const ZONE_STATUSES = ['Working', 'Idle', 'Out_Of_Zone', 'No Transmission'] as const;

/** How many people of each status are in each zone. A zone that is listed twice counts once. */
export function peopleInZones(zones: readonly GeofenceZone[], people: readonly LiveVehicleRecord[]) {
  const counts = new Map(zones.map(row => [`${zoneId(row)}#${row.zone}`, ZONE_STATUSES.map(() => 0)]));
  for (const { status, empDetails } of people) {
    const place = (ZONE_STATUSES as readonly string[]).indexOf(status);
    if (place < 0) continue;
    for (const key of empDetails?.workZone?.split(',') ?? []) {
      const zone = counts.get(key);
      if (zone) zone[place]++;
    }
  }
  return [...counts].map(([key, values]) => ({ name: key.split('#')[1].toUpperCase(), values }));
}
