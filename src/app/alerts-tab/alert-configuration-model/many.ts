import { isWholeDay, mergedDayPart } from '../../domain/alert-rules/day-part';
import { intervalOf, isType, isUntouched, rangeOf } from '../../domain/alert-rules/types';
import { NO_LIMITS } from '../../domain/alert-rules/limits';
import { isTooLong, partsOf } from '../../domain/contacts';
import { commaList, textOf } from '../../domain/text';
import { daysOf, dayText } from '../../domain/week-days';
import type { AlertConfigRequest, AlertConfigRow } from '../../interfaces/alert-rules';
import { manyLog } from './audit';
import type { RuleEntries } from './entries';
import { addressesOf, numbersOf, type RuleSender } from './request';

/** The ids of all vehicles that have a rule of this type, in the order of the list and without duplicates. */
export const vehiclesWith = (rows: readonly AlertConfigRow[], type: string) => [
  ...new Set(rows.filter(row => isType(row.alertType, type)).map(row => row['Vehicle Details'])),
];

/** The rules of this type that these vehicles have. */
export function rulesOf(rows: readonly AlertConfigRow[], type: string, vins: readonly string[]) {
  const chosen = new Set(vins);
  return rows.filter(row => isType(row.alertType, type) && chosen.has(row['Vehicle Details']));
}

/**
 * The requests that change all listed rules of this type for the chosen vehicles. If one of them can't be sent, returns
 * the reason instead, and nothing is sent.
 */
export function manyRequests(
  entries: RuleEntries,
  rows: readonly AlertConfigRow[],
  sender: RuleSender,
): readonly AlertConfigRequest[] | string {
  const rules = new Map<string, AlertConfigRow[]>(entries.vins.map(vin => [vin, []]));
  for (const row of rows) if (isType(row.alertType, entries.type)) rules.get(row['Vehicle Details'])?.push(row);

  const requests: AlertConfigRequest[] = [];
  for (const row of [...rules.values()].flat()) {
    const numbers = entries.numbers || commaList(row['Mobile Number']);
    const addresses = entries.addresses || commaList(row['Email Address']);
    const refusal = tooMany(numbers, addresses);
    if (refusal) return refusal.tell;
    requests.push(request(entries, row, sender, { numbers, addresses }));
  }
  return requests;
}

/** The field with more numbers or addresses than a rule can hold, and what the user is told about it. */
export function tooMany(numbers: string, addresses: string) {
  if (partsOf(numbers).length > 2) return { at: 'numbers', tell: 'Enter Max 2 Numbers' } as const;
  if (isTooLong(numbers)) return { at: 'numbers', tell: 'Enter Max 10 Numbers' } as const;
  return partsOf(addresses).length > 2 ? ({ at: 'addresses', tell: 'Enter Max 2 Mail Id' } as const) : undefined;
}

function request(
  entries: RuleEntries,
  row: AlertConfigRow,
  { userId, companyId, branchId, ...rights }: RuleSender,
  contacts: { numbers: string; addresses: string },
): AlertConfigRequest {
  const { active, days, unit, validity } = entries;
  const { alertType: type, Range: range } = row;
  const window = { from: entries.start, to: entries.end };
  const status = active ?? row.Status !== 'Unsubscribed';
  const now: AlertConfigRequest = {
    companyId,
    branchId,
    userId: row.User,
    ...rights,
    vehicleDatas: [{ vin: row['Vehicle Details'], plateNo: row['Plate Number'] }],
    alerttype: type,
    days: dayText(days.length ? days : daysOf(row.Day)),
    validity: validity || row.Validity,
    status: status ? '1' : '0',
    time: mergedDayPart(window, textOf(row.Time)),
    ...numbersOf(contacts.numbers),
    ...addressesOf(contacts.addresses),
    interval: intervalOf(type, entries, textOf(row['Interval (Minutes)'])),
    range: isUntouched(type, entries, NO_LIMITS) ? range : rangeOf(type, entries, textOf(range)),
    ...(isType(type, 'OVERSPEED') && { SecondsInIgnore: entries.seconds || textOf(row.SecondsInIgnore) }),
  };
  const touched = {
    email: !!entries.addresses,
    mobile: !!entries.numbers,
    validity: !!validity,
    status: active !== undefined,
    time: !isWholeDay(window),
  };
  return { ...now, oldValue: manyLog(row, now, touched, unit), loginUser: userId };
}
