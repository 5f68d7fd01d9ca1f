/*
 * Defines six list reports by data alone. The components share `LIST_TEMPLATE` and differ in their
 * selector and in their `of` field, which names a key, a title, the fields to list and, for some,
 * durations, a page size or a PDF name. The classes hold no logic and no shared state, so a change
 * to the common template reaches all of them at once.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { LIST_TEMPLATE, type ListDefinition, ReportList } from './report-cards/report-list';

/* The reports of what a company knows about its vehicles. Each view is a class that only has its definition. */

@Component({
  selector: 'app-attendance-report',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AttendanceReportComponent {
  /**
   * The field has the same name and type in each class, since one template serves them all.
   */
  protected readonly of: ListDefinition = {
    key: 'attendancereport',
    title: 'firstName',
    fields: ['rollNo', 'classId', 'sectionId', 'mode'],
    page: 30,
  };
}

@Component({
  selector: 'app-fleet-summary',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FleetSummaryComponent {
  protected readonly of: ListDefinition = {
    key: 'fleetSummary',
    title: 'Plate No',
    fields: ['Operator Name', 'Date Of Purchase', 'Date Of Vehicle Associate', 'Location'],
  };
}

@Component({
  selector: 'app-idle-violation-report',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IdleViolationReportComponent {
  /**
   * 'Idle' stands in both lists: `durations` marks a field that `fields` already has and does not
   * add one.
   */
  protected readonly of: ListDefinition = {
    key: 'idleViolation',
    title: 'Plate No',
    fields: ['Begin', 'Begin At', 'End', 'End At', 'Idle'],
    durations: ['Idle'],
  };
}

@Component({
  selector: 'app-maintenance-report',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MaintenanceReportComponent {
  /**
   * The '(HH:MM)' is part of the field names here. None of these fields is marked in `durations`.
   */
  protected readonly of: ListDefinition = {
    key: 'maintenance',
    title: 'Asset Id',
    fields: [
      'Asset Type',
      'Current Hours (HH:MM)',
      'Preventive Maintenance Interval (HH:MM)',
      'PM Due (Interval) (HH:MM)',
      'Last PM Hours (HH:MM)',
      'Last PM Time',
    ],
  };
}

@Component({
  selector: 'app-no-transmission-report',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NoTransmissionReportComponent {
  protected readonly of: ListDefinition = {
    key: 'notransmissionreport',
    title: 'plateNumber',
    fields: ['ModelName', 'imeiNo', 'simNo', 'lastTransTime', 'operatorName', 'ManufacturerName', 'DateOfpurchase'],
    page: 30,
  };
}

@Component({
  selector: 'app-primitive-maintanance',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PrimitiveMaintananceComponent {
  /**
   * Only this definition in the file names its PDF. The name is worded differently from the key,
   * so neither can be derived from the other.
   */
  protected readonly of: ListDefinition = {
    key: 'primitiveMaintanance',
    title: 'plateno',
    fields: ['currentOdometer', 'lastmaintenance', 'lastmaintenancetime', 'duekilometer', 'status'],
    pdf: {
      name: 'Preventive maintenance report',
    },
  };
}
