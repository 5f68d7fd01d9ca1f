/* The school's buses. They stand at the school until they get a timetable. */
import { chance, seedOf } from '../random';
import { gridAt, spotNear, type RoadSpot } from '../streets/network';
import { DISTRICTS, toGrid, toLatLng, type Uv } from '../streets/plan';
import type { Asset } from '../types';
import { bilingualPlate, plateOf } from './names';

export const SCHOOL_ID = 'cityschool';
const BUSES = 12;
const AT_SCHOOL: Uv = [2.2, 2.3];

export function buses(company: string): Asset[] {
  const yard = spotNear(AT_SCHOOL, road => road.kind === 'collector');
  return Array.from({ length: BUSES }, (_, index): Asset => {
    // The seed comes from this number, and plate, device number, beat and odometer come from the
    // seed: another format would change them all.
    const vin = `BUS${String(index + 1).padStart(5, '0')}`;
    const seed = seedOf(vin);
    // The homes lie in a row along one stretch, 12 metres apart, so the twelfth bus stands 132
    // metres after the first.
    return {
      vin,
      index,
      company,
      mode: 'RIR',
      icon: 'BUS',
      group: 'School buses',
      make: 'M1',
      model: 'FMB920',
      plateNo: bilingualPlate(plateOf(seed)),
      imeiNo: `8652${String(Math.floor(1e11 * chance(seed, 17))).padStart(11, '0')}`,
      operatorName: `Driver ${String(71 + index).padStart(3, '0')}`,
      life: {
        seed,
        kind: 'driven',
        usual: 30_000,
        spread: 0,
        beat: Math.floor(300 * chance(seed, 12)),
        limit: 80,
        home: { stretch: yard.stretch, at: yard.at + 12 * index },
        odometer: Math.round(1000 * (20_000 + 90_000 * chance(seed, 13))),
      },
    };
  });
}

export interface StopPlace {
  name: string;
  spot: RoadSpot;
  /**
   * Latitude and longitude in degrees with a comma between them, taken from the spot on the road.
   */
  latlng: string;
}

/** The places at which buses can stop. Every district has all of them, in the order in which a bus would pass them. */
const KNOWN = ['Park', 'Mosque', 'Library', 'Bakery', 'Clinic', 'Square', 'Pharmacy', 'Bookshop'];
const WIDE_KM = 0.9;
/**
 * Five decimals are about one metre. Number drops zeros at the end, so 24.70000 is written as
 * 24.7.
 */
const round = (degrees: number) => Number(degrees.toFixed(5));

/** The possible bus stops in a district. */
export function stopsIn(district: string): StopPlace[] {
  // The name has to be in DISTRICTS, as an unknown one throws here.
  const [, lat, lng] = DISTRICTS.find(([name]) => name === district)!;
  const [u, v] = toGrid(lat, lng);
  return KNOWN.map((place, i) => {
    // Eight names give steps of 45 degrees: Park lies at 0, Library at 90. One more name would
    // move all places but the first.
    const angle = (2 * Math.PI * i) / KNOWN.length;
    const near: Uv = [u + WIDE_KM * Math.cos(angle), v + WIDE_KM * Math.sin(angle)];
    // The point on the circle may lie off any road, so the stop moves to a collector road near it.
    const spot = spotNear(near, road => road.kind === 'collector');
    const at = toLatLng(...gridAt(spot));
    return { name: `${district} ${place}`, spot, latlng: `${round(at.lat)},${round(at.lng)}` };
  });
}
