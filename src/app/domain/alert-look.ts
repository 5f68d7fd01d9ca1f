import type { VehicleAlert } from '../interfaces/alerts';
import { lookUp } from './look-up';
import type { VehicleStatus } from './status';

type Told = Pick<VehicleAlert, 'alertTypes' | 'additionalInfo'>;

/** An alert's description. About seat belts, the server writes "=" between the time and the place. */
export const alertText = (description = '') => description.replace(/(\d:\d\d)=/, '$1, ');

/** The icons by the CSS class of their alerts. */
const LOOKS = {
  idle: 'clock',
  overspeed: 'gauge',
  engineon: 'power',
  engineoff: 'power',
  stop: 'stop',
  powercut: 'lightning-slash',
  wokeup: 'bell',
  temprature: 'thermometer-simple',
} as const;
type AlertStyle = keyof typeof LOOKS;

const STYLES: Record<string, AlertStyle> = {
  OVERSPEED: 'overspeed',
  STOP: 'stop',
  LowBattery: 'stop',
  POWERCUT: 'powercut',
  PowerCut: 'powercut',
  WOKEUP: 'wokeup',
  TEMPRATURESENSOR1: 'temprature',
  TEMPRATURESENSOR2: 'temprature',
  TEMPRATURESENSOR3: 'temprature',
  TEMPRATURESENSOR4: 'temprature',
};
/** Icons of single alert types that share their class with others. */
const ICONS: Record<string, string> = {
  LowBattery: 'car-battery',
  SEATBELT: 'seatbelt',
  POWERON: 'lightning',
  HARSHBRAKING: 'warning',
  'GEOFENCE IN': 'polygon',
  'GEOFENCE OUT': 'polygon',
  DOOROPEN: 'door',
  PreventiveMaintenance: 'wrench',
  MOVEMENT: 'navigation-arrow',
  OPTIME: 'briefcase',
  FATIGUE: 'coffee',
};

export function alertStyle({ alertTypes, additionalInfo }: Told): AlertStyle {
  if (alertTypes === 'ENGINESTATUS') return additionalInfo === 'ENGINESTATUS ON' ? 'engineon' : 'engineoff';
  return lookUp(STYLES, alertTypes) ?? 'idle';
}

/** The text key for what happened. */
export const alertName = ({ alertTypes, additionalInfo }: Told) =>
  alertTypes === 'ENGINESTATUS' && additionalInfo ? additionalInfo : alertTypes;

/** The zone that a vehicle has entered or left; undefined for other alerts, and if the server does not name it. */
export const alertZone = ({ alertTypes, additionalInfo }: Told) =>
  /^GEOFENCE/.test(alertTypes) && additionalInfo !== alertTypes ? additionalInfo : undefined;

export const alertIcon = (alert: Told): string => lookUp(ICONS, alert.alertTypes) ?? LOOKS[alertStyle(alert)];

const STATUSES: Record<string, VehicleStatus> = { OVERSPEED: 'Overspeed', IDLE: 'Idle', STOP: 'Stop', TOWED: 'Towed' };
/** The status that an alert reports; undefined if it is about something else. */
export const alertStatus = ({ alertTypes }: Told): VehicleStatus | undefined => lookUp(STATUSES, alertTypes);
