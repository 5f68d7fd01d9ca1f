/*
 * Lists, for the things that a report can ask for, the inputs that collect them, along with the
 * fixed choices behind the choice inputs. The report form looks here after its own definitions,
 * and joins the lists it finds into one form. A name without an entry here adds no input from this
 * table. The choices are given as functions that return the constants above the table.
 */
import type { FieldOf } from '../../components/field/entry';
import type { ReportEntries, ReportField } from '../../domain/reports/definition';

/** In words: in Arabic, signs such as "<" would be mirrored. */
const SIGNS = [
  { value: '>', label: 'More than' },
  { value: '<', label: 'Less than' },
  { value: '=', label: 'Equal to' },
];
const SENSORS = ['TEMP1', 'TEMP2', 'TEMP3', 'TEMP4'];
const SLOTS = ['Lot1', 'Lot2', 'Lot3'];
const FILES = [
  { value: 'excel', label: 'Excel' },
  { value: 'pdf', label: 'PDF' },
];

/**
 * The keys of the table are what a report asks for, while the key inside a definition is the entry
 * that gets written. They can differ: "sensor" fills sensorType, condition and limit, and "Alert
 * type" fills alertTypes.
 */
type Definition = FieldOf<ReportEntries>;

/** The form's fields for each thing that a report can ask for. */
export const REPORT_FIELDS: { readonly [F in ReportField]?: readonly Definition[] } = {
  fromDate: [{ key: 'fromDate', label: 'From', kind: 'date', required: true }],
  toDate: [{ key: 'toDate', label: 'To', kind: 'date', required: true }],
  date: [{ key: 'date', label: 'Date', kind: 'date', required: true }],
  speed: [{ key: 'speed', label: 'Speed limit', kind: 'number', unit: 'km/h', required: true }],
  condition: [
    { key: 'condition', label: 'Condition', kind: 'choice', required: 'Choose a condition.', choices: () => SIGNS },
  ],
  timeExceed: [{ key: 'timeExceed', label: 'Longer than', kind: 'number', unit: 's', required: true }],
  sensor: [
    { key: 'sensorType', label: 'Sensor', kind: 'choice', required: 'Choose a sensor.', choices: () => SENSORS },
    { key: 'condition', label: 'Condition', kind: 'choice', required: 'Choose a condition.', choices: () => SIGNS },
    { key: 'limit', label: 'Limit', kind: 'number', unit: '°C', required: true },
  ],
  slotVAV: [{ key: 'slotVAV', label: 'Slot', kind: 'choice', required: 'Choose a slot.', choices: () => SLOTS }],
  'Alert type': [{ key: 'alertTypes', label: 'Alert types', required: 'Choose at least one alert type.' }],
  multipleEmail: [
    {
      key: 'multipleEmail',
      label: 'Email addresses',
      kind: 'mails',
      hint: 'a@example.com,b@example.com',
      required: 'Enter one to four email addresses.',
    },
  ],
  formatXlPdf: [
    { key: 'formatXlPdf', label: 'File', kind: 'choice', required: 'Choose a file type.', choices: () => FILES },
  ],
};
