import { afterEach, beforeEach, expect, test } from 'vitest';
import { imeiAssignmentRecord, siteVehicleRecord } from '../../src/app/domain/short-records';
import type { FleetAssetCard } from '../../src/app/interfaces/fleet-form';
import { createServer, type TrackingServer } from '../app';
import { NOW, type Client, signIn } from '../testing';

let server: TrackingServer;
let me: Client;
const sender = { company: 'centralregion', user: 'fleet.manager' };

beforeEach(async () => {
  server = await createServer({ clock: NOW });
  me = await signIn(server);
});
afterEach(() => server.close());

const cards = async (): Promise<FleetAssetCard[]> =>
  await me.json(`/api/rir/company/assets/info/${sender.company}/${sender.user}`);
const find = async (plate: string) => (await cards()).find(({ plateNo }) => plateNo?.startsWith(plate))!;
const live = async (vin: string) => (await me.json('/Dashboarddata/dashboard', {})).liveDatas[vin];
const check = async (imeiNo: string) => (await me.json('/device/validate/imei', { imeiNo })).message;

const IMEI = '359710049095095';
const device = { imei: IMEI, manufacture: 'M2', modal: 'FM2200', simno: '89966123456', provider: 'Airtel' };
/** The body is JSON inside a JSON text. */
const stockUp = async (imeiNo: string, simNo: string) => {
  const record = { imeiNo, simNo, manufactureName: 'M2', modelName: 'FM2200', providerName: 'Airtel' };
  return JSON.parse(await me.json('/device/branch/inventory', record));
};
const assign = (imei: string) =>
  me.text('/simcard/assignimei', [imeiAssignmentRecord({ ...device, imei }, sender, new Date('2026-10-20T12:00'))]);

test('a new device comes into stock, is given to the company and carries a new vehicle', async () => {
  const [{ vin: former, imeiNo, operator }] = await cards();
  const held = await me.json('/DCFramework/getDeviceDetails');
  expect(await Promise.all([IMEI, imeiNo!, '35971'].map(check))).toEqual([
    'Imei Not Available',
    'Imei Already Available',
    'Error',
  ]);
  expect(await stockUp(imeiNo!, '')).toEqual({ imeiNo: 'exists' });
  expect(await stockUp(IMEI, held[0]['SIM Card Number'])).toEqual({ simCardNo: 'exists' });
  expect(await stockUp(IMEI, device.simno)).toEqual({ result: 'persisted successfully' });
  expect(await check(IMEI)).toBe('Imei Available');
  expect(await me.text('/simcard/get/imei/list')).toContain(IMEI);
  expect(await assign(IMEI)).toBe('{"devicestatus":"persisted"}');

  const vehicle = { ...sender, vin: 'centralregion101', imeiNo: IMEI, plateNo: 'TST 1000', category: 'CAR' };
  const more = { odometer: '12', fleetUser: 'fleet.manager,omar.siddiqui', emailId: '', type: 'BikeApp' };
  const record = siteVehicleRecord({ ...vehicle, ...more, mileageInit: '--', operatorID: operator! });
  expect(await me.text('/site/add/vehicle', record)).toBe('persisted');
  expect(await me.text('/site/add/vehicle', record)).toBe('failed');
  expect((await live(vehicle.vin)).status).toBe('Yet_to_transmit');
  expect(await find('TST 1000')).toMatchObject({ imeiNo: IMEI, odometer: 12, operator });
  const left = (await cards()).find(({ vin }) => vin === former)!;
  expect([left.operator, (await live(former)).operatorName]).toEqual(['', '']); // the driver has left it
});

test('one device of the demo refuses its first assignment and accepts the second', async () => {
  const free: string[] = await me.json('/simcard/get/imei/list');
  const shy = free.find(imei => imei.endsWith('07'))!;
  expect(await assign(shy)).toContain('failed');
  expect(await assign(shy)).toContain('persisted');
});

test('an update keeps the odometer that was listed, and takes one that was typed', async () => {
  const { vin, plateNo, odometer, operator } = await find('KHB 1207');
  const update = (change: object) =>
    me.text('/site/update/vehicleinfo', {
      vin,
      plateNo,
      odometer: String(odometer),
      icon: 'TRUCK',
      operatorID: operator,
      checkedUser: 'sara.otaibi',
      uncheckedUser: 'faisal.harbi,noura.qahtani,omar.siddiqui',
      location: '|',
      ...change,
    });
  server.advance(20 * 60_000);
  const { finalOdometer: driven, finalEngineValue } = await live(vin);
  expect(await update({ icon: 'BUS' })).toMatch(/^U/);
  expect(await live(vin)).toMatchObject({ icon: 'BUS', finalOdometer: driven });
  expect((await find('KHB 1207')).alerts).toEqual(['sara.otaibi']);
  await update({ odometer: '1200' });
  expect((await find('KHB 1207')).odometer).toBe(1200);
  expect(await live(vin)).toMatchObject({ finalOdometer: 1200, finalEngineValue });
  expect(await update({ plateNo: 'RSD 4821' })).toMatch(/^F/);
});

test('the engine hours go on after a save, and from the value that was typed', async () => {
  const { vin, plateNo, odometer, engineHours: EngineHours, totalEngineHours } = await find('KHB 1207');
  const save = (change: object) => {
    const card = {
      vin,
      plateNo,
      odometer: String(odometer),
      EngineHours,
      totalEngineHours,
      icon: 'TRUCK',
      location: '|',
    };
    return me.text('/site/update/vehicleinfo', { ...card, ...change });
  };
  const hours = async () => {
    const { engineHours, totalEngineHours: total } = await find('KHB 1207');
    return [engineHours, total];
  };
  server.advance(10 * 60_000);
  const later = await hours();
  expect(later).not.toEqual([EngineHours, totalEngineHours]);
  await save({ icon: 'BUS' });
  expect(await hours()).toEqual(later);
  await save({ EngineHours: '01:00:00', totalEngineHours: '50:01:00:00' });
  expect(await hours()).toEqual(['01:00:00', '50:01:00:00']);
  expect(await live(vin)).toMatchObject({ engineHours: '1:00', totalRuntime: 50 * 24 * 60 + 60 });
  server.advance(60 * 60_000);
  expect(await hours()).not.toEqual(['01:00:00', '50:01:00:00']);
});

test('a vehicle can be deleted, unless its driver can’t be removed', async () => {
  const remove = async (plate: string) => me.text('/site/delete/vehicle', { vin: (await find(plate)).vin }, 'DELETE');
  expect(await remove('JAD 9017')).toBe('Operator is already Associated');
  expect(await remove('KHB 1207')).toBe('persisted');
  expect(await find('KHB 1207')).toBeUndefined();
  me = await signIn(server, 'trip.planner');
  expect(await remove('RSD 4821')).toContain('Forbidden');
});
