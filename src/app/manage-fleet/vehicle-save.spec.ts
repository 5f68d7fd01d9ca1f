/*
 * Checks what `VehicleSave` sends when vehicles are added, edited or removed, and what it
 * refreshes afterwards. `setUp` replaces the server calls, the lists, the caches and the drawing
 * of ids with functions that succeed unless told otherwise. A test then spoils or changes single
 * answers and looks at the outcome and at the calls that were made. The session is a real one,
 * which the last test uses to follow the chosen vehicle.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { GridFilterApi } from '../components/grid-filter/grid-filter-api';
import type { VehicleDisplayRow } from '../interfaces/vehicle-record';
import { FleetStore } from '../services/fleet-store';
import { Session } from '../services/session';
import { signIn } from '../services/testing/sign-in';
import { vehicle } from '../services/testing/vehicle';
import { CacheRefresh } from '../services/vehicle/cache-refresh';
import { VehicleId } from '../services/vehicle/vehicle-id';
import { VehicleSave } from './vehicle-save';
import { VehiclesApi } from './vehicles-api';

const FAILED = { tell: 'Problem in persisting, Try after some time' };
/**
 * Two vehicles that differ on purpose: V1 is a CAR with an entry in `ioDetails`, V2 a BUS without
 * one.
 */
const rows = ['V1', 'V2'].map((vin, i): VehicleDisplayRow => ({
  'Vehicle Number': vin,
  iconUrl: i ? 'BUS' : 'CAR',
  ioDetails: i ? '' : '9|Fuel|0|60|Liter|null',
}));

/**
 * Builds everything anew for each test, so no count of calls and no changed answer is carried
 * over. The functions are returned together with the service, for tests to change and to inspect.
 */
function setUp() {
  const api = {
    vehicles: vi.fn(() => of<VehicleDisplayRow[] | null>([...rows])),
    groups: vi.fn(async (): Promise<unknown[] | null> => []),
    calibration: vi.fn((_: string) => of<object | null>({})),
    add: vi.fn((_: object) => of(true)),
    edit: vi.fn((_: object) => of(true)),
    editMany: vi.fn((_: readonly string[]) => of(true)),
    remove: vi.fn((_: object) => of(true)),
  };
  const lists = { managers: () => of(['ann']), associations: vi.fn(() => of<object | null>({ V1: 'ann' })) };
  const caches = { vehicles: vi.fn(), zones: vi.fn() };
  const fleet = { refresh: vi.fn() };
  // Gives the id of a new vehicle, or `null` if none could be had.
  const draw = vi.fn(async (): Promise<string | null> => 'C100');
  TestBed.configureTestingModule({
    providers: [
      { provide: VehiclesApi, useValue: api },
      { provide: GridFilterApi, useValue: lists },
      { provide: CacheRefresh, useValue: caches },
      { provide: FleetStore, useValue: fleet },
      { provide: VehicleId, useValue: { draw } },
    ],
  });
  signIn();
  return { api, lists, caches, fleet, draw, save: TestBed.inject(VehicleSave) };
}

test('a save keeps what a colleague has changed since the form was opened', async () => {
  const { api, lists, save } = setUp();
  // `opened` is the vehicle as the form got it, `now` the same vehicle after a colleague's change.
  // The IMEI and the group differ, so the request shows which of the two it was made from.
  const opened = { ...rows[1], 'IMEI Number': 'old', Group: 'Depot A' };
  const now = { ...opened, 'IMEI Number': 'new', Group: 'Depot B' };
  api.vehicles.mockReturnValue(of([rows[0], now]));
  // The row names one group, but the vehicle is in two. Both must be sent, or the edit would take
  // it out of "South".
  api.groups.mockResolvedValue([{ vin: 'V2', plateNo: '', Group: 'South,Depot B' }]);
  lists.associations.mockReturnValue(of({ V2: 'ann' }));
  const [stored] = (await save.read(['V2']))!;
  expect(await save.edit({ branch: 'North' }, ['branch'], stored)).toMatchObject({ done: true });
  // Only the branch was edited; the rest has to come from the newer data. The signed-in user
  // "demo" is expected in `fleetUser` beside "ann", who was there already.
  const sent = { branch: 'North', imeiNo: 'new', group: 'South,Depot B', fleetUser: 'ann,demo' };
  expect(api.edit.mock.lastCall![0]).toMatchObject(sent);
  // Here the outdated row is passed in, and "new" is still expected: `editMany` can't rely on the
  // rows it is given.
  await save.editMany({ branch: 'North' }, ['branch'], [opened], {});
  expect(JSON.parse(api.editMany.mock.lastCall![0][0])).toMatchObject({ imeiNo: 'new' });
});

