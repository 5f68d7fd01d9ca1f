import type { TemperatureSensorEntry } from '../../interfaces/settings';

/** The device's inputs for the four sensors. */
const INPUTS = [77, 78, 79, 76];
/** The server joins its records with these characters, so they are removed from names. */
const JOINTS = /[,|]/g;

/** The sensors of a vehicle without any. The form shows the first one. */
export const newSensors = (latLng: string): TemperatureSensorEntry[] =>
  INPUTS.map((io, i) => ({
    sensor: `TEMPERATURESENSOR${(i + 1) as 1 | 2 | 3 | 4}`,
    name: `Temp${i + 1}`,
    unit: 'C',
    min: '-20',
    max: '40',
    editEnable: false,
    imeiVisible: false,
    imei: '',
    visible: i === 0,
    io,
    latLng,
  }));

/** Reads the server's text: records of nine parts, each ended by ",". */
export function readSensors(text: string): TemperatureSensorEntry[] {
  const [first, ...records] = text.split(',').slice(0, -1);
  if (first !== undefined) records.splice(3, 0, first); // the server sends the fourth sensor first
  return records.reduce((sensors, record) => {
    const [, sensor, min = '', max = '', , status, name = '', imei = '', place = ''] = record.split('|');
    const [lat, lng] = place.split('_');
    const latLng = lng === undefined ? '' : `${lat},${lng}`;
    const read = { name, min, max, imei, latLng, visible: true, editEnable: status === '1' };
    return sensors.map(each => (each.sensor === sensor ? { ...each, ...read } : each));
  }, newSensors(''));
}

export const sensorName = (typed: string) => typed.replace(JOINTS, '');

/** The sensors to send for the whole company: those that are ticked. */
export const companySensors = (sensors: readonly TemperatureSensorEntry[]): TemperatureSensorEntry[] =>
  sensors.filter(({ editEnable }) => editEnable).map(sensor => ({ ...sensor, status: 1 }));

/**
 * The sensors to send for one vehicle: all that have a device, on or off. If a ticked one has no device, returns that
 * one instead.
 */
export function vehicleSensors(
  sensors: readonly TemperatureSensorEntry[],
): TemperatureSensorEntry[] | { lacks: TemperatureSensorEntry } {
  const lacks = sensors.find(({ editEnable, imei }) => editEnable && !imei);
  if (lacks) return { lacks };
  return sensors.filter(({ imei }) => imei).map(sensor => ({ ...sensor, status: sensor.editEnable ? 1 : 0 }));
}
