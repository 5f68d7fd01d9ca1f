import type { OperatorInfoRecord, OperatorInfoRow } from '../interfaces/drivers';
import { oldValues } from './audit';
import { latinDigits, textOf, withoutBlanks } from './text';

/** The fields of a driver, with their names in the request. Their order is that of the server's log. */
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

/** The request that saves a driver: a new one, or the changes of the one in `before`. */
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
