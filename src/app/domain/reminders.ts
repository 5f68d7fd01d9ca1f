import type { MaintenanceReminderRecord, MaintenanceReminderRow } from '../interfaces/upkeep';

/** What the form of a reminder holds. */
export interface ReminderEntries {
  /** The vehicle's id, or its plate if it has left the fleet. */
  vehicle: string;
  kind: string;
  idNumber: string;
  provider: string;
  validFrom: string;
  validTill: string;
  months: string;
  kilometres: string;
  description: string;
  mail: boolean;
  address1: string;
  address2: string;
  /** How long before the due date the user is reminded: "2 Week". */
  notice: string;
}

/** The inspection. It is due after a number of months or kilometres, and not on a date. */
export const TUV = 'TUV';

const RENEWALS = [
  'Insurance',
  'Pollution',
  'FC',
  'Tax',
  'RC',
  'Permit',
  'Fitness Certificate',
  'Green Tax/Road Tax',
  'Speed governor',
];
const SERVICES = ['Tyre Change', 'Odometer', 'Brake Fluid', 'Air Filter', 'Fuel Filter', 'General Service'];

/** The page in the menu and the tab of "Manage" save the same reminders, but in two forms. */
export interface ReminderFormat {
  renewals: readonly string[];
  /** The sign between two mail addresses. */
  between: '#' | ',';
  /** Whether this form has fields for inspections and for the time of the notice. */
  full: boolean;
}
export const MANAGE_FORMAT: ReminderFormat = { renewals: [...RENEWALS, 'Licence', 'AVP'], between: '#', full: true };
export const MENU_FORMAT: ReminderFormat = { renewals: RENEWALS, between: ',', full: false };

/**
 * The choices for the notice: the text, its code, and the smallest and largest number of days before the due date for
 * which a listed reminder shows this choice.
 */
const NOTICES: readonly (readonly [choice: string, code: string, least: number, most: number])[] = [
  ['1 Day', '1#Days', 1, 1],
  ['2 Days', '2#Days', 2, 2],
  ['3 Days', '3#Days', 3, 3],
  ['4 Days', '4#Days', 4, 4],
  ['5 Days', '5#Days', 5, 5],
  ['6 Days', '6#Days', 6, 6],
  ['1 Week', '1#Week', 7, 7],
  ['2 Week', '2#Week', 14, 14],
  ['3 Week', '3#Week', 21, 21],
  ['1 Month', '1#Month', 28, 31],
  ['2 Month', '2#Month', 58, 62],
];

export const dayOf = (text: string | null | undefined) => (text ?? '').split('T')[0];

function noticeOf({ toDate, alertBy }: MaintenanceReminderRow): string {
  const days = Math.round((Date.parse(dayOf(toDate)) - Date.parse(dayOf(alertBy))) / 86_400_000);
  return NOTICES.find(([, , least, most]) => days >= least && days <= most)?.[0] ?? '';
}

/** The number of calendar months between two dates. Their days don't count. */
export function monthDiff(from: string, to: string): string {
  const [months, later] = [from, to].map(text => {
    const [year, month] = dayOf(text).split('-').map(Number);
    return year * 12 + month;
  });
  return Number.isNaN(later - months) ? '' : String(later - months);
}

const EMPTY: ReminderEntries = {
  vehicle: '',
  kind: '',
  idNumber: '',
  provider: '',
  validFrom: '',
  validTill: '',
  months: '',
  kilometres: '',
  description: '',
  mail: false,
  address1: '',
  address2: '',
  notice: '',
};

