/*
 * Defines two reports about school children: what the form asks for, the request that is posted
 * and the columns of the answer. The attendance report has fixed columns, while those of the alert
 * report are worked out from the rows, through studentAlerts, once they have arrived.
 */
import { dayOf } from './dates';
import { post, type ReportColumn, type ReportDefinition, type ReportRow } from './definition';

/**
 * Both are unknown because they come from the server unchecked; the column headings turn `type`
 * into text with String.
 */
interface Told {
  type?: unknown;
  status?: unknown;
}
/**
 * Gives an empty list if the row has no array of alerts. Empty elements are dropped because the
 * columns read `type` from each one, which would throw on null. Rows with the types A, B and A
 * lead to two further columns, "Alerts A" and "Alerts B".
 */
export const studentAlerts = (row: ReportRow) =>
  Array.isArray(row['Alerts']) ? (row['Alerts'] as Told[]).filter(Boolean) : [];

/** A column for each kind of message that parents have got. */
const messages = (rows: readonly ReportRow[]): readonly ReportColumn[] => [
  ['Student Name', 'StudentName'],
  ['Contact No', 'Contactno'],
  ...[...new Set(rows.flatMap(row => studentAlerts(row).map(({ type }) => String(type))))].map((type): ReportColumn => [
    type,
    `Alerts ${type}`,
  ]),
];

/** Reports about school children. No menu has them yet. */
export const SCHOOL_REPORTS: readonly ReportDefinition[] = [
  {
    name: 'Student Alert Report',
    fields: ['group', 'fromDate', 'toDate', 'routetype'],
    fleet: 'until vehicles are picked',
    needs: { dates: 'both' },
    key: 'studentreport',
    ask: ({ fromDate, toDate, routetype }, { company }) =>
      post('/report/studentAlertReport', {
        fromDate: dayOf(fromDate),
        toDate: dayOf(toDate),
        companyId: company,
        routeType: routetype,
      }),
    grid: messages,
  },
  {
    name: 'Attendance report',
    fields: ['group', 'date'],
    fleet: 'until vehicles are picked',
    needs: { dates: 'date', says: 'Please select the date' },
    key: 'attendancereport',
    // The form has no field for a vehicle, so `vin` is fixed to "All", and the company is sent as
    // the branch too.
    ask: ({ date }, { company }) =>
      post('/report/attendenceReport', { vin: 'All', date: dayOf(date), companyId: company, branchId: company }),
    grid: [
      ['Roll No', 'rollNo'],
      ['First Name', 'firstName'],
      ['Class', 'classId'],
      ['Section', 'sectionId'],
      ['Status', 'mode'],
    ],
  },
];
