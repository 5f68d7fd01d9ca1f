/** A device of an uploaded sheet, by the sheet's own columns. */
export interface StockSheetRow {
  IMEI_NO: string;
  SIM_NO: string;
  SIM_NO2: string;
  PROVIDER: string;
  PROVIDER2: string;
  MANUFACTURE: string;
  DEALER_ID: string;
  [column: string]: string | number | boolean;
}

/** What became of such a device: the server's word, by the device's IMEI. */
export type StockUploadVerdict = Readonly<Record<string, string>>;

/** A dealer that devices can be handed to. */
export interface DealerListRecord {
  name: string;
  suffix: string;
}

/** Dealers are named by their suffixes. */
export interface StockTransferRequest {
  fromDelar: string;
  toDelar: string;
  imeiNo: readonly string[];
}

export interface DealerCreationRequest {
  /** The new dealer's ID. */
  companyId: string;
  password: string;
  /** The new dealer's name. */
  delaarId: string;
  Address: string;
  countryCode?: string;
  /** A time zone. */
  region?: string;
  /** The suffix of the dealer who creates it. */
  createBy: string;
}

/** The texts on the customer's papers. */
export const PROOFS = ['AADHAAR NO', 'DRIVINGLICENCE NO', 'VOTERID NO', 'PASSPORT NO'] as const;
export type Proof = (typeof PROOFS)[number];

/** Whose device is activated, and for which vehicle. The number of the document stands under its type. */
export interface ActivationRecord extends Partial<Record<Proof, string>> {
  imeiNO: string;
  customerName: string;
  address: string;
  mobile: string;
  EngineNo: string;
  ChassisNo: string;
  vehicleNo: string;
}
