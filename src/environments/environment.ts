import { isDevMode } from '@angular/core';
import { version } from '../../package.json';
import type { FleetSnapshot } from '../app/interfaces/live';
import { chooseEdition } from './edition';
import type { VehicleGroupRow } from '../app/interfaces/vehicle';
import { holder } from './holder';
import { settings } from './settings';

/** Not in use yet: part of the agreed interface. */
export const environment = { production: !isDevMode() };

const edition = chooseEdition(settings, navigator.userAgent);

/** The service bases of the running edition. */
export const serverUrl = holder({
  web: edition.web ?? '',
  Admin: edition.Admin ?? '',
  websocket: edition.websocket ?? '',
  adminSocket: edition.adminSocket ?? '',
  /** The help desk's base. */
  ticketUrl: edition.ticketUrl,
});

/** The edition record. */
export const app = holder({
  /** The id under which the store sells this edition. */
  package: edition.package,
  /** The product mode. */
  entryPoint: edition.mode,
  loginImgUrl: edition.loginImgUrl,
  /** Whether the login page shows it. */
  loginLogo: true,
  /** The edition's code. */
  appName: edition.code,
  appVersion: version,
  bgImage: edition.bgImage,
  authentication: '',
});

/** Live state that every screen shares. */
export const storageVariable = holder({
  upDatedJsonData: undefined as FleetSnapshot | undefined,
  /** The same snapshot. */
  dashboardData: undefined as FleetSnapshot | undefined,
  /** The bearer token. It is held nowhere else. */
  authentication: '',
  groupAndVin: undefined as VehicleGroupRow[] | undefined,
  /** Type names, joined by commas. */
  comboReports: undefined as { alerts?: string; zone?: string; maintainance?: string } | undefined,
});

/** The last report result, handed from the report form to the result view. */
export const companyReportData = holder({
  reportData: undefined as unknown,
  /** The name of the report that was asked for. */
  report: undefined as string | undefined,
  recurrenceData: undefined as unknown,
});

export const languageInitializer = holder({ selectedLang: 'en', directory: 'ltr' as 'ltr' | 'rtl' });
