import type { DealerCompanyRecord, DealerLoginRecord } from '../interfaces/dealer';
import type { ExpiryListRow } from '../interfaces/dealer-lists';
import type { LiveSocketRequest, LiveVehicleRecord } from '../interfaces/live';
import type { InputSetup, LoginReply } from '../interfaces/login';

export interface Keeping {
  /** Session storage belongs to one browser tab. */
  place?: 'localStorage' | 'sessionStorage';
  /** Stays when a session ends. */
  lasting?: boolean;
}

/** A value's start, and what of it the browser stores, if not all. */
export interface Kept<T> extends Keeping {
  start: T;
  copy?(value: T): T;
}

const value = <T>(start: T, keeping: Omit<Kept<T>, 'start'> = {}): Kept<T> => ({ start, ...keeping });
const text = value('');
const lastingText = value('', { lasting: true });
const textOfTab = value('', { place: 'sessionStorage' });

type DealerLogin = Partial<Omit<DealerLoginRecord, 'password' | 'token'>>;

/** To write thousands of devices would hold up the page, and storage may have no room for them. */
export const MOST_DEVICES = 1000;
const withoutManyAssets = ({ assets, ...login }: DealerLogin): DealerLogin =>
  (assets?.All?.length ?? 0) + (assets?.Stocks?.length ?? 0) > MOST_DEVICES ? login : { ...login, assets };
type Inputs = Record<string, InputSetup[]>;
const unlessMany = (inputs: Inputs): Inputs => (Object.keys(inputs).length > MOST_DEVICES ? {} : inputs);

/** All that the browser keeps, by its key there, with what it is until something is stored. */
export const STORED_VALUES = {
  // who is signed in, and what the login told
  corpId: text,
  userName: text,
  /** "true" on a phone, which signs its user in again. */
  login: text,
  loginData: value<LoginReply | null>(null),
  /** The sensors of all vehicles, by vehicle id. */
  staticIOData: value<Inputs>({}, { copy: unlessMany }),
  dashboardWebSocketData: value<LiveSocketRequest | null>(null),
  appSettings: text,
  mapAllowed: text,
  commandsData: text,
  map: text,
  mainMenu: text,
  companyRole: text,
  companyLogo: text,
  AlertsData: text,
  addressreport: text,
  pdfDownloadLogo: text,
  defaultLocation: text,
  entryPoint: text,
  inItPage: text,

  // the same of a dealer
  dealerLoginData: value<DealerLogin>({}, { copy: withoutManyAssets }),
  companyId: text,
  companySuffix: text,
  userId: text,
  /** The devices that were last asked for by the end of their service. */
  SubscriptionDatas: value<readonly ExpiryListRow[]>([], { copy: rows => (rows.length > MOST_DEVICES ? [] : rows) }),

  // what the user did since
  selectedVin: value<LiveVehicleRecord | null>(null),
  pageSelector: text,
  SubscriptionDate: text,
  delarIntro: text,
  PhoneNumber: text,
  /** The first login of the company that a dealer has created last, without its password. */
  fleetData: value<object | null>(null),
  gridDataa: value<unknown[]>([]),
  /** A place that was tapped on a map, and the zone around it. */
  mapLocationPicker: text,
  latLongPickerGeoFence: text,

  /** A dealer's customers as they were last listed, and the one that was opened. */
  dashboardData: value<readonly DealerCompanyRecord[]>([]),
  selectedCompanyData: value<DealerCompanyRecord | null>(null),

  // the help desk: the company's contact there, and the ticket that was last opened
  requesterId: value<number | null>(null),
  coversationId: text,
  subject: text,

  // this phone's push messages
  pushStatus: text,
  deviceToken: text,
  imeiNo: text,

  // this device
  SELECTED_LANGUAGE: lastingText,
  /** That of the login that this device remembers: it can be read at once. */
  rememberedLanguage: lastingText,
  TrackVersionRvk: lastingText,
  /** The phone number of somebody whose registration may have stopped half way. */
  begunRegistration: lastingText,
  files: value<readonly string[]>([], { lasting: true }),

  // this tab: a share link and what it shows, the language after a reload or logout, a dealer's customer
  seprateLogin: textOfTab,
  fromDate: textOfTab,
  toDate: textOfTab,
  color: textOfTab,
  language: textOfTab,
  /** "true" after a logout: the login that this browser keeps by now belongs to another tab. */
  left: textOfTab,
  /** Header and message that the next login page tells. */
  farewell: value<readonly [string, string] | null>(null, { place: 'sessionStorage' }),
  dealerCustomer: value<{ companyId?: string; userId?: string } | null>(null, {
    place: 'sessionStorage',
    lasting: true,
  }),
};
