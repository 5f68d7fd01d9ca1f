/** The server's verdict on a company's name, a device and its SIM card: "Ok", or a message about each of them. */
export interface DeviceValidationReply {
  message?: string | readonly string[];
}

/** A device in a dealer's stock. `fleet-form.ts` has another record of this name, for a company's stock. */
export interface InventoryDeviceRecord {
  manufacturerName?: string;
  modelName?: string;
  provider?: string;
  simCardNo?: string | number;
  additionalSimcard1?: string | number | null;
  additionalProvider1?: string;
}

/** Adds a device to a dealer's stock. */
export interface InventoryDeviceRequest {
  imei: string;
  imeiNo: string;
  manufactureName: string;
  modelName: string;
  providerName: string;
  simNo: string;
  additionalSimcard1: string;
  Provider2: string;
  dealerId: '3';
}

/** Creates a customer's company for a dealer. */
export interface DealerCompanyRequest {
  password: string;
  companyName: string;
  address: string;
  city: string;
  /** The country's time zone; only given for countries with a single one. */
  region?: string;
  countryCode?: string;
  companyAdminID: '';
  firstName: string;
  contactNo: string;
  branchID: string;
  emailID: string;
  emailId: string;
  companyID: string;
}

/** The company's first login. */
export interface FleetManagerRecord {
  userName: string;
  password: string;
  firstName: string;
  categoryrole: 'FleetManager';
  userCity: 'city';
  contactNo: string;
  useraddress1: string;
  useraddress2: string;
  userCountry?: string;
  emailId: string;
  companyId: string;
  branchId: string;
  applicationType: 'false';
}

/** The login of the company's administrator. */
export interface CompanyAdminRequest {
  companyId: string;
  userId: string;
  fmid: string;
  emailId: string;
  contactNo: string;
  password: string;
  Suffix: string;
}
