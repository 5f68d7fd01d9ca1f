/*
 * Prepares the readings of a generator for display, in two independent ways. The dials take their
 * values from fields of the live record itself, while the tables take theirs from the JSON text in
 * its `subject`. Both are driven by constant lists that tie a label to a field, so a new reading
 * needs an entry there rather than new code. Missing readings become 0 in both, but an unreadable
 * `subject` gives no tables at all.
 */
import type { EngineReadings, LiveVehicleRecord } from '../interfaces/live';
import { parsed } from './reply';

/** The type of generators that have a controller. */
export const GENERATOR = 'DEEPSEA GENERATOR';

/** A dial. */
export interface Gauge {
  minor: { interval: number };
  major: { interval: number };
  /**
   * The reading in the scale of `end`, so a speed of 1534 is 15.34 here.
   */
  count: number;
  /** The ends of the green, the yellow and the orange band. */
  end: readonly [number, number, number];
  label: { interval: number; position: 'inside' | 'outside' };
  /** The reading with its unit. */
  caption: { value: string };
}

/**
 * `gauges` takes the parts by their position. The compiler notices a misspelt field, but not two
 * intervals that have been swapped.
 */
type Row = [
  name: string,
  field: keyof EngineReadings,
  unit: string,
  ...intervals: [minor: number, major: number, label: number],
  end: Gauge['end'],
];

/**
 * Each band begins where the one before ends, so the numbers must rise: green up to 12, yellow up
 * to 21, orange up to 30.
 */
const VOLTS: Gauge['end'] = [12, 21, 30];
const PHASE: Gauge['end'] = [200, 400, 600];
/**
 * The dials appear in this order. The titles also serve as keys: `IN_HUNDREDTHS` and the label
 * position of "RPM" compare them, so a renamed title must be changed there too.
 */
const DIALS: readonly Row[] = [
  ['RPM', 'engineSpeed', 'RPM', 1, 3, 3, [9, 21, 30]],
  ['OIL PRESSURE', 'oilPressure', 'BARS', 2, 6, 6, [9, 21, 30]],
  ['COOLANT TEMP', 'coolandTemperature', 'C', 7, 14, 28, [42, 105, 140]],
  ['FUEL LEVEL', 'fuelLeval', '%', 5, 20, 20, [40, 70, 100]],
  ['BAT VOLTAGE', 'batteryVoltageData', 'V', 3, 6, 6, VOLTS],
  ['ALT CHARGING', 'chargeAlternatorVoltage', 'V', 3, 6, 6, VOLTS],
  ['L1', 'genL1_N_V', 'V', 25, 100, 100, PHASE],
  ['L2', 'genL2_N_V', 'V', 25, 100, 100, PHASE],
  ['L3', 'genL3_N_V', 'V', 25, 100, 100, PHASE],
  ['GEN', 'generatorFrequency', 'HZ', 5, 10, 10, [20, 55, 80]],
];
/** Speed is shown in hundreds of revolutions. Pressure comes in hundredths of a bar. */
const IN_HUNDREDTHS = ['RPM', 'OIL PRESSURE'];

/** The ten dials of a generator, by their titles. `whole` removes the decimals. */
export function gauges(record: LiveVehicleRecord, whole: boolean): { name: string; gauge: Gauge }[] {
  return DIALS.map(([name, field, unit, minor, major, label, end]) => {
    const value = record[field] ?? 0;
    // `parseInt` also reads numbers followed by a unit, such as "62%". What can't be read is NaN,
    // and `|| 0` turns it into 0.
    const read = (whole ? parseInt(String(value), 10) : Number(value)) || 0;
    // Dividing after the cut keeps two decimals: 1534.7 becomes 1534 and then 15.34, even with
    // `whole`.
    const count = IN_HUNDREDTHS.includes(name) ? read / 100 : read;
    const gauge: Gauge = {
      minor: { interval: minor },
      major: { interval: major },
      count,
      end,
      label: { interval: label, position: name === 'RPM' ? 'outside' : 'inside' },
      caption: { value: `${count} ${unit}` },
    };
    return { name, gauge };
  });
}

type Subject = Record<string, number | string | null | undefined>;

/**
 * Pairs rather than an object, because the head "VOLT" occurs twice and the second would replace
 * the first. The cells map a label to its key in `subject`, and their order is the order of
 * display.
 */
const GROUPS: readonly [head: string, cells: Record<string, string>][] = [
  ['VOLT', { 'L1-L2': 'genL1_L2_V', 'L2-L3': 'genL2_L3_V', 'L3-L1': 'genL3_L1_V' }],
  ['VOLT', { L1: 'genL1_N_V', L2: 'genL2_N_V', L3: 'genL3_N_V' }],
  ['AMP', { L1: 'genL1C', L2: 'genL2C', L3: 'genL3C' }],
  ['KW', { L1: 'genL1W', L2: 'genL2W', L3: 'genL3W' }],
  ['KVA', { L1: 'genL1VA', L2: 'genL2VA', L3: 'genL3VA' }],
  ['KVAR', { L1: 'genL1VAr', L2: 'genL2VAr', L3: 'genL3VAr' }],
  ['PF', { L1: 'genPFL1', L2: 'genPFL2', L3: 'genPFL3' }],
  ['ACCUMULATED', { KWH: 'genNegativeKWH', KVAH: 'genKVAH', KVArH: 'genKVArH' }],
  ['TOTAL', { KW: 'gen_tot_W', KWA: 'gentotVA', KWAr: 'gentotVAr' }],
];
const BUS = {
  'Bus Frequency': 'busFrequency',
  'Bus L1-N Voltage': 'busL1_N_V',
  'Bus L2-N Voltage': 'busL2_N_V',
  'Bus L3-N Voltage': 'busL3_N_V',
  'Bus L1-L2 Voltage': 'busL1L2_N_V',
  'Bus L2-L3 Voltage': 'busL2L3_N_V',
  'Bus L3-L1 Voltage': 'busL3L1_N_V',
};

export interface GeneratorValue {
  label: string;
  /**
   * As the controller sent it: a number in quotes stays a text.
   */
  value: number | string;
}
export interface GeneratorTables {
  groups: { head: string; cells: GeneratorValue[] }[];
  bus: GeneratorValue[];
  alarms: string[];
}

/** The other readings of the controller. Null if there are none, or the text can't be read. */
export function generatorTables({ subject }: Pick<LiveVehicleRecord, 'subject'>): GeneratorTables | null {
  const readings = parsed<Subject | null>(subject, null);
  // "{}" passes this check and gives full tables of zeros.
  if (!readings) return null;
  // `??` replaces just null and missing readings, so an empty text stays empty.
  const read = (cells: Record<string, string>) =>
    Object.entries(cells).map(([label, key]): GeneratorValue => ({ label, value: readings[key] ?? 0 }));
  // Splitting an empty text gives one empty name, which the filter removes, so no alarm means an
  // empty array. Blanks around a name are kept: "A, B" gives "A" and " B".
  return {
    groups: GROUPS.map(([head, cells]) => ({ head, cells: read(cells) })),
    bus: read(BUS),
    alarms: String(readings['alarm'] ?? '')
      .split(',')
      .filter(name => name.trim()),
  };
}
