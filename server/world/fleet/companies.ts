/* The demo companies, one for each product mode. */
import { momentOf, secondOf } from '../clock';
import { buses, SCHOOL_ID } from './buses';
import {
  BEACONS,
  dayKm,
  homeFor,
  knownPin,
  midnightSpot,
  midnightSpotNear,
  NEW,
  parts,
  pinOf,
  type Part,
} from './deal';
import type { DiaryEntry, Life, Pin } from './life';
import { bilingualPlate, plateOf } from './names';
import { somewhere } from '../day/outing';
import { chance, dice, pick, seedOf } from '../random';
import type { RoadSpot } from '../streets/network';
import { KNOWN, type KnownVehicle } from './known-vehicles';
import { cashMachines, generators, workers } from './sites';
import type { Asset, Company } from '../types';

const FLEET = 'centralregion';
const FLEET_SIZE = 486;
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

const kmOf = (entries: readonly DiaryEntry[] = []) => entries.reduce((sum, [, , km = 0]) => sum + km, 0);

/** a diary has the distances itself */
const known = KNOWN.map((vehicle): KnownVehicle => {
  const today = vehicle.diary?.[0];
  return vehicle.now && today ? { ...vehicle, now: { ...vehicle.now, km: kmOf(today) } } : vehicle;
});

interface Place {
  company: string;
  vin: string;
  index: number;
}
const placeIn = (index: number): Place => ({ company: FLEET, vin: `CRL${String(index + 1).padStart(5, '0')}`, index });

function vehicle({ company, vin, index }: Place, given: Partial<KnownVehicle>, kind: Life['kind'], part?: Part): Asset {
  const seed = seedOf(vin);
  const group = given.group ?? pick(GROUPS, chance(seed, 15));
  return {
    vin,
    plateNo: bilingualPlate(given.plate ?? plateOf(seed)),
    icon: given.icon ?? iconOf(kind, seed),
    group,
    make: 'M1',
    model: given.plate && given.now ? MODELS[0] : pick(MODELS, chance(seed, 16)),
    imeiNo: given.imei ?? `8652${String(Math.floor(1e11 * chance(seed, 17))).padStart(11, '0')}`,
    operatorName: given.driver ?? driverOf(index),
    index,
    company,
    mode: 'RIR',
    life: lifeOf(seed, { ...given, group }, kind, part),
  };
}

const usualDriver = (index: number) => `Driver ${String(15 + index).padStart(3, '0')}`;
/** Nobody drives two vehicles: if a known one has the usual driver, the two change places. */
function driverOf(index: number): string {
  const holder = known.findIndex(({ driver }) => driver === usualDriver(index));
  return usualDriver(holder < 0 ? index : holder);
}

/** A vehicle's habits, with what it does on the test day. */
function lifeOf(seed: number, given: Partial<KnownVehicle>, kind: Life['kind'], part?: Part): Life {
  const throwDice = dice(seed);
  const pin = given.now ? knownPin(given.now) : part && pinOf(part, throwDice);
  const home = pin ? homeFor(pin, throwDice) : somewhere(throwDice);
  const driven = kind === 'driven' && !given.parked;
  const life: Life = {
    seed,
    kind,
    home,
    midnight: driven && worksAtNight(given, pin) ? midnightOf(given, home, throwDice) : undefined,
    usual: driven ? Math.round((190 + 150 * chance(seed, 11)) * 1000) : 0,
    spread: driven ? 80_000 : 0,
    beat: given.now ? secondOf(given.now.clock) : Math.floor(300 * chance(seed, 12)),
    odometer: 0,
    limit: given.limit ?? 120,
    given: { ...given.given },
    diary: given.diary,
    pin,
    engineTotal: given.engineTotal,
  };
  if (given.diary) life.given![-1] = { ...life.given![-1], km: kmOf(given.diary[-1]) };
  if (pin) life.given![0] = { ...life.given![0], km: dayKm(life, pin, throwDice) };
  if (kind !== 'new')
    life.odometer = Math.round(1000 * (given.odometer ?? 15_000 + 290_000 * chance(seed, 13))) - (pin?.metres ?? 0);
  return life;
}

/** Whether a vehicle is on the road at midnight: those with a diary are, and most of those in a group inside another. */
function worksAtNight({ diary, now, group = '' }: Partial<KnownVehicle>, pin?: Pin): boolean {
  if (diary) return true;
  if (now || !group.includes(',')) return false;
  return !pin || (pin.metres > 50_000 && !pin.silent);
}

function midnightOf({ diary }: Partial<KnownVehicle>, home: RoadSpot, throwDice: () => number): RoadSpot {
  const km = diary?.[0]?.[0][2] ?? Infinity;
  return km < 5 ? midnightSpotNear(home, km * 1000) : midnightSpot(home, throwDice);
}

function iconOf(kind: Life['kind'], seed: number): string {
  if (kind === 'beacon') return pick(BEACON_ICONS, chance(seed, 14));
  return chance(seed, 24) < COOLED ? 'REFRIGERATOR' : pick(ICONS, chance(seed, 14));
}

/** The vehicles that the tests know. A larger fleet has others, too. */
function fleet(size: number): Asset[] {
  const open = parts(known.flatMap(({ now }) => now ?? []));
  const rested = open.filter(({ activity, km }) => activity === 'stop' && km === 0);
  const busy = open.filter(part => !rested.includes(part));
  const next = (parked?: boolean) => (parked ? rested.pop() : (busy.pop() ?? rested.pop()));
  const vehicles = Array.from({ length: size }, (_, index) => {
    const given = known[index] ?? TWIN[index] ?? {};
    if (given.now) return vehicle(placeIn(index), given, 'driven');
    const special = FLEET_SIZE - 1 - index;
    if (special >= 0 && special < NEW) return vehicle(placeIn(index), given, 'new');
    if (special >= 0 && special < NEW + BEACONS) return vehicle(placeIn(index), given, 'beacon');
    return vehicle(placeIn(index), given, 'driven', next(given.parked));
  });
  return withOwnPlates(vehicles);
}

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
    const made = vehicle({ company, vin, index }, {}, chance(seed, 31) < 0.15 ? 'new' : 'driven');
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
