import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { CommonService } from '../common.service';
import { DeviceCommands } from './device-commands';
import { FleetStore } from '../fleet-store';
import { type Session } from '../session';
import { SessionExpiry } from '../sessions/session-expiry';
import { signIn } from '../testing/sign-in';

const vehicle = (vin: string, more: Partial<LiveVehicleRecord> = {}) =>
  ({ vin, plateNo: `PLT ${vin}`, imeiNo: `86${vin}`, make: 'queclink', model: 'GV75', ...more }) as LiveVehicleRecord;
const A = vehicle('1');
const B = vehicle('2');
const SET = { immobilizeOn: 'CUT', immobilizeOff: 'FREE' };
const CommandsData = JSON.stringify([
  { GV75: { ...SET, immobilizeSuccess: ['DONE', 'OK'] }, FMB920: { ...SET, immobilizeSuccess: ['DOUT1'] } },
  { TK003: SET, PLAIN: { ...SET, immobilizeSuccess: [] }, HALF: { immobilizeOff: 'FREE' } },
]);

/** What the user was told, and of which vehicle. */
let told: string[];
let loading: boolean;
let prompts: { about?: string; answer: (pass: string | null) => void }[];
let http: HttpTestingController;
let commands: DeviceCommands;
let session: Session;
const amend = vi.fn();
/** The vehicles as the server has them when it is asked anew; null if it doesn't answer. */
let stored: Record<string, LiveVehicleRecord> | null;
const renewed = async () => stored && { vehicle: (vin: string) => stored![vin] };
const common = {
  presentLoader: async () => void (loading = true),
  dismissLoader: async () => void (loading = false),
  waitFor: (answer: Promise<unknown>) => {
    loading = true;
    return answer.finally(() => (loading = false));
  },
  presentToast: async (key: string, _: unknown, about = '') => void told.push(`${about}: ${key}`),
  ask: async ({ header, subHeader, message }: any) => void told.push(`${subHeader}: ${header}, ${message}`),
  enter: ({ subHeader }: any) =>
    new Promise(resolve =>
      prompts.push({ about: subHeader, answer: pass => resolve(pass === null ? null : { Password: pass }) }),
    ),
};

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  vi.spyOn(console, 'error').mockReturnValue();
  told = [];
  prompts = [];
  stored = { 1: A, 2: B };
  loading = false;
  TestBed.configureTestingModule({
    providers: [
      provideHttpClientTesting(),
      { provide: CommonService, useValue: common },
      { provide: FleetStore, useValue: { amend, renewed } },
    ],
  });
  http = TestBed.inject(HttpTestingController);
  session = signIn({ CommandsData });
  session.choose(A);
  commands = TestBed.inject(DeviceCommands);
});
afterEach(async () => {
  await session.forget();
  vi.useRealTimers();
});

const turn = () => vi.advanceTimersByTimeAsync(0);
const sent = () => http.match(call => call.url.endsWith('/api/device/command'));
async function order(of: LiveVehicleRecord, on: boolean) {
  stored = { ...stored, [of.vin]: of };
  const answered = commands.immobilise(of, on);
  prompts.at(-1)!.answer('secret');
  await turn();
  return { answered, request: sent()[0] };
}

test('a command goes to the vehicle it was given for, whichever is chosen meanwhile', async () => {
  const answered = commands.immobilise(A, true);
  session.choose(B);
  expect(prompts[0].about).toBe('PLT 1');
  prompts[0].answer('secret');
  await turn();
  const [request] = sent();
  expect(JSON.stringify(request.request.body)).toBe(
    '{"imeiNo":"861","manufacturer":"queclink","model":"GV75","command":"CUT","pass":"secret"}',
  );
  expect({
    first: commands.stands('lockstatus', A),
    second: commands.stands('lockstatus', B),
    loading,
  }).toEqual({
    first: true,
    second: false,
    loading: true,
  });

  request.flush('relay DONE');
  expect(await answered).toBe(true);
  expect(amend).toHaveBeenCalledExactlyOnceWith('1', { lockstatus: 1 });
  expect(session.vehicle()).toEqual(B);
  expect([told, loading]).toEqual([['PLT 1: Status of immobilize changed'], false]);
});

test('a controller behind a generator is addressed as a slave', async () => {
  const { request } = await order(vehicle('3', { make: 'deepseaNew', lockstatus: '1' }), false);
  expect(request.request.body).toMatchObject({ command: 'FREE', commandType: 'slaveId' });
});

const CHANGED = 'Status of immobilize changed';
const EMPTY = 'Error, Empty response from device. Please try after sometime';
const INVALID = 'Error, Invalid response. Please try after sometime.';
test.each([
  // model, reply, whether it has obeyed, what is told
  ['GV75', 'xDONEx', true, CHANGED],
  ['GV75', 'OK', true, CHANGED],
  ['GV75', 'done', false, INVALID],
  ['GV75', 'noresponse', false, EMPTY],
  ['GV75', '', false, EMPTY],
  ['PLAIN', 'whatever', true, CHANGED],
  ['FMB920', 'whatever', true, CHANGED],
  ['TK003', 'whatever', true, CHANGED],
  ['TK003', 'null', false, EMPTY],
  ['GV75', 'Invalid password', false, 'Invalid password'],
  ['PLAIN', 'Invalid password', false, 'Invalid password'],
  ['FMB920', 'Invalid password', false, 'Invalid password'],
])('%s: "%s" means %s', async (model, reply, obeyed, says) => {
  const { answered, request } = await order(vehicle('1', { model }), true);
  request.flush(reply);
  expect(await answered).toBe(true);
  expect(amend.mock.calls).toEqual(obeyed ? [['1', { lockstatus: 1 }]] : []);
  expect(session.vehicle()?.lockstatus).toBe(obeyed ? 1 : undefined);
  expect(told).toEqual([`PLT 1: ${says}`]);
  expect(commands.stands('lockstatus', A)).toBe(false);
});

