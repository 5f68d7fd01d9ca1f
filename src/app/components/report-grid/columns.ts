import { reportCellText } from '../../domain/reports/cells';
import type { ReportColumn, ReportRow } from '../../domain/reports/definition';
import type { GridColumn } from '../../shared-mod/data-grid/columns';

/** Fields that hold a vehicle's plate. For employees they hold a name. */
export const PLATE_FIELDS = ['plateNo', 'Plate No', 'PlateNo', 'plateNumber', 'Plate Number', 'Asset Id'];
/** Fields that hold words of the server, which are translated. */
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
];
/** Whether an alert tells more in a word of the server. Alerts about a zone tell its name. */
const tellsWord = ({ alertTypes }: ReportRow) => !String(alertTypes).startsWith('GEOFENCE');
/** The head above the jobs of employees. Companies name these themselves, so they are not translated. */
const JOBS = 'Mechine Type';
const FIGURES =
  /odometer|kilometer|speed|distance|consumption|^(HARSH.*|DRIFT|TILT|SEATBELT|min|max|avg|count|totalCount|totOdo|ioEvent|descripition|mileage|avgSalary)$|(count|price|quantity|score|duration)$|^(stopDur|totDur|Stop|Towed|Running|Idle|totalWotkTime|totalIdleTime|workInIt)$/i;

/** Whether a field holds amounts, such as kilometres. */
export const isAmount = (field: string) => FIGURES.test(field);

/** A report's column, as the table and a phone's cards show it. */
export const columnOf = ([head, field]: ReportColumn) =>
  ({
    field,
    head,
    value: (row: ReportRow) => reportCellText(row, field),
    number: isAmount(field),
    word: field === 'additionalInfo' ? tellsWord : WORDS.includes(field) && head !== JOBS,
  }) satisfies GridColumn<ReportRow>;
