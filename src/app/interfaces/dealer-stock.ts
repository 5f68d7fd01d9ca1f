/** A device in an uploaded spreadsheet. The keys are the sheet's columns. */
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

/** The server's verdict on an uploaded device, by its IMEI. */
export type StockUploadVerdict = Readonly<Record<string, string>>;

/** A dealer to whom devices can be given. */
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

/** The documents that can prove a customer's identity. */
export const PROOFS = ['AADHAAR NO', 'DRIVINGLICENCE NO', 'VOTERID NO', 'PASSPORT NO'] as const;
export type Proof = (typeof PROOFS)[number];

/** Activates a device for a customer's vehicle. The document's number is stored under the document's type. */
export interface ActivationRecord extends Partial<Record<Proof, string>> {
  imeiNO: string;
  customerName: string;
  address: string;
  mobile: string;
  EngineNo: string;
  ChassisNo: string;
  vehicleNo: string;
}
