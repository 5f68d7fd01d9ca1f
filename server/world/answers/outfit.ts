import type { TemperatureSensor } from '../../../src/app/interfaces/live';
import { isFrozen, temperature } from '../day/cooling';
import { chance } from '../random';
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
  return vehicleType ? { vehicleType, height } : undefined;
}

/** The temperature in a cash machine, which must not be warmer than 30 degrees. */
export function cabinet(asset: Asset, second: number, isTooWarm: boolean) {
  const hour = Math.floor(second / 3600);
  const sun = 2 * Math.exp(-((hour - 15) ** 2) / 18);
  const warmth = (isTooWarm ? 33 : 21) + 1.5 * chance(asset.life.seed, hour) + sun;
  return {
    temprature1Val: Math.round(warmth * 10) / 10,
    TEMPERATURESENSOR1: { name: 'Cabinet', min: 5, max: 30 },
  };
}

/** The readings of a cooled vehicle. Every second one has another sensor at its door. */
export function readings(asset: Asset, day: number, second: number) {
  const hour = Math.floor(second / 3600);
  const [min, max] = isFrozen(asset) ? [-25, -12] : [0, 10];
  const sensor = (name: string): TemperatureSensor => ({ name, min, max });
  return {
    temprature1Val: temperature(asset, 0, day, hour),
    TEMPERATURESENSOR1: sensor('Hold'),
    ...(asset.index % 2 && { temprature2Val: temperature(asset, 1, day, hour), TEMPERATURESENSOR2: sensor('Door') }),
  };
}
