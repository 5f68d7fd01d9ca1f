/*
 * Describes an asset's equipment: its build, looked up by icon, and its temperatures, each paired
 * with a sensor's name and limits. The temperatures themselves come from the cabinet and cooling
 * modules.
 */
import type { TemperatureSensor } from '../../../src/app/interfaces/live';
import { cabinetWarmth, WARMEST } from '../day/cabinet';
import { isFrozen, temperature } from '../day/cooling';
import type { AssetState } from '../day/live';
import type { Asset } from '../types';

/** Type and height of a vehicle, by its kind. */
const BUILDS: Record<string, [string, string]> = {
  CAR: ['Light', '1.5 m'],
  PICKUP: ['Light', '1.9 m'],
  'SMALL TRUCK': ['Light', '2.9 m'],
  BUS: ['Passenger', '3.2 m'],
  TRUCK: ['Heavy', '4.0 m'],
  TANKER: ['Heavy', '3.6 m'],
  REFRIGERATOR: ['Heavy', '4.0 m'],
  DUMPER: ['Construction', '3.4 m'],
  LOADER: ['Construction', '3.4 m'],
  CRANE: ['Construction', '4.0 m'],
};

export function buildOf({ icon }: Asset) {
  const [vehicleType, height] = BUILDS[icon] ?? [];
  // An icon without an entry gives undefined, not an object with empty fields.
  return vehicleType ? { vehicleType, height } : undefined;
}

/** The temperature in a cash machine. */
export const cabinet = (asset: Asset, { phase, second }: AssetState) => ({
  temprature1Val: cabinetWarmth(asset, phase, second),
  TEMPERATURESENSOR1: { name: 'Cabinet', min: 5, max: WARMEST },
});

/** The readings of a cooled vehicle. Every second one has another sensor at its door. */
export function readings(asset: Asset, day: number, second: number) {
  // Seconds 3600 to 7199 all ask for hour 1, so the reading changes by the hour at most.
  const hour = Math.floor(second / 3600);
  const [min, max] = isFrozen(asset) ? [-25, -12] : [0, 10];
  const sensor = (name: string): TemperatureSensor => ({ name, min, max });
  // For an even index the `&&` gives 0, and spreading 0 adds nothing, so the door's fields are
  // absent.
  return {
    temprature1Val: temperature(asset, 0, day, hour),
    TEMPERATURESENSOR1: sensor('Hold'),
    ...(asset.index % 2 && { temprature2Val: temperature(asset, 1, day, hour), TEMPERATURESENSOR2: sensor('Door') }),
  };
}
