import { minutesOf } from '../../src/app/domain/hours';
import type { FleetAssetCard, VehicleInfoUpdateRecord } from '../../src/app/interfaces/fleet-form';
import type { Service } from '../service';
import type { TokenSession } from '../records/sessions';
import { clockText } from '../time';
import { bilingualPlate, dayOfDate, plainPlate, wound, type Asset } from '../world';

/**
 * The last list that each session has got, by vehicle. The form asks for it right before it saves, and sends back what
 * the user has not changed.
 */
const listed = new WeakMap<TokenSession, ReadonlyMap<string, FleetAssetCard>>();

/** The company's vehicles in the form that phones use. */
export function vehicleCards({ fleet, vehicles }: Service, session: TokenSession): FleetAssetCard[] {
  const { company } = session;
  const byVin = new Map(fleet.company(company).vehicles.map(asset => [asset.vin, asset]));
  const cards = vehicles.rows(company).map((row): FleetAssetCard => {
    const asset = byVin.get(row['Vehicle Number'])!;
    const { managers, place } = vehicles.of(asset);
    const { engineHours, totalRuntime } = fleet.record(asset);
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
      engineHours: engineHours ? clockText(secondsToday(engineHours)) : null,
      totalEngineHours: totalRuntime ? withDays(Number(totalRuntime)) : null,
    };
  });
  listed.set(session, new Map(cards.map(card => [card.vin, card])));
  return cards;
}
/** The engine's running time today. `engineRunTime` is a generator's whole one. */
const secondsToday = (engineHours: unknown) => 60 * (minutesOf(String(engineHours)) ?? 0);
const withDays = (minutes: number) => `${Math.floor(minutes / 1440)}:${clockText((minutes % 1440) * 60)}`;

/** Changes a vehicle as a phone sends it. Returns false if the record is not valid. */
export function updateVehicle(
  service: Service,
  session: TokenSession,
  sent: Partial<VehicleInfoUpdateRecord>,
): boolean {
  const { drivers, fleet, vehicles } = service;
  const { company } = session;
  const asset = fleet.find(company, sent.vin);
  const plateNo = bilingualPlate(sent.plateNo?.trim() ?? '');
  const taken = fleet
    .company(company)
    .vehicles.some(other => other !== asset && plainPlate(other) === plainPlate({ plateNo }));
  if (!asset || !plainPlate({ plateNo }) || !sent.icon || taken || !drivers.isThere(company, sent.operatorID))
    return false;

  const papers = vehicles.of(asset);
  const names = (list = '') => list.split(',').filter(Boolean);
  const left = papers.managers.filter(name => !names(sent.uncheckedUser).includes(name));
  const card = listed.get(session)?.get(asset.vin);
  const changed = {
    ...asset,
    plateNo,
    icon: sent.icon,
    life: { ...asset.life, addedHours: addedHours(service, asset, sent, card) },
  };
  vehicles.replace(wound(changed, moreMetres(service, asset, Number(sent.odometer), card)), {
    ...papers,
    managers: [...new Set([...left, ...names(sent.checkedUser)])],
    place: sent.location,
    row: { ...papers.row, mileageInit: sent.mileageInit },
  });
  vehicles.seat(company, asset.vin, sent.operatorID ?? '');
  return true;
}

/** The metres that a user has added to the odometer. */
function moreMetres({ fleet }: Service, asset: Asset, kilometres: number, card?: FleetAssetCard): number {
  const isTyped = kilometres >= 0 && kilometres !== card?.odometer;
  return isTyped ? kilometres * 1000 - (Number(fleet.record(asset).odometer) || 0) : 0;
}

/** What users have added to the hour meter until now, with the hours that this one has typed. */
function addedHours(
  { fleet }: Service,
  asset: Asset,
  { EngineHours = '', totalEngineHours = '' }: Partial<VehicleInfoUpdateRecord>,
  card?: FleetAssetCard,
): Asset['life']['addedHours'] {
  const { engineHours, totalRuntime, timeStamp } = fleet.record(asset);
  if (!timeStamp) return undefined;
  const { life } = asset;
  const more = (hours: string, before: string | null | undefined, seconds: number) =>
    hours && secondsOf(hours) !== secondsOf(before ?? '') ? secondsOf(hours) - seconds : 0;
  const day = dayOfDate(timeStamp);
  const before = life.addedHours ?? { day, today: 0, total: 0 };
  return {
    day,
    today: more(EngineHours, card?.engineHours, secondsToday(engineHours)) + (before.day === day ? before.today : 0),
    total: Math.round(more(totalEngineHours, card?.totalEngineHours, 60 * Number(totalRuntime)) / 60) + before.total,
  };
}

/** Reads "05:12:33", or "140:05:12:33" with days in front. */
function secondsOf(hours: string): number {
  const [seconds = 0, minutes = 0, h = 0, days = 0] = hours.split(':').map(Number).reverse();
  return ((days * 24 + h) * 60 + minutes) * 60 + seconds;
}
