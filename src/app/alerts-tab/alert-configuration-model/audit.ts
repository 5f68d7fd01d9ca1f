/*
 * Builds the JSON text of old values that goes along with a changed rule, in one form for a single
 * rule and another for a bulk change. Both functions hand `written` a list of name, old value and
 * flag, and it keeps the flagged entries. `changeLog` finds its flags by comparing the row with
 * the request, so the request must be complete by then. `manyLog` is told which of five fields
 * were touched, and compares just the range, interval and ignored seconds itself.
 */
import { isType } from '../../domain/alert-rules/types';
import { textOf } from '../../domain/text';
import { daysOf, dayText } from '../../domain/week-days';
import type { AlertConfigRequest, AlertConfigRow } from '../../interfaces/alert-rules';

/**
 * Passes the row's days through `daysOf` and `dayText`, the function that also writes the days of
 * a request, so that the two texts can be compared directly.
 */
const listedDays = (row: AlertConfigRow) => dayText(daysOf(row.Day));
/** A number equals its text: the server sends either. */
const differs = (before: unknown, now: unknown) => textOf(before) !== textOf(now);

const written = (entries: readonly (readonly [name: string, before: unknown, changed: boolean])[]) =>
  Object.fromEntries(entries.filter(([, , changed]) => changed).map(([name, before]) => [name, before]));

/** The old values that a change of one rule replaces, for the server's log. */
export function changeLog(row: AlertConfigRow, now: AlertConfigRequest): string {
  // A row holds up to two numbers joined by '#'. '111#222' gives '111' and '222', while '111'
  // alone leaves `number1` undefined, which means that there was no second number.
  const [number = '', number1] = textOf(row['Mobile Number']).split('#');
  const [address = '', address1] = textOf(row['Email Address']).split('#');
  const status = row.Status === 'Subscribed' ? '1' : '0';
  // A second contact that is newly added has no old value, so it is not logged.
  const second = (before: string | undefined, sent: unknown) => before !== undefined && differs(before, sent);
  // The request's interval carries its unit, so '30#Minutes' is cut to '30' before it is compared
  // with the listed 30.
  return JSON.stringify({
    ...written([
      ['days', listedDays(row), listedDays(row) !== now.days],
      [
        'SecondsInIgnore',
        row.SecondsInIgnore ?? '',
        isType(row.alertType, 'OVERSPEED') && differs(row.SecondsInIgnore, now.SecondsInIgnore),
      ],
      ['mobile', number, !!number && differs(number, now.mobile)],
      ['email', address, !!address && differs(address, now.email)],
      ['email1', address1, second(address1, now.email1)],
      ['mobile1', number1, second(number1, now.mobile1)],
      ['validity', row.Validity, differs(row.Validity, now.validity)],
      ['status', status, status !== now.status],
      ['time', row.Time, differs(row.Time, now.time)],
      ['interval', row['Interval (Minutes)'], differs(row['Interval (Minutes)'], now.interval?.split('#')[0])],
      ['range', row.Range, differs(row.Range, now.range)],
    ]),
    macIp: '',
  });
}

/** The old values for one rule of several that change together. The server logs these in another form. */
export function manyLog(
  row: AlertConfigRow,
  now: AlertConfigRequest,
  touched: { [field in 'email' | 'mobile' | 'validity' | 'status' | 'time']: boolean },
  unit: string,
): string {
  // Here the days are written even if unchanged, and contacts and status go in as the row lists
  // them, neither split nor turned into '1' or '0'.
  return JSON.stringify({
    macIp: '',
    days: listedDays(row),
    ...written([
      ['email', row['Email Address'], touched.email],
      ['mobile', row['Mobile Number'], touched.mobile],
      ['validity', row.Validity, touched.validity],
      ['status', row.Status, touched.status],
      ['time', row.Time, touched.time],
      ['range', row.Range, differs(row.Range, now.range)],
      ['interval', row['Interval (Minutes)'], now.interval !== `${row['Interval (Minutes)']}#${unit}`],
      [
        'SecondsInIgnore',
        textOf(row.SecondsInIgnore),
        isType(row.alertType, 'OVERSPEED') && differs(row.SecondsInIgnore, now.SecondsInIgnore),
      ],
    ]),
  });
}
