import type { FleetAssetCard, VehicleInfoUpdateRecord } from '../../src/app/interfaces/fleet-form';
import type { Service } from '../service';
import { clockText, dateOf } from '../time';
import { bilingualPlate, plainPlate, summary, wound, type Asset } from '../world';

/** The company's vehicles in the form that phones use. */
export function vehicleCards({ fleet, vehicles }: Service, company: string): FleetAssetCard[] {
  const byVin = new Map(fleet.company(company).vehicles.map(asset => [asset.vin, asset]));
  return vehicles.rows(company).map(row => {
    const asset = byVin.get(row['Vehicle Number'])!;
    const { managers, place, hours } = vehicles.of(asset);
    const { engineRunTime, totalRuntime } = fleet.record(asset);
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
      engineHours: hours?.[0] ?? (engineRunTime ? clockText(Number(engineRunTime)) : null),
      totalEngineHours: hours?.[1] ?? (totalRuntime ? withDays(Number(totalRuntime)) : null),
    };
  });
}
const withDays = (minutes: number) => `${Math.floor(minutes / 1440)}:${clockText((minutes % 1440) * 60)}`;

/** Changes a vehicle as a phone sends it. Returns false if the record is not valid. */
export function updateVehicle(service: Service, company: string, sent: Partial<VehicleInfoUpdateRecord>): boolean {
  const { drivers, fleet, vehicles } = service;
  const asset = fleet.find(company, sent.vin);
  const plateNo = bilingualPlate(sent.plateNo?.trim() ?? '');
  const taken = fleet
    .company(company)
    .vehicles.some(other => other !== asset && plainPlate(other) === plainPlate({ plateNo }));
  if (!asset || !plainPlate({ plateNo }) || !sent.icon || taken) return false;

  const papers = vehicles.of(asset);
  const names = (list = '') => list.split(',').filter(Boolean);
  const left = papers.managers.filter(name => !names(sent.uncheckedUser).includes(name));
  const { operatorID: driver = '', EngineHours = '', totalEngineHours = '' } = sent;
  const changed = { ...asset, plateNo, icon: sent.icon, operatorName: drivers.of(company).get(driver)?.name ?? '' };
  vehicles.replace(wound(changed, moreMetres(service, asset, Number(sent.odometer))), {
    ...papers,
    driver,
    managers: [...new Set([...left, ...names(sent.checkedUser)])],
    place: sent.location,
    hours: [EngineHours, totalEngineHours],
    row: { ...papers.row, mileageInit: sent.mileageInit },
  });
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
