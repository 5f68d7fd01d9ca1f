import { dayPartText, mergedDayPart, readDayPart } from './day-part';
import { ALERT_TYPES, firstLimits, intervalOf, isUntouched, rangeOf, typeIcon, wrongLimits } from './types';
import { type Limits, NO_LIMITS } from './limits';

const read = (type: string, range: string): Limits => ({ ...NO_LIMITS, ...ALERT_TYPES[type].read?.(range) });

test.each<[type: string, entered: Partial<Limits>, range: string]>([
  ['MOVEMENT', {}, '30'],
  ['OVERSPEED', { limit: '80' }, '80'],
  ['STOP', { limit: '2.5' }, '150'],
  ['POWERCUT', {}, ''],
  ['OPTIME', {}, '0:00_23:59'],
  ['OPTIME', { from: '22:00', to: '06:00' }, '22:00_06:00'],
  ['FATIGUE', { hours: '3', minutes: '10' }, '3#10'],
  ['SOS', {}, '1'],
  ['FUEL MAX THRESHOLD', { level: '55' }, '55'],
  ['TEMPERATURE1', { statuses: ['Running', 'Idle'], side: 'betweenrange' }, 'Running,Idle#0'],
])('%s with %j is sent as "%s", and read again', (type, entered, range) => {
  expect(rangeOf(type, entered)).toBe(range);
  expect(read(type, range)).toEqual({ ...NO_LIMITS, ...entered });
});

test.each<[type: string, listed: string, entered: Partial<Limits>, range: string]>([
  ['MOVEMENT', '25', {}, '25'],
  ['OVERSPEED', '80', {}, '80'],
  ['IDLE', '90', { limit: '0' }, '90'],
  ['OPTIME', '08:00_18:00', { from: '06:00' }, '06:00_18:00'],
  ['FATIGUE', '4#30', { minutes: '45' }, '4#45'],
  ['TEMPERATURE2', 'Stop#0', { side: 'outofrange' }, 'Stop#1'],
  ['TEMPERATURE2', 'Stop#0', { statuses: ['Idle', 'Towed'] }, 'Idle,Towed#0'],
  ['NOTRANSMISSION', '7', {}, '7'],
])('%s, listed with "%s", where only %j was entered, becomes "%s"', (type, listed, entered, range) =>
  expect(rangeOf(type, entered, listed)).toBe(range),
);

test('a limit that cannot be read leaves its fields empty, and they have to be filled', () => {
  for (const type of Object.keys(ALERT_TYPES)) {
    const entered = read(type, 'undefined');
    expect(JSON.stringify(entered)).not.toMatch(/undefined|NaN|null/);
    expect(rangeOf(type, entered)).not.toMatch(/undefined|NaN/);
  }
  expect(wrongLimits('STOP', { ...read('STOP', 'x'), interval: '10' })).toEqual(['limit']);
  expect(wrongLimits('FATIGUE', read('FATIGUE', ''))).toEqual(['hours', 'minutes']);
  expect(wrongLimits('FATIGUE', { ...NO_LIMITS, hours: '8', minutes: '0' })).toEqual([]);
  expect(wrongLimits('POWERCUT', firstLimits('POWERCUT', '80'))).toEqual([]);
  expect(wrongLimits('POWERCUT', { ...firstLimits('POWERCUT', '80'), limit: '1.2.3' })).toEqual(['limit']);
});

test('a limit that was not changed is recognised, even if the fields show it rounded', () => {
  const listed = read('IDLE', '100');
  expect(listed.limit).toBe('1.67');
  expect(isUntouched('IDLE', { ...listed, interval: '30' }, listed)).toBe(true);
  expect(isUntouched('IDLE', { ...listed, limit: '2' }, listed)).toBe(false);
  expect(isUntouched('MOVEMENT', listed, listed)).toBe(false);
});

test('the interval has a unit, and is always a minute for alerts that have no duration, such as SOS', () => {
  expect(intervalOf('Movement', { interval: '2', unit: 'Hours' })).toBe('2#Hours');
  expect(intervalOf('IDLE', { interval: '', unit: 'Hours' }, '20')).toBe('20#Hours');
  expect(intervalOf('SOS', { interval: '10', unit: 'Minutes' })).toBe('1#Minutes');
});

test('if only one end of the hours was changed, the other one stays', () => {
  const entered = (from: string, to: string) => ({ from, to });
  expect(dayPartText(entered('08:00', '23:59'))).toBe('08:00_23:59');
  expect(dayPartText(entered('', ''))).toBe('0:00_23:59');
  expect(readDayPart('')).toEqual(entered('00:00', '23:59'));
  expect(mergedDayPart(entered('06:00', '23:59'), '0:00_23:59')).toBe('06:00_23:59');
  expect(mergedDayPart(entered('00:00', '23:59'), '')).toBe('0:00_23:59');
  expect(mergedDayPart(entered('00:00', '17:00'), '08:00_18:00')).toBe('08:00_17:00');
});

test('a rule without a type, or of an unknown one, has the bell as its icon', () => {
  expect(['TELEPATHY', null as unknown as string].map(typeIcon)).toEqual(['bell', 'bell']);
});
