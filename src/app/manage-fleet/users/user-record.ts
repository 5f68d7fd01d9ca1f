import { userAdminControlEditDelete } from '../../domain/audit';
import { lookUp } from '../../domain/look-up';
import { latinDigits, withoutBlanks } from '../../domain/text';
import { sameDayNextYear } from '../../domain/time';
import type { UserAccountRecord, UserRegisterRow } from '../../interfaces/users';

/** What the form of a user holds. */
export interface UserEntries {
  userName: string;
  password: string;
  firstName: string;
  email: string;
  contact: string;
  Address1: string;
  Address2: string;
  city: string;
  country: string;
  roleType: string;
  userExpire: string;
}

export const ROLES = ['Fleet Manager', 'Vehicle Admin'] as const;

/** The name of each field in the list of users. The server's log of changes has the same names. */
const LISTED: { readonly [K in keyof UserEntries]?: string } = {
  userName: 'email',
  password: 'pwd',
  firstName: 'userName',
  email: 'fax',
  contact: 'contact',
  Address1: 'addressLine1',
  Address2: 'addressLine2',
  city: 'addressCity',
  country: 'countryName',
  roleType: 'roleName',
};

export const userEntries = (row?: UserRegisterRow): UserEntries => ({
  userName: row?.email ?? '',
  password: '',
  firstName: row?.userName ?? '',
  email: row?.fax ?? '',
  contact: row?.contact ?? '',
  Address1: row?.addressLine1 ?? '',
  Address2: row?.addressLine2 ?? '',
  city: row?.addressCity ?? '',
  country: row?.countryName ?? '',
  // stays empty for the company's administrator, whose role can't be chosen here
  roleType: ROLES.find(role => withoutBlanks(role) === withoutBlanks(row?.roleName ?? '')) ?? '',
  userExpire: '',
});

/** Why a user can't be deleted: an only administrator would leave the company without one. */
export const keptUser = ({ email }: UserRegisterRow, asker: string) =>
  email === asker ? 'Your own login cannot be deleted' : undefined;

interface Sender {
  company: string;
  user: string;
  today: Date;
  /** Country codes by the countries' names. */
  codes: Readonly<Record<string, string>>;
}

/** The request that adds a user. With `row`, the one that saves what was `changed` of that user. */
export function userRecord(
  entries: UserEntries,
  { company, user, today, codes }: Sender,
  row?: UserRegisterRow,
  changed: readonly (keyof UserEntries)[] = [],
): UserAccountRecord {
  const code = lookUp(codes, entries.country);
  const password = entries.password.trim();
  const record: UserAccountRecord = {
    userName: entries.userName.trim(),
    password,
    firstName: entries.firstName.trim(),
    categoryrole: withoutBlanks(entries.roleType),
    useraddress1: entries.Address1.trim(),
    useraddress2: entries.Address2.trim(),
    userExpiryDate: row ? sameDayNextYear(today) : entries.userExpire,
    userCity: entries.city.trim(),
    contactNo: withoutBlanks(latinDigits(entries.contact)),
    ...(code && { userCountry: code }),
    emailId: entries.email,
    userPrivileges: 'Level1',
    companyID: row?.companyId ?? company,
    branchID: row?.branchId ?? company,
    applicationType: 'false',
  };
  if (!row) return record;
  const columns = changed.flatMap(field => LISTED[field] ?? []);
  return {
    ...record,
    oldCategoryRole: row.roleName,
    // false if the user has typed a password and deleted it again
    passwordChange: !!password,
    userId: user,
    oldValue: JSON.stringify(userAdminControlEditDelete(columns, { ...row })),
  };
}
