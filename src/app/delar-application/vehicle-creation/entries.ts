import { digitsOf, textOf } from '../../domain/text';

/** What a dealer enters to create a vehicle from a customer and a device. */
export interface NewVehicleEntries {
  companyName: string;
  contact: string;

  // only for a new company
  password: string;
  email: string;
  address1: string;
  address2: string;
  city: string;
  country: string;

  imeiNo: string;

  // only for a new device
  manufacture: string;
  model: string;
  provider: string;
  simNo: string;
  provider2: string;
  simNo2: string;

  plateNo: string;
  assetCategory: string;
  odometer: string;
}

/** The fields about a new device. */
export const DEVICE_KEYS = ['manufacture', 'model', 'simNo', 'provider', 'simNo2', 'provider2'] as const;
export type NewDeviceEntries = Pick<NewVehicleEntries, (typeof DEVICE_KEYS)[number]>;
/** The fields about a new company. */
export const COMPANY_KEYS = ['contact', 'password', 'email', 'address1', 'address2', 'city', 'country'] as const;
export type NewCompanyEntries = Pick<NewVehicleEntries, (typeof COMPANY_KEYS)[number]>;

export const NOTHING_ENTERED: NewVehicleEntries = {
  companyName: '',
  contact: '',
  password: '',
  email: '',
  address1: '',
  address2: '',
  city: '',
  country: '',
  imeiNo: '',
  manufacture: '',
  model: '',
  provider: '',
  simNo: '',
  provider2: '',
  simNo2: '',
  plateNo: '',
  assetCategory: '',
  odometer: '',
};

/** The customer with this telephone number. Some servers list numbers without the zero at the start. */
export const companyOf = (number: string, contacts: readonly { contact?: unknown; companyId?: string }[]) =>
  contacts.find(
    ({ contact }) =>
      number && (typeof contact === 'number' ? contact === Number(number) : digitsOf(textOf(contact)) === number),
  )?.companyId;
