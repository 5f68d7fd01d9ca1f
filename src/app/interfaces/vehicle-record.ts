/** A vehicle of the company's list. Make and model stand under each other's names; zone ids are joined by ",". */
export interface VehicleDisplayRow {
  'Vehicle Number': string;
  'Plate Number'?: string;
  'IMEI Number'?: string;
  /** The last name of its group's path. */
  Group?: string;
  group_Color?: string;
  /** The vehicle's type: "CAR". */
  iconUrl?: string;
  /** The model. */
  Make?: string;
  /** The manufacturer. */
  Type?: string;
  year?: string;
  Odometer?: string | number;
  'Operator Name'?: string;
  OperatorId?: string;
  effFrom?: string;
  /** "true" on the wire marks a suspended vehicle; the list puts the word for its state there. */
  warrantyExpiry?: string;
  /** Date of purchase. */
  Dop?: string;
  vName?: string;
  height?: string;
  vehicleHeight?: string;
  branch?: string;
  workingStatus?: string;
  regNo?: string;
  /** Fuel capacity in litres. */
  fuelTanklit?: string;
  fuelTankCapacity?: string;
  /** "12-Diesel-2.5": kilometres per litre or "true", fuel, price per litre. */
  mileageInit?: string;
  expectedMileage?: number;
  /** "600,120": the interval and the warning before it, in minutes. */
  PreventiveMaintenance?: string;
  /** "5 TON" */
  genCapacity?: string;
  loadSensorImplements?: string;
  /** JSON text: `{"debuggingMode":true}` */
  assetInformation?: string;
  geozones_id?: string;
  freeformid?: string;
  routeid?: string;
  landmark?: string;
  /** "0|0|0|1|0|0|0": digital inputs 2 to 4, then outputs 1 to 4. */
  reverseSetting?: string;
  /** "Siren|||": the labels of the digital outputs. */
  opreAre?: string;
  /** "1|Door||||1,9|Fuel|0|60|Liter|null": pin, label or type of sensor, range, unit, flag. */
  ioDetails?: string;
}

export interface InputLabel {
  label: string;
  flag: boolean;
}

/** What an analogue input reports in millivolts where the true value is `actual`. */
export interface CalibrationPoint {
  /** "Analog input 1" */
  input: string;
  type: string;
  unit: string;
  min: string;
  max: string;
  /** As it came or was typed: to send it rounded would spoil it. */
  actual: string | number;
  mv: string | number;
}

/**
 * What a form of vehicles holds. Empty and missing texts are alike; of `managers`, `group` and `calibration`, which the
 * list doesn't tell, undefined says that nobody knows them yet.
 */
export interface VehicleEntries {
  plate?: string;
  /** Only of a plate that is stored in two languages. */
  plateArabic?: string;
  name?: string;
  imei?: string;
  /** User names. */
  managers?: readonly string[];
  /** An id. */
  driver?: string;
  /** "CAR" */
  category?: string;
  make?: string;
  model?: string;
  year?: string;
  /** Group names, outer first, joined by ",". */
  group?: string;
  colour?: string;
  height?: string;
  branch?: string;
  workingStatus?: string;
  regNo?: string;
  remarks?: string;
  fuelCapacity?: string;
  tankCapacity?: string;
  kmPerLitre?: string;
  fuelType?: string;
  pricePerLitre?: string;
  odometer?: string;
  /** Hours between two services, and the warning before one. */
  serviceHours?: string;
  warningHours?: string;
  generatorCapacity?: string;
  generatorUnit?: string;
  /** "true" or "false" */
  loadSensor?: string;
  debugging?: boolean;
  /** Keys of the zone catalogue: "12-freeForm". */
  zones?: readonly string[];
  /** Digital inputs 1 to 4. */
  inputs?: readonly InputLabel[];
  /** The labels of digital outputs 1 to 4. */
  outputs?: readonly string[];
  /** In the order of `REVERSIBLE`. */
  reversed?: readonly boolean[];
  calibration?: readonly CalibrationPoint[];
}
export type VehicleField = keyof VehicleEntries;

/** By the name of an analogue input: point by point, the true value and what the device reports. */
export type CalibrationReply = Readonly<
  Record<string, { litres?: (string | number)[]; millivolts?: (string | number)[] }>
>;
