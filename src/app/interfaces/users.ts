/** A user of the company who can sign in, as the server lists them. */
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

/** The request of "insertNewUser" and "editNewUser". The last fields are only sent with a change. */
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
  /** The country's code; the country's name if it has none. */
  userCountry?: string;
  emailId: string;
  userPrivileges: 'Level1';
  companyID: string;
  branchID: string;
  applicationType: 'false';
  oldCategoryRole?: string | null;
  passwordChange?: boolean;
  /** The user who makes the change. */
  userId?: string;
  oldValue?: string;
}

/**
 * What can be granted to a user. Every key of the three lists is always granted. A key of `default` may have a member
 * of the same name: an object with the labels of what can be granted below this key, or an empty list if there is
 * nothing.
 */
export interface FeatureCatalogue {
  default: readonly string[];
  Nonshow?: readonly string[];
  Dashboard?: readonly string[];
  Manage?: Readonly<Record<string, string>>;
  [key: string]: readonly string[] | Readonly<Record<string, string>> | undefined;
}
