import type { LoginReply } from '../../interfaces/login';
import { stored } from '../stored';
import { MOST_DEVICES } from '../stored-values';

/** Storage key to the member of a login's reply whose text it keeps. */
export const LOGIN_COPIES = {
  appSettings: 'applicationSettings',
  mapAllowed: 'mapAllowed',
  commandsData: 'CommandsData',
  map: 'mapview',
  mainMenu: 'mainmenu',
  companyRole: 'companyRole',
} as const;
export const SETTINGS_OF_A_LOGIN = {
  ...LOGIN_COPIES,
  companyLogo: 'logo',
  AlertsData: 'rvkAlertDes',
  addressreport: 'showAddress',
  pdfDownloadLogo: 'pdfDownloadLogo',
  defaultLocation: 'defaultLocation',
  entryPoint: 'entryPoint',
  inItPage: 'initialPage',
} as const;

/** Keeps what a login has told, but for its token. The sensors of a large fleet are kept once, by themselves. */
export function keepLogin(
  [{ staticIODatas, ...counts }, { token: _, ...details }]: LoginReply,
  members: Partial<typeof SETTINGS_OF_A_LOGIN>,
) {
  const many = Object.keys(staticIODatas ?? {}).length > MOST_DEVICES;
  stored('loginData').set([many ? counts : { staticIODatas, ...counts }, details]);
  for (const [key, member] of Object.entries(members)) stored(key as keyof typeof members).set(details[member] ?? '');
}
