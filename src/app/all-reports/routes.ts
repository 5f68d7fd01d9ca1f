/*
 * Builds the routes of the report pages, each of which loads its code only when it is visited.
 * Keys in VIEWS get a view of their own, the remaining keys of REPORTS share the plain report, and
 * ALIASES adds further paths to views that already exist. The small helpers at the top make the
 * loaders for files that hold several views.
 */
import type { Routes } from '@angular/router';
import { REPORTS } from '../domain/reports/reports';

/**
 * Takes the name of a view and returns a loader, so filling the table below loads nothing yet. The
 * import in the type is gone at run time and only lets the compiler reject names that the file
 * doesn't export. Views from one file share one import, which is fetched once.
 */
const vehicles = (view: keyof typeof import('./vehicle-lists')) => () =>
  import('./vehicle-lists').then(views => views[view]);
const sensors = (view: keyof typeof import('./sensor-lists')) => () =>
  import('./sensor-lists').then(views => views[view]);
const people = (view: keyof typeof import('./workforce-lists')) => () =>
  import('./workforce-lists').then(views => views[view]);
const places = (view: keyof typeof import('./place-lists')) => () => import('./place-lists').then(views => views[view]);
const plain = () => import('./plain-report').then(views => views.PlainReport);
/**
 * Serves two keys below, so both reports open the same page.
 */
const trips = () => import('./trip-summary.page').then(views => views.TripSummaryPage);

/** The reports that have a view of their own on phones, by the report's key. */
const VIEWS: Record<string, NonNullable<Routes[number]['loadComponent']>> = {
  overspeedReport: () => import('./overspeed.page').then(views => views.OverspeedPage),
  speedReport: () => import('./speed-report').then(views => views.SpeedReportComponent),
  statusSummary: () => import('./status-summary').then(views => views.StatusSummaryComponent),
  movementReport: () => import('./movement-report').then(views => views.MovementReportComponent),
  tripSummaryReport: trips,
  EngineHoursSummaryReport: trips,
  stopReport: places('StopReportComponent'),
  vehicleMovementReport: places('VehicleMovementReportComponent'),

  overallSummaryReport: () => import('./overall-summary.page').then(views => views.OverallSummaryPage),
  executiveSummaryReport: () =>
    import('./executive-summary/executive-summary.component').then(views => views.ExecutiveSummaryComponent),
  driverBehavior: () =>
    import('./driver-behaviour/driver-behaviour.component').then(views => views.DriverBehaviourComponent),
  commonReport: () => import('./common-report').then(views => views.CommonReportComponent),
  alertReport: () => import('./alert-report').then(views => views.AlertReportComponent),
  studentreport: () => import('./student-alert-report.page').then(views => views.StudentAlertReportPage),
  temprature: () => import('./temprature.page').then(views => views.TempraturePage),
  weekodometerreport: () => import('./week-odometer-report').then(views => views.WeekOdometerReportComponent),
  recurrence: () => import('./recurrence.component').then(views => views.RecurrencePage),

  fleetSummary: vehicles('FleetSummaryComponent'),
  idleViolation: vehicles('IdleViolationReportComponent'),
  maintenance: vehicles('MaintenanceReportComponent'),
  notransmissionreport: vehicles('NoTransmissionReportComponent'),
  primitiveMaintanance: vehicles('PrimitiveMaintananceComponent'),
  attendancereport: vehicles('AttendanceReportComponent'),

  acreport: sensors('AcreportComponent'),
  alarmreport: sensors('AlarmreportComponent'),
  doorCountReport: sensors('DoorOpenCountComponent'),
  doorOpenReport: sensors('DoorOpenReportComponent'),
  doorSummaryReport: sensors('DoorSummaryReportComponent'),
  fuelreport: sensors('FuelreportComponent'),

  employeeDayOffReport: people('EmployeeDayOffReportComponent'),
  employeeIdleStatus: people('EmployeeIdlestatusComponent'),
  employeeMonthlyDiscount: people('EmployeeMonthlyDiscountReportComponent'),
  employeeNoTransmission: people('EmployeeNoTransmissionReportComponent'),
  employeeWorkOutOffZone: people('EmployeeWorkOutOffZoneReportComponent'),
  notransmissionreportVAV: people('NoTransmissionReportVAVComponent'),
  workSummaryReport: people('WorkSummaryComponent'),

  // Has no then() because the router takes the default export of a loaded module by itself. The
  // place picker therefore has to stay a default export.
  latlongData: () => import('../components/place-picker/place-picker'),
};

/** Other names under which addresses may ask for a view. */
const ALIASES = {
  vehicleMovementreport: 'vehicleMovementReport',
  attendencereport: 'attendancereport',
  studentalert: 'studentreport',
};

/**
 * The router takes the first path that matches. Reports without a key are skipped, as they have no
 * path, and those in VIEWS are left out so that no path is listed twice. hasOwn ignores names that
 * every object inherits, such as "constructor". An alias must point to a key of VIEWS:
 * "attendencereport" finds "attendancereport" and gets its loader, while an unknown key would
 * leave the route without one. A report whose key equals an alias would hide that alias, since the
 * plain routes come earlier.
 */
export const routes: Routes = [
  ...Object.entries(VIEWS).map(([path, loadComponent]) => ({ path, loadComponent })),
  ...REPORTS.filter(({ key }) => key && !Object.hasOwn(VIEWS, key)).map(({ key }) => ({
    path: key,
    loadComponent: plain,
  })),
  ...Object.entries(ALIASES).map(([path, key]) => ({ path, loadComponent: VIEWS[key] })),
];
