/*
 * Joins the report definitions of all topics into one list, finds them by name or by menu key, and
 * judges whether a form's entries are enough to run one. Both maps are built from REPORTS once,
 * when the module loads, so a definition is found only if its topic's list is spread there.
 * reportRefusal includes the check of periodFault and returns the first message that applies;
 * undefined means that nothing stands in the way.
 */
import { ALERT_LISTS, ALERT_REPORTS } from './alerts';
import { vinCount } from './choice';
import { daysBetween, splitDate, stamp } from './dates';
import type { ReportDefinition, ReportEntries } from './definition';
import { FLEET_LISTS } from './fleet-lists';
import { ROAD_REPORTS } from './road';
import { SCHOOL_REPORTS } from './school';
import { SENSOR_REPORTS } from './sensors';
import { SUMMARY_REPORTS } from './summaries';
import { WORKFORCE_REPORTS } from './workforce';

/** All reports. */
export const REPORTS: readonly ReportDefinition[] = [
  ...SUMMARY_REPORTS,
  ...ROAD_REPORTS,
  ...FLEET_LISTS,
  ...ALERT_REPORTS,
  ...WORKFORCE_REPORTS,
  ...SENSOR_REPORTS,
  ...SCHOOL_REPORTS,
];

/**
 * Names must be unique: of two reports with the same name, the map would keep only the later one.
 */
const byName = new Map(REPORTS.map(report => [report.name, report]));
/**
 * Reports without a menu are left out, so grantedReports can't return them, while reportNamed
 * still finds them. The filter is also what makes `menu!` hold.
 */
const byMenu = new Map(REPORTS.filter(({ menu }) => menu).map(report => [report.menu!, report]));
export const reportNamed = (name: string) => byName.get(name);

/** The reports that a menu grants, in the server's order. */
export const grantedReports = (menu: readonly string[]): readonly ReportDefinition[] =>
  [...new Set(menu)].flatMap(key => byMenu.get(key) ?? []);

/** The entries that must be numbers, by the report's fields. */
const NUMBERS = { speed: 'speed', timeExceed: 'timeExceed', sensor: 'limit' } as const;

/** The error if a period is not valid. It may be a single day. */
export function periodFault({ fields }: ReportDefinition, { fromDate, toDate }: ReportEntries): string | undefined {
  // A missing date is no fault here. Whether dates are required is decided by `needs` in
  // reportRefusal, which is checked first.
  if (!fields.includes('fromDate') || !fields.includes('toDate') || !fromDate || !toDate) return undefined;
  return stamp(toDate, '23:59') < stamp(fromDate) ? 'It ends before it begins.' : undefined;
}

/** The message if the report can't be run with these entries. */
export function reportRefusal(report: ReportDefinition, entries: ReportEntries): string | undefined {
  const { needs, longest, anyVehicle, fields } = report;
  const { vin, fromDate, toDate, date, alertTypes } = entries;
  // Only undefined counts as no vehicle. The "All" that firstEntries sets for a report with
  // `fleet` passes.
  if (vin === undefined && !anyVehicle) return 'Please select the vehicle';
  // The keys are the possible values of `needs.dates`, which picks one of them below.
  const filled = {
    from: !!fromDate,
    both: !!fromDate && !!toDate,
    'both with times': !!splitDate(fromDate).time && !!splitDate(toDate, '23:59').time,
    date: !!date,
  };
  if (needs && !filled[needs.dates]) return needs.says ?? 'Please select the valid data';
  const early = periodFault(report, entries);
  if (early) return early;
  // Takes only the entries whose field the report shows. For the temperature report these are
  // `timeExceed` and `limit`, which begin as "900" and "2".
  const numbers = fields.flatMap(field => (field in NUMBERS ? entries[NUMBERS[field as keyof typeof NUMBERS]] : []));
  // The trim is needed because Number('') and Number(' ') are 0, so a blank entry would pass as a
  // number.
  if (numbers.some(typed => !typed.trim() || isNaN(Number(typed)))) return 'Please select the valid data';
  if (report.name in ALERT_LISTS && !alertTypes.length) return 'Please select the alert type';
  // The limit applies from 100 vehicles on, and a period of exactly `longest.days` is still
  // accepted.
  if (longest && vinCount(vin) > 99 && daysBetween(fromDate, toDate) > longest.days) return longest.says;
  return undefined;
}