test('nothing is sent for deleted vehicles, or while something about them is not known', async () => {
  const { api, lists, save } = setUp();
  const edit = () => save.editMany({ branch: 'North' }, ['branch'], [rows[0]], {});
  // Each answer is spoilt for one call only, so every attempt lacks exactly one thing: the
  // vehicles, the calibration, the associations or the groups.
  api.vehicles.mockReturnValueOnce(of(null));
  expect(await edit()).toEqual(FAILED);
  api.calibration.mockReturnValueOnce(of(null));
  expect(await edit()).toEqual(FAILED);
  lists.associations.mockReturnValueOnce(of(null));
  expect(await edit()).toEqual(FAILED);
  api.groups.mockResolvedValueOnce(null);
  expect(await edit()).toEqual(FAILED);
  // Now the list did load, but V1 is not in it. That calls for another text than a list that
  // failed, since trying again would not help.
  api.vehicles.mockReturnValue(of([rows[1]]));
  expect(await edit()).toEqual({ tell: 'This vehicle was deleted' });
  expect(api.editMany).not.toHaveBeenCalled();
});

test('many vehicles go out at once; only those of another type have their rules read again', async () => {
  const { api, caches, fleet, save } = setUp();
  const change = { category: 'BUS' };
  // With no vehicle chosen, the user is asked to pick one.
  expect(await save.editMany(change, ['category'], [], {})).toEqual({ tell: 'Please Select Plate No' });
  expect(await save.editMany(change, ['category'], rows, {})).toMatchObject({ done: true });
  // One call carries both vehicles, each as a JSON text of its own and in the order of the rows.
  expect(api.editMany.mock.lastCall![0].map(text => JSON.parse(text).vin)).toEqual(['V1', 'V2']);
  expect(api.calibration.mock.calls).toEqual([['V1']]);
  // V1 turns from CAR to BUS while V2 was a BUS before, so only V1 is expected here. The zones are
  // refreshed for both.
  expect(caches.vehicles).toHaveBeenCalledExactlyOnceWith(['V1'], { quiet: true });
  expect(caches.zones).toHaveBeenCalledExactlyOnceWith(['V1', 'V2']);
  expect(fleet.refresh).toHaveBeenCalledOnce();
});

test('a new vehicle needs an id', async () => {
  const { api, draw, save } = setUp();
  const add = () => save.add({ plate: 'T 1', imei: '86' }, {});
  draw.mockResolvedValueOnce(null);
  // The members are worked out from left to right, so the calls are counted after the attempt has
  // ended. Without an id, nothing may have been sent.
  expect([await add(), api.add.mock.calls.length]).toEqual([FAILED, 0]);
  expect(await add()).toEqual({ done: true, tell: 'Vehicle added successfully' });
  // The drawn id becomes the `vin` of the new vehicle.
  expect(api.add.mock.lastCall![0]).toMatchObject({ vin: 'C100', imeiNo: '86' });
});

test('a deleted vehicle is no longer the chosen one', async () => {
  const { save } = setUp();
  const session = TestBed.inject(Session);
  session.choose(vehicle('V1'));
  // Removing V2 must leave the choice alone, as V1 is the chosen one. Only the second removal,
  // which includes V1, may clear it.
  await save.remove([rows[1]]);
  expect(session.vehicle()?.vin).toBe('V1');
  await save.remove(rows);
  expect(session.vehicle()).toBeNull();
});
