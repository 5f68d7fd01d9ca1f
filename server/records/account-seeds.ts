import { randomInt } from 'node:crypto';
import { catalogueOf, firstMenu, keysOf, SCHOOL_KEYS } from '../rights';
import { companies, SCHOOL_ID } from '../world';

export type Role = 'CompanyAdmin' | 'FleetManager' | 'VehicleAdmin' | 'Dealer';

/** A user's personal data. */
export interface Person {
  firstName: string;
  lastName: string;
  address1: string;
  address2: string;
  city: string;
  /** The country's code. */
  country: string;
  contact: string;
  mail: string;
}

/** A user who can sign in. */
export interface Account extends Person {
  user: string;
  company: string;
  password: string;
  /** Set if the user signs in with a phone number and a code. The number is also the password where one is needed. */
  phone?: true;
  /** What this login shows, for the list on the console. Only logins that the demo offers have it. */
  about?: string;
  role: Role;
  /** The last day on which the user can sign in. */
  lastDay?: string;
  /** Everything that the login grants. */
  menu: string[];
  /** The start page that the user has chosen. */
  startPage?: string;
  map?: string;
}

/**
 * An account with a phone number, which is also the name of its user and its company. It sees the vehicles of a demo
 * company.
 */
export const PHONE_ACCOUNT = '9876500001';
export const PHONE_COMPANY = 'centralregion';

/** Only this user can read the raw frames of devices. */
const SUPPORT = 'support.engineer';

/** The logins that the demo offers, with what each shows and which rights it lacks. */
const SEED: [company: string, user: string, name: string, about: string, ...lacks: string[]][] = [
  ['centralregion', 'fleet.manager', 'Khalid Al Dossary', 'vehicles', 'Trip', 'poc-geolocation'],
  ['centralregion', 'trip.planner', 'Layla Haddad', 'vehicles, trips by hand', 'Delete'],
  ['centralregion', SUPPORT, 'Amal Rashid', 'what devices send'],
  ['fieldforce', 'supervisor', 'Hassan Al Amri', 'workforce'],
  ['powergen', 'site.manager', 'Yousef Darwish', 'generators'],
  ['ZOV', 'cash.manager', 'Reem Al Shehri', 'cash machines'],
  [SCHOOL_ID, 'school.office', 'Huda Saleh', 'a school with its buses'],
  [SCHOOL_ID, 'bus.dispatcher', 'Adel Nasr', 'school buses alone', ...SCHOOL_KEYS],
];

/** The fleet managers of each company. Each vehicle belongs to one or two of them. */
export const MANAGERS = ['faisal.harbi', 'noura.qahtani', 'omar.siddiqui', 'sara.otaibi'];

const LETTERS = 'abcdefghjkmnpqrstuvwxyz23456789'; // without letters and digits that look alike
export const newPassword = () =>
  process.env['DEMO_PASSWORD'] || Array.from({ length: 10 }, () => LETTERS[randomInt(LETTERS.length)]).join('');

const STREETS = ['King Fahd Rd', 'Al Urubah Rd', 'Al Amir St', 'Khurais Rd'];
/** Users whose address gets no mail. */
const WITHOUT_MAIL = ['cash.manager', 'sara.otaibi'];

/** A user of whom only the name is known. */
export function personNamed(name: string): Person {
  const [firstName, ...lastName] = name.split(' ');
  const rest = { address1: '', address2: '', city: '', country: '', contact: '', mail: '' };
  return { firstName, lastName: lastName.join(' '), ...rest };
}

export function seededPerson(user: string, name: string): Person {
  const number = [...user].reduce((sum, letter) => sum * 7 + letter.charCodeAt(0), 0) % 1_000_000;
  return {
    ...personNamed(name),
    address1: `${1 + (number % 90)} ${STREETS[number % STREETS.length]}`,
    address2: 'Al Olaya',
    city: 'Riyadh',
    country: 'SA',
    contact: `0550${String(number).padStart(6, '0')}`,
    mail: WITHOUT_MAIL.includes(user) ? '' : `${user}@example.com`,
  };
}

const nameOf = (user: string) => user.replace(/\b[a-z]/g, letter => letter.toUpperCase()).replace('.', ' ');

/** What a login with a phone number grants. */
export const phoneLogin = (): Pick<Account, 'role' | 'menu' | 'phone'> => ({
  role: 'CompanyAdmin',
  phone: true,
  menu: [
    ...firstMenu('RIR'),
    'Manage',
    ...Object.keys(catalogueOf('RIR', true)['Manage'] ?? {}),
    'Change number',
    'Delete',
  ],
});

/** The users of the demo companies. Their passwords are made at each start, unless DEMO_PASSWORD sets one. */
export function accountSeeds(): Account[] {
  const offered = SEED.filter(([company]) => companies.has(company)).map(
    ([company, user, name, about, ...lacks]): Account => {
      const { common, below } = keysOf(catalogueOf(companies.get(company)!.mode, false, company === SCHOOL_ID));
      const menu = [...common, ...below, ...(user === SUPPORT ? ['Device Debug'] : [])].filter(
        key => !lacks.includes(key),
      );
      const role: Role = user === 'trip.planner' ? 'VehicleAdmin' : 'CompanyAdmin';
      return { company, user, about, role, menu, password: newPassword(), ...seededPerson(user, name) };
    },
  );
  const others = [...companies].flatMap(([company, { mode }]) =>
    [...MANAGERS, 'night.desk'].map((user): Account => {
      const role: Role = user === 'night.desk' ? 'VehicleAdmin' : 'FleetManager';
      return {
        company,
        user,
        role,
        menu: firstMenu(mode),
        password: newPassword(),
        ...seededPerson(user, nameOf(user)),
      };
    }),
  );
  return [
    ...offered,
    ...others,
    {
      ...seededPerson(PHONE_ACCOUNT, 'Sami Khoury'),
      company: PHONE_ACCOUNT,
      user: PHONE_ACCOUNT,
      password: PHONE_ACCOUNT,
      contact: PHONE_ACCOUNT,
      ...phoneLogin(),
      about: 'vehicles',
    },
  ];
}
