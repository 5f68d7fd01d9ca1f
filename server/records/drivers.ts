import { SENT } from '../../src/app/domain/drivers';
import { parsed } from '../../src/app/domain/reply';
import type { OperatorInfoRecord, OperatorInfoRow } from '../../src/app/interfaces/drivers';
import type { Fleet } from './fleet';
import { dateAfter } from '../time';
import { chance, pick, seedOf, type Asset } from '../world';

/** A driver. The vehicle is not stored here: it has the driver's id. */
export type Driver = Omit<OperatorInfoRow, 'plateNo'> & { operatorID: string; name: string };

/** The vehicles by the ids of their drivers. */
export type Driven = ReadonlyMap<string, Asset>;

/** Drivers without a vehicle. */
const SPARE = ['Adel Mansour', 'Hamad Al Anazi', 'Iqbal Ahmed', 'Musa Al Ghamdi', 'Rashid Khan', 'Yahya Saleh'];
const PLACES = ['Al Amir St, Al Olaya', 'King Abdullah Rd, Al Wurud', 'Khurais Rd, An Nasim', 'Dirab Rd, Ash Shifa'];
const HOMES = ['Saudi Arabia', 'India', 'Pakistan', 'Egypt', 'Yemen'];

/** The id of a driver who is there from the start. */
export const driverOf = (name: string) => `D${seedOf(name)}`;

/** The companies' drivers. */
export class Drivers {
  private readonly table: (company: string) => Map<string, Driver>;

  constructor(
    fleet: Fleet,
    private readonly now: () => Date,
  ) {
    this.table = fleet.keep(({ id, vehicles }) => {
      if (!vehicles.length) return new Map();
      const names = new Set([...vehicles.map(({ operatorName }) => operatorName), ...SPARE]);
      const drivers = [...names].filter(Boolean).map(name => this.made(name, id));
      return new Map(drivers.map(driver => [driver.operatorID, driver]));
    });
  }

  /** The company's drivers by their ids. */
  of(company: string): ReadonlyMap<string, Driver> {
    return this.table(company);
  }
  /** Whether the company has this driver, or none is meant: somebody may have deleted him meanwhile. */
  isThere = (company: string, id = '') => !id || this.of(company).has(id);

  /** All drivers, each with the plate of the vehicle. */
  rows(company: string, driven: Driven): OperatorInfoRow[] {
    const drivers = [...this.of(company).values()];
    return drivers.map(driver => ({ ...driver, plateNo: driven.get(driver.operatorID)?.plateNo ?? '' }));
  }
  /** The drivers without a vehicle. */
  free = (company: string, driven: Driven) =>
    [...this.of(company).values()]
      .filter(({ operatorID }) => !driven.has(operatorID))
      .map(({ operatorID, name }) => ({ operatorID, name }));

  /**
   * Saves a driver, and returns the stored record. Undefined if a required value is missing, or another driver has the
   * same tag.
   */
  save(company: string, record: OperatorInfoRecord): Driver | undefined {
    const table = this.table(company);
    const before = record.optId ? table.get(record.operatorId ?? '') : undefined;
    if (record.optId && !before) return undefined;
    const changed = parsed<object>(record.oldValue, {});
    const kept: Partial<Driver> = { ...before };
    for (const [sent, field] of Object.entries(SENT) as [keyof typeof SENT, keyof Driver][])
      if (record[sent]) kept[field] = String(record[sent]);
      else if (sent in changed) kept[field] = '';
    const { name, telNo, address, address2, nationality, surName } = kept;
    const taken = surName && [...table.values()].some(other => other !== before && other.surName === surName);
    if (taken || !name || !telNo || !address || !address2 || !nationality) return undefined;
    const operatorID = before?.operatorID ?? `D${+this.now()}${table.size}`;
    table.set(operatorID, { ...kept, name, operatorID });
    return table.get(operatorID);
  }

  remove = (company: string, id: string) => this.table(company).delete(id);

  private made(name: string, company: string): Driver {
    const seed = seedOf(name);
    const digits = (n: number, length: number) =>
      String(Math.floor(10 ** length * chance(seed, n))).padStart(length, '0');
    const tag = [1, 2, 3, 4].map(n =>
      Math.floor(256 * chance(seed, n))
        .toString(16)
        .padStart(2, '0'),
    );
    const mailbox = name.toLowerCase().replace(/[^a-z\d]/g, '');
    return {
      operatorID: driverOf(name),
      name,
      surName: tag.join(' ').toUpperCase(),
      telNo: `055${digits(5, 1)} ${digits(6, 3)} ${digits(7, 3)}`,
      address: `${Math.ceil(90 * chance(seed, 16))} ${pick(PLACES, chance(seed, 8))}`,
      address2: 'Riyadh',
      nationality: pick(HOMES, chance(seed, 9)),
      eMailAddress: seed % 5 ? `${mailbox}@${company}.example` : '',
      emergencyContactNo: seed % 4 ? `0550 ${digits(10, 3)} ${digits(11, 3)}` : '',
      licenseNo: seed % 7 ? `10${digits(12, 2)} ${digits(13, 4)} ${digits(14, 2)}` : '',
      licenseExpiry: seed % 7 ? dateAfter(Math.floor(1200 * chance(seed, 15)) - 60, this.now()) : '',
      ...KNOWN[name],
    };
  }
}

const KNOWN: Readonly<Record<string, Partial<Driver>>> = {
  'Driver 014': {
    surName: 'A3 7F 19 C2',
    telNo: '0552 710 394',
    address: '7 Al Amir St, Al Olaya',
    nationality: 'Saudi Arabia',
    eMailAddress: 'driver014@centralregion.example',
    emergencyContactNo: '0550 114 820',
    licenseNo: '1048 2276 31',
    licenseExpiry: '2027-03-14',
  },
};
