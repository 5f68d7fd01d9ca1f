import type { Choices, FieldOf } from '../../components/field/entry';
import { ASSET_CATEGORIES } from '../../domain/asset-categories';
import { PROVIDERS } from '../../domain/stock';
import type { Loading } from '../../services/load';
import type { NewCompanyEntries, NewDeviceEntries, NewVehicleEntries } from './entries';

export interface CreationLists {
  countries: Loading<Choices>;
  makers: Loading<Choices>;
  /** The models of the chosen maker. */
  models: () => Choices;
  /** The types of vehicle that the server knows. */
  types: () => readonly string[];
}
export interface Asked {
  /** The company is new, so its details are asked for. */
  company: boolean;
  /** The device is new, so its details are asked for. */
  device: boolean;
  /** An earlier try has added this device to the stock: its details stay in view, but can't be changed here. */
  stocked?: NewDeviceEntries;
  /** An earlier try has added this company: its contact number stays in view, but can't be changed here. */
  made?: NewCompanyEntries;
  /** The logins that the new company gets, in words. */
  logins?: string;
  /** Whether dealers can create new companies in this deployment. */
  companies: boolean;
}

type Fields = readonly FieldOf<NewVehicleEntries>[];

export const companyFields = (asked: Asked, { countries }: CreationLists): Fields => [
  {
    key: 'companyName',
    label: 'Company ID',
    kind: 'code',
    title: 'Company',
    hint: asked.companies ? 'Of a company of yours, or of a new one' : 'Of a company of yours',
    required: 'Enter an ID.',
    // a company that exists may have another kind of id, and keeps it
    check: typed =>
      !asked.company || /^[A-Za-z0-9!@#$%^&*()]{1,15}$/.test(typed)
        ? undefined
        : 'Enter at most 15 letters, digits or signs, without blanks.',
    note: asked.companies ? asked.logins : 'New companies cannot be added here: their first password is not set up.',
  },
  {
    key: 'contact',
    label: 'Contact Number',
    kind: 'digits',
    locked: !!asked.made,
    required: asked.company && 'Enter a contact number.',
    check: typed => (asked.company && typed.length !== 10 ? 'Enter one ten-digit number.' : undefined),
    hint: 'Also finds a company of yours',
  },
  ...(asked.company ? newCompanyFields(countries) : []),
];

const twoLetters = (typed: string) => (typed.length < 2 ? 'Enter at least two letters.' : undefined);
const newCompanyFields = (countries: CreationLists['countries']): Fields => [
  {
    key: 'password',
    label: 'Password',
    kind: 'password',
    fill: 'new-password',
    required: 'Enter a password.',
    check: typed => (typed.includes(' ') ? 'Enter a password without blanks.' : undefined),
  },
  {
    key: 'email',
    label: 'Email Address',
    kind: 'mail',
    required: true,
    check: typed => (/@./.test(typed) ? undefined : MAIL),
  },
  { key: 'address1', label: 'Address Line 1', required: 'Enter an address.', check: twoLetters },
  { key: 'address2', label: 'Address Line 2' },
  { key: 'city', label: 'City', required: 'Enter a city.', check: twoLetters, half: true },
  { key: 'country', label: 'Country', kind: 'choice', choices: countries, required: 'Choose a country.', half: true },
];
const MAIL = 'Enter an address.';
/** The fields that a new company needs. */
const NEEDED = ['password', 'contact', 'address1', 'city', 'email', 'country'] as const;

export const lacksDetails = (entries: NewVehicleEntries) => NEEDED.some(key => !entries[key].trim());
/** The message if one of a new company's fields is missing or wrong. */
export const companyFault = (entries: NewVehicleEntries) =>
  lacksDetails(entries)
    ? 'Password should not contain spaces,Avoid empty Fields'
    : 'Contact Number should be 10 digits, Check Address or City or Mail, Dont enter blank spaces in Password';
export const isCompanys = (key: string) => NEEDED.some(needed => needed === key);

export const vehicleFields = (asked: Asked, { makers, models, types }: CreationLists): Fields => [
  {
    key: 'imeiNo',
    label: 'Imei Number',
    title: 'Device',
    kind: 'digits',
    required: 'Enter the 15 digits of the IMEI.',
    check: typed => (typed.length === 15 ? undefined : 'Enter the 15 digits of the IMEI.'),
  },
  ...(asked.device ? newDeviceFields(makers, models) : []),
  ...newDeviceFields(makers, models)
    .filter(({ key }) => asked.stocked?.[key as keyof NewDeviceEntries])
    .map(field => ({ ...field, locked: true })),
  {
    key: 'plateNo',
    label: 'Plate No',
    kind: 'code',
    title: 'Vehicle',
    required: 'Enter a plate.',
    check: typed => (/[^A-Za-z0-9 ]/.test(typed) ? 'Enter the plate in Latin letters and digits.' : undefined),
  },
  {
    key: 'assetCategory',
    label: 'Vehicle type',
    kind: 'choice',
    required: 'Choose a type.',
    half: true,
    choices: () => [...new Set([...ASSET_CATEGORIES, ...types()])],
  },
  { key: 'odometer', label: 'Odometer', kind: 'number', unit: 'km', required: true, half: true },
];

const newDeviceFields = (makers: CreationLists['makers'], models: () => Choices): Fields => [
  { key: 'manufacture', label: 'Manufacturer', kind: 'choice', choices: makers, named: true, half: true },
  { key: 'model', label: 'Model', kind: 'choice', choices: models, named: true, follows: 'manufacture', half: true },
  { key: 'simNo', label: 'SIM Card Number', kind: 'digits', required: 'Enter the number of the SIM card.' },
  { key: 'provider', label: 'Provider', kind: 'choice', choices: () => PROVIDERS },
  { key: 'simNo2', label: 'Second SIM card', kind: 'digits' },
  { key: 'provider2', label: 'Its provider', kind: 'choice', choices: () => PROVIDERS },
];
