/* The demo companies, one for each product mode. */
import { momentOf } from '../clock';
import { buses, SCHOOL_ID } from './buses';
import type { Life } from './life';
import { bilingualPlate, plateOf } from './names';
import { somewhere } from '../day/outing';
import { chance, dice, pick, seedOf } from '../random';
import { spotNear, stretches, type RoadSpot } from '../streets/network';
import { roadMetres } from '../streets/routes';
import { KNOWN, type KnownVehicle } from './known-vehicles';
import { cashMachines, generators, workers } from './sites';
import type { Asset, Company } from '../types';

const FLEET = 'centralregion';
const FLEET_SIZE = 486;
/** The last vehicles of the fleet have a new device that has never reported. */
const NEW = 12;
/** Those before them only report that they are there. */
const BEACONS = 19;
const ICONS = [
  'TRUCK',
  'SMALL TRUCK',
  'CAR',
  'BUS',
  'PICKUP',
  'TANKER',
  'TRUCK',
  'CAR',
  'SMALL TRUCK',
  'LOADER',
  'DUMPER',
  'CRANE',
];
/** The share of vehicles that have been standing for weeks. */
const PARKED = 0.01;
/** The share of the other vehicles that are cooled. */
const COOLED = 0.05;
const BEACON_ICONS = ['COMPRESSORS', 'LIGHT TOWERS', 'FORKLIFTS'];
const GROUPS = [
  'Riyadh North',
  'Riyadh East',
  'Al Kharj',
  'Industrial City',
  'Long haul',
  'Riyadh North,Night shift',
  'Riyadh East,Dry Port',
  '',
];
/** This vehicle's group has the same name as another one, inside a different group. */
const TWIN = { 55: { group: 'Riyadh East,Night shift' } } as Record<number, Partial<KnownVehicle>>;
const MODELS = ['FMB920', 'FMB120', 'TK003'];

/**
 * Where the vehicles of these groups, and one with a place of its own, stand when they don't work. The demo's zones lie
 * around these places.
 */
const DEPOTS: Record<string, RoadSpot | undefined> = {
  'Riyadh North': spotNear([-2, 8.1]),
  'Riyadh East': spotNear([12.2, -1]),
  'Industrial City': spotNear([12, -25.9]),
  'Dry Port': spotNear([11, 13.6]),
  'ELL 3060': spotNear([6, -8]),
};
/** The metres of road along which they stand. */
const YARD = 400;

interface Place {
  company: string;
  vin: string;
  index: number;
}
const placeIn = (index: number): Place => ({ company: FLEET, vin: `CRL${String(index + 1).padStart(5, '0')}`, index });

function vehicle({ company, vin, index }: Place, kind: Life['kind'], given: Partial<KnownVehicle> = {}): Asset {
  const seed = seedOf(vin);
  const group = given.group ?? pick(GROUPS, chance(seed, 15));
  const plate = given.plate ?? plateOf(seed);
  return {
    vin,
    plateNo: bilingualPlate(plate),
    icon: given.icon ?? iconOf(kind, seed),
    group,
    make: 'M1',
    model: given.model ?? pick(MODELS, chance(seed, 16)),
    imeiNo: given.imei ?? `8652${String(Math.floor(1e11 * chance(seed, 17))).padStart(11, '0')}`,
    operatorName: given.driver ?? driverOf(index),
    index,
    company,
    mode: 'RIR',
    life: lifeOf(seed, kind, group, DEPOTS[plate] ?? DEPOTS[group.split(',').at(-1)!]),
  };
}

const usualDriver = (index: number) => `Driver ${String(15 + index).padStart(3, '0')}`;
/** Nobody drives two vehicles: if a known one has the usual driver, the two change places. */
function driverOf(index: number): string {
  const holder = KNOWN.findIndex(({ driver }) => driver === usualDriver(index));
  return usualDriver(holder < 0 ? index : holder);
}

/** A vehicle's place in a depot. */
function parked({ stretch, at }: RoadSpot, share: number): RoadSpot {
  return { stretch, at: Math.min(Math.max(at + YARD * (share - 0.5), 0), stretches[stretch].metres - 10) };
}

