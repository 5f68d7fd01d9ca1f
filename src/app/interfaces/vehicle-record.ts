/** A vehicle in the company's list. `Make` holds the model and `Type` the maker. Zone ids are joined by ",". */
export interface VehicleDisplayRow {
  'Vehicle Number': string;
  'Plate Number'?: string;
  'IMEI Number'?: string;
  /** The last part of the group's path. */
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
  /** "true" from the server if the vehicle is suspended. The app's list shows a word instead. */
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

/** What an analogue input reports in millivolts, and the true value (`actual`) for it. */
export interface CalibrationPoint {
  /** "Analog input 1" */
  input: string;
  type: string;
  unit: string;
  min: string;
  max: string;
  /** Kept as it came or was typed: rounding would spoil the calibration. */
  actual: string | number;
  mv: string | number;
}

/**
 * What a form of vehicles holds. Empty and missing texts mean the same. `managers`, `group` and `calibration` are not
 * in the company's list: they are undefined until they have loaded.
 */
export interface VehicleEntries {
  plate?: string;
  /** Only for a plate that is stored in two languages. */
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
export type VehicleEntryKey = keyof VehicleEntries;

/** For each analogue input, its points: the true value, and what the device reports. */
export type CalibrationReply = Readonly<
  Record<string, { litres?: (string | number)[]; millivolts?: (string | number)[] }>
>;
