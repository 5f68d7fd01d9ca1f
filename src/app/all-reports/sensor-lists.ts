/*
 * Declares the list reports of air conditioning, alarms, doors and fuel. The classes hold no
 * logic: they share LIST_TEMPLATE and ReportList, and differ in the definition that the template
 * takes from the class. A definition ties the report's key to the fields of its cards and to its
 * PDF. To change what a report shows, change its definition; a change to the template reaches all
 * of these reports.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { LIST_TEMPLATE, type ListDefinition, ReportList } from './report-cards/report-list';

/* The reports of doors, tanks and sensors. Each view is a class that only has its definition. */

@Component({
  selector: 'app-acreport',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AcreportComponent {
  /**
   * A name in durations repeats one from fields and marks that value as a length of time. The
   * entry adds no line of its own, so a duration has to be listed in both.
   */
  protected readonly of: ListDefinition = {
    key: 'acreport',
    title: 'plateNo',
    fields: ['from', 'to', 'duration'],
    durations: ['duration'],
    page: 30,
    pdf: {
      name: 'AC report',
    },
  };
}

@Component({
  selector: 'app-alarmreport',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AlarmreportComponent {
  /**
   * Field names are case-sensitive keys of the row, so AlertType keeps its capital beside status
   * and startTime.
   */
  protected readonly of: ListDefinition = {
    key: 'alarmreport',
    title: 'plateNo',
    fields: ['AlertType', 'status', 'startTime', 'endTime', 'duration'],
    durations: ['duration'],
    page: 30,
    pdf: {
      name: 'Alarm report',
    },
  };
}

@Component({
  selector: 'app-door-open-count',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DoorOpenCountComponent {
  /**
   * The count is a plain number, so there is no durations entry.
   */
  protected readonly of: ListDefinition = {
    key: 'doorCountReport',
    title: 'plateNo',
    fields: ['count'],
    page: 30,
    pdf: {
      name: 'Door open count report',
    },
  };
}

@Component({
  selector: 'app-door-open-report',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DoorOpenReportComponent {
  protected readonly of: ListDefinition = {
    key: 'doorOpenReport',
    title: 'plateNo',
    fields: ['timeStamp'],
    page: 30,
    pdf: {
      name: 'Door open report',
    },
  };
}

@Component({
  selector: 'app-door-summary-report',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DoorSummaryReportComponent {
  /**
   * The length of time is called timeDuration here, not duration as in the reports above, and both
   * lists have to use that name.
   */
  protected readonly of: ListDefinition = {
    key: 'doorSummaryReport',
    title: 'plateNo',
    fields: ['DoorStatus', 'timeDuration', 'startTimeStamp', 'endTimeStamp'],
    durations: ['timeDuration'],
    page: 30,
    pdf: {
      name: 'Door summary report',
    },
  };
}

@Component({
  selector: 'app-fuelreport',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FuelreportComponent {
  /**
   * Sets no page size, and spells out its PDF columns as pairs of heading and field. They are the
   * plate followed by the seven card fields in the same order, so a field added to the cards needs
   * its own pair to reach the PDF. A heading may differ from its field: odometer stands under
   * "Distance driven".
   */
  protected readonly of: ListDefinition = {
    key: 'fuelreport',
    title: 'plateNo',
    fields: ['date', 'consumePrice', 'odometer', 'fuelType', 'price', 'consumeQuantity', 'mileage'],
    pdf: {
      name: 'Fuel consumption report',
      columns: [
        ['Plate No', 'plateNo'],
        ['Date', 'date'],
        ['Consume price', 'consumePrice'],
        ['Distance driven', 'odometer'],
        ['Fuel type', 'fuelType'],
        ['Price', 'price'],
        ['Consume quantity', 'consumeQuantity'],
        ['Mileage', 'mileage'],
      ],
    },
  };
}
