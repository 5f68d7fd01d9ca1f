import type { ProductMode } from './login';

/** The account for which a forgotten password is replaced. */
export interface AccountRecord {
  firstName: string;
  lastName: string;
  /** The login name. */
  emailAddress: string;
  company_companyId: string;
  countryCode: string;
  addressLine1: string;
  addressLine2: string;
  /** The mailbox that the code goes to. */
  fax: string;
  contactNo: string;
  addressId: string;
  addressCity: string;
}

/** An account as its own user gets it. */
export interface UserProfileRecord extends AccountRecord {
  /** JSON: the menu keys that the next login grants. */
  mainMenu?: string;
  role?: string;
  /** Only there for who may change the company's logo. */
  logo?: unknown;
}

/** What changes one's own account, or its forgotten password. */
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

/** What one country's phone-number login offers. */
export interface CountrySetting {
  countryCode: string;
  entryPoint: ProductMode;
  /** URI-encoded names. */
  languages: string[];
  defaultLanguage: string;
}
