import { grantedReports, REPORTS } from '../src/app/domain/reports/reports';
import { MANAGE_TABS } from '../src/app/interfaces/manage';
import type { FeatureCatalogue } from '../src/app/interfaces/users';
import type { CompanyMode } from './world';

const TITLES = ['Dashboard', 'Grid view', 'Map view', 'Track history', 'Alerts', 'Settings', 'Maintanence'];

/** The dashboard's charts that make sense in each product mode. */
const CHARTS: Record<CompanyMode, string[]> = {
  RIR: [
    'Current Vehicle Status',
    'Unused Vehicles Summary',
    'Alert Count Summery',
    'Odometer Summary',
    'Speedometer Summary',
    'Distribution Summary',
    'Top 5 Overspeed Vehicles',
    'Top 5 Unused Assets',
    'Top 5 Engine Hours',
    'Top 5 Odometer Vehicles',
    'Top 5 Power Fail',
    'Top 5 Door Open',
  ],
  VAV: ['Current Vehicle Status', 'Alert Count Summery', 'Distribution Summary', 'Total Workzone Status'],
  DRAVO: ['Current Vehicle Status', 'Alert Count Summery', 'Distribution Summary', 'Top 5 Engine Hours'],
  ZOV: ['Current Vehicle Status', 'Alert Count Summery', 'Top 5 Power Fail', 'Top 5 Door Open'],
};

/** The reports that employees, cash machines and vehicles have, in the order of the catalogue. */
const PEOPLE = [
  'Vehicle_Summary_By_Day',
  'Alert_Report',
  'Sirvak_Report',
  'Employee_No_transmission_report',
  'Employee_Monthly_Discount_Report',
  'Employee_Idle_Status_Report',
  'Employee_Day_Off_Report',
  'Workout_Of_Zone_Report',
  'No_Transmission_EmpOld_report',
];
const MACHINES = [
  'Alert_Report',
  'Fleet_Summery_Report',
  'NO_Transmission_Report',
  'Vehicle_Active_Status_Report',
  'Re_Occarance_Report',
  'Fence_Report',
  'Maintenance_Alert',
];
const VEHICLES = [
  'Executive_Summary',
  'Status_Summary',
  'Over_Speed_Duration_Report',
  'Speed_Report',
  'Vehicle_Stop_Report',
  'Alert_Report',
  'Vehicle_Movement_Report',
  'Fleet_Summery_Report',
  'NO_Transmission_Report',
  'Vehicle_Summary_By_Day',
  'Vehicle_tripBy_summary',
  'Common_Report',
  'Vehicle_IdealViolation_Report',
  'Maintenance_Report',
  'Vehicle_Active_Status_Report',
  'Re_Occarance_Report',
  'Driver_behaviour_report',
  'Fence_Report',
  'Maintenance_Alert',
  'Operator_Report',
  // and all reports that were added later
  ...REPORTS.flatMap(({ menu, ask }) => (menu && ask && !PEOPLE.includes(menu) ? menu : [])),
];

const REPORTS_OF: Record<CompanyMode, string[]> = { RIR: VEHICLES, VAV: PEOPLE, DRAVO: VEHICLES, ZOV: MACHINES };

/** The menu of a school's office. */
export const SCHOOL_KEYS = [
  ...(['Student details', 'Class details', 'Parent-details', 'Tag details', 'Route n Trip', 'Gate details'] as const),
  ...(['School E&D', 'Excel validation', 'Broadcast sms'] as const),
];
export type SchoolKey = (typeof SCHOOL_KEYS)[number];

const labelled = (keys: readonly string[]) => Object.fromEntries(keys.map(key => [key, key]));

/**
 * All rights that users of a company can have. When a user's rights are saved, keys that are missing here are taken
 * away.
 */
export function catalogueOf(mode: CompanyMode, phone = false, school = false): FeatureCatalogue {
  const withheld = mode === 'VAV' ? ['VehicleAdvance'] : ['employeesManage', 'shiftsManage'];
  const tabs = MANAGE_TABS.filter(({ key }) => !withheld.includes(key));
  const reports = grantedReports(REPORTS_OF[mode]);
  const kept = { Nonshow: ['Log out'], Dashboard: CHARTS[mode], Alerts: [] };
  const settings = labelled(phone ? ['Change number', 'Delete'] : ['Delete']);
  return {
    default: [...TITLES, 'Manage', 'Reports', ...(school ? ['School'] : [])],
    ...kept,
    // the keys have a title of their own: without one, every user whose rights are saved would get them
    ...(school && { School: labelled(SCHOOL_KEYS) }),
    ...(mode === 'RIR' && { 'Track history': labelled(['Trip', 'poc-geolocation']) }),
    Settings: settings,
    Manage: Object.fromEntries(tabs.map(({ key, label }) => [key, label])),
    Reports: Object.fromEntries(reports.map(({ menu, name }) => [menu!, name])),
  };
}

/** The catalogue's keys in two lists: those that every user has, and those that are granted one by one. */
export function keysOf(catalogue: FeatureCatalogue) {
  const { default: titles, Nonshow = [], Dashboard = [] } = catalogue;
  const below = titles.flatMap(title => {
    const member = catalogue[title];
    return member && !Array.isArray(member) ? Object.keys(member) : [];
  });
  return { common: [...titles, ...Nonshow, ...Dashboard], below };
}

/** The menu of a user whose rights were never saved: everything except administration. */
export function firstMenu(mode: CompanyMode): string[] {
  const catalogue = catalogueOf(mode);
  return [...keysOf(catalogue).common.filter(key => key !== 'Manage'), ...Object.keys(catalogue['Reports'] ?? {})];
}
