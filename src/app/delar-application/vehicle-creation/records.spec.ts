/*
 * Pins down the records that are sent to create a company, its logins, a device and a vehicle, all
 * made from one set of entries. Where a test compares JSON text, the order of the keys counts too;
 * the others compare only the values. The manager's record is also the source of the admin's, as
 * the second test shows.
 */
import { companyRequest } from '../add-company/records';
import { NOTHING_ENTERED } from './entries';
import { adminRequest, assignmentRecord, inventoryRequest, managerRecord, newCompany, vehicleRecord } from './records';

/**
 * The fields not named here stay empty, which shows how a record writes what the user left out.
 * The contact is a text, so that its leading zero survives.
 */
const entries = {
  ...NOTHING_ENTERED,
  companyName: 'acme',
  contact: '0551234567',
  password: 'secret',
  email: 'a@acme.example',
  address1: '1 King Rd',
  city: 'Pune',
  country: 'India',
  imeiNo: '012345678901234',
  plateNo: 'KHB 1207',
  assetCategory: 'CAR',
  odometer: '120',
};
const codes = { India: 'IN' };

it('writes a new company in the order of the server', () => {
  // The company gets the password passed as the second argument, not the one entered, which goes
  // to the logins.
  expect(JSON.stringify(companyRequest(newCompany(entries, '12345'), codes))).toBe(
    '{"password":"12345","companyName":"acme","address":"1 King Rd","city":"Pune","region":"Asia/Kolkata",' +
      '"countryCode":"IN","companyAdminID":"","firstName":"acme","contactNo":"0551234567","branchID":"acme",' +
      '"emailID":"a@acme.example","emailId":"a@acme.example","companyID":"acme"}',
  );
  // Oman is neither in `codes` nor in `TIME_ZONES`, so both values are undefined, and JSON leaves
  // such keys out.
  const { region, countryCode } = companyRequest(newCompany({ ...entries, country: 'Oman' }, '12345'), codes);
  expect([region, countryCode]).toEqual([undefined, undefined]);
});

it('writes its two logins', () => {
  const manager = managerRecord(entries, codes);
  expect(JSON.stringify(manager)).toBe(
    '{"userName":"acme","password":"secret","firstName":"acme","categoryrole":"FleetManager","userCity":"city",' +
      '"contactNo":"0551234567","useraddress1":"1 King Rd","useraddress2":"","userCountry":"IN",' +
      '"emailId":"a@acme.example","companyId":"acme","branchId":"acme","applicationType":"false"}',
  );
  expect(JSON.stringify(adminRequest(manager, 'NE'))).toBe(
    '{"companyId":"acme","userId":"acme-ca","fmid":"acme","emailId":"a@acme.example","contactNo":"0551234567",' +
      '"password":"secret","Suffix":"NE"}',
  );
});

it('puts a device into stock with empty texts for what it lacks, and gives it away as the stock lists it', () => {
  expect(inventoryRequest({ ...entries, manufacture: 'M1', model: 'FMB920', provider: 'Idea' })).toEqual({
    imei: '012345678901234',
    imeiNo: '012345678901234',
    manufactureName: 'M1',
    modelName: 'FMB920',
    providerName: 'Idea',
    simNo: '',
    additionalSimcard1: '',
    Provider2: '',
    dealerId: '3',
  });
  // The stock lists the card's number as a number, and the record passes it on unchanged. The
  // device has no second card, which gives null here but an empty text in the inventory request.
  const device = { manufacturerName: 'M1', modelName: 'FMB920', provider: 'Idea', simCardNo: 899661 };
  // The warranty ends on the day before the same date next year: from 2026-03-01 to 2027-02-28. A
  // time without a zone is local, so noon gives this date wherever the test runs.
  expect(assignmentRecord(entries, device, new Date('2026-03-01T12:00'))).toEqual({
    manufacture: 'M1',
    modal: 'FMB920',
    provider: 'Idea',
    simno: 899661,
    imei: '012345678901234',
    companyId: 'acme',
    userId: 'acme',
    checked: 'false',
    additionalSimcard1: null,
    Provider2: '',
    convertedDate: '2026-03-01',
    DefaultWarnty: '2027-02-28',
  });
});

it('gives the vehicle to the company, and names its other managers', () => {
  // Of the three managers only `omar` is named as another one: `NoFleet` and the company's own
  // login are left out. `toMatchObject` checks just the fields listed here.
  expect(vehicleRecord(entries, 'acme100', ['NoFleet', 'acme', 'omar'])).toMatchObject({
    companyID: 'acme',
    username: 'acme',
    fleetUser: 'acme-ca,acme',
    emailId: 'omar',
    emailID: 'omar',
    vin: 'acme100',
    icon: 'CAR',
    type: 'Type',
    odometer: '120',
    mileageInit: 'true',
  });
});
