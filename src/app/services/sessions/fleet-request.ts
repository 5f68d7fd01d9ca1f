import { app } from '../../../environments/environment';
import type { LiveSocketRequest } from '../../interfaces/live';
import type { LoginSettings, ProductMode } from '../../interfaces/login';

/** Asks the live socket for a user's whole fleet. */
export const fleetRequest = (
  company: string,
  user: string,
  entryPoint: ProductMode,
  { pollingDuration, liveTrackingDelay }: LoginSettings,
): LiveSocketRequest => ({
  companyID: company,
  branchID: company,
  emailId: user,
  Check: false,
  entryPoint,
  pollingDuration,
  mode: 'dashboardData',
  dashboardVin: '',
  defaultInterval: liveTrackingDelay,
  make: '',
  model: '',
  delay: liveTrackingDelay,
  ImeiNo: '',
  ...(app.appName !== 'Tavrel' && { timeDelayImplement: '' }), // the app whose users sign in with a phone number sends none
});