test('a lost connection is no success, and the switch turns back', async () => {
  const { answered, request } = await order(vehicle('1', { model: 'TK003' }), true);
  request.error(new ProgressEvent('error'));
  expect(await answered).toBe(true);
  expect({
    told,
    amended: amend.mock.calls,
    loading,
  }).toEqual({
    told: [`PLT 1: ${EMPTY}`],
    amended: [],
    loading: false,
  });
  expect(commands.stands('lockstatus', A)).toBe(false);
});

test('after an expired session, the user is asked to try again, and not told that the device is silent', async () => {
  vi.spyOn(TestBed.inject(SessionExpiry), 'handle').mockResolvedValue();
  const { answered, request } = await order(A, true);
  request.flush('{"error":"Unauthorized"}', { status: 401, statusText: '' });
  expect(await answered).toBe(true);
  expect([told, amend.mock.calls]).toEqual([['PLT 1: That did not work. Try again.'], []]);
});

test('nothing is sent without a password, or to a model without the command', async () => {
  const cancelled = commands.immobilise(A, true);
  prompts[0].answer(null);
  expect(await cancelled).toBe(false);
  for (const model of ['HALF', 'UNKNOWN']) {
    const { answered, request } = await order(vehicle('1', { model }), true);
    expect([await answered, request]).toEqual([false, undefined]);
  }
  expect(told).toEqual(['HALF', 'UNKNOWN'].map(model => `PLT 1: Alert, ${model} doesn't have immobilize option`));
  expect([commands.stands('lockstatus', A), loading]).toEqual([false, false]);
});

test.each([
  ['was deleted', {}, 'This vehicle was deleted'],
  ['has another device', { 1: vehicle('1', { imeiNo: '862' }) }, 'This vehicle has another device now. Try again.'],
  ['is unknown', null, 'That did not work. Try again.'],
])('no other vehicle is stopped if this one %s once the password was typed', async (_, later, says) => {
  const answered = commands.immobilise(A, true);
  stored = later;
  prompts[0].answer('secret');
  await turn();
  expect([sent(), await answered]).toEqual([[], false]);
  expect([told, commands.stands('lockstatus', A), loading]).toEqual([[`PLT 1: ${says}`], false, false]);
});

test('a second tap sends no second request', async () => {
  const first = commands.immobilise(A, true);
  expect(await commands.immobilise(A, false)).toBe(false);
  expect([prompts.length, commands.stands('lockstatus', A)]).toEqual([1, true]);
  prompts[0].answer('secret');
  await turn();
  expect(await commands.immobilise(A, false)).toBe(false);
  const requests = sent();
  expect(requests).toHaveLength(1);
  requests[0].flush('OK');
  expect(await first).toBe(true);
});

test('the spinner ends after a minute, and a later success still counts', async () => {
  const cut = await order(A, true);
  await vi.advanceTimersByTimeAsync(59_999);
  expect([told, loading]).toEqual([[], true]);
  await vi.advanceTimersByTimeAsync(1);
  expect([told, loading]).toEqual([['PLT 1: No Reply, Please try after sometime.'], false]);
  expect(commands.stands('lockstatus', A)).toBe(false);

  // meanwhile another vehicle is waited for: its spinner and its minute are its own
  const free = await order(vehicle('2', { lockstatus: 1 }), false);
  await vi.advanceTimersByTimeAsync(10_000);
  cut.request.flush('OK');
  expect(await cut.answered).toBe(true);
  expect(amend).toHaveBeenLastCalledWith('1', { lockstatus: 1 });
  expect([loading, commands.stands('lockstatus', vehicle('2', { lockstatus: 1 }))]).toEqual([true, false]);

  await vi.advanceTimersByTimeAsync(50_000);
  expect(told.at(-1)).toBe('PLT 2: No Reply, Please try after sometime.');
  free.request.flush('noresponse');
  expect(await free.answered).toBe(true);
  expect(amend).toHaveBeenCalledOnce();
});

test('the watch mode follows the server', async () => {
  const odd = vehicle('a&value=0', { watchmode: '12' });
  expect(commands.stands('watchmode', odd)).toBe(false);
  for (const [reply, kept] of [
    ['Success', [['a&value=0', { watchmode: 1 }]]],
    ['0', []],
  ]) {
    amend.mockClear();
    const done = commands.watch(odd, true);
    expect([loading, commands.stands('watchmode', odd)]).toEqual([true, true]);
    http.expectOne(call => call.url.endsWith('/device/updatewatchmode?vin=a%26value%3D0&value=1')).flush(reply);
    await done;
    expect([amend.mock.calls, loading]).toEqual([kept, false]);
  }
  const lost = commands.watch(odd, true);
  http.expectOne(call => call.url.includes('updatewatchmode')).error(new ProgressEvent('error'));
  await lost;
  expect(told).toEqual([': Invalid credential', ': The server cannot be reached. Try again in a moment.']);
  expect(commands.stands('watchmode', odd)).toBe(false);
});
