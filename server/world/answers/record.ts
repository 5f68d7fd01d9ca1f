/*
 * Builds an asset's live record for a moment. The moment is first turned into a report: the latest
 * one or, for a silent device, the last one heard. If that report, the silence and today's date
 * match those of the kept record, the same object goes out again. Otherwise a new one is built and
 * kept: a short one for an asset of kind 'new', and for others a full one, to which the product
 * mode and the icon add their own fields.
 */
import { isCashMachines, isEquipment, isWorkforce } from '../../../src/app/domain/product-mode';
import type { LiveVehicleRecord } from '../../../src/app/interfaces/live';
import { streetAddress } from '../streets/address';
import { clockOf, dateOfDay, momentOf } from '../clock';
import { expiryOf } from '../fleet/expiry';
import { hourMeterOf } from './engine';
import { generatorFields } from './generator';
import { buildOf, cabinet, readings } from './outfit';
import { isTooWarm } from '../day/cabinet';
import { fixOf, isSilent, lastHeard, reportUntil, statusWord, type AssetState } from '../day/live';
import { odometerOn } from '../day/odometer';
import { toLatLng } from '../streets/plan';
import { chance } from '../random';
import { engineRuns } from '../day/outing';
import type { Asset } from '../types';

/**
 * With one digit, 12.345 becomes 123.45, then 123, and at last 12.3.
 */
const round = (value: number, digits: number) => Math.round(value * 10 ** digits) / 10 ** digits;
const onOff = (on: boolean) => (on ? 'ON' : 'OFF');

/**
 * The last record of each asset. Most assets stand still, and report nothing new for minutes. But each day, the end of
 * their service may be another one.
 */
const newest = new WeakMap<Asset, { today: number; report: number; silent: boolean; record: LiveVehicleRecord }>();

/** An asset's live record, as it is sent to the app: with the odometer in metres. It must not be changed. */
export function record(asset: Asset, at: Date): LiveVehicleRecord {
  const now = momentOf(at);
  const silent = isSilent(asset, now.day, now.second);
  // From here on, day and second belong to the last report of a silent device, so its place and
  // readings stay as they were then. Today's date is still in now.day.
  const { day, second } = silent ? lastHeard(asset, now.day, now.second) : now;
  const state = reportUntil(asset, day, second);
  // A second is below 86,400, so the factor keeps the days apart: day 1 ends at 186,399, and day 2
  // begins at 200,000.
  const report = day * 100_000 + state.second;
  const known = newest.get(asset);
  // The report alone is not enough: a device can fall silent without a new one, which changes its
  // status and voltage, and the expiry date is worked out from the present moment.
  if (known?.report === report && known.silent === silent && known.today === now.day) return known.record;
  const record = asset.life.kind === 'new' ? unheard(asset, at) : reported(asset, at, day, state, silent);
  newest.set(asset, { today: now.day, report, silent, record });
  return record;
}

/**
 * Here, now only serves the expiry date. All else that depends on time follows from day and state,
 * the time of the report.
 */
