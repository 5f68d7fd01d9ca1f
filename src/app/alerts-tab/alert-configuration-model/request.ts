/*
 * Turns the editor's entries into the request for one rule, new or listed. For a listed rule,
 * hours and limits that were not changed are taken from the row instead of being written anew. The
 * finished request is then compared with the row to log the old values. The contact helpers also
 * serve the bulk change.
 */
import { type DayPart, dayPartText, readDayPart } from '../../domain/alert-rules/day-part';
import { intervalOf, isOfTank, isType, isUntouched, rangeOf } from '../../domain/alert-rules/types';
import { partsOf } from '../../domain/contacts';
import { isSame } from '../../domain/same';
import { dayText } from '../../domain/week-days';
import type { AlertConfigRequest, AlertConfigRow, RuleVehicle } from '../../interfaces/alert-rules';
import { changeLog } from './audit';
import { readRow, type RuleEntries } from './entries';
import { tankLimits } from './fuel';

/** The fields that every request begins with: see `AlertSave.sender`. */
export type RuleSender = Pick<AlertConfigRequest, 'companyId' | 'branchId' | 'userId' | 'CompanyAdmin' | 'push'>;

const flag = (on: unknown) => (on ? '1' : '0');

/**
 * A missing number gets no key at all, so the empty `mobile` that `ruleRequest` sets before
 * spreading this result survives. '111' gives `mobile` '111' with the flags '1' and '0'. Parts
 * after the second are ignored.
 */
export function numbersOf(text: string) {
  const [mobile, mobile1] = partsOf(text);
  return {
    ...(mobile !== undefined && { mobile }),
    ...(mobile1 !== undefined && { mobile1 }),
    throughSMS: flag(mobile),
    throughSMS1: flag(mobile1),
  } as const;
}
export function addressesOf(text: string) {
  const [email, email1] = partsOf(text);
  return {
    ...(email !== undefined && { email }),
    ...(email1 !== undefined && { email1 }),
    throughEmail: flag(email),
    throughEmail1: flag(email1),
  } as const;
}

/** If the user has not changed the listed hours, they are sent back exactly as they were listed. */
const timeOf = (entered: DayPart, row?: AlertConfigRow) =>
  row?.Time && isSame(entered, readDayPart(row.Time)) ? row.Time : dayPartText(entered);

/**
 * The request for a new rule, or for the listed one with its changes. `capacity` is the size of the vehicles' tanks.
 */
export function ruleRequest(
  entries: RuleEntries,
  vehicleDatas: readonly RuleVehicle[],
  { userId, ...sender }: RuleSender,
  capacity: number,
  row?: AlertConfigRow,
): AlertConfigRequest {
  const { type, sms, mail } = entries;
  const days = dayText(entries.days);
  const alerttype = type;
  // Fuel thresholds need the tank size to turn per cent into litres. For other types, the row's
  // range is kept if the limits still equal those that `readRow` gets from it.
  const limits = isOfTank(type)
    ? tankLimits(entries, capacity, row)
    : {
        interval: intervalOf(type, entries),
        range: row && isUntouched(type, entries, readRow(row)) ? row.Range : rangeOf(type, entries),
      };
  const { companyId, branchId, ...rights } = sender;
  // A listed rule keeps its owner as `userId`, even when someone else edits it. The contact
  // defaults must stand before the spreads, which replace them if there is a contact.
  const request: AlertConfigRequest = {
    companyId,
    branchId,
    userId: row?.User ?? userId,
    ...rights,
    time: timeOf({ from: entries.start, to: entries.end }, row),
    vehicleDatas,
    ...(row ? { alerttype, days } : { days, alerttype }),
    validity: entries.validity,
    status: flag(entries.active),
    mobile: '',
    ...numbersOf(sms ? entries.numbers : ''),
    email: '',
    ...addressesOf(mail ? entries.addresses : ''),
    ...limits,
    ...(isType(type, 'OVERSPEED') && { SecondsInIgnore: entries.seconds }),
  };
  // The user who makes the change is sent as `loginUser`, next to the owner. A new rule has no old
  // values and gets neither field.
  return row ? { ...request, loginUser: userId, oldValue: changeLog(row, request) } : request;
}
