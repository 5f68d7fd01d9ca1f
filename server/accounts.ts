import { createHash, randomInt, timingSafeEqual } from 'node:crypto';
import { MANAGE_TABS } from '../src/app/interfaces/manage';
import { companies } from './world';

/** Somebody who can sign in. */
export interface Account {
  user: string;
  company: string;
  password: string;
  /** A phone number: it signs in with a code, and is its own password everywhere else. */
  phone?: true;
  /** What this login shows, told on the console. */
  about: string;
  role: 'CompanyAdmin' | 'NormalUser';
  /** Menu titles beyond the usual ones. */
  menu: string[];
  /** What the user has chosen in the settings. */
  startPage?: string;
  map?: string;
}

/** Phone-number accounts: number, user and company are one. They see the vehicles of a demo company. */
const PHONE_ACCOUNT = '9876500001';
const PHONE_COMPANY = 'centralregion';

const TABS: string[] = MANAGE_TABS.map(({ key }) => key);

/** The reports of each product mode, in the order of the catalogue. */
const REPORTS = {
  vehicles: [
    ...['Executive_Summary', 'Status_Summary', 'Over_Speed_Duration_Report', 'Speed_Report', 'Vehicle_Stop_Report'],
    ...['Alert_Report', 'Vehicle_Movement_Report', 'Fleet_Summery_Report', 'NO_Transmission_Report'],
    ...['Vehicle_Summary_By_Day', 'Vehicle_tripBy_summary', 'Common_Report', 'Vehicle_IdealViolation_Report'],
    ...['Maintenance_Report', 'Vehicle_Active_Status_Report', 'Re_Occarance_Report', 'Driver_behaviour_report'],
    ...['Fence_Report', 'Maintenance_Alert', 'Operator_Report'],
  ],
  people: [
    ...['Vehicle_Summary_By_Day', 'Alert_Report', 'Sirvak_Report', 'Employee_No_transmission_report'],
    ...['Employee_Monthly_Discount_Report', 'Employee_Idle_Status_Report', 'Employee_Day_Off_Report'],
    ...['Workout_Of_Zone_Report', 'No_Transmission_EmpOld_report'],
  ],
};

const SEED: [company: string, user: string, about: string, ...menu: string[]][] = [
  ['centralregion', 'fleet.manager', 'vehicles', 'Manage', ...TABS, 'Delete', 'Reports', ...REPORTS.vehicles],
  [
    'centralregion',
    'trip.planner',
    'vehicles, trips by hand',
    'Trip',
    'poc-geolocation',
    'Manage',
    ...TABS,
    'Reports',
    ...REPORTS.vehicles,
  ],
  [
    'fieldforce',
    'supervisor',
    'workforce',
    'Manage',
    ...TABS.filter(key => key !== 'VehicleAdvance'),
    'Reports',
    ...REPORTS.people,
  ],
  ['powergen', 'site.manager', 'generators', 'Manage', ...TABS, 'Reports', ...REPORTS.vehicles],
  ['ZOV', 'cash.manager', 'cash machines'],
];

const roleOf = (user: string): Account['role'] => (user === 'trip.planner' ? 'NormalUser' : 'CompanyAdmin');

const LETTERS = 'abcdefghjkmnpqrstuvwxyz23456789'; // none that look alike
const newPassword = () => Array.from({ length: 10 }, () => LETTERS[randomInt(LETTERS.length)]).join('');

const digest = (text: string) => createHash('sha256').update(text).digest();
const same = (a: string, b: string) => timingSafeEqual(digest(a), digest(b));

/** The world's company behind a company id. */
export const fleetOf = (company: string) => (/^\+?\d+$/.test(company) ? PHONE_COMPANY : company);

/** The demo logins. Passwords are made at each start, unless DEMO_PASSWORD fixes them. */
export class Accounts {
  readonly all: Account[] = [
    ...SEED.filter(([company]) => companies.has(company)).map(([company, user, about, ...menu]) => {
      return {
        company,
        user,
        about,
        menu,
        role: roleOf(user),
        password: process.env['DEMO_PASSWORD'] || newPassword(),
      };
    }),
    {
      company: PHONE_ACCOUNT,
      user: PHONE_ACCOUNT,
      about: 'vehicles',
      role: roleOf(PHONE_ACCOUNT),
      menu: ['Change number'],
      password: PHONE_ACCOUNT,
      phone: true,
    },
  ];
  /** Numbers whose account has moved to another number. */
  private readonly moved = new Map([['9876500002', PHONE_ACCOUNT]]);

  find(company: string, user: string): Account | undefined {
    return this.all.find(account => account.company === company && account.user === user);
  }

  check(account: Account | undefined, password: string): account is Account {
    return !!account && same(account.password, password);
  }

  /** The account value that a phone number stands for now. */
  accountOf(number: string): string {
    return this.moved.get(number) ?? number;
  }

  /** Gives a phone number's account another number. Answers whether that one was free. */
  moveTo(account: Account, number: string): boolean {
    if (this.moved.has(number) || this.all.some(({ user }) => user === number)) return false;
    for (const [other, target] of this.moved) if (target === account.user) this.moved.set(other, number);
    Object.assign(account, { company: number, user: number, password: number });
    return true;
  }
}
