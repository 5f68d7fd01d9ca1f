import type { ProfileUpdateRequest, UserProfileRecord } from '../interfaces/account';
import { userAdminControlEditDelete } from './audit';
import { own } from './own';
import { latinDigits, textOf, withoutBlanks } from './text';

/** An account as its user changes it: the country by its name, and the password that goes with each change. */
export type ProfileEntries = UserProfileRecord & { userPasswd: string };

type Names = Readonly<Record<string, string>>;

/** Where the server does not tell the countries' names. */
const COUNTRIES: Names = { IN: 'India', MY: 'Malaysia', SG: 'Singapore', SA: 'Saudi Arabia', EG: 'Egypt' };

/** A code that has no name stands for itself. */
export const profileEntries = (account: UserProfileRecord, names: Names = COUNTRIES): ProfileEntries => ({
  ...account,
  countryCode: own(names, account.countryCode) ?? account.countryCode,
  userPasswd: '',
});

const text = (value: unknown) => textOf(value).trim();

export function profileRequest(
  entries: ProfileEntries,
  changed: readonly string[],
  { account, codes, company }: { account: UserProfileRecord; codes: Names; company: string },
): ProfileUpdateRequest {
  const country = changed.includes('countryCode') ? own(codes, entries.countryCode) : account.countryCode;
  return {
    firstName: text(entries.firstName),
    lastName: text(entries.lastName),
    userName: account.emailAddress,
    companyId: company,
    userPassword: entries.userPasswd.trim(),
    ...(country && { countryCode: country }),
    addressLine1: text(entries.addressLine1),
    addressLine2: text(entries.addressLine2),
    fax: entries.fax,
    contact: latinDigits(withoutBlanks(entries.contactNo)),
    addressId: textOf(account.addressId),
    addressCity: text(entries.addressCity),
    passwordChange: changed.includes('userPasswd'),
    branchId: company,
    oldValue: JSON.stringify(userAdminControlEditDelete(changed, { ...account })),
  };
}
