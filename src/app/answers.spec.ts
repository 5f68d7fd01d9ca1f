/*
 * Checks, for the app's saves, deletions and commands, which server answers the app takes for a
 * success. Each row of `CALLS` pairs a call with the names of the unconfirming answers that it
 * accepts all the same. The test runs the call once for each of the `ANSWERS` and each of the
 * `PAGES`; `takes` plays the server, and `isDone` judges the outcome. Calls run one after another,
 * because they share one HTTP controller and the flag `amended`. A change in how a call reads its
 * answer shows up as a difference from its row.
 */
import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Blob } from 'node:buffer';
import { firstValueFrom, isObservable, map, type Observable } from 'rxjs';
import { RulesApi } from './alerts-tab/rules-api';
import { ChangeNumberApi } from './change-number/change-number-api';
import { TripsApi } from './components/trip-card/trips-api';
import { AddCompanyApi } from './delar-application/add-company/add-company-api';
import { AddDelarApi } from './delar-application/add-delar/add-delar-api';
import { CompanyVehicleApi } from './delar-application/company-vehicle/company-vehicle-api';
import { CompaniesApi } from './delar-application/dashboard/companies-api';
import { AssetApi } from './delar-application/dealer-component/asset-api';
import { ActivationApi } from './delar-application/device-activation/activation-api';
import { DeviceCommandsApi } from './delar-application/device-commands/device-commands-api';
import { StocksApi } from './delar-application/stocks/stocks-api';
import { RenewalApi } from './delar-application/subscription/renewal/renewal-api';
import { isPassedOn } from './domain/device-command';
import { MENU_FORMAT } from './domain/reminders';
import { reportNamed } from './domain/reports/reports';
import { firstEntries } from './domain/reports/start';
import { GeofenceApi } from './geofence/geofence-api';
import { ZoneAlertsApi } from './geofence/zone-alerts-api';
import { WidgetsApi } from './gridview-tab/widgets/widgets-api';
import type { LiveVehicleRecord } from './interfaces/live';
import { ForgotpassApi } from './login/forgotpass-modal/forgotpass-api';
import { BroadcastApi } from './lyc/broad/broadcast-api';
import { SchoolDaysApi } from './lyc/enable/school-days-api';
import { RecordsApi } from './lyc/records-api';
import { BusTripsApi } from './lyc/route/bus-trips-api';
import { StudentsApi } from './lyc/student/students-api';
import { MaintanenceApi } from './maintanence/maintanence-api';
import { EmployeesApi } from './manage-fleet/employees/employees-api';
import { FleetApi } from './manage-fleet/fleet-form/fleet-api';
import { OperatorApi } from './manage-fleet/operator/operator-api';
import { ProfileApi } from './manage-fleet/profile/profile-api';
import { ShiftsApi } from './manage-fleet/shift-details/shifts-api';
import { UsersApi } from './manage-fleet/users/users-api';
import { VehiclesApi } from './manage-fleet/vehicles-api';
import { PreventiveApi } from './mapview-tab/preventive-model/preventive-api';
import { ReportsApi } from './reports/reports-api';
import { CommonService } from './services/common.service';
import { FleetStore } from './services/fleet-store';
import { readJson } from './services/server/read-json';
import { FakeCommon } from './services/testing/fake-common';
import { signIn } from './services/testing/sign-in';
import { AlertSave } from './services/vehicle/alert-save';
import { CacheRefresh } from './services/vehicle/cache-refresh';
import { DeviceCommands } from './services/vehicle/device-commands';
import { HiringApi } from './services/vehicle/hiring-api';
import { StockApi } from './services/vehicle/stock-api';
import { ZonesApi } from './services/zones/zones-api';
import { AlertSettingsApi } from './settings/alert-settings/alert-settings-api';
import { FuelLevelConfigurationApi } from './settings/fuel-level-configuration/fuel-level-configuration-api';
import { OverallSettingsApi } from './settings/overall-settings/overall-settings-api';
import { SensorConfigurationApi } from './settings/sensor-configuration/sensor-configuration-api';
import { TemperatureSettingsApi } from './settings/temperature-settings/temperature-settings-api';

