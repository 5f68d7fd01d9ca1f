import { type Account, newPassword, type Person, person } from './account-seeds';
import { catalogueOf, keysOf } from '../rights';
import type { Device } from './stock';
import { dateAfter } from '../time';
import { smallFleet, type Asset } from '../world';

export interface Dealer {
  /** The dealer's code: customers, stock and other dealers stand under it. */
  suffix: string;
  /** Its own company, whose store is the dealer's shelf. */
  company: string;
  user: string;
  name: string;
  /** The dealer that created this one. */
  by?: string;
}

export interface Customer {
  id: string;
  name: string;
  /** Who signs in for the company. */
  user: string;
  /** The dealer's suffix. */
  dealer: string;
}

/** The first one's customers are those of the demo, and many others. The second has none yet. */
export const DEALERS: readonly Dealer[] = [
  { suffix: '21', company: 'najdtrack', user: 'dealer', name: 'Najd Tracking' },
  { suffix: '34', company: 'redseagps', user: 'dealer', name: 'Red Sea GPS', by: '21' },
];
const [{ suffix: first }] = DEALERS;

const MENU = [
  'Home',
  'Company',
  'Vehicle creation',
  'Dealer creation',
  'Report',
  'Device activation',
  'Command',
  'Stock uploader',
  'Stocks',
  'Company creation',
  'Subscription',
  'checkImei',
  'Log-out',
];
export const dealerAccount = (
  { company, user, name }: Dealer,
  about: Person = person(user, name),
  password = newPassword(),
): Account => ({ ...about, company, user, password, menu: MENU, role: 'Dealer' });

/** The demo's own companies, whose logins stand elsewhere. */
const DEMO: readonly Customer[] = [
  { id: 'centralregion', user: 'fleet.manager', name: 'Central Region Transport', dealer: first },
  { id: 'fieldforce', user: 'supervisor', name: 'Field Force Services', dealer: first },
  { id: 'powergen', user: 'site.manager', name: 'PowerGen Rentals', dealer: first },
  { id: 'ZOV', user: 'cash.manager', name: 'ZOV Cash Machines', dealer: first },
];

const WHO = [
  'Al Noor',
  'Najd',
  'Red Sea',
  'Gulf',
  'Tuwaiq',
  'Hijaz',
  'Al Waha',
  'Desert Rose',
  'Eastern',
  'Falcon',
  'Golden Palm',
];
const TRADES = { Transport: 'trans', Cargo: 'cargo', Foods: 'foods', Cooling: 'cool', Rentals: 'rent', Homes: 'homes' };

/** Customers with a few vehicles each. One has no name, and one an id with signs that mean something in addresses. */
const SMALL: readonly Customer[] = [
  ...Object.entries(TRADES).flatMap(([trade, short]) =>
    WHO.map(who => ({ id: who.toLowerCase().replace(' ', '') + short, name: `${who} ${trade}` })),
  ),
  { id: 'east&west/2+', name: 'East & West' },
  { id: 'unnamed', name: '' },
].map(company => ({ ...company, user: company.id, dealer: first }));
export const CUSTOMERS = [...DEMO, ...SMALL];

/** Its login sees all that there is. */
export function customerAccount({ id, name }: Customer): Account {
  const { common, below } = keysOf(catalogueOf('RIR'));
  const login = { company: id, user: id, password: newPassword(), menu: [...common, ...below] };
  return { ...person(id, name), ...login, role: 'CompanyAdmin' };
}

/** Days until a service ends, as lists of what is about to end offer them. */
const PICKS = [15, 30, 45];
/** Of the first vehicles, so many end within this month. */
const THIS_MONTH = 30;

/** The small customers' vehicles. */
export function smallFleets(now: Date): ReadonlyMap<string, readonly Asset[]> {
  const month = dateAfter(0, now).slice(0, 8);
  let count = 0;
  const expiry = (place: number): string | undefined => {
    if (place < THIS_MONTH) return month + String((place % 28) + 1).padStart(2, '0');
    return place < THIS_MONTH + 2 * PICKS.length ? dateAfter(PICKS[place % PICKS.length], now) : undefined;
  };
  return new Map(
    SMALL.map(({ id }, i) => [
      id,
      smallFleet(id, 1 + (i % 3), now).map(asset => ({ ...asset, expires: expiry(count++) })),
    ]),
  );
}

const MAKERS = [
  ['Teltonika', 'FMB920'],
  ['Teltonika', 'FMB120'],
  ['Coban', 'TK003'],
];

/** What lies on a dealer's shelf. Some of the second one's came from the first. */
export function shelfSeeds({ suffix, by }: Dealer, now: Date): Device[] {
  return Array.from({ length: by ? 9 : 45 }, (_, n) => {
    const [maker, model] = MAKERS[n % MAKERS.length];
    const number = suffix + String(n + 1).padStart(4, '0');
    return {
      imei: `865201000${number}`,
      maker,
      model,
      sim: n % 5 === 4 ? '' : `8996650000000${number}`,
      bought: dateAfter(-7 * n, now),
      warranty: '',
      former: by && n < 5 ? by : undefined,
    };
  });
}
