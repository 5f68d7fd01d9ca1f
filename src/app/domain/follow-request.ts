import type { LiveSocketRequest, LiveVehicleRecord } from '../interfaces/live';
import type { LoginSettings } from '../interfaces/login';

export type Followed = Pick<LiveVehicleRecord, 'vin' | 'make' | 'model' | 'imeiNo'>;
type Asker = Pick<LiveSocketRequest, 'companyID' | 'branchID' | 'emailId' | 'entryPoint'>;

/**
 * Asks the server to report one vehicle more often or, to end that, as often as before. Periods of 0 in the settings
 * are ignored.
 */
export function followRequest(
  mode: 'liveTrackConnect' | 'liveTrackDisConnect',
  { vin, make = '', model = '', imeiNo = '' }: Followed,
  asker: Asker,
  { liveTrackingDelay, liveTrackingDisconnect }: LoginSettings,
): LiveSocketRequest {
  const periods = mode === 'liveTrackConnect' ? [liveTrackingDelay] : [liveTrackingDisconnect, liveTrackingDelay];
  const delay = periods.find(period => Number(period) > 0);
  return {
    ...asker,
    Check: false,
    mode,
    dashboardVin: vin,
    defaultInterval: delay,
    make,
    model,
    delay,
    ImeiNo: imeiNo,
  };
}
