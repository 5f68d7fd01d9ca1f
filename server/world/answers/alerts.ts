import type { VehicleAlert } from '../../../src/app/interfaces/alerts';
import { streetAddress } from '../streets/address';
import { clockOf, dateOfDay, momentAt, momentOf } from '../clock';
import { driverAt, plainPlate } from '../fleet/names';
import { crossings, type Zone } from '../day/crossings';
import { beyond, incidents, type Incident } from '../day/incidents';
import { reportUntil } from '../day/live';
import { type RuleTerms, ruled } from '../day/ruled';
import { gridAt } from '../streets/network';
import { chance, seedOf } from '../random';
import type { Asset, CompanyMode } from '../types';

/** The share of the fleet for which the company gets these alerts without a rule. */
const WATCHED: Record<string, number> = {
  OVERSPEED: 0.16,
  IDLE: 0.11,
  STOP: 0.12,
  SEATBELT: 0.25,
  POWERCUT: 0.13,
  TOWED: 0.6,
  PreventiveMaintenance: 0.25,
  HARSHBRAKING: 0.06,
};
/** Companies that don't follow vehicles get all their alerts without a rule. */
export const TOLD: Record<Exclude<CompanyMode, 'RIR'>, readonly string[]> = {
  VAV: ['GEOFENCE OUT', 'IDLE'],
  DRAVO: ['ENGINESTATUS', 'POWERCUT', 'LowBattery'],
  ZOV: ['POWERCUT', 'DOOROPEN', 'TEMPRATURESENSOR1'],
};
/** The types of alert that the company gets without a rule. */
export const watchedTypes = ({ mode, life }: Asset): readonly string[] =>
  mode === 'RIR' ? Object.keys(WATCHED).filter(type => chance(life.seed, seedOf(type)) < WATCHED[type]) : TOLD[mode];

/** Whether the company gets an alert about this incident without a rule. */
const isUsual = ({ mode, life }: Asset, { type }: Incident) =>
  mode !== 'RIR' || chance(life.seed, seedOf(type)) < (WATCHED[type] ?? 1);

/** Events that are only known from their alerts. Charts therefore count the alerts. */
export type CountedEvent = 'POWERCUT' | 'SEATBELT' | 'HARSHBRAKING';
const EVENTS: readonly string[] = ['POWERCUT', 'SEATBELT', 'HARSHBRAKING'] satisfies CountedEvent[];

/** How often such an event happened on a day, until this second. */
export const eventsOf = (asset: Asset, day: number, until: number, event: CountedEvent): number =>
  incidents(asset, day).filter(each => each.type === event && each.second < until && isUsual(asset, each)).length;

/**
 * A user's decision about a vehicle's alerts of one type: a rule, or a link with a zone. It applies to everything that
 * happens afterwards.
 */
export interface AlertWatch extends RuleTerms {
  /** Whether the user wants the alerts. */
  active: boolean;
  /** In km/h or seconds, for types with a limit. */
  limit?: number;
  /** The zone that the vehicle enters or leaves. A rule has none. */
  zone?: Zone;
  /** When the decision was made, and when another one replaced it. */
  since: Date;
  until?: Date;
  /** The seconds until the alert can be raised again. */
  interval: number;
  /** Whether the decision applies at this time of the week. */
  isOn: (day: number, second: number) => boolean;
}

/** The incidents of a day that have raised an alert, in their order. Without any decision, these are the usual ones. */
export function raised(asset: Asset, day: number, watches: readonly AlertWatch[] = []): readonly Incident[] {
  const usual = incidents(asset, day).filter(incident => isUsual(asset, incident));
  if (!watches.length) return usual;
  const hasBegun = ({ since }: AlertWatch, { second }: Incident) => since < momentAt(day, second);
  const goesOn = ({ until }: AlertWatch, { second }: Incident) => !until || momentAt(day, second) <= until;
  const decides = (watch: AlertWatch, incident: Incident) => watch.type === incident.type && hasBegun(watch, incident);
  // a rule replaces the usual alerts for good; a link with a person's work zone replaces both, while it is there
  const workZone = parseInt(asset.workZone ?? '', 10);
  const isLinked = (incident: Incident) =>
    watches.some(watch => watch.zone?.id === workZone && decides(watch, incident) && goesOn(watch, incident));
  const found = usual.filter(
    incident => !isLinked(incident) && !watches.some(watch => !watch.zone && decides(watch, incident)),
  );
  const midnight = momentAt(day, 0);
  const nextMidnight = momentAt(day + 1, 0);
  for (const watch of watches) {
    const isOfDay = watch.since < nextMidnight && !(watch.until && watch.until < midnight);
    if (!watch.active || !isOfDay) continue;
    let next = 0;
    for (const incident of eventsFor(asset, day, watch)) {
      const { type, info, second } = incident;
      if (second < next || !hasBegun(watch, incident) || !goesOn(watch, incident)) continue;
      if (!watch.isOn(day, second) || (!watch.zone && isLinked(incident))) continue;
      if (EVENTS.includes(type) && !isUsual(asset, incident)) continue;
      if (found.some(other => other.type === type && other.info === info && other.second === second)) continue;
      found.push(incident);
      next = second + watch.interval;
    }
  }
  return found.sort((a, b) => a.second - b.second);
}