function reported(asset: Asset, now: Date, day: number, state: AssetState, silent: boolean): LiveVehicleRecord {
  const { life, mode } = asset;
  const { activity } = state.phase;
  // Without a fix, the coordinates and gps are sent as 0, but the address is still looked up at
  // this point.
  const { at, fixed } = fixOf(state.spot);
  const position = toLatLng(at[0], at[1]);
  const odometer = odometerOn(life, day, Math.round(state.metres));
  const engine = hourMeterOf(asset, day, state);
  const engineOn = !silent && engineRuns(activity);
  const powered = !silent && activity !== 'tow';
  // A silent device keeps 11.4, and a towed one that still reports keeps 12.1. With power, it is
  // 12.6 while the engine runs and 12.4 while it does not.
  let batteryvoltage = silent ? 11.4 : 12.1;
  if (powered) batteryvoltage = engineOn ? 12.6 : 12.4;
  // each field is written out, because this is quicker: a frame of a large fleet has thousands of records
  const record: LiveVehicleRecord = {
    vin: asset.vin,
    plateNo: asset.plateNo,
    icon: asset.icon,
    make: asset.make,
    model: asset.model,
    imeiNo: asset.imeiNo,
    status: silent ? 'No Transmission' : statusOf(asset, day, state),
    timeStamp: `${dateOfDay(day)} ${clockOf(state.second)}`,
    latitude: fixed ? round(position.lat, 5) : 0,
    longitude: fixed ? round(position.lng, 5) : 0,
    location: streetAddress(state.spot, at),
    speed: state.speed,
    odometer,
    finalOdometer: round(odometer / 1000, 1),
    engineRunTime: engine.engineRunTime,
    totalRuntime: engine.totalRuntime,
    engineHours: engine.engineHours,
    finalEngineValue: engine.finalEngineValue,
    preventiveMaintenance: engine.preventiveMaintenance,
    preventivedue: engine.preventivedue,
    gps: silent || !fixed ? 0 : 12 - (activity === 'stop' ? Math.floor(4 * chance(life.seed, 21)) : 0),
    gsmSignalStrength: silent ? 0 : signalOf(asset, engineOn),
    batteryvoltage,
    powerSupplyVoltage: onOff(powered),
    engineId: onOff(engineOn),
    digitalInput1: onOff(engineOn && chance(life.seed, 22) < 0.8),
    digitalInput2: onOff(activity === 'stop' && chance(life.seed, day, state.phase.since) < 0.2),
    digitalInput3: onOff(activity === 'drive' || activity === 'speed'),
    digitalInput4: 'OFF',
    lockstatus: 0,
    watchmode: asset.icon === 'REFRIGERATOR' && asset.index % 2 ? '13' : 0, // power and panic button of a cooled hold
    isTempSensor: asset.icon === 'REFRIGERATOR' || isCashMachines(mode),
    warrantyExpiryDate: expiryOf(asset, now),
    group: asset.group,
    operatorName: asset.operatorName,
  };
  // These additions must be made before the record is returned, because it is then kept and
  // shared. Where names coincide, a later addition overwrites an earlier value.
  if (mode === 'RIR') Object.assign(record, buildOf(asset));
  if (asset.icon === 'REFRIGERATOR') Object.assign(record, readings(asset, day, state.second));
  if (isCashMachines(mode)) Object.assign(record, cabinet(asset, state));
  if (isWorkforce(mode)) Object.assign(record, trade(asset));
  if (isEquipment(mode))
    Object.assign(record, generatorFields(asset, day, state, engine.totalRuntime), { mileageInit: asset.capacity });
  return record;
}

/**
 * A beacon has one word for all activities. For cash machines, idle and tow keep their words, but
 * otherwise the temperature decides and not the phase: with a limit of 35 in life.warmest, a
 * 'speed' phase at 34 degrees gets the word for 'stop'.
 */
function statusOf(asset: Asset, day: number, { phase, second }: AssetState): string {
  const { life, mode } = asset;
  if (life.kind === 'beacon') return 'Online';
  const { activity } = phase;
  if (!isCashMachines(mode) || activity === 'idle' || activity === 'tow') return statusWord(mode, activity);
  return statusWord(mode, isTooWarm(asset, day, phase, second) ? 'speed' : 'stop');
}

/** The strength of the signal, which is better while the engine charges the battery. */
function signalOf({ icon }: Asset, engineOn: boolean): number {
  // the devices of cooled vehicles report it in per cent
  if (icon === 'REFRIGERATOR') return engineOn ? 92 : 70;
  return engineOn ? 28 : 21;
}

const trade = ({ workZone, vehicleModel }: Asset) => ({ empDetails: { workZone }, vehicleModel });

/** The record of a device that has never reported. */
function unheard(asset: Asset, now: Date): LiveVehicleRecord {
  // Position, engine and signal are left out of this record, not set to 0. An odometer of 0 also
  // leaves out finalOdometer, while 12,340 metres give 12.3.
  const { vin, plateNo, icon, make, model, imeiNo, group, operatorName } = asset;
  const own = { vin, plateNo, icon, make, model, imeiNo, group, operatorName };
  return {
    ...own,
    ...(isWorkforce(asset.mode) && trade(asset)),
    status: 'Yet_to_transmit',
    timeStamp: '',
    speed: 0,
    odometer: asset.life.odometer,
    ...(asset.life.odometer && { finalOdometer: round(asset.life.odometer / 1000, 1) }),
    lockstatus: 0,
    watchmode: 0,
    warrantyExpiryDate: expiryOf(asset, now),
  };
}
