/*
 * Checks how an account becomes the entries of a form and how these become an update request. The
 * cases share one account, so the expected values show what a change replaces and what stays.
 */
import type { UserProfileRecord } from '../interfaces/account';
import { profileEntries, profileRequest } from './profile';

const account: UserProfileRecord = {
  firstName: 'Khalid',
  lastName: 'Al Dossary',
  emailAddress: 'fleet.manager',
  company_companyId: 'centralregion',
  countryCode: 'SA',
  addressLine1: '',
  addressLine2: 'Al Olaya',
  addressCity: 'Riyadh',
  addressId: '1',
  fax: 'khalid@example.com',
  contactNo: '0550',
};
const codes = { India: 'IN', 'Saudi Arabia': 'SA' };
/**
 * The password counts as changed in each case, and the keys of `typed` join it: they decide which
 * old values are logged.
 */
const sent = (typed: Partial<UserProfileRecord>, names?: Record<string, string>) =>
  profileRequest(
    { ...profileEntries(account, names), ...typed, userPasswd: ' secret ' },
    ['userPasswd', ...Object.keys(typed)],
    { account, codes, company: 'centralregion' },
  );

test('a change is sent with the password, but its log has none', () => {
  // Blanks are dropped and Arabic digits become Latin ones, so the number goes out as 0551.
  expect(sent({ addressCity: 'Jeddah', contactNo: ' ٠٥٥ 1 ' })).toMatchObject({
    userName: 'fleet.manager',
    userPassword: 'secret',
    passwordChange: true,
    contact: '0551',
    addressCity: 'Jeddah',
    countryCode: 'SA',
    oldValue: '{"addressCity":"Riyadh","contactNo":"0550","macIp":""}',
  });
});

test.each([
  ['India', 'IN', '{"countryCode":"SA","macIp":""}'],
  ['Atlantis', undefined, '{"countryCode":"SA","macIp":""}'],
])('the country %s is sent as %s', (countryCode, code, oldValue) => {
  // Atlantis has no code, so the request has no countryCode, yet the log still holds the old SA.
  const request = sent({ countryCode });
  expect([request.countryCode, request.oldValue]).toEqual([code, oldValue]);
});

test('a country whose name is unknown stays as it was', () => {
  expect(profileEntries(account, {}).countryCode).toBe('SA');
  expect(profileEntries(account).countryCode).toBe('Saudi Arabia');
  // An unchanged country is sent with the account's own code; the form's text is not looked up.
  expect(sent({}, {}).countryCode).toBe('SA');
});
