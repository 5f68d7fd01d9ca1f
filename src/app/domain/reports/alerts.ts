import { isWorkforce } from '../product-mode';
import { joinedVins } from './choice';
import { stamp } from './dates';
import { post, type ReportColumn, type ReportDefinition } from './definition';

const PEOPLE: readonly ReportColumn[] = [
  ['Employee Name', 'plateNo'],
  ['Alert Types', 'alertTypes'],
  ['Date & Time', 'timeStamp'],
];

const alerts = (name: string, menu: string): ReportDefinition => ({
  name,
  menu,
  fields: ['group', 'plateNo', 'fromDate', 'fromTime', 'toDate', 'toTime', 'Alert type'],
  latest: 'today',
  needs: { dates: 'both with times' },
  longest: { days: 31, says: 'Date range must have only one month' },
  key: 'alertReport',
  ask: ({ vin, fromDate, toDate }, { company, user }) =>
    post('/alert/mobileAlert', {
      fromDate: stamp(fromDate),
      toDate: stamp(toDate, '23:59'),
      userId: user,
      companyId: company,
      address: false,
      vin: joinedVins(vin),
    }),
  grid: (_, { entryPoint }) =>
    isWorkforce(entryPoint)
      ? PEOPLE
      : [
          ['Plate No', 'plateNo'],
          ['Operator Name', 'operatorName'],
          ['Alert Types', 'alertTypes'],
          ['Additional info', 'additionalInfo'],
          ['Date & Time', 'timeStamp'],
        ],
  exported: (_, { entryPoint }) =>
    isWorkforce(entryPoint)
      ? [['Plate No', 'plateNo'], ...PEOPLE.slice(1)]
      : [
          ['Plate No', 'plateNo'],
          ['Operator Name', 'operatorName'],
          ['Alert Types', 'alertTypes'],
          ['Additional Info', 'additionalInfo'],
          ['Date & Time', 'timeStamp'],
        ],
  filtered: true,
});

/** The reports about alerts. The server sends all types, and the app removes those that were not chosen. */
export const ALERT_REPORTS: readonly ReportDefinition[] = [
  alerts('Alert report', 'Alert_Report'),
  alerts('Fence Report', 'Fence_Report'),
  alerts('Maintenance Alert', 'Maintenance_Alert'),
];

/** For each report, the list in `comboReports` that has its types of alert. */
export const ALERT_LISTS = {
  'Alert report': 'alerts',
  'Fence Report': 'zone',
  'Maintenance Alert': 'maintainance',
} as const;

/** The types to show. Whoever chooses power failures also sees when the power came back. */
export const askedTypes = (report: string, chosen: readonly string[]) =>
  report === 'Alert report' ? chosen.flatMap(type => (type === 'POWERCUT' ? [type, 'POWERON'] : [type])) : chosen;
