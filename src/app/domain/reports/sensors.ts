/*
 * Defines the reports on temperatures, doors, alarms, fuel, odometers and air conditioning, each
 * with its form fields, its request and its columns. Most requests are built from the entries and
 * the asker, several of them by wholeDays. The temperature report differs in that its columns
 * depend on the rows: held finds which of the sensors 1 to 4 occur, and the grid and the export
 * build their columns from that.
 */
import type { TemperatureSensor } from '../../interfaces/live';
import { endOf, dayOf, stamp, startOf } from './dates';
import type { Asker, ReportColumn, ReportDefinition, ReportEntries, ReportField, ReportRow } from './definition';
import { post } from './definition';

/**
 * Shared by several reports, so a field added here appears in all their forms.
 */
const PERIOD: readonly ReportField[] = ['group', 'plateNo', 'fromDate', 'toDate'];
/**
 * `as const` keeps the type as the literal 'both'; as a plain string it would not fit the fixed
 * choices of `needs.dates`.
 */
const BOTH = { dates: 'both' } as const;

/**
 * The body that the door and alarm requests have in common. The start goes through startOf and the
 * end through endOf, and the keys are spelt `companyId` and `userId`, unlike in the air
 * conditioner request.
 */
const wholeDays = ({ vin, fromDate, toDate }: ReportEntries, { company, user }: Asker) => ({
  vin,
  companyId: company,
  userId: user,
  fromDate: startOf(fromDate),
  toDate: endOf(toDate),
});

/**
 * The cast is not checked at run time. It only gives a type to what the server put under a key
 * such as TEMPERATURESENSOR2.
 */
const sensorOf = (row: ReportRow | undefined, n: number) =>
  row?.[`TEMPERATURESENSOR${n}`] as TemperatureSensor | undefined;
/**
 * The numbers of the sensors that at least one row has, in ascending order. If one row has sensor
 * 3 and another sensor 1, the result is [1, 3].
 */
const held = (rows: readonly ReportRow[]) => [1, 2, 3, 4].filter(n => rows.some(row => sensorOf(row, n)));

/** The sensors in a row, with their values. */
export const sensorsOf = (row: ReportRow) =>
  held([row]).map(n => ({ sensor: sensorOf(row, n), value: row[`TEMPERATURESENSOR${n}value`] }));

/** A sensor's value for the exports. The text also has its name, because the column has none. */
export function sensorText(row: ReportRow, n: number): string {
  const sensor = sensorOf(row, n);
  if (!sensor) return '';
  // `??` blanks only null and undefined, so a reading of 0 is kept: a sensor T1 with the limits 2
  // and 8 gives "Name:T1, Min:2, Max:8, Value:0".
  return `Name:${sensor.name ?? ''}, Min:${sensor.min ?? ''}, Max:${sensor.max ?? ''}, Value:${row[`TEMPERATURESENSOR${n}value`] ?? ''}`;
}

/**
 * One column for each sensor that occurs, so without rows only the timestamp is left.
 */
const temperatures = (rows: readonly ReportRow[]): readonly ReportColumn[] => [
  ['Timestamp', 'TimeStamp'],
  ...held(rows).map((n): ReportColumn => {
    // The heading takes name and limits from the first row that has the sensor, and later rows
    // with other limits stand under the same heading. Both `!` hold because held returns only
    // numbers for which such a row exists.
    const { name, min, max } = sensorOf(
      rows.find(row => sensorOf(row, n))!,
      n,
    )!;
    return [`${name ?? ''}\n(min:${min ?? ''}, max: ${max ?? ''})`, `TEMPERATURESENSOR${n}value`];
  }),
];

