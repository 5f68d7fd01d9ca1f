import { createHash, timingSafeEqual } from 'node:crypto';
import { parsed } from '../../src/app/domain/reply';
import type { UserAccountRecord, UserRegisterRow } from '../../src/app/interfaces/users';
import { type Account, accountSeeds, type Person, PHONE_ACCOUNT, PHONE_COMPANY } from './account-seeds';
import { NAMES_BY_CODE } from '../countries';
import { catalogueOf, firstMenu } from '../rights';
import { companies } from '../world';

export type { Account, Person };

const digest = (text: string) => createHash('sha256').update(text).digest();
const same = (a: string, b: string) => timingSafeEqual(digest(a), digest(b));

/** The id of the demo company whose vehicles this company sees. */
export const fleetOf = (company: string) => (/^\+?\d+$/.test(company) ? PHONE_COMPANY : company);
/**
 * The product mode of a user's company. A company that a dealer has created is not among the demo companies, and
 * follows vehicles.
 */
export const modeOf = ({ company }: Pick<Account, 'company'>) => companies.get(fleetOf(company))?.mode ?? 'RIR';

export const firstAndLastName = ({ firstName, lastName }: Person) => `${firstName} ${lastName}`.trim();

/** All users of all companies. */
export class Accounts {
  readonly all: Account[] = accountSeeds();
  /** Phone numbers whose account has moved to another number, with the new one. */
  private readonly moved = new Map([['9876500002', PHONE_ACCOUNT]]);

  find(company: string, user: string): Account | undefined {
    return this.all.find(account => account.company === company && account.user === user);
  }

  check(account: Account | undefined, password: string): account is Account {
    return !!account && same(account.password, password);
  }

  /** The login names of a company's fleet managers. */
  managers = (company: string): string[] =>
    this.all.filter(account => account.company === company && account.role === 'FleetManager').map(({ user }) => user);

  rows = (company: string): UserRegisterRow[] =>
    this.all
      .filter(account => account.company === company)
      .map(account => ({
        email: account.user,
        roleName: account.role,
        userName: firstAndLastName(account),
        addressLine1: account.address1,
        addressLine2: account.address2,
        fax: account.mail,
        addressCity: account.city,
        countryName: NAMES_BY_CODE[account.country] ?? '',
        contact: account.contact,
        companyId: company,
        branchId: company,
        mainMenu: JSON.stringify(account.menu),
      }));

  /** Adds a user. Returns false if the name is taken. */
  add(company: string, sent: UserAccountRecord): boolean {
    if (!sent.userName || !sent.password || this.find(company, sent.userName)) return false;
    const menu = firstMenu(modeOf({ company }));
    this.all.push({ company, user: sent.userName, password: sent.password, menu, ...personFrom(sent) });
    return true;
  }

  /**
   * Changes a user, also the login name. Returns the user as it was before, or undefined if the change is not possible.
   */
  change(company: string, sent: UserAccountRecord): Account | undefined {
    const { email = sent.userName } = parsed<{ email?: string }>(sent.oldValue, {});
    const account = this.find(company, email);
    const taken = email !== sent.userName && this.find(company, sent.userName);
    if (!account || taken || !sent.userName) return undefined;
    const before = { ...account };
    Object.assign(account, { user: sent.userName, ...personFrom(sent, account) });
    if (sent.passwordChange && sent.password) account.password = sent.password;
    if (before.role === 'CompanyAdmin') account.menu = withoutManage(account);
    return before;
  }

  remove(company: string, user: string): boolean {
    const place = this.all.findIndex(account => account.company === company && account.user === user);
    if (place >= 0) this.all.splice(place, 1);
    return place >= 0;
  }

  /** The account to which a phone number belongs now. */
  accountOf(number: string): string {
    return this.moved.get(number) ?? number;
  }

  /** Moves an account to another phone number. Returns false if that one is taken. */
  moveTo(account: Account, number: string): boolean {
    if (this.moved.has(number) || this.all.some(({ user }) => user === number)) return false;
    for (const [other, target] of this.moved) if (target === account.user) this.moved.set(other, number);
    const contact = account.contact === account.user ? number : account.contact;
    Object.assign(account, { company: number, user: number, password: number, contact });
    return true;
  }
}

/** The menu of an administrator who gets another role: "Manage" is removed. */
function withoutManage(account: Account): string[] {
  const { Manage = {} } = catalogueOf(modeOf(account), account.phone);
  return account.menu.filter(key => key !== 'Manage' && !(key in Manage));
}

/**
 * The personal data from a form. It has a single field for the name: if that was not changed, first and last name stay
 * as they are.
 */
function personFrom(sent: UserAccountRecord, before?: Person): Person & Pick<Account, 'role' | 'lastDay'> {
  const name =
    before && firstAndLastName(before) === sent.firstName
      ? { firstName: before.firstName, lastName: before.lastName }
      : { firstName: sent.firstName, lastName: '' };
  return {
    ...name,
    address1: sent.useraddress1,
    address2: sent.useraddress2,
    city: sent.userCity,
    country: sent.userCountry ?? '',
    contact: sent.contactNo,
    mail: sent.emailId,
    role: sent.categoryrole === 'VehicleAdmin' ? 'VehicleAdmin' : 'FleetManager',
    lastDay: sent.userExpiryDate,
  };
}
