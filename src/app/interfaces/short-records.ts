/** Gives a company a tracking device of the stock, with its SIM card. */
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

/** What a vehicle's short record says about this vehicle. All else stands for "not given". */
export interface ShortVehicle {
  company: string;
  user: string;
  vin: string;
  imeiNo: string;
  plateNo: string;
  /** "CAR" */
  category: string;
  odometer: string;
  /** Who will see it, joined by ",". */
  fleetUser: string;
  /** The company's other fleet managers, joined by ",". */
  emailId: string;
  /** Again, under a second name. */
  emailID?: string;
  /** The make. */
  type: string;
  iconUrl?: string;
  /** "12-Diesel-2.5": kilometres per litre, fuel, price per litre. */
  mileageInit: string;
  /** The driver's id. */
  operatorID?: string;
}
