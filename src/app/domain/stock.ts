import { oldValues } from './audit';
import { withoutBlanks } from './text';
import type { DeviceInventoryRow, SimInventoryRow } from '../interfaces/stock';

/** The user who sends a request. */
export interface Sender {
  company: string;
  user: string;
}

export type SimEntries = Pick<
  SimInventoryRow,
  'simCardNo' | 'pukCode' | 'supportNo' | 'DOP' | 'pinCode' | 'provider' | 'plan'
>;
export type DeviceEntries = Omit<DeviceInventoryRow, 'Plate Number' | 'warrantyExpiry'>;

/** The providers of SIM cards for companies without a list of their own. */
export const PROVIDERS = ['Idea', 'Airtel', 'Vodafone', 'Bsnl'];

/** The names of a card's and a device's fields in the server's log, in its order. */
const SIM_LOG = {
  serialNo: 'simCardNo',
  pukCode: 'pukCode',
  supportNo: 'supportNo',
  purchaseDt: 'DOP',
  pinCode: 'pinCode',
  servcePrvdr: 'provider',
  selectPln: 'plan',
} as const;
const DEVICE_LOG = {
  IMEINo: 'IMEI Number',
  ManufacturerName: 'Manufacturer',
  simNo: 'SIM Card Number',
  Model: 'Model',
  DateOfPurchase: 'Date of Purchase',
  DefaultWarnty: 'Warranty Expiry Date',
} as const;

/** The request that adds a card or, with its listed row, changes one. */
export function simCardRecord(
  card: SimEntries,
  { company, user }: Sender,
  changed: readonly string[],
  row?: SimInventoryRow,
) {
  const typed = row ? (text = '') => text : withoutBlanks;
  return {
    serialNo: row ? row.simCardNo : withoutBlanks(card.simCardNo),
    pukCode: typed(card.pukCode),
    supportNo: typed(card.supportNo),
    purchaseDt: card.DOP ?? '',
    pinCode: typed(card.pinCode) || '0',
    servcePrvdr: card.provider || 'Unknown',
    selectPln: card.plan || 'Unknown',
    compnyID: company,
    branchID: company,
    emailID: user,
    ...(row && { mode: 'edit', oldValue: oldValues(changed, row, SIM_LOG) }),
  };
}

/** The request that adds a device or, with its listed row, changes one. */
export function deviceRecord(
  device: DeviceEntries,
  { company, user }: Sender,
  changed: readonly string[],
  row?: DeviceInventoryRow,
) {
  return {
    IMEINo: withoutBlanks(device['IMEI Number']),
    ManufacturerName: device.Manufacturer,
    simNo: withoutBlanks(device['SIM Card Number']),
    Model: device.Model,
    DateOfPurchase: device['Date of Purchase'] ?? '',
    DefaultWarnty: device['Warranty Expiry Date'] ?? '',
    AddtnlWarrnty: '',
    serialNo: '',
    compnyID: company,
    branchID: company,
    emailID: user,
    setDissociate: row ? 1 : 0,
    ...(row && { oldsimNo: row['SIM Card Number'], oldValue: oldValues(changed, row, DEVICE_LOG) }),
  };
}

/** A new device with its dates: if nothing else is entered, it was bought today and has so many years of warranty. */
export function withDates(device: DeviceEntries, today: string, years: number): DeviceEntries {
  const bought = device['Date of Purchase'] || today;
  const term = device['Date of Purchase'] ? years : 1;
  return {
    ...device,
    'Date of Purchase': bought,
    'Warranty Expiry Date': device['Warranty Expiry Date'] || yearsAfter(bought, term),
  };
}

/** The same date so many years later. If there is no 29 February, the 28th. */
function yearsAfter(date: string, years: number): string {
  const [year, month, day] = date.slice(0, 10).split('-');
  const later = `${+year + years}-${month}-`;
  const exists = new Date(`${later}${day}T00:00:00Z`).getUTCDate() === +day;
  return later + (exists ? day : '28');
}
