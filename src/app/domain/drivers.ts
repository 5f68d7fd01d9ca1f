import type { OperatorInfoRecord, OperatorInfoRow } from '../interfaces/drivers';
import { oldValues } from './audit';
import { latinDigits, textOf, withoutBlanks } from './text';

/** The fields of a driver by the names under which they are sent, in the order of the log of changes. */
export const SENT = {
  emailId: 'eMailAddress',
  optName: 'name',
  tagID: 'surName',
  cntctNo: 'telNo',
  addressLine1: 'address',
  addressLine2: 'address2',
  country: 'nationality',
  emergencyContactNumber: 'emergencyContactNo',
  licenceNumber: 'licenseNo',
  licenceExpiry: 'licenseExpiry',
} as const satisfies { readonly [K in keyof OperatorInfoRecord]?: keyof OperatorInfoRow };

const number = (value: unknown) => latinDigits(withoutBlanks(value));
const text = (value: unknown) => textOf(value).trim();

/** What is sent to save a driver: a new one, or what was `changed` of the one from `before`. */
export function operatorRecord(
  driver: OperatorInfoRow,
  sender: { company: string; user: string },
  before?: OperatorInfoRow,
  changed: readonly string[] = [],
): OperatorInfoRecord {
  const record: OperatorInfoRecord = {
    operatorStatus: true,
    compnyID: sender.company,
    branchID: sender.company,
    username: sender.user,
    optName: text(driver.name),
    tagID: text(driver.surName),
    cntctNo: number(driver.telNo),
    addressLine1: text(driver.address),
    addressLine2: text(driver.address2),
    country: textOf(driver.nationality),
    emailId: textOf(driver.eMailAddress),
    emergencyContactNumber: number(driver.emergencyContactNo),
    licenceNumber: textOf(driver.licenseNo),
    licenceExpiry: textOf(driver.licenseExpiry),
    operatorId: textOf(before?.operatorID),
    optId: !!before,
    ...(before && { oldValue: oldValues(changed, before, SENT) }),
  };
  const isSent = ([name, value]: [string, unknown]) => value !== '' || (name === 'operatorId' && !before);
  return Object.fromEntries(Object.entries(record).filter(isSent)) as unknown as OperatorInfoRecord;
}
