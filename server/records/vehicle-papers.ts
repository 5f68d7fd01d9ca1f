/*
 * Converts a vehicle form, as sent, into the `Papers` that are kept for the vehicle. `papersFrom`
 * lays the sent values over the earlier row, while `inputsOf` splits the inputs, which arrive as
 * texts joined by "|", and collects the calibration of the analog ones.
 */
import { ANALOG_INPUTS, writeInputs } from '../../src/app/domain/vehicle-record/joined';
import type { CalibrationReply } from '../../src/app/interfaces/vehicle-record';
import type { Papers } from './vehicle-seeds';

/** A vehicle as the app's form sends it: see `VehicleDetailsRecord`. */
export type Sent = Readonly<Record<string, unknown>>;

/**
 * Keeps "undefined" and "null" out of the records, while 0 and false become "0" and "false".
 */
export const text = (value: unknown) => (value === undefined || value === null ? '' : String(value));
/** The value as text. "true" stands for a value that is not given. */
export const given = (value: unknown) => (value === 'true' ? '' : text(value));

/** The company's own data about a vehicle, read from a request. */
export function papersFrom(sent: Sent, today: string, before?: Papers): Papers {
  const { ioDetails, calibration } = inputsOf(sent);
  // The earlier row comes first, so the purchase date and `effFrom` survive a change. Fields
  // behind an `in` check also keep their old value if they were not sent; the others become empty.
  const row: Papers['row'] = {
    ...(before?.row ?? { Dop: given(sent['dateofpurchase']), effFrom: today, vehicleHeight: '', genCapacity: '0' }),
    Type: text(sent['type']),
    Make: text(sent['model']),
    year: text(sent['year']),
    group_Color: text(sent['groupColor']),
    vName: text(sent['vName']),
    branch: text(sent['branch']),
    workingStatus: text(sent['workingStatus']),
    regNo: text(sent['regNo']),
    ...('height' in sent && { height: text(sent['height']), vehicleHeight: text(sent['height']) }),
    fuelTanklit: given(sent['fuelTanklit']),
    fuelTankCapacity: text(sent['fuelTankCapacity']),
    mileageInit: text(sent['mileageInit']),
    expectedMileage: Number(sent['expectedvehiclemilage']) || 0,
    PreventiveMaintenance: `${text(sent['preventiveselect'])},${text(sent['preventivelimitselect'])}`,
    ...('genCapacity' in sent && { genCapacity: text(sent['genCapacity']) }),
    loadSensorImplements: text(sent['loadSensorImplements']),
    ...('debuggingMode' in sent && { assetInformation: text(sent['debuggingMode']) }),
    reverseSetting: text(sent['reverseSetting']),
    opreAre: text(sent['DigitalOutput']),
    ioDetails,
  };
  const managers = [...new Set(text(sent['fleetUser']).split(','))];
  // `lostZones` is not carried over: `VehicleRecords.save` sets it afterwards through `link`.
  return { managers, driver: text(sent['operatorID']), row, calibration, place: before?.place };
}

function inputsOf(sent: Sent) {
  const digital = [1, 2, 3, 4].flatMap(number => {
    const [label, flag = 'null'] = text(sent[`digitalInput${number}`]).split('|');
    // A flag is enough to keep an input: "|1" stays without a label, whereas an empty text is
    // dropped.
    return label || flag !== 'null' ? { pin: String(number), label, min: '', max: '', unit: '', flag } : [];
  });
  const calibration: Record<string, CalibrationReply[string]> = {};
  const analog = ANALOG_INPUTS.flatMap(({ pin, name }, i) => {
    const [label, min, max, unit] = text(sent[`analoginput${i + 1}`]).split('|');
    const litres = sent[`actual${i + 1}`];
    const millivolts = sent[`mv${i + 1}`];
    // Without a label the input is skipped together with its calibration, so the two results
    // always cover the same analog inputs. "Fuel|0|60|Liter" gives the label, the range 0 to 60
    // and the unit.
    if (!label) return [];
    calibration[name] = { litres: litres as string[], millivolts: millivolts as string[] };
    return { pin, label, min, max, unit, flag: 'null' };
  });
  return { ioDetails: writeInputs([...digital, ...analog]), calibration };
}
