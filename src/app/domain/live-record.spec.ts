import type { LiveVehicleRecord } from '../interfaces/live';
import type { ProductMode } from '../interfaces/login';
import { itemHeightFn } from './card-height';
import { commandsBasedOnModel, liveTrackingStatus, popupKind, updateCacheAddress, workZoneNames } from './live-record';

test('the first entry of a model has its commands', () => {
  const data = JSON.stringify([{ A: { immobilizeOn: 'on' } }, { B: {} }, { B: { immobilizeOn: 'late' } }]);
  expect(commandsBasedOnModel(data, 'A', 'immobilizeOn')).toBe('on');
  expect(commandsBasedOnModel(data, 'B', 'immobilizeOn')).toBeUndefined();
  expect(commandsBasedOnModel(data, 'C', 'immobilizeOn')).toBeUndefined();
  expect(commandsBasedOnModel('damaged', 'A', 'immobilizeOn')).toBeUndefined();
});

test('a status gets the label of its type, and a vehicle its newer address, if there is one', () => {
  expect(liveTrackingStatus('{"A":{"Running":"Flying"}}', 'A', 'Running')).toBe('Flying');
  expect(liveTrackingStatus(null, 'A', 'Running')).toBe('Running');
  const vehicle = { vin: 'V1', location: 'old' } as LiveVehicleRecord;
  expect(updateCacheAddress({ V1: 'new', V2: 'lost' }, { V1: vehicle })).toEqual({
    V1: { vin: 'V1', location: 'new' },
  });
  expect(workZoneNames({ empDetails: { workZone: '12#North gate#x,13#Depot' } })).toBe('North gate, Depot');
});

test.each<[number, string, Partial<LiveVehicleRecord> & { length?: number }, ProductMode?]>([
  [120, 'a person under arrest', { icon: 'PRISONERS' }],
  [105, 'a cold store without address', { icon: 'REFRIGERATOR', isTempSensor: false }],
  [110, 'a cold store', { icon: 'REFRIGERATOR', isTempSensor: false, length: 60 }],
  [130, 'a cold store with a longer address', { icon: 'REFRIGERATOR', isTempSensor: false, length: 61 }],
  [180, 'a cold store with two sensors', { icon: 'REFRIGERATOR', isTempSensor: '1', temprature2Val: 4, length: 50 }],
  [140, 'a cold store with one sensor', { icon: 'REFRIGERATOR', isTempSensor: true, temprature2Val: 0, length: 50 }],
  [220, 'another vehicle with a sensor', { icon: 'TRUCK', isTempSensor: true }],
  [180, 'a vehicle without address', { icon: 'TRUCK' }],
  [150, 'a vehicle with a short address', { icon: 'TRUCK', length: 49 }],
  [170, 'a vehicle', { icon: 'TRUCK', length: 100 }],
  [180, 'a vehicle with a long address', { icon: 'TRUCK', length: 101 }],
  [155, 'a generator', { icon: 'DEEPSEA GENERATOR', length: 100 }, 'DRAVO'],
  [160, 'a worker', { icon: 'EMPLOYEE' }, 'VAV'],
])('a card is %d high for %s', (height, _, { length = 0, ...record }, mode = 'RIR') => {
  expect(itemHeightFn({ ...record, location: 'x'.repeat(length) } as LiveVehicleRecord, mode)).toBe(height);
});

test.each([
  ['DEEPSEA GENERATOR', 'gauge'],
  ['Deepsea Generator', undefined],
  ['Employee', 'employee'],
  ['CAR', undefined],
])('the live card of a %s is of the kind %s', (icon, kind) => {
  const popups = JSON.stringify({
    'DEEPSEA GENERATOR': { popup: 'gauge' },
    EMPLOYEE: { popup: 'employee' },
    CAR: null,
  });
  expect(popupKind(popups, icon)).toBe(kind);
  expect(popupKind(undefined, icon)).toBeUndefined();
});
