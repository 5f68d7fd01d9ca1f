import { mailValidation } from './validation';

/** Who hears of an alert besides the app. A text holds one number or address, or two joined by ",". */
export interface Contacts {
  sms: boolean;
  numbers: string;
  mail: boolean;
  addresses: string;
}

export const NO_CONTACTS: Contacts = { sms: false, numbers: '', mail: false, addresses: '' };

export const partsOf = (text: string) => text.split(',').filter(part => part.trim());

/** Numbers have at most ten characters; a blank behind the comma doesn't count. */
export const isTooLong = (numbers: string) =>
  partsOf(numbers).some((number, i) => (i ? number.replace(' ', '') : number).length > 10);

/** What was typed over the `listed` addresses: those that are still there are nobody's fault. */
export const newAddresses = (addresses: string, listed = '') =>
  partsOf(addresses).filter(address => !partsOf(listed).includes(address));

/** Whether somebody has typed what is no address. */
export const hasBadAddress = (addresses: string, listed = '') =>
  newAddresses(addresses, listed).some(address => !mailValidation(address));
