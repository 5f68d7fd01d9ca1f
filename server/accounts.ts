import { randomInt, timingSafeEqual } from 'node:crypto';

/** Somebody who can sign in. */
export interface Account {
  user: string;
  company: string;
  password: string;
  role: string;
  /** What this login is good for, told on the console. */
  about: string;
  /** Menu titles beyond those of the company. */
  extraMenu?: string[];
}

const LETTERS = 'abcdefghjkmnpqrstuvwxyz23456789'; // none that look alike
const newPassword = () => Array.from({ length: 10 }, () => LETTERS[randomInt(LETTERS.length)]).join('');

const SEED: Omit<Account, 'password'>[] = [
  { user: 'demo', company: 'centralregion', role: 'CompanyAdmin', about: 'vehicles' },
];

export const same = (a: string, b: string) => a.length === b.length && timingSafeEqual(Buffer.from(a), Buffer.from(b));

/** The demo logins. Passwords are made at each start, unless DEMO_PASSWORD fixes them. */
export class Accounts {
  readonly all: Account[];

  constructor(password = process.env.DEMO_PASSWORD) {
    this.all = SEED.map(account => ({ ...account, password: password || newPassword() }));
  }

  find(user: string, company: string): Account | undefined {
    return this.all.find(account => account.user === user && account.company === company);
  }

  /** The account whose company, name and password these are. */
  check(user: string, company: string, password: string): Account | undefined {
    const account = this.find(user, company);
    return account && same(account.password, password) ? account : undefined;
  }
}
