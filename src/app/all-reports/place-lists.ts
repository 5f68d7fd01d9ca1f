/*
 * Defines two reports as lists of cards, each tied to one place per row. The classes hold only a
 * definition, which LIST_TEMPLATE passes to ReportList under the name `of`. ReportList reads the
 * result and draws the page.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { positionIn } from '../domain/reports/cells';
import { LIST_TEMPLATE, type ListDefinition, ReportList } from './report-cards/report-list';
import type { Where } from './row-map/row-map';

/**
 * Null from positionIn is passed on, and such a card counts as not placed.
 */
const restingAt = (place: unknown): Where | null => {
  const at = positionIn(place);
  return at && { at, as: 'Idle' };
};

/** Where vehicles stopped, and for how long. */
@Component({
  selector: 'app-stop-report',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StopReportComponent {
  protected readonly of: ListDefinition = {
    key: 'stopReport',
    title: 'plateNo',
    fields: ['end', 'begin', 'stopDur', 'endLocation'],
    durations: ['stopDur'],
    where: ({ endLocation }) => restingAt(endLocation),
    page: 30,
  };
}

/** What vehicles did. A tap on a place opens it on the public map. */
@Component({
  selector: 'app-vehicle-movement-report',
  imports: [ReportList],
  template: LIST_TEMPLATE,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehicleMovementReportComponent {
  protected readonly of: ListDefinition = {
    key: 'vehicleMovementReport',
    title: 'plateNo',
    fields: ['operatorName', 'timeStamp', 'status', 'ioEvent', 'address'],
    // Because of `outside`, a tap hands only the position to PlaceLinks, so the label 'Idle' is
    // not used here.
    where: ({ address }) => restingAt(address),
    outside: true,
    page: 30,
  };
}
