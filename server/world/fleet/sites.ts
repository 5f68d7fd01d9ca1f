/* Assets with a fixed place: employees with their zones, generators, and cash machines. */
import type { Life } from './life';
import { bilingualPlate, personOf } from './names';
import { spotNear, type RoadSpot } from '../streets/network';
import { somewhere } from '../day/outing';
import { toLatLng, type Uv } from '../streets/plan';
import { chance, dice, pick, seedOf } from '../random';
import type { Asset, CompanyMode } from '../types';

/** An area in which employees work. It is also in the catalogue of zones. */
interface WorkZone {
  id: number;
  name: string;
  outline: readonly Uv[];
  /** Where the employees' day begins. */
  at: Uv;
}
/**
 * The corners run anticlockwise from the lower left, which keeps the left turn that Life asks of a
 * zone. The first corner is not repeated at the end.
 */
const zone = (id: number, name: string, u: number, v: number): WorkZone => ({
  id,
  name,
  at: [u, v],
  outline: [
    [u - 0.9, v - 1],
    [u + 0.9, v - 1],
    [u + 0.9, v + 1],
    [u - 0.9, v + 1],
  ],
});
/**
 * The order matters: workers deals employees out by index, so a fifth zone would move the employee
 * with index 4 from zone 61 to the new one, and most later ones too.
 */
export const WORK_ZONES: readonly WorkZone[] = [
  zone(61, 'North Park', 3.7, 9.7),
  zone(62, 'Olaya Towers', 2, -1.4),
  zone(63, 'Airport Metro Site', 12.2, 6.7),
  zone(64, 'Wholesale Market', 7.7, -5.3),
];

const KINDS = ['Cleaner', 'Technician', 'Guard', 'Supervisor'];

/**
 * What is passed in `more` comes last and wins over the defaults, so fixed assets keep a usual day
 * of 0 metres while workers get theirs.
 */
const life = (seed: number, kind: Life['kind'], home: RoadSpot, more: Partial<Life> = {}): Life => ({
  seed,
  kind,
  home,
  usual: 0,
  spread: 0,
  beat: Math.floor(300 * chance(seed, 12)),
  odometer: 0,
  limit: 7,
  ...more,
});

/**
 * The fields in `own` replace the defaults. The IMEI is drawn from the vin and padded to 15
 * digits: a chance of 0.001 gives 8652 and then 00100000000.
 */
function asset(
  mode: CompanyMode,
  company: string,
  prefix: string,
  index: number,
  own: Partial<Asset> & Pick<Asset, 'life' | 'plateNo' | 'icon'>,
): Asset {
  const vin = vinOf(prefix, index);
  return {
    vin,
    index,
    mode,
    company,
    group: '',
    make: 'M1',
    model: 'FMB920',
    operatorName: `Operator ${String(31 + index).padStart(3, '0')}`,
    imeiNo: `8652${String(Math.floor(1e11 * chance(seedOf(vin), 17))).padStart(11, '0')}`,
    ...own,
  };
}
/**
 * Index 0 with EMP gives EMP00001. Callers seed an asset's life from this text, so they must use
 * the same prefix here and in their call of asset, or vin and habits no longer belong together.
 */
const vinOf = (prefix: string, index: number) => `${prefix}${String(index + 1).padStart(5, '0')}`;

/** This employee has no Arabic name. */
const ENGLISH_ALONE = 3;

export function workers(company: string): Asset[] {
  return Array.from({ length: 64 }, (_, index) => {
    const seed = seedOf(vinOf('EMP', index));
    const own = WORK_ZONES[index % WORK_ZONES.length];
    // The wish lies at most half a unit from the middle on either axis, well within the outline,
    // before it is moved to a collector road.
    const home = spotNear(
      [own.at[0] + chance(seed, 1) - 0.5, own.at[1] + chance(seed, 2) - 0.5],
      road => road.kind === 'collector',
    );
    // Index 3 is "Saad Khan"; cutting at the first @ drops the separator and the Arabic half.
    const name = index === ENGLISH_ALONE ? personOf(index).split('@')[0] : personOf(index);
    return asset('VAV', company, 'EMP', index, {
      plateNo: name,
      icon: 'EMPLOYEE',
      operatorName: name.split('@')[0],
      group: own.name,
      vehicleModel: pick(KINDS, chance(seed, 3)),
      workZone: `${own.id}#${own.name}`,
      life: life(seed, 'walking', home, {
        usual: 7000,
        spread: 3000,
        zone: own.outline.map(corner => toLatLng(...corner)),
      }),
    });
  });
}

export function generators(company: string): Asset[] {
  return Array.from({ length: 42 }, (_, index) => {
    const seed = seedOf(vinOf('GEN', index));
    const first = index === 0;
    // The numbers run 214, 218, 221 and so on up to 338, so none comes twice.
    const number = first ? 214 : 215 + index * 3;
    return asset('DRAVO', company, 'GEN', index, {
      plateNo: bilingualPlate(`GEN ${String(number).padStart(4, '0')}`),
      make: first ? 'deepseaNew' : 'M1',
      icon:
        first || chance(seed, 4) < 0.75
          ? 'DEEPSEA GENERATOR'
          : pick(['COMPRESSORS', 'LIGHT TOWERS', 'WELDING MACHINES'], chance(seed, 5)),
      group: pick(['Site power', 'Events', 'Site power,Standby'], chance(seed, 6)),
      capacity: pick([20, 60, 100, 200, 500], chance(seed, 7)),
      life: life(seed, 'fixed', somewhere(dice(seed))),
    });
  });
}

export function cashMachines(company: string): Asset[] {
  return Array.from({ length: 36 }, (_, index) => {
    const seed = seedOf(vinOf('ATM', index));
    // The plate stays in Latin letters, from ATM 1001 to ATM 1246 in steps of 7.
    return asset('ZOV', company, 'ATM', index, {
      plateNo: `ATM ${1001 + index * 7}`,
      icon: 'ZOV',
      group: pick(['Branches', 'Malls', 'Stations'], chance(seed, 6)),
      life: life(seed, 'fixed', somewhere(dice(seed))),
    });
  });
}
