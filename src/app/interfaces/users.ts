/** One login user of a company, as the server lists it. */
export interface UserRegisterRow {
  /** The login name. */
  email: string;
  /** "FleetManager" and "VehicleAdmin" may come with a blank; "CompanyAdmin" is the company's administrator. */
  roleName?: string | null;
  /** The full name. */
  userName?: string | null;
  addressLine1?: string | null;
  addressLine2?: string | null;
  /** The mailbox. */
  fax?: string | null;
  addressCity?: string | null;
  countryName?: string | null;
  contact?: string | null;
  companyId: string;
  branchId: string;
  /** JSON: the menu keys that the next login grants. */
  mainMenu?: string | null;
}

/** What "insertNewUser" and "editNewUser" take; what stands last only goes with a change. */
export interface UserAccountRecord {
  userName: string;
  password: string;
  firstName: string;
  categoryrole: string;
  useraddress1: string;
  useraddress2: string;
  /** Year-month-day. */
  userExpiryDate: string;
  userCity: string;
  contactNo: string;
  /** The country's code, if it has one. */
  userCountry?: string;
  emailId: string;
  userPrivileges: 'Level1';
  companyID: string;
  branchID: string;
  applicationType: 'false';
  oldCategoryRole?: string | null;
  passwordChange?: boolean;
  /** Who changes it. */
  userId?: string;
  oldValue?: string;
}

/**
 * What can be granted to a user. Every key of the three lists is granted in any case. A key of `default` may have a
 * member of its own: what can be granted below it, with its labels, or a list, which says that there is nothing.
 */
export interface FeatureCatalogue {
  default: readonly string[];
  Nonshow?: readonly string[];
  Dashboard?: readonly string[];
  Manage?: Readonly<Record<string, string>>;
  [key: string]: readonly string[] | Readonly<Record<string, string>> | undefined;
}
