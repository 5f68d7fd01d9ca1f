import type { VehicleAlert } from '../../../src/app/interfaces/alerts';
import { addressOf } from '../streets/address';
import { clockOf, dateOfDay, momentOf, REFERENCE } from '../clock';
import { companies } from '../fleet/companies';
import { plainPlate } from '../fleet/names';
import { incidents, type Incident } from '../day/incidents';
import { lastReport } from '../day/live';
import { gridAt } from '../streets/network';
import { chance, seedOf } from '../random';
import type { Asset } from '../types';

/** Events for a vehicle's own list, which the fleet's counts leave out: nobody has to look after them. */
export const NOTICES: readonly string[] = ['ENGINESTATUS', 'HARSHBRAKING', 'GEOFENCE OUT'];

/** The fleet's alerts on the reference day until the reference moment. */
const REFERENCE_COUNTS = {
  OVERSPEED: 41,
  IDLE: 28,
  STOP: 19,
  SEATBELT: 9,
  POWERCUT: 5,
  PreventiveMaintenance: 3,
  TOWED: 0,
};

const keyOf = ({ vin }: Asset, { type, second }: Incident) => `${vin} ${type} ${second}`;
let left: Set<string> | undefined;

/** Those incidents of the reference morning that raised no alert, so that the counts come out. */
function withoutAlert(): Set<string> {
  const fleet = companies.get('centralregion')!.vehicles;
  const found = new Set<string>();
  for (const [type, count] of Object.entries(REFERENCE_COUNTS)) {
    const all = fleet.flatMap(asset =>
      incidents(asset, REFERENCE.day)
        .filter(incident => incident.type === type && incident.second <= REFERENCE.second)
        .map(incident => ({
          key: keyOf(asset, incident),
          rank: asset.life.given?.[0]?.alerts ? -1 : chance(asset.life.seed, incident.second),
        })),
    );
    for (const { key } of all.sort((a, b) => a.rank - b.rank).slice(count)) found.add(key);
  }
  return found;
}

/** The share of the fleet for which somebody has set a rule of this type. */
const WATCHED: Record<string, number> = {
  OVERSPEED: 0.16,
  IDLE: 0.11,
  STOP: 0.12,
  SEATBELT: 0.25,
  POWERCUT: 0.13,
  PreventiveMaintenance: 0.25,
};

/** Whether somebody was told of an incident. */
function isRaised(asset: Asset, day: number, incident: Incident): boolean {
  const { mode, life } = asset;
  if (mode !== 'RIR') return true;
  const { type, second } = incident;
  if (day !== REFERENCE.day || second > REFERENCE.second || !life.pin) {
    return chance(life.seed, seedOf(type)) < (WATCHED[type] ?? 1);
  }
  left ??= withoutAlert();
  return !left.has(keyOf(asset, incident));
}

/** The incidents of a day that raised an alert, until a second of it. */
export const raised = (asset: Asset, day: number, until: number): Incident[] =>
  incidents(asset, day).filter(incident => incident.second <= until && isRaised(asset, day, incident));

const SENTENCES: Record<string, string> = {
  OVERSPEED: 'drove above the speed limit',
  IDLE: 'has been idling for 10 minutes',
  STOP: 'has been standing for an hour',
  POWERCUT: 'lost its power supply',
  LowBattery: 'has a low battery',
  TOWED: 'is being moved with its engine off',
  PreventiveMaintenance: 'is due for maintenance',
  HARSHBRAKING: 'braked hard',
  'GEOFENCE OUT': 'left its zone',
  'ENGINESTATUS ON': 'started its engine',
  'ENGINESTATUS OFF': 'stopped its engine',
  TEMPRATURESENSOR1: 'is too warm',
  DOOROPEN: 'was opened',
};

function describe(asset: Asset, day: number, { type, info, second }: Incident): string {
  const name = plainPlate(asset);
  const time = `${dateOfDay(day)} ${clockOf(second)}`;
  const { spot } = lastReport(asset, day, second);
  const place = addressOf(spot, gridAt(spot));
  if (type === 'SEATBELT') return `${name} drove without a seat belt at ${time}=${place}`;
  return `${name} ${SENTENCES[info] ?? SENTENCES[type] ?? type}, ${place}. Time: ${time}`;
}

/** One asset's alerts, newest first. */
export function alerts(asset: Asset, from: Date, to: Date): VehicleAlert[] {
  const first = momentOf(from);
  const last = momentOf(to);
  const found: VehicleAlert[] = [];
  for (let day = first.day; day <= last.day; day++) {
    for (const incident of incidents(asset, day)) {
      const { type, info, second } = incident;
      if ((day === first.day && second < first.second) || (day === last.day && second > last.second)) continue;
      if (!isRaised(asset, day, incident)) continue;
      found.push({
        plateNo: asset.plateNo,
        alertTypes: type,
        additionalInfo: info,
        description: describe(asset, day, incident),
        timeStamp: `${dateOfDay(day)} ${clockOf(second)}`,
        operatorName: asset.operatorName,
      });
    }
  }
  return found.reverse();
}
