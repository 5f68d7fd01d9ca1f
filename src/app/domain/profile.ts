import type { ProfileUpdateRequest, UserProfileRecord } from '../interfaces/account';
import { userAdminControlEditDelete } from './audit';
import { lookUp } from './look-up';
import { latinDigits, textOf, withoutBlanks } from './text';

/**
 * The fields of the user's own account. The country has its name instead of its code. Each change is sent with a
 * password.
 */
export type ProfileEntries = UserProfileRecord & { userPasswd: string };

type Names = Readonly<Record<string, string>>;

/** Used if the server's list of countries has not loaded. */
const COUNTRIES: Names = { IN: 'India', MY: 'Malaysia', SG: 'Singapore', SA: 'Saudi Arabia', EG: 'Egypt' };

/** What the form begins with. A country code without a name is shown as it is. */
export const profileEntries = (account: UserProfileRecord, names: Names = COUNTRIES): ProfileEntries => ({
  ...account,
  countryCode: lookUp(names, account.countryCode) ?? account.countryCode,
  userPasswd: '',
});

const text = (value: unknown) => textOf(value).trim();

export function profileRequest(
  entries: ProfileEntries,
  changed: readonly string[],
  { account, codes, company }: { account: UserProfileRecord; codes: Names; company: string },
): ProfileUpdateRequest {
  const country = changed.includes('countryCode') ? lookUp(codes, entries.countryCode) : account.countryCode;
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
