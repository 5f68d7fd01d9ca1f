import { type Account, newPassword, type Person, seededPerson } from './account-seeds';
import { catalogueOf, keysOf } from '../rights';
import { type Device, SOLD } from './stock';
import { dateAfter } from '../time';
import { smallFleet, type Asset } from '../world';

export interface Dealer {
  /** The dealer's code. Customers, devices and other dealers belong to it. */
  suffix: string;
  /** The dealer's own company. Its stock is the dealer's stock. */
  company: string;
  user: string;
  name: string;
  /** The suffix of the dealer who has created this one. */
  by?: string;
}

export interface Customer {
  id: string;
  name: string;
  /** The name of the company's first login. */
  user: string;
  /** The suffix of the dealer to whom this customer belongs. */
  dealer: string;
}

/** The dealers. The first one has the demo companies and many others as customers; the second has none yet. */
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
  about: Person = seededPerson(user, name),
  password = newPassword(),
): Account => ({ ...about, company, user, password, menu: MENU, role: 'Dealer' });

/** The demo companies. Their logins are in `account-seeds.ts`. */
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

/** Customers with a few vehicles. One has no name, and the id of another has characters with a meaning in addresses. */
const SMALL: readonly Customer[] = [
  ...Object.entries(TRADES).flatMap(([trade, short]) =>
    WHO.map(who => ({ id: who.toLowerCase().replace(' ', '') + short, name: `${who} ${trade}` })),
  ),
  { id: 'east&west/2+', name: 'East & West' },
  { id: 'unnamed', name: '' },
].map(company => ({ ...company, user: company.id, dealer: first }));
export const CUSTOMERS = [...DEMO, ...SMALL];

/** The login of a small customer, which has all rights. */
export function customerAccount({ id, name }: Customer): Account {
  const { common, below } = keysOf(catalogueOf('RIR'));
  const login = { company: id, user: id, password: newPassword(), menu: [...common, ...below] };
  return { ...seededPerson(id, name), ...login, role: 'CompanyAdmin' };
}

/** The number of days until some services end. The app has buttons for these periods. */
const PICKS = [15, 30, 45];
/** The services of so many vehicles, the first ones, end within this month. */
const THIS_MONTH = 30;

/** The vehicles of the small customers. */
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

/** The devices in a dealer's stock. Some of the second dealer's came from the first one. */
export function shelfSeeds({ suffix, by }: Dealer, now: Date): Device[] {
  return Array.from({ length: by ? 9 : 45 }, (_, n) => {
    const number = suffix + String(n + 1).padStart(4, '0');
    return {
      imei: `865201000${number}`,
      maker: SOLD.maker,
      model: SOLD.models[n % SOLD.models.length],
      sim: n % 5 === 4 ? '' : `8996650000000${number}`,
      bought: dateAfter(-7 * n, now),
      warranty: '',
      former: by && n < 5 ? by : undefined,
    };
  });
}
