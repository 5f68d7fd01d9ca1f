import type { CalibrationReply, VehicleDisplayRow } from '../../src/app/interfaces/vehicle-record';
import { MANAGERS } from './account-seeds';
import { driverOf } from './drivers';
import { type Asset, plainPlate } from '../world';

/** The company's own data about a vehicle. */
export interface Papers {
  /** The login names of the fleet managers. The user who has saved the vehicle is always among them. */
  managers: readonly string[];
  /** The driver's id; empty if there is none. */
  driver: string;
  /** The values that are only in the company's list of vehicles. */
  row: Partial<VehicleDisplayRow>;
  calibration: CalibrationReply;
  /** The place where the vehicle belongs: "24.7,46.7|Cold store 4". */
  place?: string;
  /** Zones that the company has deleted: "907-geoFence". */
  lostZones?: readonly string[];
}

export const LABELS = ['Door', 'Siren', 'Seat belt', 'Air conditioner', 'Tail lift', 'Ignition cut', 'Panic button'];
const COLOURS = ['White', 'Silver', 'Blue'];

/** The maker and the model for each type of vehicle. */
export const BUILDS: Readonly<Record<string, readonly [make: string, model: string]>> = {
  'SMALL TRUCK': ['Isuzu', 'NPR 75'],
  TANKER: ['Volvo', 'FM 440'],
  LOADER: ['Caterpillar', '950 GC'],
  CAR: ['Toyota', 'Camry'],
  TRUCK: ['Mercedes-Benz', 'Actros'],
  BUS: ['Hyundai', 'County'],
  PICKUP: ['Toyota', 'Hilux'],
  DUMPER: ['MAN', 'TGS'],
  CRANE: ['Liebherr', 'LTM 1060'],
  REFRIGERATOR: ['Isuzu', 'FVR 34'],
};
const ELANTRA = ['Hyundai', 'Elantra'] as const;
/** Machines have a model, too: the form to edit one asks for it. */
const MACHINE = ['M1', 'Standard'] as const;
export const MAKES = [...new Set([...Object.values(BUILDS), ELANTRA].map(([make]) => make))];
export const MODELS = [...Object.values(BUILDS), ELANTRA].map(([, model]) => model);

/** The vehicles at the top of the list. */
const FIRST = [
  'NDK 1766',
  'LAT 3703',
  'DRJ 5230',
  'RXD 8822',
  'GSN 6484',
  'HRV 1123',
  'ERU 1445',
  'VLG 1989',
  'SNK 4712',
  'NUK 2002',
  'ANB 5606',
  'RLR 3279',
  'AJS 4013',
  'JAD 9017',
  'VDR 8243',
  'LSD 3170',
  'VHU 7051',
];
export function placeInList(asset: Asset): number {
  const place = FIRST.indexOf(plainPlate(asset));
  return place < 0 ? FIRST.length : place;
}

/** Vehicles with all kinds of data, and some with values that no list has. */
const SPECIAL: Readonly<Record<string, Omit<Partial<Papers>, 'row'> & { row: Papers['row'] }>> = {
  'HRV 1123': { row: { Type: ELANTRA[0], Make: ELANTRA[1] } },
  'LSD 3170': {
    managers: ['faisal.harbi', 'sara.otaibi'],
    row: {
      reverseSetting: '1|0|0|0|1|0|0',
      opreAre: 'Siren|Ignition cut||',
      ioDetails: '1|Door||||1,2|Seat belt||||null,9|Fuel|0|60|Liter|null,19|Temperature|-20|60|C|null',
      vName: 'Night tanker',
      genCapacity: '5 TON',
      loadSensorImplements: 'true',
      assetInformation: '{"debuggingMode":true}',
    },
    calibration: {
      'Analog input 1': { litres: [0, 12.7, 30.25, 60], millivolts: [110, 985, 2210.5, 4300] },
      'Analog input 4': { litres: [-20, 4.5, 60], millivolts: [240, 1480, 4720] },
    },
  },
  'ELL 3060': { place: '24.669367,46.759863|Cold store 4, Al Kharj Rd', row: {} },
  'VHU 7051': {
    row: { Make: 'NLR 55 prototype', opreAre: 'Winch||Beacon|' },
    lostZones: ['907-geoFence'],
  },
};

/** The managers of a vehicle. About every fourth vehicle has the same one. */
const managersOf = (index: number) =>
  index % 5 ? [MANAGERS[index % 4]] : [MANAGERS[index % 4], MANAGERS[(index + 1) % 4]];

/** The company's data about a vehicle of the demo fleet. */
export function papersOf(asset: Asset, bought: string): Papers {
  const { index, icon, operatorName } = asset;
  const [make, model] = BUILDS[icon] ?? MACHINE;
  const { row, ...special } = SPECIAL[plainPlate(asset)] ?? {};
  const price = icon === 'CAR' ? '2.33' : '1.66';
  return {
    managers: managersOf(index),
    driver: operatorName && driverOf(operatorName),
    calibration: {},
    ...special,
    row: {
      Type: make,
      Make: model,
      year: String(2016 + (index % 10)),
      group_Color: COLOURS[index % 3],
      effFrom: bought,
      Dop: bought,
      vName: '',
      height: '',
      vehicleHeight: '',
      branch: asset.company,
      workingStatus: 'Working',
      regNo: `R${String(index + 1).padStart(5, '0')}`,
      fuelTanklit: index % 6 === 5 ? '' : String(60 + (index % 5) * 40),
      fuelTankCapacity: '',
      mileageInit: index % 4 ? `${4 + (index % 9)}-${icon === 'CAR' ? 'petrol' : 'Diesel'}-${price}` : 'true-Petrol-0',
      expectedMileage: index % 4 ? 4 + (index % 9) : 0,
      PreventiveMaintenance: '15000,3000',
      genCapacity: '0',
      loadSensorImplements: 'false',
      assetInformation: '',
      reverseSetting: '0|0|0',
      opreAre: '|||',
      ioDetails: '1|AirConditioner||||null,2|Door Sensor||||null,3|Seat Belt||||null',
      ...row,
    },
  };
}
