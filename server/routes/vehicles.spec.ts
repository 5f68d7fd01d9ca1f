/*
 * Edits, adds and deletes vehicles the way the app does, and checks the effects in the list, the
 * live data and the reports. `record` fetches what the form would know and lets the app's own
 * `vehicleDetailsRecord` build the request, so a mismatch between app and server shows up here. A
 * test usually finds a row by its plate, passes it with the changed entries to `edit`, and then
 * reads the list or live data again. Each test has its own server, whose clock starts at NOW.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { entriesFrom, typedOf } from '../../src/app/domain/vehicle-record/entries';
import { vehicleDetailsRecord } from '../../src/app/domain/vehicle-record/record';
import type { VehicleDisplayRow, VehicleEntries, VehicleEntryKey } from '../../src/app/interfaces/vehicle-record';
import { createServer, type TrackingServer } from '../app';
import { NOW, type Client, signIn } from '../testing';

let server: TrackingServer;
/**
 * The helpers below read this at each call, so a test that assigns another client changes who is
 * asking from then on.
 */
let me: Client;

beforeEach(async () => {
  server = await createServer({ clock: NOW });
  me = await signIn(server);
});
afterEach(() => server.close());

const company = 'centralregion';
const list = (): Promise<VehicleDisplayRow[]> =>
  me.json('/VehicleController/getVehicleDetails', { companyId: company, dcName: 'vehicleDisplay' });
/**
 * Compares the beginning, because a plate can carry a second part after the Latin one, as in "VHU
 * 7052@,@" and what follows.
 */
const find = async (plate: string) => (await list()).find(row => row['Plate Number']!.startsWith(plate))!;
const live = async (vin: string) => (await me.json('/Dashboarddata/dashboard', {})).liveDatas[vin];

/** The record that the app sends for these entries: a new vehicle or, with `row`, a change. */
async function record(typed: VehicleEntries, row?: VehicleDisplayRow, vin = row?.['Vehicle Number'] ?? 'x101') {
  const managersOf = await me.json(`/user/vehicleAssociatedFleetmanagers?companyId=${company}`);
  const groups = await me.json('/site/getVinGroup', { companyId: company });
  const calibration = {
    [vin]: await me.json(`/sensor/fuelconfig/${encodeURIComponent(`{ "Vin": ${vin}, "Status": "9-Analog input 1" }`)}`),
  };
  // What the vehicle has now, in the form's own terms. For a new vehicle there is none, and `own`
  // stays undefined.
  const own = row && entriesFrom({ managersOf, groups, calibration })(row);
  const sender = { company, user: 'fleet.manager', admin: true };
  const draft = { road: row ? 'edit' : 'add', vin, own, row } as const;
  // `typed` is limited to the keys that the test gives, so the builder can tell an entry that was
  // changed, even to an empty text, from one left alone.
  return vehicleDetailsRecord(
    { ...draft, typed: typedOf(typed, Object.keys(typed) as VehicleEntryKey[]) },
    { sender, managers: await me.json('/user/fleetmanagers'), managersOf, today: '2026-10-20' },
  );
}
const edit = async (typed: VehicleEntries, row: VehicleDisplayRow) =>
  (await me.json('/VehicleController/editvehdetails', await record(typed, row))).jsonfinalstatus;

test('a vehicle that has everything keeps all that an edit does not touch', async () => {
  const before = await find('LSD 3170');
  // The row was read before the hour passed, so the edit sends an outdated odometer. The vehicle
  // has to keep the newer reading in `road`, not fall back to the one in the form.
  server.advance(60 * 60_000);
  const road = Number((await find('LSD 3170')).Odometer);
  expect(await edit({ workingStatus: 'Rented' }, before)).toBe('persisted');
  const after = await find('LSD 3170');
  // Comparing the whole row catches every column that the edit might have lost; just the status
  // and the odometer may differ.
  expect(after).toEqual({ ...before, workingStatus: 'Rented', Odometer: String(road) });
  expect((await live(before['Vehicle Number'])).group).toBe('Riyadh East,Night shift');
  const asked = encodeURIComponent(`{ "Vin": ${before['Vehicle Number']}, "Status": "9-Analog input 1" }`);
  // The calibration is not part of the row and is fetched on its own, with the unquoted id that
  // this route expects.
  expect((await me.json(`/sensor/fuelconfig/${asked}`))['Analog input 1'].litres).toEqual([0, 12.7, 30.25, 60]);
});

