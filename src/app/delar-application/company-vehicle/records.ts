import { NO_CALIBRATION, NO_LABELS } from '../../domain/short-records';
import type { AssetAssociationRecord, CompanyVehicleRow, DealerCompanyRecord } from '../../interfaces/dealer';

/** The server writes "null" where there is nothing. */
const NOTHING = 'null';
const zones = (ids?: string) => (ids === NOTHING ? undefined : ids);
const given = (text?: string) => (text === NOTHING ? '' : text);

/** The request that deletes a vehicle, with everything that is stored together with it. */
export const assetDeletion = (
  { companyId, userId }: DealerCompanyRecord,
  { vin, imei }: CompanyVehicleRow,
  found: AssetAssociationRecord,
) => ({
  companyID: companyId,
  branchID: companyId,
  emailId: userId,
  vin,
  imeiNo: imei,
  operatorId: given(found.OperatorId),
  effFrom: given(found.effFrom),
  freeformid: zones(found.freeformid),
  geozones_id: zones(found.geozones_id),
  landmark: zones(found.landmark),
  routeid: zones(found.routeid),
});
export type CompanyAssetDeleteRecord = ReturnType<typeof assetDeletion>;

/** What a dealer enters about a new vehicle. */
export interface NewVehicle {
  plateNo: string;
  imeiNo: string;
  /** The type of vehicle, such as "CAR". */
  assert: string;
  fleetManager: string;
}

/** The request that creates a vehicle with only a few details. "true" stands for a value that is not given. */
export const companyAsset = (
  { companyId, userId }: DealerCompanyRecord,
  { plateNo, imeiNo, assert, fleetManager }: NewVehicle,
  vin: string,
) => ({
  vin,
  companyID: companyId,
  branchID: companyId,
  username: companyId,
  emailId: companyId,
  userEntry: '',
  imeiNo,
  fleetUser: `${userId},${fleetManager}`,
  group: 'true',
  plateNo,
  odometer: 'true',
  type: 'type',
  model: 'model',
  dateofpurchase: 'true',
  insuranceExpiry: 'true',
  expectedvehiclemilage: '0',
  contactNo: 'true',
  fuelTanklit: 'true',
  additionalWarranty: 'true',
  dateofreg: 'true',
  regexpiry: 'true',
  mileageInit: 'true',
  ...NO_LABELS,
  onewiredinput: '|||',
  ...NO_CALIBRATION,
  assetCategory: assert,
  roadGeo: 'true',
  freeForm: 'true',
  prefRest: 'true',
  landMark: 'true',
  icon: assert,
  shift: 'true',
  showHierarchy: false,
  PreventiveMaintenanceType: 'kilometer',
});
export type CompanyAssetRecord = ReturnType<typeof companyAsset>;
