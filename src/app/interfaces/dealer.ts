export interface DealerLoginRequest {
  userId: string;
  password: string;
  companyId: string;
  version: 'v2';
}

/** The answer to a dealer's login. */
export interface DealerLoginRecord {
  companyId: string;
  /** The dealer's code: customers, stock and other dealers stand under it. */
  companySuffix: string;
  companyName: string;
  userId: string;
  password?: string;
  /** JSON: menu titles */
  mainmenu: string;
  token: string;
  logo?: string;
  assets?: Partial<DealerAssets>;
}

/** The dealer's devices. Most of them are in several lists. */
export interface DealerAssets {
  All: DealerAssetRecord[];
  Online: DealerAssetRecord[];
  Offline: DealerAssetRecord[];
  /** Devices whose service ends soon, or has ended. */
  Expiry: DealerAssetRecord[];
  Stocks: DealerDeviceRecord[];
}

/** A customer's vehicle with its device. */
export interface DealerAssetRecord {
  vin: string;
  plateNo: string;
  imei: string;
  companyId: string;
  companyName?: string;
  /** "true", unless its service is suspended. */
  subscribe?: string;
  status?: string;
  warrantyExpiryDate?: string;
}

/** A device in a dealer's stock. */
export interface DealerDeviceRecord {
  imei: string;
  simno?: string;
  provider?: string;
  manufacture?: string;
  /** The model. */
  modal?: string;
  checked?: string;
  /** The suffix of the dealer who has the device, and of the one who had it before. */
  currentAgency?: string;
  previousAgency?: string;
}

/** A dealer's customer. */
export interface DealerCompanyRecord {
  companyId: string;
  companyName?: string;
  /** The company's first login. */
  userId?: string;
  vehicle_Count?: number | string;
}

/** A vehicle of one customer. */
export interface CompanyVehicleRow {
  vin: string;
  plateno?: string | null;
  imei?: string;
  companyId?: string;
  subscribe?: string;
  status?: string;
  /** The device's maker and model. */
  devicetype?: string;
  model?: string;
}

/** What is stored together with a vehicle, and deleted with it. The text "null" stands for nothing. */
export interface AssetAssociationRecord {
  OperatorId?: string;
  effFrom?: string;
  freeformid?: string;
  geozones_id?: string;
  landmark?: string;
  routeid?: string;
}