/** Answers that confirm nothing. Some calls take them for a success all the same; the table below says which. */
const ANSWERS = { nothing: '', '{}': '{}', number: '1234' };
/**
 * The names of `ANSWERS` in their order, joined by spaces, exactly as the test builds its result.
 * A new answer, or another order, has to be repeated here and in the rows of the table.
 */
const EVERY = 'nothing {} number';
/** Web pages of a gateway or a hotel's network, which may come in place of the server's answer. */
const PAGES = [
  '<!DOCTYPE html><title>Sign in</title>',
  '\r\n  <HTML lang="en"><body>OK</body></HTML>',
  '<?xml version="1.0"?>\n<!-- gateway --><!-- 7 --><!DOCTYPE  html PUBLIC "">',
  '<head><title>Success</title>',
];

/**
 * A function, not a running request: the table is built when the module loads, before `beforeEach`
 * has set up the providers. It also lets the test make the same call afresh for each answer.
 */
type Call = () => Observable<unknown> | Promise<unknown>;

/** A record that fits every call, with the fields that some calls need. What is sent is tested elsewhere. */
const any = {
  name: '',
  shape: 'Road',
  shiftType: '',
  userPasswd: '',
  contactNo: '',
  address1: '',
  address2: '',
} as never;
/**
 * Looks the service up at the moment of the call, so it may only be used while a test runs. It is
 * not the `of` of RxJS.
 */
const of = <T>(api: Type<T>): T => TestBed.inject(api);

/**
 * Set by the `amend` of the fake `FleetStore` and read by `cut`. It is shared by the whole module.
 */
let amended: boolean;
/** Whether the app takes the answer for a success: the vehicle's record then shows that the engine is cut. */
async function cut(model: string): Promise<boolean> {
  // One test makes this call seven times, for three answers and four pages. Without the reset, one
  // success would make the later calls look successful too.
  amended = false;
  await of(DeviceCommands).immobilise({ vin: 'V1', plateNo: 'P', model } as LiveVehicleRecord, true);
  return amended;
}
/**
 * Turns the result of `schedule` into what `isDone` understands: null, meaning no reason against
 * it, becomes true, and a reason becomes false.
 */
const schedule = () => {
  // The address comes after the spread, so it replaces whatever `firstEntries` gives for that
  // field.
  const entries = { ...firstEntries(reportNamed('Recurrence')!, new Date(), 'A'), multipleEmail: 'a@b.co' };
  return of(ReportsApi)
    .schedule(entries)
    .pipe(map(reason => reason === null));
};
/**
 * The reply alone is no verdict, so `isPassedOn` decides, with 'Invalid' as the word to compare
 * with. The table expects it to let all three answers through.
 */
const air = () =>
  of(DeviceCommands)
    .send(any, 'powerOFF', '')
    .pipe(map(reply => isPassedOn(reply, 'Invalid')));

/**
 * Each save, deletion and command: the answer that confirms it, and those of `ANSWERS` that count as a success, too.
 */
