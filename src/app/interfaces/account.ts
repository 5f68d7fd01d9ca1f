import type { ProductMode } from './login';

/** The account whose forgotten password is replaced. */
export interface AccountRecord {
  firstName: string;
  lastName: string;
  /** The login name. */
  emailAddress: string;
  company_companyId: string;
  countryCode: string;
  addressLine1: string;
  addressLine2: string;
  /** The mail address to which the code is sent. */
  fax: string;
  contactNo: string;
  addressId: string;
  addressCity: string;
}

/** An account, as its own user can read it. */
export interface UserProfileRecord extends AccountRecord {
  /** JSON: the menu keys that the next login grants. */
  mainMenu?: string;
  role?: string;
  /** Only sent to users who may change the company's logo. */
  logo?: unknown;
}

/** Changes the user's own account, or replaces a forgotten password. */
export interface ProfileUpdateRequest {
  firstName: string;
  lastName: string;
  userName: string;
  companyId: string;
  userPassword: string;
  countryCode?: string;
  addressLine1: string;
  addressLine2: string;
  fax: string;
  contact: string;
  addressId: string;
  addressCity: string;
  passwordChange: boolean;
  branchId: string;
  oldValue: string;
}

/** The settings of the phone-number login for one country. */
export interface CountrySetting {
  countryCode: string;
  entryPoint: ProductMode;
  /** URI-encoded names. */
  languages: string[];
  defaultLanguage: string;
}