/** What the form begins with. `vehicle` is the id that belongs to the listed plate. */
export function reminderEntries(row: MaintenanceReminderRow | undefined, vehicle = ''): ReminderEntries {
  if (!row) return EMPTY;
  const { type, subject, content, fromDate, toDate, description, emailId, notificationType } = row;
  const [address1 = '', address2 = ''] = (emailId ?? '').split(/[#,]/);
  const tuv = type === TUV;
  // an inspection from the page in the menu is stored like all other reminders: without "@" and kilometres
  const joined = tuv && (subject ?? '').includes('@');
  const [idNumber, provider = ''] = joined ? subject.split('@') : [subject ?? '', content ?? ''];
  return {
    vehicle: vehicle || (row.plateNo ?? ''),
    kind: type ?? '',
    idNumber,
    provider,
    address1,
    address2,
    validFrom: fromDate ?? '',
    validTill: toDate ?? '',
    months: tuv ? monthDiff(fromDate ?? '', toDate ?? '') : '',
    kilometres: joined ? (content ?? '').split('K')[0] : '',
    description: description ?? '',
    mail: notificationType ? notificationType.split('#')[1] === 'email' : !!(address1 || address2),
    notice: noticeOf(row),
  };
}

interface Saved {
  row?: MaintenanceReminderRow;
  changed: readonly string[];
  /** The vehicle's id. Undefined if it has left the fleet. */
  vin?: string;
  company: string;
  user: string;
}

/** The notice of a new reminder from a form without a field for it. */
const USUAL_NOTICE = '7';

/**
 * The months after which an inspection is due. An unchanged one also brings its day, which may be any of the month:
 * servers that count from the months don't read it.
 */
function inspectionDue(entries: ReminderEntries, row?: MaintenanceReminderRow) {
  const before = reminderEntries(row);
  const changed = entries.validFrom !== before.validFrom || entries.months !== before.months;
  return { toDate: changed ? '' : entries.validTill, month: entries.months };
}

/**
 * The request that saves a reminder. What the user has not changed stays: the addresses are sent as they were listed,
 * and the notice as it was, also from the form that does not show it.
 */
export function reminderRecord(
  entries: ReminderEntries,
  { between, full }: ReminderFormat,
  { row, changed, vin, company, user }: Saved,
): MaintenanceReminderRecord {
  const text = (typed: string) => (full ? typed.trim() : typed);
  const untouched = row && !changed.some(key => key === 'address1' || key === 'address2');
  return {
    eventId: row ? String(row.eventId) : '',
    methodOf: row ? 'edit' : 'new',
    companyID: company,
    branchID: user,
    vin,
    type: entries.kind,
    subject: text(entries.idNumber),
    content: text(entries.provider),
    fromDate: entries.validFrom,
    description: text(entries.description),
    emailId: untouched
      ? (row.emailId ?? '')
      : [entries.address1, entries.address2].filter(address => address.trim()).join(between),
    noficationBy: entries.mail ? 'push#email' : 'push',
    alertBy: NOTICES.find(([choice]) => choice === entries.notice)?.[1] ?? (full ? undefined : USUAL_NOTICE),
    ...(full && entries.kind === TUV
      ? { ...inspectionDue(entries, row), kiloMeter: entries.kilometres }
      : { toDate: entries.validTill }),
  };
}

/** The server has different addresses for renewals and services. */
export const reminderPath = (kind: string, { renewals }: ReminderFormat) =>
  `/device/maintenance?type=${renewals.includes(kind) ? 'renewal' : 'service'}`;

/**
 * The fields that this type of reminder does not need. A field with a value is shown all the same, and so is one that the
 * user has `changed`: emptied to be filled anew, it must not vanish.
 */
export function unneededFields(
  entries: ReminderEntries,
  changed: readonly string[],
  { full }: ReminderFormat,
): readonly string[] {
  const { kind, mail } = entries;
  const service = SERVICES.includes(kind);
  const spare = {
    idNumber: service,
    provider: service || ['FC', 'Tax', 'National Permit'].includes(kind),
    address1: !mail,
    address2: !mail,
  };
  const left = Object.entries(spare).flatMap(([key, idle]) =>
    idle && !entries[key as keyof typeof spare] && !changed.includes(key) ? [key] : [],
  );
  const dates = full && kind === TUV ? ['validTill'] : ['months', 'kilometres'];
  return [...left, ...dates, ...(full ? [] : ['notice'])];
}
