/** The first login of a new company. */
export interface FleetManagerRequest {
  userName: string;
  password: string;
  firstName: string;
  categoryrole: 'FleetManager';
  userCity: 'city';
  contactNo: string;
  useraddress1: string;
  useraddress2: ' ';
  userCountry?: string;
  emailId: string;
  emailID: string;
  /** Without leading zeros: "2027-2-28". */
  userExpiryDate: string;
  companyId: string;
  branchID: string;
  applicationType: 'false';
}

/** Registers a new company for a dealer, by the dealer's suffix. */
export interface CompanyCreationRequest {
  companyname: string;
  companyId: string;
  userId: string;
  /** The login name of the fleet manager. */
  fmid: string;
  email: string;
  contact: string;
  password: string;
  suffix: string;
}
