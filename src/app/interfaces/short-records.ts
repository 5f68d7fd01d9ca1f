/** Gives a device from the stock to a company, with its SIM card. */
export interface ImeiAssignmentRecord {
  manufacture?: string;
  provider?: string;
  imei: string;
  /** "false" */
  checked?: string;
  simno?: string | number;
  /** The device's model. */
  modal?: string;
  companyId: string;
  userId: string;
  /** The last day of the warranty. */
  DefaultWarnty: string;
  /** Today. */
  convertedDate: string;
  additionalSimcard1?: string | number | null;
  Provider2?: string;
}

/**
 * The values of a short vehicle record that differ from vehicle to vehicle. The server gets "not given" for all others.
 */
export interface ShortVehicle {
  company: string;
  user: string;
  vin: string;
  imeiNo: string;
  plateNo: string;
  /** "CAR" */
  category: string;
  odometer: string;
  /** The users who will see the vehicle, joined by ",". */
  fleetUser: string;
  /** The company's other fleet managers, joined by ",". */
  emailId: string;
  /** The same as `emailId`: the server reads both. */
  emailID?: string;
  /** The make. */
  type: string;
  iconUrl?: string;
  /** "12-Diesel-2.5": kilometres per litre, fuel, price per litre. */
  mileageInit: string;
  /** The driver's id. */
  operatorID?: string;
}
