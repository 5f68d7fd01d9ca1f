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
const card = async (vin: string) => (await cards()).find(each => each.vin === vin)!;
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

/** Changes a vehicle as the app does: it reads the list right before, and sends back what the user has not changed. */
async function save(id: string, change: object, meanwhile = async () => {}) {
  const { vin, plateNo, odometer, engineHours, totalEngineHours, operator } = await card(id);
  await meanwhile();
  return me.text('/site/update/vehicleinfo', {
    vin,
    plateNo,
    odometer: String(odometer),
    EngineHours: engineHours,
    totalEngineHours,
    icon: 'TRUCK',
    operatorID: operator,
    location: '|',
    ...change,
  });
}

test('an update lets the meters run on, or sets them to what was typed', async () => {
  const managers = { checkedUser: 'sara.otaibi', uncheckedUser: 'faisal.harbi,noura.qahtani,omar.siddiqui' };
  const { vin, odometer, engineHours } = (await cards()).find(each => each.engineHours! > '02')!;
  const meters = async () => {
    const { finalOdometer, finalEngineValue, totalRuntime } = await live(vin);
    return { finalOdometer, finalEngineValue, totalRuntime };
  };
  let meanwhile = {};
  const drive = async () => {
    server.advance(20 * 60_000);
    meanwhile = await meters();
  };
  expect(await save(vin, { icon: 'BUS', ...managers }, drive)).toMatch(/^U/);
  expect(await meters()).toEqual(meanwhile);
  expect(await card(vin)).toMatchObject({ iconUrl: 'BUS', alerts: ['sara.otaibi'] });
  for (const change of [{ plateNo: 'JAD 9017' }, { operatorID: 'deleted meanwhile' }])
    expect(await save(vin, change)).toMatch(/^F/);

  // also back to a value that was listed before, and by less than was driven today
  for (const kilometres of [1200, Number(odometer), Number(odometer) - 2]) {
    await save(vin, { odometer: String(kilometres) });
    expect(await card(vin)).toMatchObject({ odometer: kilometres });
  }
  for (const EngineHours of ['01:00:00', engineHours]) {
    await save(vin, { EngineHours });
    expect(await card(vin)).toMatchObject({ engineHours: EngineHours });
  }
  await save(vin, { totalEngineHours: '50:01:00:00' });
  expect(await live(vin)).toMatchObject({ totalRuntime: 50 * 24 * 60 + 60 });
});

test('a generator’s hours today are not its whole running time', async () => {
  me = await signIn(server, 'site.manager');
  const all: FleetAssetCard[] = await me.json('/api/rir/company/assets/info/powergen/site.manager');
  const hours = all.map(({ engineHours }) => parseInt(engineHours!, 10));
  expect(Math.max(...hours)).toBeLessThanOrEqual(10); // it is 10:42
});

test('a vehicle can be deleted, unless its driver can’t be removed', async () => {
  const remove = async (plate: string) => me.text('/site/delete/vehicle', { vin: (await find(plate)).vin }, 'DELETE');
  expect(await remove('JAD 9017')).toBe('Operator is already Associated');
  expect(await remove('KHB 1207')).toBe('persisted');
  expect(await find('KHB 1207')).toBeUndefined();
  me = await signIn(server, 'trip.planner');
  expect(await remove('RSD 4821')).toContain('Forbidden');
});
