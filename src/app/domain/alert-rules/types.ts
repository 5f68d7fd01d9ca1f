import { isSame } from '../same';
import { textOf } from '../text';
import { type Limit, type Limits, type Measure, MEASURES, NO_LIMITS } from './limits';

interface AlertType extends Measure {
  icon: string;
  /** What the fields of a new rule begin with. */
  start?: Partial<Limits>;
}

const { amount, driving, duration, event, movement, power, speed, tank, temperature, workingHours } = MEASURES;
const thermometer: AlertType = {
  icon: 'thermometer-simple',
  ...temperature,
  start: { statuses: ['Running', 'Stop', 'Idle', 'Towed'], side: 'outofrange' },
};

/**
 * All types for which a rule can be made. Alerts that have been raised have other names: see `domain/alert-look.ts`.
 */
export const ALERT_TYPES: Readonly<Record<string, AlertType>> = {
  MOVEMENT: { icon: 'navigation-arrow', ...movement },
  OVERSPEED: { icon: 'gauge', ...speed, start: { seconds: '20' } },
  STOP: { icon: 'stop', ...duration },
  IDLE: { icon: 'clock', ...duration },
  TOWED: { icon: 'truck-trailer', ...duration },
  SEATBELT: { icon: 'seatbelt', ...amount },
  POWERCUT: { icon: 'lightning-slash', ...power },
  LowBattery: { icon: 'car-battery', ...power },
  OPTIME: { icon: 'briefcase', ...workingHours },
  FATIGUE: { icon: 'coffee', ...driving, start: { hours: '3', minutes: '10' } },
  WOKEUP: { icon: 'alarm', ...event },
  SOS: { icon: 'siren', ...event },
  ENGINESTATUS: { icon: 'power', ...event },
  HARSHACCELERATION: { icon: 'fast-forward', ...event },
  PANIC: { icon: 'hand-palm', ...event },
  HARSHBRAKING: { icon: 'warning', ...event },
  DRIFT: { icon: 'waves', ...event },
  PanelAlarms: { icon: 'warning-octagon', ...event },
  PreventiveMaintenance: { icon: 'wrench', ...event },
  ScheduledMaintenance: { icon: 'calendar-check', ...event },
  ANTITHEFT: { icon: 'shield-warning', ...event },
  'FUEL FILLING': { icon: 'gas-pump', ...event },
  'FUEL DRAIN': { icon: 'drop', ...event },
  'FUEL MAX THRESHOLD': { icon: 'arrow-line-up', ...tank },
  'FUEL MIN THRESHOLD': { icon: 'arrow-line-down', ...tank },
  TEMPERATURE1: thermometer,
  TEMPERATURE2: thermometer,
  TEMPERATURE3: thermometer,
  TEMPERATURE4: thermometer,
};

/** The type's name for comparisons. Some servers write "Movement" in place of "MOVEMENT", or leave the type out. */
const bare = (name: string) => textOf(name).toUpperCase();
const TYPES = new Map(Object.entries(ALERT_TYPES).map(([name, type]) => [bare(name), type]));

export const alertType = (name: string) => TYPES.get(bare(name));
export const isType = (one: string, other: string) => bare(one) === bare(other);
/** The icon of a type. For an unknown one, a bell. */
export const typeIcon = (name: string) => alertType(name)?.icon ?? 'bell';

/** Whether the type is a fuel threshold, which has quantities of fuel as its limits. */
export const isOfTank = (name: string) => !!alertType(name)?.asks.includes('level');

/** What the fields of a new rule hold. `overspeed` is the company's speed limit. */
export const firstLimits = (name: string, overspeed: string): Limits => ({
  ...NO_LIMITS,
  interval: '10',
  ...(isType(name, 'OVERSPEED') && { limit: overspeed }),
  ...alertType(name)?.start,
});

/**
 * The limit as it is sent. If many rules are changed, `listed` is the limit of one of them: an empty field keeps it.
 */
export const rangeOf = (name: string, entered: Partial<Limits>, listed?: string) =>
  alertType(name)?.range({ ...NO_LIMITS, ...entered }, listed) ?? listed ?? '1';

/**
 * The interval as it is sent: "10#Minutes". Types without an interval get the shortest one. For a fuel threshold, the
 * listed quantity is kept.
 */
export function intervalOf(name: string, { interval, unit }: Pick<Limits, 'interval' | 'unit'>, listed = ''): string {
  const { asks } = alertType(name) ?? {};
  if (!asks || isOfTank(name)) return `${listed || 1}#Minutes`;
  return asks.includes('interval') ? `${interval || listed}#${unit || 'Minutes'}` : '1#Minutes';
}

/** The fields that together make the limit: a temperature rule has several. */
export const fieldsOfLimit = (name: string) => Object.keys(alertType(name)?.read?.('') ?? {}) as Limit[];

/** Whether the user has not changed the fields of the limit. */
export function isUntouched(name: string, entered: Limits, before: Limits): boolean {
  const fields = fieldsOfLimit(name);
  return !!fields.length && fields.every(field => isSame(entered[field], before[field]));
}

const NUMBERS: readonly Limit[] = ['limit', 'seconds', 'hours', 'minutes', 'level', 'quantity', 'interval'];
/** These fields may be 0. */
const FROM_ZERO: readonly Limit[] = ['minutes', 'seconds'];

/** The fields that are missing or have no valid number. If many rules are changed, they may be empty. */
export function wrongLimits(name: string, entered: Limits, many = false): Limit[] {
  const { asks = [], needs = asks } = alertType(name) ?? {};
  return asks.filter(field => {
    const needed = !many && needs.includes(field);
    if (!NUMBERS.includes(field)) return needed && !entered[field].length;
    const number = Number(entered[field]);
    const fromZero = !needed || (FROM_ZERO.includes(field) && entered[field]);
    return fromZero ? !(number >= 0) : !(number > 0);
  });
}
