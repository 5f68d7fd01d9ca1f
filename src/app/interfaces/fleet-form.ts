/** A vehicle as phones list it. An empty value may come as "-NA-", as null, or not at all. */
export interface FleetAssetCard {
  vin: string;
  plateNo?: string | null;
  imeiNo?: string | null;
  odometer?: string | number | null;
  /** The user names of its fleet managers. */
  alerts?: readonly string[] | string | null;
  /** What it is: "CAR". */
  iconUrl?: string | null;
  type?: string | null;
  /** Where it belongs: "latitude,longitude|address". */
  location?: string | null;
  make?: string | null;
  model?: string | null;
  /** The driver's id. */
  operator?: string | null;
  /** "12-Diesel-2.5": kilometres per litre, fuel, price per litre. */
  mileageInit?: string | null;
  /** Today's: "05:12:33". */
  engineHours?: string | null;
  /** With the days before them: "140:05:12:33". */
  totalEngineHours?: string | null;
  /** Marks the one that is changed. */
  submit?: 'available';
}

/** What the server knows of a device that may come into a vehicle. */
export interface ImeiCheckReply {
  message?: string;
  simcardNo?: string;
  deviceManufacturer?: string;
  deviceModel?: string;
  provider?: string;
}

/** A device that is new to the stock. */
export interface InventoryDeviceRecord {
  imei: string;
  imeiNo: string;
  manufactureName: string;
  modelName: string;
  providerName: string;
  simNo: string;
  dealerId: string;
}

/** A device as the stock has it. */
export interface ImeiDetailsReply {
  manufacturerName?: string;
  modelName?: string;
  provider?: string;
  simCardNo?: string;
}

/** Says where a vehicle belongs, and makes a zone of it. */
export interface AssetLocationRequest {
  location: string;
  vin: string;
  area: 'Preferred';
  /** The circle, if there is one. */
  latlng?: string;
  shape: 'Circle';
  /** The zone's name. */
  zone: string;
  userId: string;
  companyId: string;
  branchId: string;
  operation: 'association';
}
export interface AssetLocationReply {
  message?: string;
  geozone?: string;
  geoId?: string | number;
}

export interface VehicleInfoUpdateRecord {
  vin: string;
  plateNo: string;
  odometer: string;
  mileageInit: string;
  icon: string;
  iconUrl: string;
  operatorID: string;
  checkedUser: string;
  uncheckedUser: string;
  location: string;
  EngineHours: string;
  totalEngineHours: string;
}
