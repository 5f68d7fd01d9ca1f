import type { ImeiAssignmentRecord, ShortVehicle } from '../interfaces/short-records';
import type { Sender } from './stock';
import { dayBeforeNextYear, localDay } from './time';

type Device = Pick<ImeiAssignmentRecord, 'manufacture' | 'provider' | 'imei' | 'checked' | 'simno' | 'modal'>;
type SecondCard = Pick<ImeiAssignmentRecord, 'additionalSimcard1' | 'Provider2'>;

/**
 * The request that gives a device to a company, from today and with a year of warranty. Some forms have no field for a
 * second SIM card.
 */
export const imeiAssignmentRecord = (
  { manufacture, provider, imei, checked = 'false', simno, modal }: Device,
  { company, user }: Sender,
  today: Date,
  second?: SecondCard,
): ImeiAssignmentRecord => ({
  manufacture,
  provider,
  imei,
  checked,
  simno,
  modal,
  companyId: company,
  userId: user,
  DefaultWarnty: dayBeforeNextYear(today),
  convertedDate: localDay(today),
  ...second,
});

/** Empty labels for all inputs and outputs, in the order in which the server expects them. */
export const NO_LABELS = {
  digitalInput1: '|',
  digitalInput2: '|',
  digitalInput3: '|',
  digitalInput4: '|',
  DigitalOutput: '|||',
  analoginput1: '|||',
  analoginput2: '|||',
  analoginput3: '|||',
  analoginput4: '|||',
} as const;
/** Analogue inputs without a calibration. */
export const NO_CALIBRATION = {
  actual1: '',
  mv1: '',
  actual2: '',
  mv2: '',
  actual3: '',
  mv3: '',
  actual4: '',
  mv4: '',
} as const;

/** The request that creates a vehicle with only a few details. "true" stands for a value that is not given. */
export const siteVehicleRecord = (vehicle: ShortVehicle) => ({
  companyID: vehicle.company,
  branchID: vehicle.company,
  username: vehicle.user,
  emailId: vehicle.emailId,
  ...(vehicle.emailID !== undefined && { emailID: vehicle.emailID }),
  imeiNo: vehicle.imeiNo,
  userEntry: '',
  groupColor: '',
  fleetUser: vehicle.fleetUser,
  plateNo: vehicle.plateNo,
  oldCheckRoad: 0,
  oldcheckFreeForm: 0,
  oldcheckGeoZone: 0,
  oldchecklandMark: 0,
  oldcheckshift: 0,
  type: vehicle.type,
  icon: vehicle.category,
  ...(vehicle.iconUrl !== undefined && { iconUrl: vehicle.iconUrl }),
  model: 'Model',
  group: 'true',
  dateofpurchase: 'true',
  insuranceExpiry: 'true',
  landMark: 'true',
  prefRest: 'true',
  expectedvehiclemilage: '0',
  contactNo: 'true',
  fuelTanklit: 'true',
  roadGeo: 'true',
  freeForm: 'true',
  additionalWarranty: 'true',
  dateofreg: 'true',
  regexpiry: 'true',
  mileageInit: vehicle.mileageInit,
  odometer: vehicle.odometer,
  preventiveselect: 3000,
  preventivelimitselect: 30,
  scheduleselect: 3000,
  schedulelimitselect: 30,
  PreventiveMaintenanceType: 'hours',
  ...(vehicle.operatorID !== undefined && { operatorID: vehicle.operatorID }),
  reverseSetting: '0|0|0',
  ...NO_LABELS,
  onewiredinput: '',
  ...NO_CALIBRATION,
  checkDevice: 0,
  checkOperator: 0,
  checkshift: -1,
  checkRoadGeo: -1,
  checkFreeForm: -1,
  checkGeoZone: -1,
  checklandMark: -1,
  showHierarchy: false,
  vin: vehicle.vin,
});
export type SiteVehicleRecord = ReturnType<typeof siteVehicleRecord>;

/** The fleet managers who are not chosen. "NoFleet" in the list stands for "no manager". */
export const otherManagers = (managers: readonly string[], chosen: readonly string[]): string[] =>
  managers.filter(name => name !== 'NoFleet' && !chosen.includes(name));
