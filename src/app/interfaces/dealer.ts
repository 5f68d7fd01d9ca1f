export interface DealerLoginRequest {
  userId: string;
  password: string;
  companyId: string;
  version: 'v2';
}

/** What a dealer's login is answered with. */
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

/** The dealer's devices as they stood at the login. Most stand in several lists. */
export interface DealerAssets {
  All: DealerAssetRecord[];
  Online: DealerAssetRecord[];
  Offline: DealerAssetRecord[];
  /** About to expire, or expired. */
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
  /** "true" while its service isn't suspended. */
  subscribe?: string;
  status?: string;
  warrantyExpiryDate?: string;
}

/** A device on a dealer's shelf. */
export interface DealerDeviceRecord {
  imei: string;
  simno?: string;
  provider?: string;
  manufacture?: string;
  /** The model. */
  modal?: string;
  checked?: string;
  /** The suffixes of the dealer that has it, and of the one that had it before. */
  currentAgency?: string;
  previousAgency?: string;
}

/** A dealer's customer. */
export interface DealerCompanyRecord {
  companyId: string;
  companyName?: string;
  /** Who signs in for the company. */
  userId?: string;
  vehicle_Count?: number | string;
}

/** One of a customer's vehicles. */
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

/** What hangs on a vehicle, and goes with it. The text "null" stands for nothing. */
export interface AssetAssociationRecord {
  OperatorId?: string;
  effFrom?: string;
  freeformid?: string;
  geozones_id?: string;
  landmark?: string;
  routeid?: string;
}
