import { mailValidation } from './validation';

/** Who is told about an alert outside of the app. Each text has one number or address, or two with "," between them. */
export interface Contacts {
  sms: boolean;
  numbers: string;
  mail: boolean;
  addresses: string;
}

export const NO_CONTACTS: Contacts = { sms: false, numbers: '', mail: false, addresses: '' };

export const partsOf = (text: string) => text.split(',').filter(part => part.trim());

/** Whether a number has more than ten characters. Blanks after the comma don't count. */
export const isTooLong = (numbers: string) =>
  partsOf(numbers).some((number, i) => (i ? number.replace(' ', '') : number).length > 10);

/** The typed addresses that are not in `listed`. Listed ones are not checked again. */
export const newAddresses = (addresses: string, listed = '') =>
  partsOf(addresses).filter(address => !partsOf(listed).includes(address));

/** Whether one of the new addresses is not valid. */
export const hasBadAddress = (addresses: string, listed = '') =>
  newAddresses(addresses, listed).some(address => !mailValidation(address));
