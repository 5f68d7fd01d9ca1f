/*
 * Describes the fields of two forms that share one type of entries, and turns the finished entries
 * into a `NewCompany`. Each list of fields belongs with one converter: `dealerFields` asks for the
 * name and login id that `customerOf` reads, while `newcomerFields` leaves them out, because
 * `accountOf` puts the phone number in their place. Common fields are spread into copies, so one
 * list can lock or relabel a field without changing the other.
 */
import type { Choices, FieldOf } from '../../components/field/entry';
import { mailerror, mailValidation } from '../../domain/validation';
import type { Load } from '../../services/load';
import type { NewCompany } from './records';

/** What a dealer enters about a customer, or people about themselves. */
export interface CompanyEntries {
  companyName: string;
  /**
   * For a dealer's customer this becomes the company's id. `accountOf` takes `contactNo` instead.
   */
  loginId: string;
  password: string;
  firstName: string;
  lastname: string;
  date: string;
  gender: string;
  email: string;
  contactNo: string;
  address: string;
  country: string;
}

const EMAIL: FieldOf<CompanyEntries> = {
  key: 'email',
  kind: 'mail',
  label: 'Email Address',
  required: 'Enter a valid email address.',
  check: typed => (mailValidation(typed.trim()) ? undefined : mailerror),
};
const ADDRESS: FieldOf<CompanyEntries> = { key: 'address', label: 'Address', required: 'Enter an address.' };
const CONTACT: FieldOf<CompanyEntries> = { key: 'contactNo', kind: 'phone', label: 'Contact Number', required: true };

type Countries = () => Load<Choices>;
const country = (choices: Countries): FieldOf<CompanyEntries> => ({
  key: 'country',
  kind: 'choice',
  label: 'Country',
  hint: 'Select country',
  required: 'Choose a country.',
  choices,
});

/** `logins` names the logins that the company gets. */
export const dealerFields = (countries: Countries, logins?: string): readonly FieldOf<CompanyEntries>[] => [
  { key: 'companyName', label: 'Company Name', required: 'Enter a name.' },
  {
    key: 'loginId',
    kind: 'code',
    label: 'Login ID',
    half: true,
    fill: 'off',
    required: 'Enter an id that no other company has.',
    note: logins,
  },
  { key: 'password', kind: 'password', label: 'Password', half: true, required: true, fill: 'new-password' },
  { ...EMAIL, half: true },
  { ...CONTACT, half: true, required: 'Enter a number that no other company has.' },
  { ...ADDRESS, half: true },
  { ...country(countries), half: true },
];

/**
 * The number is locked because the page fills in the confirmed one, and `accountOf` makes it the
 * id, login and password.
 */
export const newcomerFields = (countries: Countries): readonly FieldOf<CompanyEntries>[] => [
  { ...CONTACT, locked: true },
  { key: 'firstName', label: 'First Name', required: 'Enter a name.', half: true },
  { key: 'lastname', label: 'Last Name', required: 'Enter a name.', half: true },
  { key: 'date', kind: 'date', label: 'Date of birth', half: true, required: true },
  {
    key: 'gender',
    kind: 'choice',
    label: 'Gender',
    half: true,
    required: true,
    // The page's empty record starts with "male", so that value has to stay among these choices.
    choices: () => [
      { value: 'male', label: 'Male' },
      { value: 'female', label: 'Female' },
    ],
  },
  EMAIL,
  { ...ADDRESS, half: true },
  { ...country(countries), half: true },
];

/** The company that a dealer has entered, without blanks around the texts. */
export function customerOf(entries: CompanyEntries): NewCompany {
  // Trims each entry, the password too: " acme " becomes "acme". All entries have to be strings,
  // since `trim` would throw on null.
  const texts = Object.entries(entries).map(([key, text]) => [key, text.trim()]);
  // `fromEntries` loses the types of the keys, hence the cast. A dealer enters no person's name,
  // so the company's name is also used as `person`.
  const { companyName: name, loginId: id, ...others } = Object.fromEntries(texts) as unknown as CompanyEntries;
  return { ...others, id, name, person: name };
}

/** The company of people who register by themselves. Their phone number is its id, login and password. */
export const accountOf = ({ contactNo: number, firstName, ...others }: CompanyEntries): NewCompany => ({
  ...others,
  id: number,
  name: number,
  person: firstName,
  password: number,
  contactNo: number,
});
