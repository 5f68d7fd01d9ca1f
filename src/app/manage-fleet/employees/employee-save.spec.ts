/*
 * Tests `EmployeeSave` against replaced services: when an employee is added, what is refreshed
 * afterwards, and which stored values an edit sends. Each test gets its own mocks from `setUp`,
 * makes one call fail or return other data, and then checks the arguments of the later calls.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { GridFilterApi } from '../../components/grid-filter/grid-filter-api';
import { employeeEntries } from '../../domain/employees';
import type { EmployeeDisplayRow } from '../../interfaces/employees';
import { FleetStore } from '../../services/fleet-store';
import { signIn } from '../../services/testing/sign-in';
import { AlertSave } from '../../services/vehicle/alert-save';
import { CacheRefresh } from '../../services/vehicle/cache-refresh';
import { ShiftsApi } from '../shift-details/shifts-api';
import { EmployeeSave } from './employee-save';
import { EmployeesApi } from './employees-api';

const row = { vin: 'E1', EmployeeName: 'Ali' };
/**
 * The Arabic name differs from the English one, so the alert rule's `plateNo` shows that both
 * names are joined.
 */
const entered = { ...employeeEntries(row, {}), nameArabic: 'علي' };

/**
 * The providers have to be registered before `signIn` and the first `inject`, because the test
 * module can't be configured once it is in use. By default each server call succeeds, and a test
 * overrides only what it needs.
 */
function setUp() {
  const api = {
    newId: vi.fn(() => of<string | null>('E9')),
    add: vi.fn((_: object) => of(true)),
    edit: vi.fn((_: object) => of(true)),
    list: vi.fn(() => of<EmployeeDisplayRow[]>([row])),
  };
  const people = { managers: () => of(['ann', 'bob']), associations: () => of({ E1: 'bob' }) };
  const caches = { zones: vi.fn() };
  const rules = { sender: () => ({ userId: 'demo' }), add: vi.fn((_: object) => of('done')) };
  TestBed.configureTestingModule({
    providers: [
      { provide: EmployeesApi, useValue: api },
      { provide: GridFilterApi, useValue: people },
      { provide: ShiftsApi, useValue: { list: () => of([{ shiftId: 7, shiftName: 'Night' }]) } },
      { provide: CacheRefresh, useValue: caches },
      { provide: AlertSave, useValue: rules },
      { provide: FleetStore, useValue: { refresh: vi.fn() } },
    ],
  });
  signIn();
  return { api, caches, rules, save: TestBed.inject(EmployeeSave) };
}

test('an employee is only added once the server has given an id; the next save asks for one again', async () => {
  const { api, caches, rules, save } = setUp();
  // Applies to one call only. The second `add` gets 'E9' again, which shows that the missing id
  // was not remembered.
  api.newId.mockReturnValueOnce(of(null));
  expect(await save.add(entered, {})).toBe(false);
  expect(api.add).not.toHaveBeenCalled();
  expect(await save.add(entered, {})).toBe(true);
  expect(api.add.mock.lastCall![0]).toMatchObject({ vin: 'E9' });
  expect(rules.add).toHaveBeenCalledExactlyOnceWith({
    userId: 'demo',
    time: '0:00_23:59',
    vehicleDatas: [{ vin: 'E9', plateNo: 'Ali@,@علي' }],
    days: 'Sun#Mon#Tue#Wed#Thu#Fri#Sat',
    alerttype: 'LowBattery',
    validity: '2',
    status: '1',
    throughSMS: '0',
    throughSMS1: '0',
    throughEmail: '0',
    throughEmail1: '0',
    interval: '10#Minutes',
  });
  // Exactly once over both attempts: the first one stopped before it reached the caches.
  expect(caches.zones).toHaveBeenCalledExactlyOnceWith(['E9']);
});

test('other lists are only refreshed after a successful save, and an edit adds no alert rule', async () => {
  const { api, caches, rules, save } = setUp();
  api.edit.mockReturnValueOnce(of(false));
  expect(await save.edit(entered, ['nameArabic'], { row, lists: {} })).toBe(false);
  expect(caches.zones).not.toHaveBeenCalled();
  expect(await save.edit(entered, ['nameArabic'], { row, lists: {} })).toBe(true);
  expect(caches.zones).toHaveBeenCalledExactlyOnceWith(['E1']);
  expect(rules.add).not.toHaveBeenCalled();
});

test('a save reads what a colleague has changed, also a shift that is new', async () => {
  const { api, save } = setUp();
  // Unlike `row`, this stored row has a device and a shift. Its '7,' refers to the shift with id 7
  // in the mocked list.
  api.list.mockReturnValue(of([{ ...row, DeviceIMEINo: '87', ShiftName: 'Night', ShiftIds: '7,' }]));
  const [stored] = (await save.read())!;
  // Only the note counts as changed, so the device and shift expected below come from the stored
  // row that `read` returned.
  await save.edit(employeeEntries(stored.row, stored.lists), ['note'], stored);
  expect(api.edit.mock.lastCall![0]).toMatchObject({
    imeiNo: '87',
    fleetUser: 'bob,demo',
    checkshift: -1,
    shift: '7,',
  });
});