test('a vehicle keeps its marked trips when somebody edits it', async () => {
  const row = await find('KHB 1207');
  const trips = () =>
    Promise.all(['tripStart', 'tripEnd'].map(list => me.json(`/report/get/${list}?vin=${row['Vehicle Number']}`)));
  const before = await trips();
  // Makes sure that there are trips to lose: two empty lists would be equal after the edit as
  // well.
  expect(before.map(list => list.length)).toEqual([1, 4]);
  expect(await edit({ workingStatus: 'Rented' }, row)).toBe('persisted');
  expect(await trips()).toEqual(before);
});

test('an odometer that is set below what the vehicle has driven today shows that reading', async () => {
  const row = await find('KHB 1207');
  expect(await edit({ odometer: '0' }, row)).toBe('persisted');
  expect(await find('KHB 1207')).toMatchObject({ Odometer: '0' });
  const { odometer, totalRuntime } = await live(row['Vehicle Number']);
  // The live record counts metres and the list kilometres, so anything below 1000 here still
  // agrees with the "0" above.
  expect(odometer).toBeLessThan(1000);
  expect(totalRuntime).toBeLessThan(1_000_000);
  // the clock of the browser may be ahead: a trip that has just begun there is still to come
  const trip = { vin: row['Vehicle Number'], tripStarttime: '2026-10-20 10:42:20', tripEndtime: null };
  await me.json('/report/add/tripsummary', trip);
  const [begun] = await me.json(`/report/get/tripStart?vin=${trip.vin}`);
  // The trip starts at a moment the server has not reached. Its odometer must read 0.0 and not
  // drop below zero.
  expect(begun).toMatchObject({ tripStartTime: '2026-10-20 10:42:20', odometer: '0.0' });
});

test('an edit with an unreadable odometer keeps the stored one', async () => {
  const row = await find('VHU 7051');
  // An empty text deserves its own case, as `Number('')` is 0 and could pass for a typed zero,
  // whereas "km" gives NaN.
  for (const odometer of ['', 'km']) expect(await edit({ odometer }, row)).toBe('persisted');
  expect((await find('VHU 7051')).Odometer).toBe(row.Odometer);
});

test('a driver whom somebody has deleted meanwhile is refused, instead of leaving the vehicle without one', async () => {
  const row = await find('KHB 1207');
  expect(await edit({ driver: 'D0' }, row)).toBe('failed');
  expect((await find('KHB 1207')).OperatorId).toBe(row.OperatorId);
});

test('reports go on naming the driver whom a vehicle had at that time', async () => {
  const row = await find('KHB 1207');
  const drivers = async () => {
    const trips = await me.json(`/report/operatorReport?vin=${row['Vehicle Number']}`);
    return trips.map(({ operatorName }: { operatorName: string }) => operatorName);
  };
  const before = await drivers();
  // The set shows that one driver made all these trips, so any other name later on would stand
  // out.
  expect(new Set(before)).toEqual(new Set(['Driver 014']));
  expect(await edit({ driver: '' }, row)).toBe('persisted');
  expect((await live(row['Vehicle Number'])).operatorName).toBe('');
  // Taking the driver off the vehicle empties the live data, but the trips already made keep
  // theirs.
  expect(await drivers()).toEqual(before);
  await me.text('/operator/updateOperatorInfo', { operatorId: row.OperatorId, optName: 'Saad' });
  // Past trips follow the driver, not a copy of the name: once the driver is renamed, they show
  // the new name.
  expect(new Set(await drivers())).toEqual(new Set(['Saad']));
});