const CALLS: readonly [string, Call, string][] = [
  ['the engine is cut, where a device may say anything', () => cut('TK003'), 'number'],
  ['the engine is cut, where a device has its words', () => cut('GV75'), ''],
  ['the watch mode is switched', () => of(DeviceCommands).watchFor(any, 1), '{} number'],
  ['a command goes out over the air', air, EVERY],
  ['a device takes a value', () => of(OverallSettingsApi).configure(any, ''), ''],
  ["a dealer's command goes out", () => of(DeviceCommandsApi).send(any, ''), ''],

  ['an alert rule is added', () => of(AlertSave).add(any), EVERY],
  ['an alert rule is changed', () => of(AlertSave).change(any), EVERY],
  ['an alert rule is deleted', () => of(RulesApi).delete(any), EVERY],
  ['an alert is switched for all vehicles', () => of(AlertSettingsApi).save(any), EVERY],
  ['the rules are read again', () => of(CacheRefresh).company(), ''],

  ['a zone is saved', () => of(GeofenceApi).save(any), ''],
  ['a zone is deleted', () => of(GeofenceApi).delete(any), EVERY],
  ['a vehicle is linked to a zone', () => of(ZonesApi).associate('V1', []), ''],
  ['the alerts of a zone are saved', () => of(ZoneAlertsApi).save(any), EVERY],
  ['the alerts of a zone are deleted', () => of(ZoneAlertsApi).remove([]), ''],

  ['a report mail is scheduled', schedule, 'number'],
  ['a report mail is stopped', () => of(ReportsApi).change('stop', ['1']), EVERY],
  ['a report mail is deleted', () => of(ReportsApi).change('delete', ['1']), EVERY],

  ['a vehicle is added', () => of(VehiclesApi).add(any), ''],
  ['a vehicle is changed', () => of(VehiclesApi).edit(any), ''],
  ['vehicles are changed', () => of(VehiclesApi).editMany([]), ''],
  ['vehicles are deleted', () => of(VehiclesApi).remove([]), ''],
  ['a vehicle is added on a phone', () => of(FleetApi).create(any), ''],
  ['a vehicle is changed on a phone', () => of(FleetApi).update(any), ''],
  ['a vehicle is deleted on a phone', () => of(FleetApi).remove(any), ''],
  ['a device comes into stock', () => of(FleetApi).stock(any), ''],
  ['a device is fitted', () => of(FleetApi).assign(any), ''],
  ['a device is added', () => of(StockApi).addDevice(any), ''],
  ['a device is deleted', () => of(StockApi).deleteDevice(any), EVERY],
  ['a SIM card is saved', () => of(StockApi).saveSim(any, []), ''],
  ['a SIM card is deleted', () => of(StockApi).deleteSim(any), EVERY],
  ['vehicles are hired out', () => of(HiringApi).assign([]), ''],

  ['a user is added', () => of(UsersApi).add(any), ''],
  ['a user is changed', () => of(UsersApi).change(any), '{}'],
  ['a user is deleted from the list', () => of(UsersApi).delete(any), ''],
  ['a user is deleted from the form', () => of(UsersApi).deleteOpen(any), ''],
  ["a user's rights are saved", () => of(UsersApi).saveRights(any, [], []), ''],
  ['a driver is added', () => of(OperatorApi).add(any), 'number'],
  ['a driver is changed', () => of(OperatorApi).change(any, any, []), 'nothing'],
  ['a driver is deleted', () => of(OperatorApi).remove(any), ''],
  ['an employee is saved', () => of(EmployeesApi).add(any), ''],
  ['an employee is deleted', () => of(EmployeesApi).remove(any), ''],
  ['a shift is saved', () => of(ShiftsApi).save(any), EVERY],
  ['a shift is deleted', () => of(ShiftsApi).remove(any), ''],
  ['the own account is saved', () => of(ProfileApi).save(any, [], any, {}), ''],
  ['the own number is changed', () => of(ChangeNumberApi).change('demo', '1'), ''],
  ['a forgotten password is replaced', () => of(ForgotpassApi).changePassword(any, ''), ''],

  ['a reminder is saved', () => of(MaintanenceApi).saveReminder(any, [], MENU_FORMAT), ''],
  ['a reminder is deleted', () => of(MaintanenceApi).deleteReminder(any), ''],
  ['an expense is saved', () => of(MaintanenceApi).saveExpense(any), ''],
  ['an expense is deleted', () => of(MaintanenceApi).deleteExpense(any), ''],
  ['a count to the next maintenance begins', () => of(WidgetsApi).addMaintenance('V1'), ''],
  ['a count to the next maintenance begins anew', () => of(PreventiveApi).reset(any), ''],
  ['a trip is started', () => of(TripsApi).add(any), ''],
  ['a trip is ended', () => of(TripsApi).end(any), ''],
  ['a trip is deleted', () => of(TripsApi).delete('1'), ''],

  ['the start page is chosen', () => of(OverallSettingsApi).saveStartPage('dashboard'), EVERY],
  ['the map is chosen', () => of(OverallSettingsApi).saveMap('OpenLayer'), EVERY],
  ['a fuel tank is saved', () => of(FuelLevelConfigurationApi).save('V1', any), EVERY],
  ['an input is named', () => of(SensorConfigurationApi).save('V1', any), ''],
  ['temperature sensors are saved', () => of(TemperatureSettingsApi).save(any, 'V1'), ''],
  ['a temperature sensor is taken out', () => of(TemperatureSettingsApi).remove('V1', 1), ''],

  ['a class is saved', () => of(RecordsApi).saveClass(any, true), ''],
  ['a class is deleted', () => of(RecordsApi).deleteClass(any), ''],
  ['a parent is saved', () => of(RecordsApi).addParent(any), ''],
  ['a parent is deleted', () => of(RecordsApi).deleteParent(any), ''],
  ['a tag is deleted', () => of(RecordsApi).deleteTag(any), ''],
  ['a gate is deleted', () => of(RecordsApi).deleteGate(any), ''],
  ['a student is saved', () => of(StudentsApi).save(any), ''],
  ['a student is deleted', () => of(StudentsApi).remove(any), ''],
  ['school days are added', () => of(SchoolDaysApi).add(any), ''],
  ['school days are changed', () => of(SchoolDaysApi).update(any, any), ''],
  ['school days are deleted', () => of(SchoolDaysApi).remove(any), ''],
  ['a bus trip is saved', () => of(BusTripsApi).saveTrip(any), ''],
  ['a bus trip is deleted', () => of(BusTripsApi).deleteTrip(any), ''],
  ['a stop is saved', () => of(BusTripsApi).addStop(any, 1), ''],
  ['a stop is deleted', () => of(BusTripsApi).deleteStop(any), ''],
  ['parents get a message', () => of(BroadcastApi).send(any), ''],

  ['a customer is created', () => of(AddCompanyApi).create(any, ''), ''],
  ["a customer's login is created", () => of(AddCompanyApi).addManager(any), EVERY],
  ['a customer is registered', () => of(AddCompanyApi).register(any), ''],
  ['a customer is deleted', () => of(CompaniesApi).deleteCompany('zeta'), ''],
  ["a customer's vehicle is added", () => of(CompanyVehicleApi).add(any), ''],
  ["a customer's vehicle is deleted", () => of(CompanyVehicleApi).remove(any), ''],
  ["a dealer's device goes to a customer", () => of(CompaniesApi).assign(any), ''],
  ["a dealer's device is deleted", () => of(CompaniesApi).deleteDevice('1'), ''],
  ["a customer's device is deleted", () => of(AssetApi).remove('1'), ''],
  ['a subscription is suspended', () => of(AssetApi).subscribe('V1', 'false'), ''],
  ['a subscription is renewed', () => of(RenewalApi).renew('1', ''), ''],
  ['a device is activated', () => of(ActivationApi).activate(any, []), ''],
  ['devices go to another dealer', () => of(StocksApi).assign('zeta', []), ''],
  ['a dealer is created', () => of(AddDelarApi).create(any), ''],
];