/** A vehicle's habits. */
function lifeOf(seed: number, kind: Life['kind'], group: string, depot?: RoadSpot): Life {
  const throwDice = dice(seed);
  const home = depot ? parked(depot, throwDice()) : somewhere(throwDice);
  const works = kind === 'driven' && chance(seed, 34) > PARKED;
  return {
    seed,
    kind,
    home,
    // most of those in a group inside another work at night
    midnight: works && group.includes(',') && chance(seed, 35) < 0.6 ? midnightSpot(home, throwDice) : undefined,
    usual: works ? Math.round((190 + 150 * chance(seed, 11)) * 1000) : 0,
    spread: works ? 80_000 : 0,
    beat: Math.floor(300 * chance(seed, 12)),
    odometer: kind === 'new' ? 0 : Math.round(1000 * (15_000 + 290_000 * chance(seed, 13))),
    limit: 120,
  };
}

/** A place at some distance from home, for those who are on the road at midnight. */
function midnightSpot(home: RoadSpot, throwDice: () => number): RoadSpot {
  const choices = Array.from({ length: 8 }, () => somewhere(throwDice));
  const miss = (spot: RoadSpot) => Math.abs(roadMetres(home, spot) - 16_000);
  return choices.reduce((best, spot) => (miss(spot) < miss(best) ? spot : best));
}

function iconOf(kind: Life['kind'], seed: number): string {
  if (kind === 'beacon') return pick(BEACON_ICONS, chance(seed, 14));
  return chance(seed, 24) < COOLED ? 'REFRIGERATOR' : pick(ICONS, chance(seed, 14));
}

/** A larger fleet has the usual vehicles, and others after them. */
function kindOf(index: number): Life['kind'] {
  if (index >= FLEET_SIZE || index < FLEET_SIZE - NEW - BEACONS) return 'driven';
  return index < FLEET_SIZE - NEW ? 'beacon' : 'new';
}
const fleet = (size: number): Asset[] =>
  withOwnPlates(
    Array.from({ length: size }, (_, index) => vehicle(placeIn(index), kindOf(index), KNOWN[index] ?? TWIN[index])),
  );

/** Gives a new plate to vehicles with the same one, as happens in fleets of many thousands. */
function withOwnPlates(vehicles: readonly Asset[]): Asset[] {
  const taken = new Set<string>();
  return vehicles.map(asset => {
    let { plateNo } = asset;
    for (let n = 1; taken.has(plateNo); n++) plateNo = bilingualPlate(plateOf(asset.life.seed + n));
    taken.add(plateNo);
    return { ...asset, plateNo };
  });
}

/**
 * Vehicles without given values. Some have a new device that has never reported, others reported last some days ago.
 */
export const smallFleet = (company: string, size: number, now: Date): Asset[] =>
  Array.from({ length: size }, (_, index) => {
    const vin = `${company}${101 + index}`;
    const seed = seedOf(vin);
    const made = vehicle({ company, vin, index }, chance(seed, 31) < 0.15 ? 'new' : 'driven');
    const lost = chance(seed, 32) < 0.1 ? momentOf(now).day - 2 - Math.floor(40 * chance(seed, 33)) : undefined;
    return { ...made, life: { ...made.life, lost } };
  });

const listed: Company[] = [
  { id: FLEET, mode: 'RIR', vehicles: fleet(FLEET_SIZE) },
  { id: 'fieldforce', mode: 'VAV', vehicles: workers('fieldforce') },
  { id: 'powergen', mode: 'DRAVO', vehicles: generators('powergen') },
  { id: 'ZOV', mode: 'ZOV', vehicles: cashMachines('ZOV') },
  { id: SCHOOL_ID, mode: 'RIR', vehicles: buses(SCHOOL_ID) },
];
export const companies: ReadonlyMap<string, Company> = new Map(listed.map(company => [company.id, company]));

const sized = new Map<number, Company>();

/** The demo company with this id. The size of the vehicle fleet can be changed. */
export function company(id: string, fleetSize?: number): Company | undefined {
  const usual = companies.get(id);
  if (id !== FLEET || !fleetSize || fleetSize === FLEET_SIZE) return usual;
  if (!sized.has(fleetSize)) sized.set(fleetSize, { id, mode: 'RIR', vehicles: fleet(fleetSize) });
  return sized.get(fleetSize);
}
