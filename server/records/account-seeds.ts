import { randomInt } from 'node:crypto';
import { catalogueOf, firstMenu, keysOf, SCHOOL_KEYS } from '../rights';
import { companies, SCHOOL } from '../world';

export type Role = 'CompanyAdmin' | 'FleetManager' | 'VehicleAdmin' | 'Dealer';

/** What is known about somebody. */
export interface Person {
  firstName: string;
  lastName: string;
  address1: string;
  address2: string;
  city: string;
  /** Its code. */
  country: string;
  contact: string;
  mail: string;
}

/** Somebody who can sign in. */
export interface Account extends Person {
  user: string;
  company: string;
  password: string;
  /** A phone number: it signs in with a code, and is its own password everywhere else. */
  phone?: true;
  /** What this login shows, told on the console. Only those that the demo offers have it. */
  about?: string;
  role: Role;
  /** All that the login grants. */
  menu: string[];
  /** What the user has chosen in the settings. */
  startPage?: string;
  map?: string;
}

/** Phone-number accounts: number, user and company are one. They see the vehicles of a demo company. */
export const PHONE_ACCOUNT = '9876500001';
export const PHONE_COMPANY = 'centralregion';

/** Nobody else reads what devices send. */
const SUPPORT = 'support.engineer';

/** Whom the demo offers, what they see, and what they lack of all there is. */
const SEED: [company: string, user: string, name: string, about: string, ...lacks: string[]][] = [
  ['centralregion', 'fleet.manager', 'Khalid Al Dossary', 'vehicles', 'Trip', 'poc-geolocation'],
  ['centralregion', 'trip.planner', 'Layla Haddad', 'vehicles, trips by hand', 'Delete'],
  ['centralregion', SUPPORT, 'Amal Rashid', 'what devices send'],
  ['fieldforce', 'supervisor', 'Hassan Al Amri', 'workforce'],
  ['powergen', 'site.manager', 'Yousef Darwish', 'generators'],
  ['ZOV', 'cash.manager', 'Reem Al Shehri', 'cash machines'],
  [SCHOOL, 'school.office', 'Huda Saleh', 'a school with its buses'],
  [SCHOOL, 'bus.dispatcher', 'Adel Nasr', 'school buses alone', ...SCHOOL_KEYS],
];

/** Each company has them, and each of its vehicles belongs to one or two. */
export const MANAGERS = ['faisal.harbi', 'noura.qahtani', 'omar.siddiqui', 'sara.otaibi'];

const LETTERS = 'abcdefghjkmnpqrstuvwxyz23456789'; // none that look alike
export const newPassword = () =>
  process.env['DEMO_PASSWORD'] || Array.from({ length: 10 }, () => LETTERS[randomInt(LETTERS.length)]).join('');

const STREETS = ['King Fahd Rd', 'Al Urubah Rd', 'Al Amir St', 'Khurais Rd'];
/** No mail reaches them. */
const WITHOUT_MAIL = ['cash.manager', 'sara.otaibi'];

/** Somebody of whom no more than the name is known. */
export function named(name: string): Person {
  const [firstName, ...lastName] = name.split(' ');
  const rest = { address1: '', address2: '', city: '', country: '', contact: '', mail: '' };
  return { firstName, lastName: lastName.join(' '), ...rest };
}

export function person(user: string, name: string): Person {
  const number = [...user].reduce((sum, letter) => sum * 7 + letter.charCodeAt(0), 0) % 1_000_000;
  return {
    ...named(name),
    address1: `${1 + (number % 90)} ${STREETS[number % STREETS.length]}`,
    address2: 'Al Olaya',
    city: 'Riyadh',
    country: 'SA',
    contact: `0550${String(number).padStart(6, '0')}`,
    mail: WITHOUT_MAIL.includes(user) ? '' : `${user}@example.com`,
  };
}

const nameOf = (user: string) => user.replace(/\b[a-z]/g, letter => letter.toUpperCase()).replace('.', ' ');

/** What a phone number's login is granted. */
export const phoneLogin = (): Pick<Account, 'role' | 'menu' | 'phone'> => ({
  role: 'CompanyAdmin',
  phone: true,
  menu: [...firstMenu('RIR'), 'Change number'],
});

/** The users that the demo companies begin with. Passwords are made at each start, unless DEMO_PASSWORD fixes them. */
export function accountSeeds(): Account[] {
  const offered = SEED.filter(([company]) => companies.has(company)).map(
    ([company, user, name, about, ...lacks]): Account => {
      const { common, below } = keysOf(catalogueOf(companies.get(company)!.mode, false, company === SCHOOL));
      const menu = [...common, ...below, ...(user === SUPPORT ? ['Device Debug'] : [])].filter(
        key => !lacks.includes(key),
      );
      const role: Role = user === 'trip.planner' ? 'VehicleAdmin' : 'CompanyAdmin';
      return { company, user, about, role, menu, password: newPassword(), ...person(user, name) };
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
        ...person(user, nameOf(user)),
      };
    }),
  );
  return [
    ...offered,
    ...others,
    {
      ...person(PHONE_ACCOUNT, 'Sami Khoury'),
      company: PHONE_ACCOUNT,
      user: PHONE_ACCOUNT,
      password: PHONE_ACCOUNT,
      contact: PHONE_ACCOUNT,
      ...phoneLogin(),
      about: 'vehicles',
    },
  ];
}
