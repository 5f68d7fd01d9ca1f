/*
 * Supplies seven list reports, each a component that pairs the shared `LIST_TEMPLATE` with its own
 * definition. A definition names the title and the fields, and for some reports also which of
 * those fields are durations and a page size. The components share no state and call nothing, so
 * one report can be changed without touching the others.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { LIST_TEMPLATE, type ListDefinition, ReportList } from './report-cards/report-list';

/* The reports about people at work. Each view is a class that only has its definition. */

@Component({
  selector: 'app-employee-day-off-report',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmployeeDayOffReportComponent {
  /**
   * `durations` and `page` are both left out here, which the type allows.
   */
  protected readonly of: ListDefinition = {
    key: 'employeeDayOffReport',
    title: 'EmployeeName',
    fields: ['EmployeeId', 'Imei', 'Supervisor', 'RestDay', 'WorkZone'],
  };
}

@Component({
  selector: 'app-employee-idlestatus',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmployeeIdlestatusComponent {
  /**
   * Of these fields only 'idleDuration' is marked as a duration; 'Begin' and 'End' are not.
   */
  protected readonly of: ListDefinition = {
    key: 'employeeIdleStatus',
    title: 'empName',
    fields: ['empId', 'supervisor', 'zone', 'idleDuration', 'Begin', 'Begin At', 'End', 'End At'],
    durations: ['idleDuration'],
  };
}

@Component({
  selector: 'app-employee-monthly-discount-report',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmployeeMonthlyDiscountReportComponent {
  /**
   * The names in `durations` also stand in `fields`, spelled alike. 'totalWotkTime' therefore has
   * to read the same in both lists. 'shiftTime' is not marked, although its name resembles the
   * others.
   */
  protected readonly of: ListDefinition = {
    key: 'employeeMonthlyDiscount',
    title: 'empName',
    fields: [
      'empId',
      'supervisor',
      'date',
      'shiftTime',
      'workZone',
      'totalWotkTime',
      'totalIdleTime',
      'geoZoneDuration',
      'towedDuration',
      'avgSalary',
    ],
    durations: ['totalWotkTime', 'totalIdleTime', 'geoZoneDuration', 'towedDuration'],
  };
}

@Component({
  selector: 'app-employee-no-transmission-report',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmployeeNoTransmissionReportComponent {
  protected readonly of: ListDefinition = {
    key: 'employeeNoTransmission',
    title: 'empName',
    fields: ['empId', 'supervisor', 'imeiNo', 'simNo', 'companyName', 'lastTransmission', 'zoneName'],
  };
}

@Component({
  selector: 'app-employee-work-out-off-zone-report',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmployeeWorkOutOffZoneReportComponent {
  /**
   * A name need not tell that a field is a duration: 'workInIt' is one only because `durations`
   * lists it.
   */
  protected readonly of: ListDefinition = {
    key: 'employeeWorkOutOffZone',
    title: 'empName',
    fields: [
      'empId',
      'supervisor',
      'workInIt',
      'workInItLocation',
      'outOfZoneDuration',
      'end',
      'endLocation',
      'zoneName',
    ],
    durations: ['workInIt', 'outOfZoneDuration'],
  };
}

@Component({
  selector: 'app-no-transmission-report-vav',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NoTransmissionReportVAVComponent {
  /**
   * The ending 'VAV' keeps this key apart from 'notransmissionreport' in the vehicle lists; the
   * two reports have different titles and fields.
   */
  protected readonly of: ListDefinition = {
    key: 'notransmissionreportVAV',
    title: 'employeeName',
    fields: ['employeeId', 'zoneName', 'date', 'userId'],
    page: 30,
  };
}

@Component({
  selector: 'app-work-summary',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WorkSummaryComponent {
  /**
   * 'totDur' is the only duration; the start and the end of work are listed as plain fields.
   */
  protected readonly of: ListDefinition = {
    key: 'workSummaryReport',
    title: 'plateNo',
    fields: ['type', 'startWorkTime', 'totDur', 'LotData', 'zoneData', 'endWorkTime', 'totOdo'],
    durations: ['totDur'],
    page: 30,
  };
}
