import type { FleetSnapshot } from '../app/interfaces/live';
import { holder } from './holder';
import { settings } from './settings';

export const environment = { production: true };

const edition = settings.editions?.[settings.edition ?? ''] ?? { mode: 'RIR', code: 'Halvo' };

/** The service bases of the running edition. */
export const serverUrl = holder({
  web: edition.web ?? '',
  Admin: edition.Admin ?? '',
  websocket: edition.websocket ?? '',
  adminSocket: edition.adminSocket ?? '',
  ticketUrl: edition.ticketUrl,
});

/** The edition record. */
export const app = holder({
  package: undefined as string | undefined,
  entryPoint: edition.mode,
  loginImgUrl: edition.loginImgUrl,
  appName: edition.code ?? settings.edition ?? '',
  appVersion: '2.3.2',
  bgImage: edition.bgImage ?? settings.defaultBackground ?? '',
  authentication: '',
});

/** Live state that every screen shares. */
export const storageVariable = holder({
  upDatedJsonData: undefined as FleetSnapshot | undefined,
  dashboardData: undefined as FleetSnapshot | undefined,
  authentication: '',
  groupAndVin: undefined as
    { vin: string; plateNo: string; Group: string | null; fuelTankCapacity?: string }[] | undefined,
  comboReports: undefined as { alerts?: string; zone?: string; maintainance?: string } | undefined,
});

/** The last report result, handed from the report form to the result view. */
export const companyReportData = holder({ reportData: undefined as unknown, recurrenceData: undefined as unknown });

export const languageInitializer = holder({ selectedLang: 'en', directory: 'ltr' as 'ltr' | 'rtl' });
