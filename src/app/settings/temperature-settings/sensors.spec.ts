/*
 * Checks how the server's text becomes four sensor entries, and how edited entries become the list
 * to send. The readings go through readSensors; the lists to send start from its empty default,
 * newSensors, with single fields laid over it.
 */
import type { TemperatureSensorEntry } from '../../interfaces/settings';
import { companySensors, newSensors, readSensors, vehicleSensors } from './sensors';

const record = (number: number, name: string, status = 1) =>
  `x|TEMPERATURESENSOR${number}|-5|8|x|${status}|${name}|SN${number}|24.7_46.6,`;
/**
 * Hidden sensors become false, so one list shows both which sensors are visible and what they are
 * called.
 */
const names = (text: string) => readSensors(text).map(({ visible, name }) => visible && name);

test('a vehicle shows its sensors; without any, it shows a new one', () => {
  expect(names('')).toEqual(['Temp1', false, false, false]);
  // Sensor 9 matches none of the four entries, so its record is dropped, and sensor 1 keeps its
  // defaults.
  const [first, second] = readSensors(record(2, 'Door', 0) + record(9, 'x'));
  expect([first.visible, first.latLng]).toEqual([true, '']);
  expect(second).toEqual({
    sensor: 'TEMPERATURESENSOR2',
    name: 'Door',
    unit: 'C',
    min: '-5',
    max: '8',
    editEnable: false,
    imeiVisible: false,
    imei: 'SN2',
    visible: true,
    io: 78,
    latLng: '24.7,46.6',
  });
});

test('if a sensor has two records, the first one is used, unless four others follow it', () => {
  expect(names(record(1, 'A') + record(2, 'B') + record(1, 'C'))).toEqual(['A', 'B', false, false]);
  // The first record goes behind the next three, giving 2, 3, 4, A, 1; the last record for a
  // sensor wins.
  expect(names(record(1, 'A') + [2, 3, 4, 1].map(n => record(n, `${n}`)).join(''))).toEqual(['1', '2', '3', '4']);
  expect(names(record(1, 'A') + record(2, 'cut off').slice(0, -1))).toEqual(['A', false, false, false]);
});

test('each sensor of a vehicle is sent as on or off; one that is on needs a serial number', () => {
  const sensors = (...given: Partial<TemperatureSensorEntry>[]) =>
    newSensors('').map((sensor, i) => ({ ...sensor, ...given[i] }));
  const sent = vehicleSensors(sensors({ imei: 'A' }, { imei: 'B', editEnable: true })) as TemperatureSensorEntry[];
  expect(sent.map(({ imei, status }) => [imei, status])).toEqual([
    ['A', 0],
    ['B', 1],
  ]);
  const complete = { imei: 'A', editEnable: true };
  expect(vehicleSensors(sensors(complete, { editEnable: true }))).toMatchObject({ lacks: { name: 'Temp2' } });
  expect(companySensors(sensors({}, { editEnable: true }))).toMatchObject([{ name: 'Temp2', status: 1 }]);
});