/** What has happened on a day that such a decision is about, at whatever time. */
function eventsFor(asset: Asset, day: number, watch: AlertWatch): readonly Incident[] {
  const { type, limit, zone } = watch;
  if (zone) return crossings(asset, day, zone).filter(crossing => crossing.type === type);
  return ruled(asset, day, watch) ?? beyond(asset, day, type, limit);
}

const SENTENCES: Record<string, string> = {
  OVERSPEED: 'drove above the speed limit',
  IDLE: 'has been idling for 10 minutes',
  STOP: 'has been standing for an hour',
  POWERCUT: 'lost its power supply',
  LowBattery: 'has a low battery',
  TOWED: 'is being moved with its engine off',
  PreventiveMaintenance: 'is due for maintenance',
  HARSHBRAKING: 'braked hard',
  'ENGINESTATUS ON': 'started its engine',
  'ENGINESTATUS OFF': 'stopped its engine',
  TEMPRATURESENSOR1: 'is too warm',
  DOOROPEN: 'was opened',
  MOVEMENT: 'began to move',
  OPTIME: 'is moving outside its working hours',
};

const minutes = (seconds: number) => `${Math.round(seconds / 60)} minutes`;
/** The same if a user has set the limit. */
const BEYOND: Record<string, (limit: number) => string> = {
  OVERSPEED: limit => `drove faster than ${limit} km/h`,
  IDLE: limit => `has been idling for ${minutes(limit)}`,
  STOP: limit => `has been standing for ${minutes(limit)}`,
  FATIGUE: limit => `has been driven for ${minutes(limit)} without a rest`,
  TEMPRATURESENSOR1: degrees => `has ${degrees} °C`,
  TEMPRATURESENSOR2: degrees => `has ${degrees} °C at its door`,
};

const CROSSED: Record<string, string> = { 'GEOFENCE IN': 'entered', 'GEOFENCE OUT': 'left' };

function sentenceOf({ type, info, limit }: Incident): string {
  // the name of a zone can be any text, also one of the names above
  if (CROSSED[type]) return `${CROSSED[type]} ${info === type ? 'the work zone' : info}`;
  return limit === undefined ? (SENTENCES[info] ?? SENTENCES[type] ?? type) : BEYOND[type](limit);
}

function describe(asset: Asset, day: number, incident: Incident): string {
  const { type, second } = incident;
  const name = plainPlate(asset);
  const time = `${dateOfDay(day)} ${clockOf(second)}`;
  const { spot } = reportUntil(asset, day, second);
  const place = streetAddress(spot, gridAt(spot));
  if (type === 'SEATBELT') return `${name} drove without a seat belt at ${time}=${place}`;
  return `${name} ${sentenceOf(incident)}, ${place}. Time: ${time}`;
}

/** The alerts of one asset, the newest first. */
export function alerts(asset: Asset, from: Date, to: Date, watches?: readonly AlertWatch[]): VehicleAlert[] {
  const first = momentOf(from);
  const last = momentOf(to);
  const found: VehicleAlert[] = [];
  for (let day = first.day; day <= last.day; day++) {
    for (const incident of raised(asset, day, watches)) {
      const { type, info, second } = incident;
      if ((day === first.day && second < first.second) || (day === last.day && second > last.second)) continue;
      found.push({
        plateNo: asset.plateNo,
        alertTypes: type,
        additionalInfo: info,
        description: describe(asset, day, incident),
        timeStamp: `${dateOfDay(day)} ${clockOf(second)}`,
        operatorName: driverAt(asset, momentAt(day, second)),
      });
    }
  }
  return found.reverse();
}
