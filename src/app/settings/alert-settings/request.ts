import { rangeOf } from '../../domain/alert-rules/types';
import { WEEK_DAYS } from '../../domain/week-days';
import type { LiveVehicleRecord } from '../../interfaces/live';
import type { AlertToggleRequest } from '../../interfaces/settings';
import { ALERT_KINDS } from './kinds';
import { wholeNumber } from './states';

interface Wanted {
  company: string;
  user: string;
  type: string;
  on: boolean;
  speed: string;
  interval: string;
  /** The mail address, if the user wants mail, too. */
  mail?: string;
  vehicles: readonly Pick<LiveVehicleRecord, 'vin' | 'plateNo'>[];
}

/**
 * The request that turns an alert on or off. The rule counts on every day and at any time, and sends a push message.
 */
export function alertRequest(wanted: Wanted): AlertToggleRequest {
  const { company, user, type, on, speed, mail, vehicles } = wanted;
  const minutes = wholeNumber(wanted.interval) || '1';
  const limit = type === 'OVERSPEED' ? speed : minutes;
  const ranged = ALERT_KINDS.some(kind => kind.type === type && kind.ranged);
  return {
    validity: '2',
    time: '0:00_23:59',
    companyId: company,
    branchId: company,
    userId: user,
    status: on ? '1' : '0',
    alerttype: type,
    push: '1',
    interval: `${minutes}#Minutes`,
    range: ranged ? rangeOf(type, { limit }) : '1',
    throughSMS: '0',
    throughSMS1: '0',
    throughEmail: mail ? '1' : '0',
    throughEmail1: '0',
    days: WEEK_DAYS.join('#'),
    ...(mail && { email: mail }),
    vehicleDatas: vehicles.map(({ vin, plateNo }) => ({ vin, plateNo })),
  };
}
