/*
 * Turns the entries of the vehicle form into the records that the server calls send, without
 * making any call itself. The company's name serves as its id, as the user name of its first login
 * and as its branch. A new company needs the manager's record first, because the request for the
 * second login is built from it. The device's assignment is built from its stock entry rather than
 * from what was typed.
 */
import { lookUp } from '../../domain/look-up';
import { imeiAssignmentRecord, otherManagers, siteVehicleRecord } from '../../domain/short-records';
import { textOf } from '../../domain/text';
import type {
  CompanyAdminRequest,
  FleetManagerRecord,
  InventoryDeviceRecord,
  InventoryDeviceRequest,
} from '../../interfaces/vehicle-creation';
import type { NewCompany } from '../add-company/records';
import { adminOf } from '../new-logins';
import type { NewVehicleEntries } from './entries';

/** Country codes by the countries' names. */
type Codes = Readonly<Record<string, string>> | null | undefined;

/** The company that gets the vehicle, if it is new. Its name is its id. */
export const newCompany = (
  { companyName, address1, city, country, contact, email }: NewVehicleEntries,
  password: string,
): NewCompany => ({
  id: companyName,
  name: companyName,
  person: companyName,
  password,
  email,
  address: address1,
  city,
  contactNo: contact,
  country,
});

/**
 * The first login of a new company. The country goes out as a code: India becomes IN if the codes
 * map India to IN. The record contains the password, so the caller takes that out before it stores
 * the rest.
 */
export const managerRecord = (
  { companyName, password, contact, address1, address2, country, email }: NewVehicleEntries,
  codes: Codes,
): FleetManagerRecord => ({
  userName: companyName,
  password,
  firstName: companyName,
  categoryrole: 'FleetManager',
  userCity: 'city',
  contactNo: contact,
  useraddress1: address1,
  useraddress2: address2,
  userCountry: lookUp(codes, country),
  emailId: email,
  companyId: companyName,
  branchId: companyName,
  applicationType: 'false',
});

/**
 * Takes its values from the manager's record, so both logins share email, contact number and
 * password. Only the user id differs: for acme it is acme-ca.
 */
export const adminRequest = (
  { userName, emailId, contactNo, password }: FleetManagerRecord,
  suffix: string,
): CompanyAdminRequest => ({
  companyId: userName,
  userId: adminOf(userName),
  fmid: userName,
  emailId,
  contactNo,
  password,
  Suffix: suffix,
});

/**
 * The second SIM card is the first additional one here, so simNo2 goes into additionalSimcard1.
 */
export const inventoryRequest = (entries: NewVehicleEntries): InventoryDeviceRequest => ({
  imei: entries.imeiNo,
  imeiNo: entries.imeiNo,
  manufactureName: entries.manufacture,
  modelName: entries.model,
  providerName: entries.provider,
  simNo: entries.simNo,
  additionalSimcard1: entries.simNo2,
  Provider2: entries.provider2,
  dealerId: '3',
});

/** The request that gives a device to the company. `device` is its entry in the dealer's stock. */
export const assignmentRecord = (
  { companyName: company, imeiNo: imei }: NewVehicleEntries,
  device: InventoryDeviceRecord,
  today: Date,
) =>
  imeiAssignmentRecord(
    {
      manufacture: device.manufacturerName,
      provider: device.provider,
      imei,
      simno: device.simCardNo,
      modal: device.modelName,
    },
    { company, user: company },
    today,
    { additionalSimcard1: device.additionalSimcard1 ?? null, Provider2: textOf(device.additionalProvider1) },
  );

/**
 * The request that creates the vehicle. It belongs to the company's first two logins; the other fleet managers are
 * named beside them.
 */
export function vehicleRecord(
  { companyName: company, imeiNo, plateNo, assetCategory: category, odometer }: NewVehicleEntries,
  vin: string,
  managers: readonly string[],
) {
  // For the company acme this is "acme-ca,acme".
  const fleetUser = `${adminOf(company)},${company}`;
  // With the managers acme and omar, acme occurs in fleetUser and so is passed as one to leave
  // out. The list is empty for a new company, or if the managers did not load.
  const emailId = otherManagers(
    managers,
    managers.filter(name => fleetUser.includes(name)),
  ).join(',');
  return siteVehicleRecord({
    company,
    user: company,
    vin,
    imeiNo,
    plateNo,
    category,
    odometer,
    fleetUser,
    emailId,
    emailID: emailId,
    type: 'Type',
    mileageInit: 'true',
  });
}
