import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { CountrySetting } from '../../src/app/interfaces/account';
import { COUNTRY_CODES, COUNTRY_NAMES, NAMES_BY_CODE } from '../countries';
import { open } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';
import { DEALER_COMMANDS } from './commands';
import { DIAGNOSIS_NAMES } from './diagnostics';
import { DIGITAL_INPUTS } from '../records/vehicles';
import { REMINDER_KINDS, NOTICE_PERIODS } from '../records/upkeep';

const languages = ['English', 'العربية'].map(encodeURIComponent);
const COUNTRIES: Record<string, CountrySetting> = {
  India: { countryCode: '+91', entryPoint: 'RIR', languages: ['English'], defaultLanguage: 'English' },
  'Saudi Arabia': { countryCode: '+966', entryPoint: 'RIR', languages, defaultLanguage: languages[0] },
};

/** Lists and settings by their names. A text is sent as it is, all other values as JSON. */
export function preferenceCalls(web: FastifyInstance, { fleet, stock }: Service): void {
  /** The models by maker, with one maker of whom no company has a device yet. */
  const makers = (company: string) => ({ ...stock.catalogue(company), M2: ['FM2200', 'FMM130'] });
  const lists: Record<string, (request: FastifyRequest) => unknown> = {
    CountrySettings: () => COUNTRIES,
    Countries: () => COUNTRY_NAMES,
    countries: () => COUNTRY_NAMES,
    CountryCode: () => COUNTRY_CODES,
    countrycode: () => COUNTRY_CODES,
    commands: () => DEALER_COMMANDS,
    diagnosisNames: () => DIAGNOSIS_NAMES,
    codeToCountry: () => NAMES_BY_CODE,
    GoogleMapEnable: () => '1',
    pushNotificationStatus: () => 'Enable',
    SensorInputs: () => DIGITAL_INPUTS.map(itemvalue => ({ itemvalue })),
    /** for all companies except this one, the app reminds users of subscriptions that end */
    companyCheck: ({ session }) => (session?.company === 'powergen' ? 'Dravo' : 'Halvo'),
    Maintanence: () => REMINDER_KINDS,
    Notification1: () => NOTICE_PERIODS,
    /** this company has a list of its own */
    Expense: ({ session }) => (session?.company === 'powergen' ? ['Fuel', 'Filters', 'Rent'] : ''),
    vehicleYears: () => ({ year: '2000-2030' }),
    manufactures: ({ session }) => Object.keys(session ? makers(session.company) : {}),
    dealerModel: ({ session }) => (session ? makers(session.company) : {}),
    /** How many different ids for vehicles a company has. */
    vinGenerationValue: () => 900,
    EmployeeTypes: ({ session }) => {
      const types = session ? fleet.choose(session.company).map(asset => fleet.record(asset).vehicleModel ?? '') : [];
      return [...new Set(types)].filter(Boolean).map(type => ({ label: type, value: type }));
    },
  };
  const answer = async (request: FastifyRequest) => {
    const { key = '' } = fields(request);
    return Object.hasOwn(lists, key) ? lists[key](request) : '';
  };
  web.get('/login/getPreferences', open, answer);
}
