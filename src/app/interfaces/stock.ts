/** One of the company's tracking devices. Empty and missing values are alike. */
export interface DeviceInventoryRow {
  'IMEI Number': string;
  /** Who carries it: a plate, or an employee in two languages. */
  'Plate Number'?: string;
  Manufacturer?: string;
  Model?: string;
  'Date of Purchase'?: string;
  'Warranty Expiry Date'?: string;
  'SIM Card Number'?: string;
  /** "true" on the wire marks one whose warranty has run out. */
  warrantyExpiry?: string;
  additionalWarranty?: string;
  serialNumber?: string;
}

/** One of the company's SIM cards. */
export interface SimInventoryRow {
  simCardNo: string;
  /** The device that holds it. */
  imeiNo?: string;
  /** Date of purchase. */
  DOP?: string;
  provider?: string;
  plan?: string;
  pukCode?: string;
  supportNo?: string;
  /** "0" for none. */
  pinCode?: string;
  /** "true" on the wire marks a suspended card. */
  warrantyExpiry?: string;
}

/** Whether a new device came into a stock, or which of its numbers is there already. */
export interface InventoryDeviceReply {
  result?: string;
  /** "exists" */
  imeiNo?: string;
  simCardNo?: string;
}