/** Reports about doors, temperature sensors and tanks. No menu has them yet. */
export const SENSOR_REPORTS: readonly ReportDefinition[] = [
  {
    name: 'Temperature report',
    fields: [...PERIOD, 'timeExceed', 'sensor'],
    latest: 'today',
    needs: BOTH,
    key: 'temprature',
    // `limit` and `timeExceed` are sent as the text that was typed. reportRefusal has a say on
    // both, because `fields` contains 'sensor' and 'timeExceed'.
    ask: ({ vin, fromDate, toDate, sensorType, condition, limit, timeExceed }, { company, user }) =>
      post('/report/temperature', {
        vin,
        fromDate: startOf(fromDate),
        toDate: endOf(toDate),
        userId: user,
        branchId: company,
        companyId: company,
        tempType: sensorType,
        errorCode: '{}',
        tempSign: condition,
        tempValue: limit,
        seconds: timeExceed,
        newreport: '',
        mode: 'BASIC',
      }),
    grid: temperatures,
    // Unlike the grid, the export numbers its columns without gaps up to the highest sensor found:
    // [1, 3] gives columns 1, 2 and 3. The 0 covers the case that no sensor is found, where
    // Math.max alone would return -Infinity. The keys lack the ending "value", so they point to
    // the sensor itself and not to its reading.
    exported: rows => [
      ['Plate No', 'PlateNo'],
      ['Timestamp', 'TimeStamp'],
      ...Array.from({ length: Math.max(0, ...held(rows)) }, (_, i): ReportColumn => [
        `Temperature Sensor ${i + 1}`,
        `TEMPERATURESENSOR${i + 1}`,
      ]),
    ],
  },
  {
    name: 'Door open report',
    fields: PERIOD,
    latest: 'today',
    needs: BOTH,
    key: 'doorOpenReport',
    ask: (entries, asker) => post('/report/dooropen', wholeDays(entries, asker)),
    grid: [
      ['Plate No', 'plateNo'],
      ['Timestamp', 'timeStamp'],
    ],
  },
  {
    name: 'Door summary report',
    fields: PERIOD,
    latest: 'today',
    needs: BOTH,
    key: 'doorSummaryReport',
    // The same request as for the door open report; only the columns differ.
    ask: (entries, asker) => post('/report/dooropen', wholeDays(entries, asker)),
    grid: [
      ['Plate No', 'plateNo'],
      ['Door Status', 'DoorStatus'],
      ['Time Duration', 'timeDuration'],
      ['Start Time', 'startTimeStamp'],
      ['End Time', 'endTimeStamp'],
    ],
  },
  {
    name: 'Door count report',
    fields: ['group', 'fromDate', 'toDate'],
    latest: 'today',
    fleet: 'until vehicles are picked',
    needs: BOTH,
    key: 'doorCountReport',
    // `vin` must come after the spread, so that "All" replaces the one in the entries.
    ask: (entries, asker) => post('/report/dooropen/count', wholeDays({ ...entries, vin: 'All' }, asker)),
    grid: [
      ['Plate No', 'plateNo'],
      ['Door Open Count', 'count'],
    ],
  },
  {
    name: 'Alarm report',
    fields: PERIOD,
    latest: 'today',
    needs: BOTH,
    key: 'alarmreport',
    ask: (entries, asker) => post('/report/alarmsummary', wholeDays(entries, asker)),
    grid: [
      ['Plate No', 'plateNo'],
      ['Status', 'status'],
      ['AlertType', 'AlertType'],
      ['Start Time', 'startTime'],
      ['End Time', 'endTime'],
      ['Time Duration', 'duration'],
    ],
    exported: [
      ['Plate No', 'plateNo'],
      ['Alert Type', 'AlertType'],
      ['Status', 'status'],
      ['Start Time', 'startTime'],
      ['End Time', 'endTime'],
      ['Time Duration', 'duration'],
    ],
  },
  {
    name: 'Fuel consumption report',
    fields: ['group', 'fromDate', 'toDate'],
    fleet: 'until vehicles are picked',
    needs: BOTH,
    key: 'fuelreport',
    // Sends the dates through dayOf, not through startOf and endOf as wholeDays does.
    ask: ({ vin, fromDate, toDate }, { company, user }) =>
      post('/sensor/getfuelconsumptionreport', {
        vin,
        companyId: company,
        userId: user,
        fromDate: dayOf(fromDate),
        toDate: dayOf(toDate),
      }),
    grid: [
      ['Plate No', 'plateNo'],
      ['Consumer price', 'consumePrice'],
      ['Distance driven', 'odometer'],
      ['Date', 'date'],
      ['Price', 'price'],
      ['Consumer quantity', 'consumeQuantity'],
      ['Mileage', 'mileage'],
      ['Fuel type', 'fuelType'],
    ],
    exported: [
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
  {
    name: 'Odometer report',
    fields: ['group', 'odometerWeek'],
    key: 'weekodometerreport',
    // Only the vehicle is sent. The report has neither `needs` nor a period, so reportRefusal
    // checks no dates for it.
    ask: ({ vin }) => post('/report/weekodometer', { vin }),
    grid: [
      ['Date', 'date'],
      ['Distance driven', 'odometer'],
    ],
  },
  {
    name: 'Ac Report',
    fields: PERIOD,
    needs: { dates: 'both with times', says: 'Please select the valid data or plate no' },
    key: 'acreport',
    // This report needs times as well as dates. In the check and in the request alike, 23:59 is
    // passed along for the end but nothing for the start, so a start without a time is refused.
    ask: ({ vin, fromDate, toDate }, { company, user }) =>
      post('/sensor/getairconditionerreport', {
        vin,
        fromDate: stamp(fromDate),
        toDate: stamp(toDate, '23:59'),
        userID: user,
        branchID: company,
        companyID: company,
      }),
    grid: [
      ['Plate No', 'plateNo'],
      ['From Time', 'from'],
      ['To Time', 'to'],
      ['Duration', 'duration'],
    ],
  },
];
