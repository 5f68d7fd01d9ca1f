import { cellOf } from '../../domain/reports/cells';
import type { ReportColumn, ReportRow } from '../../domain/reports/definition';
import type { GridColumn } from '../../shared-mod/data-grid/columns';

/** Fields with a vehicle's plate. For people the same field holds a name. */
export const PLATES = ['plateNo', 'Plate No', 'PlateNo', 'plateNumber', 'Plate Number', 'Asset Id'];
/** Fields that hold the server's words, not a name. */
const WORDS = [
  'status',
  'workingStatus',
  'DoorStatus',
  'mode',
  'AlertType',
  'alertTypes',
  'fuelType',
  'RestDay',
  'type',
  'Asset Type',
  'iconUrl',
  'additionalInfo',
];
const FIGURES =
  /odometer|speed|distance|consumption|^(HARSH.*|DRIFT|TILT|SEATBELT|min|max|avg|count|totalCount|totOdo|ioEvent|descripition|mileage|avgSalary)$|(count|price|quantity|score|duration)$|^(stopDur|totDur|Stop|Towed|Running|Idle)$/i;

/** A report's column as the grid and a phone's cards show it. */
export const columnOf = ([head, field]: ReportColumn) =>
  ({
    field,
    head,
    value: (row: ReportRow) => cellOf(row, field),
    number: FIGURES.test(field),
    word: WORDS.includes(field),
  }) satisfies GridColumn<ReportRow>;