/** Whether a screen goes on as after a success. A bare word does not count yet: the form compares it with its own. */
const isDone = (outcome: unknown) =>
  outcome === true || outcome === 'done' || (outcome as { done?: boolean } | null)?.done === true;

/** Makes a call, answers it with this text, and tells whether the app takes it for a success. */
async function takes(call: Call, answer: string): Promise<boolean> {
  // Fetched from the same injector as the services under test, so it sees the requests that they
  // make.
  const http = TestBed.inject(HttpTestingController);
  // Some calls start their work right here and return a promise, while an observable may wait
  // until it is subscribed to below.
  const made = call();
  let outcome: unknown;
  // Tells the loop below when to stop. A separate flag is needed because a promise cannot be asked
  // whether it has settled.
  let over = false;
  // `firstValueFrom` subscribes, which makes a waiting observable send its request, and keeps the
  // first value. The call has to resolve even when the answer is refused: `over` is set only then,
  // and nothing else ends the loop.
  const ended = (isObservable(made) ? firstValueFrom(made) : made).then(came => {
    outcome = came;
    over = true;
  });
  // A call may send several requests, the next one only after the last was answered. So each round
  // answers what is waiting and then gives the call time to go on.
  while (!over) {
    // `match` takes the requests it returns off the waiting list, so none is answered twice. If
    // nothing waits, it returns an empty list instead of throwing, as `expectOne` would.
    for (const asked of http.match(() => true)) {
      const { url, responseType } = asked.request;
      // The check of a mail address gets a yes whatever answer is being tested. It is only a
      // question on the way, and the tested answer is meant for the request that follows it.
      const reply = url.includes('/alert/emailvalidation/') ? '{"status":true}' : answer;
      // The body has to match the type that the request asks for: a string for 'text', and a Blob
      // otherwise.
      asked.flush(responseType === 'text' ? reply : new Blob([reply]));
    }
    // A timer without a delay runs after the pending promise callbacks. Awaiting a mere resolved
    // promise could keep the loop ahead of work that needs a later turn, such as reading a Blob.
    await new Promise(resolve => setTimeout(resolve));
  }
  await ended;
  // For example, true, 'done' and an object whose `done` is true count; undefined, null and other
  // words do not.
  return isDone(outcome);
}

