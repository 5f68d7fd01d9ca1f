import type { FleetAssetCard, VehicleInfoUpdateRecord } from '../../src/app/interfaces/fleet-form';
import type { Service } from '../service';
import type { TokenSession } from '../records/sessions';
import { clockText, dateOf } from '../time';
import { bilingualPlate, dayOfDate, plainPlate, summary, wound, type Asset } from '../world';

/** The engine hours that each session has got, by vehicle. The form sends them back if the user has not changed them. */
const listed = new WeakMap<TokenSession, Set<string>>();
const NO_HOURS = ['00:00:00', '00:00:00:00'];

/** The company's vehicles in the form that phones use. */
export function vehicleCards({ fleet, vehicles }: Service, session: TokenSession): FleetAssetCard[] {
  const { company } = session;
  const seen = listed.get(session) ?? new Set();
  listed.set(session, seen);
  const byVin = new Map(fleet.company(company).vehicles.map(asset => [asset.vin, asset]));
  return vehicles.rows(company).map(row => {
    const asset = byVin.get(row['Vehicle Number'])!;
    const { managers, place } = vehicles.of(asset);
    const { engineRunTime, totalRuntime } = fleet.record(asset);
    const engineHours = engineRunTime ? clockText(Number(engineRunTime)) : null;
    const totalEngineHours = totalRuntime ? withDays(Number(totalRuntime)) : null;
    for (const [i, hours] of [engineHours, totalEngineHours].entries())
      seen.add(`${asset.vin} ${hours ?? NO_HOURS[i]}`);
    return {
      vin: asset.vin,
      plateNo: row['Plate Number'],
      imeiNo: row['IMEI Number'],
      odometer: Number(row.Odometer),
      alerts: managers,
      iconUrl: row.iconUrl,
      type: row.iconUrl,
      location: place,
      make: row.Type,
      model: row.Make,
      operator: row.OperatorId,
      mileageInit: row.mileageInit,
      engineHours,
      totalEngineHours,
    };
  });
}
const withDays = (minutes: number) => `${Math.floor(minutes / 1440)}:${clockText((minutes % 1440) * 60)}`;

/** Changes a vehicle as a phone sends it. Returns false if the record is not valid. */
export function updateVehicle(
  service: Service,
  session: TokenSession,
  sent: Partial<VehicleInfoUpdateRecord>,
): boolean {
  const { fleet, vehicles } = service;
  const { company } = session;
  const asset = fleet.find(company, sent.vin);
  const plateNo = bilingualPlate(sent.plateNo?.trim() ?? '');
  const taken = fleet
    .company(company)
    .vehicles.some(other => other !== asset && plainPlate(other) === plainPlate({ plateNo }));
  if (!asset || !plainPlate({ plateNo }) || !sent.icon || taken) return false;

  const papers = vehicles.of(asset);
  const names = (list = '') => list.split(',').filter(Boolean);
  const left = papers.managers.filter(name => !names(sent.uncheckedUser).includes(name));
  const changed = {
    ...asset,
    plateNo,
    icon: sent.icon,
    life: { ...asset.life, addedHours: addedHours(service, session, asset, sent) },
  };
  vehicles.replace(wound(changed, moreMetres(service, asset, Number(sent.odometer))), {
    ...papers,
    managers: [...new Set([...left, ...names(sent.checkedUser)])],
    place: sent.location,
    row: { ...papers.row, mileageInit: sent.mileageInit },
  });
  vehicles.seat(company, asset.vin, sent.operatorID ?? '');
  return true;
}

/**
 * The metres that a user has added to the odometer. A reading that the vehicle had at some time today was only listed,
 * and not typed.
 */
function moreMetres({ fleet, now }: Service, asset: Asset, kilometres: number): number {
  const metres = Number(fleet.record(asset).odometer) || 0;
  const more = kilometres * 1000 - metres;
  const today = summary(asset, [dateOf(now())], now()).metres;
  return !(kilometres >= 0) || (more <= 1000 && more >= -today - 1000) ? 0 : more;
}

/** What users have added to the hour meter until now, with the hours that this one has typed. */
function addedHours(
  { fleet }: Service,
  session: TokenSession,
  asset: Asset,
  { EngineHours = '', totalEngineHours = '' }: Partial<VehicleInfoUpdateRecord>,
): Asset['life']['addedHours'] {
  const { engineRunTime, totalRuntime, timeStamp } = fleet.record(asset);
  if (!timeStamp) return undefined;
  const { vin, life } = asset;
  const seen = listed.get(session);
  const more = (hours: string, seconds: number) =>
    hours && seen && !seen.has(`${vin} ${hours}`) ? secondsOf(hours) - seconds : 0;
  const day = dayOfDate(timeStamp);
  const before = life.addedHours ?? { day, today: 0, total: 0 };
  return {
    day,
    today: more(EngineHours, Number(engineRunTime)) + (before.day === day ? before.today : 0),
    total: Math.round(more(totalEngineHours, 60 * Number(totalRuntime)) / 60) + before.total,
  };
}

/** Reads "05:12:33", or "140:05:12:33" with days in front. */
function secondsOf(hours: string): number {
  const [seconds = 0, minutes = 0, h = 0, days = 0] = hours.split(':').map(Number).reverse();
  return ((days * 24 + h) * 60 + minutes) * 60 + seconds;
}
