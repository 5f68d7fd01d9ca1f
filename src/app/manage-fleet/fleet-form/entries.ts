import { otherManagers } from '../../domain/short-records';
import { readMileage, readPlate, writePlate } from '../../domain/vehicle-record/joined';
import { listOf, textOf } from '../../domain/text';
import type { FleetAssetCard, VehicleInfoUpdateRecord } from '../../interfaces/fleet-form';

/** A device as it is listed in the stock. */
export interface StockDevice {
  simNo?: string;
  provider?: string;
  maker?: string;
  model?: string;
}

/** What the form holds. Empty and missing texts mean the same. */
export interface FleetEntries extends StockDevice {
  imei: string;
  plate: string;
  /** Only for a plate that is stored in two languages. */
  plateArabic?: string;
  /** "CAR" */
  category?: string;
  /** User names. */
  managers?: readonly string[];
  /** An id. */
  driver?: string;
  odometer?: string;
  /** Where the vehicle belongs: "latitude,longitude". */
  place?: string;
  /** The circle around a place that was tapped on the map. */
  circle?: string;
  address?: string;
  kmPerLitre?: string;
  fuelType?: string;
  pricePerLitre?: string;
  /** "05:12:33" */
  engineHours?: string;
  /** "140:05:12:33" */
  totalHours?: string;
}

export const NEW_FLEET_ENTRIES: FleetEntries = { imei: '', plate: '', odometer: '0', managers: [] };
/** For this type of vehicle, the place where it belongs is saved as a zone. */
export const COOLED = 'REFRIGERATOR';
const NO_HOURS = '00:00:00';

/** The value as text. The server writes "-NA-" for an empty one, which must not get into the form. */
const filled = (value: unknown) => {
  const text = textOf(value || '');
  return text === '-NA-' ? '' : text;
};

export function fleetEntries(card: FleetAssetCard): FleetEntries {
  const [place, ...address] = filled(card.location).split('|');
  const { alerts } = card;
  return {
    imei: filled(card.imeiNo),
    ...readPlate(filled(card.plateNo)),
    category: filled(card.iconUrl) || filled(card.type),
    managers: typeof alerts === 'string' ? listOf(filled(alerts)) : (alerts ?? []).map(filled).filter(Boolean),
    driver: filled(card.operator),
    odometer: filled(card.odometer) || '0',
    place,
    address: address.join('|'),
    ...readMileage(filled(card.mileageInit)),
    engineHours: filled(card.engineHours) || NO_HOURS,
    totalHours: filled(card.totalEngineHours) || `00:${NO_HOURS}`,
  };
}

export const mileageOf = ({ kmPerLitre = '', fuelType = '', pricePerLitre = '' }: FleetEntries) =>
  [kmPerLitre, fuelType, pricePerLitre].join('-');
export const locationOf = ({ place = '', address = '' }: FleetEntries) => `${place}|${address.trim()}`;

/** The request that changes a vehicle. `managers` are all fleet managers of the company. */
export function updateRecord(
  entered: FleetEntries,
  card: FleetAssetCard,
  managers: readonly string[],
): VehicleInfoUpdateRecord {
  const { category = '', managers: chosen = [] } = entered;
  const own = fleetEntries(card);
  // includes the vehicle's own managers: if the company's list did not load, a manager who was removed would otherwise
  // stay
  const all = new Set([...managers, ...(own.managers ?? [])]);
  const mileage = mileageOf(entered);
  return {
    vin: card.vin,
    plateNo: writePlate(entered.plate.trim(), entered.plateArabic?.trim()),
    odometer: entered.odometer || '0',
    mileageInit: (mileage === mileageOf(own) && filled(card.mileageInit)) || mileage,
    icon: category,
    iconUrl: category,
    operatorID: entered.driver ?? '',
    checkedUser: chosen.join(','),
    uncheckedUser: otherManagers([...all], chosen).join(','),
    location: locationOf(entered),
    EngineHours: entered.engineHours || NO_HOURS,
    totalEngineHours: entered.totalHours || `00:${NO_HOURS}`,
  };
}