/** The vehicle still has its device, so commands for it are sent. */
const renewed = async () => ({ vehicle: () => ({}) });

// Builds the providers anew for each test. The seven calls within one test share them, and with
// them whatever state the services keep.
beforeEach(() => {
  // Refused answers are the normal case here, so what the app writes to `console.error` is kept
  // out of the test's output.
  vi.spyOn(console, 'error').mockReturnValue();
  // The stub is the very class imported above, so the Blobs that `takes` makes are also instances
  // of the global `Blob`.
  vi.stubGlobal('Blob', Blob); // jsdom's own Blob has no `text()`
  // The own property covers a method of the same name in `FakeCommon`. A call that asks the user
  // for a password gets one at once and goes on to its request.
  const common = Object.assign(new FakeCommon(), { enter: async () => ({ Password: 'secret' }) });
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(withInterceptors([readJson])),
      provideHttpClientTesting(),
      { provide: CommonService, useValue: common },
      { provide: FleetStore, useValue: { amend: () => (amended = true), vehicle: () => undefined, renewed } },
    ],
  });
  // Both models get the same settings, so the different results of the two rows that cut the
  // engine come from the model's name. None of the tested answers contains 'DONE'.
  const command = { immobilizeOn: 'CUT', immobilizeSuccess: ['DONE'] };
  // The commands are stored as JSON text: a list with one object, whose keys are the models that
  // `cut` is called with.
  signIn({ CommandsData: JSON.stringify([{ TK003: command, GV75: command }]) });
});
// Gives the global `Blob` back, so the stub does not outlive the test.
afterEach(() => vi.unstubAllGlobals());

// Each row is spread over the three parameters, and '%s' puts its first item into the test's
// title.
test.each(CALLS)('%s', async (_, call, done) => {
  const taken: string[] = [];
  // The calls have to be awaited in turn: side by side, each `takes` would answer the requests of
  // the others as well.
  for (const [name, answer] of Object.entries(ANSWERS)) if (await takes(call, answer)) taken.push(name);
  // Comparing the joined names catches both directions, an answer newly accepted and one no longer
  // accepted. If only '1234' is taken, the text is 'number'; if none is, it is empty.
  expect(taken.join(' ')).toBe(done);
  // There is no exception in the table for a web page: it must fail even for the calls marked
  // `EVERY`.
  for (const page of PAGES) expect(await takes(call, page)).toBe(false);
});
