/*
 * Follows typed entries through `customerOf` or `accountOf` into the request builders and compares
 * the results. The registration request is built from the manager request, so its expectations
 * also cover what that one passes on. `toMatchObject` compares just the listed fields.
 */
import { accountOf, type CompanyEntries, customerOf } from './fields';
import { companyRequest, managerRequest, registrationRequest } from './records';

/**
 * The blanks around the id are deliberate: the requests must carry "acme".
 */
const entries: CompanyEntries = {
  companyName: 'Acme Cargo',
  loginId: ' acme ',
  password: 'secret',
  email: 'office@example.com',
  country: 'India',
  contactNo: '0551234567',
  address: '1 King Rd',
  firstName: 'Asha',
  lastname: 'Rao',
  date: '1990-02-03',
  gender: '',
};
const codes = { India: 'IN' };
/**
 * Months count from 0, so this is 1 January 2024, and a login that begins then ends on 2024-12-31.
 */
const today = new Date(2024, 0, 1);

test('a customer is called by the id that the dealer typed', () => {
  const company = customerOf(entries);
  const manager = managerRequest(company, codes, today);
  expect(companyRequest(company, codes)).toMatchObject({
    companyID: 'acme',
    branchID: 'acme',
    companyName: 'Acme Cargo',
    firstName: 'Acme Cargo',
    city: '1 King Rd',
    region: 'Asia/Kolkata',
    countryCode: 'IN',
  });
  expect(manager).toMatchObject({ userName: 'acme', userCountry: 'IN', userExpiryDate: '2024-12-31' });
  expect(registrationRequest(manager, '34', false)).toMatchObject({ userId: 'acme-ca', fmid: 'acme', suffix: '34' });
});

test('people who register by themselves have one login, named after their phone number', () => {
  const account = accountOf(entries);
  const manager = managerRequest(account, {}, today);
  const number = '0551234567';
  expect(companyRequest({ ...account, country: 'Chad' }, {})).toMatchObject({
    companyID: number,
    companyName: number,
    password: number,
    firstName: 'Asha',
    region: undefined,
  });
  expect(registrationRequest(manager, '21', true)).toMatchObject({
    userId: number,
    companyId: number,
    companyname: 'Asha',
  });
});

// The expected dates have no leading zeros: 2025-02-28 is sent as 2025-2-28. The first two cases
// share an end, because 2025 has no 29 February.
test.each([
  ['2024-03-01T09:00', '2025-2-28'],
  ['2024-02-29T09:00', '2025-2-28'],
  ['2024-12-15T09:00', '2025-12-14'],
])('a login that begins on %s ends on %s', (day, end) =>
  expect(managerRequest(customerOf(entries), codes, new Date(day)).userExpiryDate).toBe(end),
);
