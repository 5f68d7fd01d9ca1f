import type { VehicleAlert } from '../interfaces/alerts';
import { newestFirst, receiveAlerts, searchAlerts } from './alerts';

const alert = (plateNo: string, alertTypes: string, timeStamp: string, description = ''): VehicleAlert => ({
  plateNo,
  alertTypes,
  timeStamp,
  description,
  additionalInfo: '',
  operatorName: '',
});
const alerts = [
  alert('KHB 1207@,@ك هـ ب 1207', 'OVERSPEED', '2026-10-20 9:59:00', 'above the limit'),
  alert('RSD 4821', 'ENGINESTATUS', '2026-10-20 10:00:00', 'Engine ON'),
  alert('RSD 4821', 'ENGINESTATUS', '', 'Engine Off'),
  alert('', 'OVERSPEED', '2026-10-20 10:41:12', 'on and off'),
  alert('BKR 9043', 'FUEL', '2026-10-19 10:41:12', 'Ran out of fuel'),
];
const words: Record<string, string> = { OVERSPEED: 'تجاوز السرعة' };
const found = (text: string) =>
  searchAlerts(alerts, text, type => words[type] ?? type).map(each => alerts.indexOf(each));

test('the newest alert comes first, one without a time last, and the given list keeps its order', () => {
  expect(newestFirst(alerts).map(each => alerts.indexOf(each))).toEqual([3, 1, 0, 4, 2]);
  expect(alerts[0].alertTypes).toBe('OVERSPEED');
});

test.each([
  ['', [0, 1, 2, 3, 4]],
  ['khb12', [0]],
  ['١٢٠٧', [0]],
  ['Over Speed', [0]],
  ['السرعة', [0]],
  ['Engine On', [1]],
  ['on', [1]],
  ['engine off', [2]],
  ['statusof', [2]],
  ['engine', [1, 2]],
])('"%s" finds alerts %j', (text, places) => expect(found(text)).toEqual(places));

test('an alert is accepted if its texts are numbers or missing', () => {
  const odd = { plateNo: 1207, timeStamp: null } as unknown as VehicleAlert;
  expect(receiveAlerts([odd])).toMatchObject([{ plateNo: '1207', timeStamp: '', description: '' }]);
});