test('an edit changes the live data at once; no two vehicles can have the same plate or device', async () => {
  const row = await find('VHU 7051');
  const vin = row['Vehicle Number'];
  // A device that no vehicle has yet, so that the later change of the IMEI can succeed.
  const [{ imeiNo }] = await me.json('/VehicleController/UnUsedDevice', { companyID: company });
  expect(await edit({ plate: 'KHB 1207' }, row)).toBe('failed');
  expect(await edit({ imei: row['IMEI Number'] + '0' }, row)).toBe('failed');
  // Changes several entries in one edit, after two refused ones. The expected odometer of 1200
  // shows that neither refusal has left anything behind that blocks this edit.
  expect(await edit({ plate: 'VHU 7052', imei: imeiNo, category: 'BUS', odometer: '1200', driver: '' }, row)).toBe(
    'persisted',
  );
  const vehicle = { icon: 'BUS', imeiNo, operatorName: '', finalOdometer: 1200 };
  expect(await live(vin)).toMatchObject({ ...vehicle, plateNo: expect.stringMatching(/^VHU 7052@,@/) });
  // The vehicle has to stay at index 16: an edit replaces it in place and does not move it to the
  // front as a new one.
  expect((await list())[16]['Vehicle Number'], 'where it was in the list').toBe(vin);
  const free = await me.json('/VehicleController/UnUsedDevice', { companyID: company });
  // Changing the device frees the old one and takes the new one off the list of unused devices.
  expect(free).toContainEqual({ imeiNo: row['IMEI Number'] });
  expect(free).not.toContainEqual({ imeiNo });
});

test('a new vehicle has not reported yet; only a user with the right to delete can delete it', async () => {
  const [{ imeiNo }] = await me.json('/VehicleController/UnUsedDevice', { companyID: company });
  const entered = { plate: 'TST 1000', imei: imeiNo, category: 'CAR', model: 'Camry', managers: ['omar.siddiqui'] };
  const add = async (vin: string) =>
    (await me.json('/VehicleController/addvehdetails', await record(entered, undefined, vin))).response;
  // Both attempts send the same plate and device under different ids. The second can only succeed
  // if the refused first one has not claimed them.
  expect(await add('centralregion100')).toBe('failed');
  expect(await add('centralregion101')).toBe('persisted');
  // A new vehicle stands first in the list.
  expect((await list())[0]).toMatchObject({ 'Vehicle Number': 'centralregion101', Make: 'Camry' });
  expect((await live('centralregion101')).status).toBe('Yet_to_transmit');

  const remove = async () =>
    (await me.json('/VehicleController/delvehdetails', [{ companyID: company, vin: 'centralregion101' }]))
      .jsonfinalstatus;
  // `remove` asks with whoever is in `me`. The planner is refused first, and the vehicle has to be
  // still there for the manager to delete.
  me = await signIn(server, 'trip.planner');
  expect(await remove()).toBe('failed');
  me = await signIn(server);
  expect(await remove()).toBe('persisted');
  expect(await live('centralregion101')).toBeUndefined();
});

test('a reminder or an expense without its date is refused, and the lists stay whole', async () => {
  expect(await me.text('/device/maintenance', { vin: 'CRL00001', type: 'TUV', month: '3' })).toBe('failure');
  const reminder = { vin: 'CRL00001', fromDate: '2026-10-20', toDate: '2026-11-20' };
  // The number of days has to be a plain number: "1 Day" is refused and "7" is taken, with the
  // same dates.
  expect(await me.text('/device/maintenance', { ...reminder, alertBy: '1 Day' })).toBe('failure');
  expect(await me.text('/device/maintenance', { ...reminder, alertBy: '7' })).toBe('success');
  expect(await me.json('/expense/addExpense', { vin: 'CRL00001', expense: 'Breakdown' })).toEqual({
    message: 'Not saved',
  });
  // The expenses must still load and have entries after the refused one.
  expect((await me.json('/expense/getExpense')).length).toBeGreaterThan(0);
});
