/** A tracking device of the company. Empty and missing values mean the same. */
export interface DeviceInventoryRow {
  'IMEI Number': string;
  /** The plate of its vehicle, or the name of its employee in two languages. */
  'Plate Number'?: string;
  Manufacturer?: string;
  Model?: string;
  'Date of Purchase'?: string;
  'Warranty Expiry Date'?: string;
  'SIM Card Number'?: string;
  /** "true" from the server if the warranty has ended. The app's list shows a word instead. */
  warrantyExpiry?: string;
  additionalWarranty?: string;
  serialNumber?: string;
}

/** One of the company's SIM cards. */
export interface SimInventoryRow {
  simCardNo: string;
  /** The IMEI of the device with this card. */
  imeiNo?: string;
  /** Date of purchase. */
  DOP?: string;
  provider?: string;
  plan?: string;
  pukCode?: string;
  supportNo?: string;
  /** "0" if there is none. */
  pinCode?: string;
  /** "true" from the server if the card is suspended. The app's list shows a word instead. */
  warrantyExpiry?: string;
}

/** Whether a new device was added to the stock, or which of its numbers exists already. */
export interface InventoryDeviceReply {
  result?: string;
  /** "exists" */
  imeiNo?: string;
  simCardNo?: string;
}
