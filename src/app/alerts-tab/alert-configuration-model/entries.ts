import { readDayPart, WHOLE_DAY } from '../../domain/alert-rules/day-part';
import { alertType, firstLimits } from '../../domain/alert-rules/types';
import { type Limits, NO_LIMITS, numeral } from '../../domain/alert-rules/limits';
import { type Contacts, NO_CONTACTS } from '../../domain/contacts';
import { commaList, textOf } from '../../domain/text';
import { daysOf, WEEK_DAYS, type WeekDay } from '../../domain/week-days';
import type { AlertConfigRow } from '../../interfaces/alert-rules';

/**
 * What the editor's fields hold. When many rules change together, an empty field leaves that value as each rule has it.
 */
export interface RuleEntries extends Limits, Contacts {
  type: string;
  vins: readonly string[];
  days: readonly WeekDay[];
  start: string;
  end: string;
  validity: string | number;
  /** Undefined while many rules change and the user has not touched the switch: each rule then keeps its own state. */
  active?: boolean;
  /** Whether the quantities of a fuel tank are entered in litres or in per cent. */
  fuelIn: 'Litre' | 'Percentage';
}

export const FIRST_TYPE = 'MOVEMENT';

export const newRule = (type: string, overspeed: string): RuleEntries => ({
  ...firstLimits(type, overspeed),
  ...NO_CONTACTS,
  type,
  vins: [],
  days: WEEK_DAYS,
  start: WHOLE_DAY.from,
  end: WHOLE_DAY.to,
  validity: '2',
  active: true,
  fuelIn: 'Litre',
});

export const manyRules = (type: string, vins: readonly string[]): RuleEntries => ({
  ...newRule(type, ''),
  ...NO_LIMITS,
  vins,
  days: [],
  validity: '',
  active: undefined,
});

export function readRow(row: AlertConfigRow): RuleEntries {
  const { from, to } = readDayPart(row.Time);
  const numbers = commaList(row['Mobile Number']);
  const addresses = commaList(row['Email Address']);
  const interval = numeral(row['Interval (Minutes)']);
  return {
    ...newRule(row.alertType, ''),
    ...NO_LIMITS,
    ...alertType(row.alertType)?.read?.(textOf(row.Range)),
    interval,
    quantity: interval,
    seconds: textOf(row.SecondsInIgnore),
    vins: [row['Vehicle Details']],
    days: daysOf(row.Day),
    start: from,
    end: to,
    validity: row.Validity ?? '',
    active: row.Status === 'Subscribed',
    sms: !!numbers,
    numbers,
    mail: !!addresses,
    addresses,
  };
}
