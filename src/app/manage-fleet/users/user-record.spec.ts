/*
 * Checks how the entries of the form turn into the request that saves a user, and which role the
 * form opens with. The entries come from one listed row by way of `userEntries`, a test overwrites
 * a field or two, and `userRecord` makes the request from them. With a row as its third argument
 * the request changes that user, without one it adds a user.
 */
import type { UserRegisterRow } from '../../interfaces/users';
import { userEntries, userRecord } from './user-record';

const row: UserRegisterRow = {
  email: 'anna',
  roleName: 'VehicleAdmin',
  userName: 'Anna Lind',
  fax: 'anna@example.com',
  contact: '0551',
  addressLine1: '1 High St',
  addressLine2: 'Centre',
  addressCity: 'Riyadh',
  countryName: 'India',
  companyId: 'c',
  branchId: 'b',
  mainMenu: '[]',
};
const sender = { company: 'own', user: 'admin', today: new Date('2026-03-05T12:00'), codes: { India: 'IN' } };

describe('a user that is saved', () => {
  it('is sent as it is typed, without blanks around it and in its number', () => {
    const typed = { ...userEntries(row), userName: ' bo ', password: ' secret ', contact: ' ٠٥٥ 12 ' };
    // No code is listed for "Atlantis", so `userCountry` has to be left out altogether. The
    // company is the sender's, as there is no row to take it from.
    const record = userRecord({ ...typed, country: 'Atlantis', userExpire: '2028-01-31' }, sender);
    expect(record).toMatchObject({ userName: 'bo', password: 'secret', contactNo: '05512', companyID: 'own' });
    expect(record).toMatchObject({ userExpiryDate: '2028-01-31', categoryrole: 'VehicleAdmin' });
    expect(Object.keys(record)).not.toEqual(expect.arrayContaining(['userCountry']));
    expect(record.oldValue).toBeUndefined();
  });

  it('tells the old values of what was changed, and expires in a year', () => {
    // The year counts from the sender's `today`: 2026-03-05 gives 2027-03-05. The old city is
    // logged under its column in the list, `addressCity`, not under the form's key `city`.
    const record = userRecord({ ...userEntries(row), city: 'Jeddah' }, sender, row, ['city']);
    expect(record).toMatchObject({
      companyID: 'c',
      branchID: 'b',
      userCity: 'Jeddah',
      userCountry: 'IN',
      userExpiryDate: '2027-03-05',
      oldCategoryRole: 'VehicleAdmin',
      password: '',
      passwordChange: false,
      userId: 'admin',
      oldValue: '{"addressCity":"Riyadh","macIp":""}',
    });
  });

  it.each([
    ['new', true],
    ['  ', false],
  ])('with "%s" typed as password changes it: %s', (password, passwordChange) => {
    // The row has no password to log, so `oldValue` is down to `macIp`.
    const record = userRecord({ ...userEntries(row), password }, sender, row, ['password']);
    expect(record).toMatchObject({ passwordChange, password: password.trim(), oldValue: '{"macIp":""}' });
  });

  it.each([
    ['Vehicle Admin', 'Vehicle Admin'],
    ['FleetManager', 'Fleet Manager'],
    ['CompanyAdmin', ''],
  ])('as %s opens with the role "%s"', (roleName, role) =>
    expect(userEntries({ ...row, roleName }).roleType).toBe(role),
  );
});
