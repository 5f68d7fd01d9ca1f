/** A device whose service ends within the requested period. */
export interface ExpiryListRow {
  companyId?: string;
  vin?: string;
  plateNo?: string;
  companyName?: string;
  initialTrans?: string;
  lastTrans?: string;
  contactNo?: string;
  email?: string;
  imeiNo?: string;
  simCardNo?: string;
  status?: string;
  suffix?: string;
  warrantyExpiryDate?: string;
}

/** A device that was installed within the requested period. */
export interface InstalledRow {
  CompanyId?: string;
  CompanyName?: string;
  InitialTrans?: string;
  LastTrans?: string;
  Vin?: string;
  PlateNo?: string;
  ManufacturerName?: string;
  ModelName?: string;
  SimCardNo?: string;
  Suffix?: string;
  ContactNo?: string;
  /** The mail address. */
  Fax?: string;
  WarrantyExpiryDate?: string;
  ExpiredDate?: string;
  Imei?: string;
}

/** The same device in a dealer's report, which is requested with `sAId`. */
export interface SoldRow {
  companyId?: string;
  imei?: string;
  manufacturerName?: string;
  modelName?: string;
  simNo?: string;
  plateNo?: string;
  /** The date of purchase. */
  dop?: string;
  warrantyExpiryDate?: string;
  initialTrans?: string;
  lastTrans?: string;
  /** The mail address. */
  fax?: string;
}

/** A device that has been silent for long, or has never reported: then it has no `lastTrans`. */
export interface SilentRow {
  companyId?: string;
  imeiNo?: string;
  plateNo?: string;
  modelName?: string;
  simNo?: string;
  dop?: string;
  manufacturerName?: string;
  warrantyExpiryDate?: string;
  lastTrans?: string;
}
