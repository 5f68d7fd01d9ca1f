/** A vehicle in the list for phones. An empty value may be "-NA-", null or missing. */
export interface FleetAssetCard {
  vin: string;
  plateNo?: string | null;
  imeiNo?: string | null;
  odometer?: string | number | null;
  /** The user names of its fleet managers. */
  alerts?: readonly string[] | string | null;
  /** The type of vehicle, such as "CAR". */
  iconUrl?: string | null;
  type?: string | null;
  /** The place where the vehicle belongs: "latitude,longitude|address". */
  location?: string | null;
  make?: string | null;
  model?: string | null;
  /** The driver's id. */
  operator?: string | null;
  /** "12-Diesel-2.5": kilometres per litre, fuel, price per litre. */
  mileageInit?: string | null;
  /** The engine's hours today, such as "05:12:33". */
  engineHours?: string | null;
  /** The engine's hours altogether, with days in front: "140:05:12:33". */
  totalEngineHours?: string | null;
  /** Set if the form edits this vehicle. */
  submit?: 'available';
}

/** The answer to the question whether a device can be used for a vehicle. */
export interface ImeiCheckReply {
  message?: string;
  simcardNo?: string;
  deviceManufacturer?: string;
  deviceModel?: string;
  provider?: string;
}

/** A device that is new to the stock. `vehicle-creation.ts` has another record of this name, for a dealer's stock. */
export interface InventoryDeviceRecord {
  imei: string;
  imeiNo: string;
  manufactureName: string;
  modelName: string;
  providerName: string;
  simNo: string;
  dealerId: string;
}

/** A device as it is listed in the stock. */
export interface ImeiDetailsReply {
  manufacturerName?: string;
  modelName?: string;
  provider?: string;
  simCardNo?: string;
}

/** Stores the place where a vehicle belongs, as a zone. */
export interface AssetLocationRequest {
  location: string;
  vin: string;
  area: 'Preferred';
  /** The zone's circle, if the user has drawn one. */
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
