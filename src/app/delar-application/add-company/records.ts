import { lookUp } from '../../domain/look-up';
import { dayBeforeNextYear } from '../../domain/time';
import type { CompanyCreationRequest, FleetManagerRequest } from '../../interfaces/new-company';
import type { DealerCompanyRequest } from '../../interfaces/vehicle-creation';
import { adminOf } from '../new-logins';
import { TIME_ZONES } from '../time-zones';

/** A new company. Its id is also the name of its first login. */
export interface NewCompany {
  id: string;
  name: string;
  /** The name of the person who gets the first login. */
  person: string;
  password: string;
  email: string;
  address: string;
  /** The address again, unless it is entered. */
  city?: string;
  contactNo: string;
  country: string;
}

/** Country codes by the countries' names. */
type Codes = Readonly<Record<string, string>> | null | undefined;

/** The request that creates the company, in the order of the server. */
export const companyRequest = (
  { id, name, person, password, email, address, city = address, contactNo, country }: NewCompany,
  codes: Codes,
): DealerCompanyRequest => ({
  password,
  companyName: name,
  address,
  city,
  region: lookUp(TIME_ZONES, country),
  countryCode: lookUp(codes, country),
  companyAdminID: '',
  firstName: person,
  contactNo,
  branchID: id,
  emailID: email,
  emailId: email,
  companyID: id,
});

export const managerRequest = (
  { id, person, password, email, address, contactNo, country }: NewCompany,
  codes: Codes,
  today: Date,
): FleetManagerRequest => ({
  userName: id,
  password,
  firstName: person,
  categoryrole: 'FleetManager',
  userCity: 'city',
  contactNo,
  useraddress1: address,
  useraddress2: ' ',
  userCountry: lookUp(codes, country),
  emailId: email,
  emailID: email,
  userExpiryDate: dayBeforeNextYear(today).replaceAll('-0', '-'),
  companyId: id,
  branchID: id,
  applicationType: 'false',
});

/**
 * The request that registers the company. If a dealer creates it, its administrator has a login of their own; else
 * there is only one login.
 */
export const registrationRequest = (
  { userName, firstName, emailId, contactNo, password }: FleetManagerRequest,
  suffix: string,
  bySelf: boolean,
): CompanyCreationRequest => ({
  companyname: firstName,
  companyId: userName,
  userId: bySelf ? userName : adminOf(userName),
  fmid: userName,
  email: emailId,
  contact: contactNo,
  password,
  suffix,
});
