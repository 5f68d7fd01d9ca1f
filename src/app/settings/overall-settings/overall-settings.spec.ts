/*
 * Runs the settings cards against a fake HTTP backend, with the fleet, the common dialogs and the
 * page replaced. A typical test signs in, mounts a card with open(), taps it with press(), settles
 * the waiting request with answer(), and then compares switches, stored values and toasts. The
 * fakes are new for each test, but page is shared and has its calls cleared.
 */
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { PageForms } from '../../services/page-forms';
import { AppPlatform } from '../../services/platform/platform';
import { PAGE, Session } from '../../services/session';
import { stored } from '../../services/stored';
import { FakeCommon } from '../../services/testing/fake-common';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { signIn } from '../../services/testing/sign-in';
import { DeviceValues } from './device-values';
import { StartSettings } from './start';
import { WatchMode } from './watch-mode';

/**
 * Only a few fields are filled, hence the cast. Fields in "more" win, so vehicle({ imeiNo: '87' })
 * is the same vehicle with another device.
 */
const vehicle = (more: Partial<LiveVehicleRecord> = {}) =>
  ({ vin: 'V1', plateNo: 'KHB 1207', imeiNo: '86', make: 'M1', model: 'GV75', ...more }) as LiveVehicleRecord;

/**
 * One object for the whole run: the reload counts in the tests hold only because its calls are
 * cleared before each test.
 */
const page = { reload: vi.fn() };
let common: FakeCommon;
let fleet: FakeFleet;
let http: HttpTestingController;

beforeEach(() => {
  common = new FakeCommon();
  fleet = new FakeFleet();
  // Added at run time, which is why a later test reaches alarmPopup through a cast.
  Object.assign(common, { alarmPopup: vi.fn(async () => {}) });
  Object.assign(fleet, { amend: vi.fn() });
  TestBed.configureTestingModule({
    providers: [
      provideHttpClientTesting(),
      common.provider,
      fleet.provider,
      { provide: AppPlatform, useValue: { phone: false, login: 'desktop' } },
      { provide: PAGE, useValue: page },
    ],
  });
  // The first inject builds the test module, so all providers must be configured before this line.
  http = TestBed.inject(HttpTestingController);
  // Clears the recorded calls but leaves the implementations in place.
  vi.clearAllMocks();
});
// Without this, the signed-in user of one test could reach the next one.
afterEach(() => TestBed.inject(Session).forget());

/**
 * Mounts a component and returns handles that act on it and wait until it has rendered again.
 */
async function open<C>(component: new () => C, inputs: Record<string, unknown> = {}) {
  const fixture = TestBed.createComponent(component);
  // Required inputs must be set before the first rendering, because reading an unset one throws.
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const element: HTMLElement = fixture.nativeElement;
  // Queried anew on each call, since rendering may add or remove switches. The order is that of
  // the document.
  const boxes = () => [...element.querySelectorAll<HTMLInputElement>('[role=switch]')];
  return {
    element,
    on: () => boxes().map(({ checked }) => checked),
    settle: () => fixture.whenStable(),
    set: (name: string, value: unknown) => fixture.componentRef.setInput(name, value),
    // A number means the switch at that index, a text means the first button that contains it. If
    // there is no match, click() throws and the test fails.
    press: async (target: string | number) => {
      const button = [...element.querySelectorAll('button')].find(({ textContent }) =>
        textContent!.includes(`${target}`),
      );
      (typeof target === 'number' ? boxes()[target] : button!).click();
      await fixture.whenStable();
    },
    /** Answers the open call of this path. Without a reply, the call fails. */
    answer: async (path: string, reply?: string | object) => {
      // Fails unless exactly one open request matches. The query is included, so a path may also
      // be a piece such as 'value=3'.
      const call = http.expectOne(({ urlWithParams }) => urlWithParams.includes(path));
      // Only undefined breaks the connection. An empty string is delivered as a real, empty reply.
      if (reply === undefined) call.error(new ProgressEvent('error'));
      else call.flush(reply);
      // A timer runs after the waiting promise callbacks, so the code behind the reply gets its
      // turn before the rendering is awaited.
      await new Promise(resolve => setTimeout(resolve));
      await fixture.whenStable();
      return call.request;
    },
  };
}
/**
 * The text keys of all toasts so far, without their other arguments.
 */
const told = () => common.presentToast.mock.calls.map(([key]) => key);

describe('the start page', () => {
  const chosen = ({ element }: { element: HTMLElement }) =>
    [...element.querySelectorAll('[aria-pressed=true]')].map(({ textContent }) => textContent!.trim());

  it('is one of two, and a tap on the chosen one selects the other', async () => {
    signIn();
    const card = await open(StartSettings);
    await card.press('Dashboard');
    // Grid view already shows as chosen, so this tap asks for the dashboard. The expectations
    // below need it to have no effect while the first save is open.
    await card.press('Dashboard'); // the first change has not been answered yet
    const { body } = await card.answer('/user/update/initialpage', 'success');
    expect(body).toEqual({ emailAddress: 'demo', companyId: 'centralregion', initialPage: 'gridView' });
    expect([chosen(card), stored('inItPage')()]).toEqual([['Grid view'], 'gridView']);
  });

  // Quite different replies count as saved, even an empty one, and success shows no toast.
  it.each([['updated'], [{ status: 'ok' }], ['']])('is kept after the answer %j', async reply => {
    signIn();
    const card = await open(StartSettings);
    await card.press('Grid view');
    await card.answer('/user/update/initialpage', reply);
    expect([stored('inItPage')(), told()]).toEqual(['gridView', []]);
  });

  // 'failed' arrives as a normal reply, while undefined is a broken connection. Both must end the
  // same way.
  it.each([['failed'], [undefined]])('turns back after the answer %j', async reply => {
    signIn();
    const card = await open(StartSettings);
    await card.press('Grid view');
    // The new choice shows before the server answers, and only the failure takes it back.
    expect(chosen(card)).toEqual(['Grid view']);
    await card.answer('/user/update/initialpage', reply);
    expect([chosen(card), told()]).toEqual([['Dashboard'], ['Changes not saved']]);
  });
});

describe('the map', () => {
  // Answers the preference with '1', so that the map switch stays visible, and then taps it. It is
  // the only switch on this card, so its index is 0.
  const start = async (mapAllowed: string | undefined) => {
    signIn({ mapAllowed });
    const card = await open(StartSettings);
    await card.answer('GoogleMapEnable', '1');
    await card.press(0);
    return card;
  };

  // Only the first entry of the allowed maps counts: here it is missing or 'OpenLayer', although
  // Google is second in the list.
  it.each([undefined, '["OpenLayer","GoogleMap"]'])('stays where the login allows %s', async allowed => {
    const card = await start(allowed);
    expect(common.presentAlert).toHaveBeenCalledWith('Warning', 'Sorry you are not able to use this function.');
    expect(card.on()).toEqual([false]);
  });

  it('stays the same, and the user stays signed in, if the server does not answer', async () => {
    common.ask.mockResolvedValue('Confirm');
    // The lower-case name passes, because the entry is compared without regard to case.
    const card = await start('["googlemap"]');
    // The failed save ends the change before the session is closed, so the page must not reload.
    await card.answer('/login/change/mapview');
    expect({
      on: card.on(),
      told: told(),
      reloads: page.reload.mock.calls.length,
    }).toEqual({
      on: [false],
      told: ['Changes not saved'],
      reloads: 0,
    });
  });

  it('changes with the next login, which is due at once', async () => {
    common.ask.mockResolvedValue('Confirm');
    const card = await start('["GoogleMap"]');
    const { urlWithParams } = await card.answer('/login/change/mapview', 'any');
    expect(urlWithParams).toMatch(/\?company_id=centralregion&user_id=demo&maptype=GoogleMap$/);
    // The session ends in further asynchronous steps after the reply, so the reload is polled for.
    await vi.waitFor(() => expect(page.reload).toHaveBeenCalledOnce());
    // The session is ended silently: no logout request may go out.
    http.expectNone(({ url }) => url.endsWith('/login/logOut'));
  });
});

describe('the watch mode', () => {
  it('shows which alarms are on, and sends the changed combination', async () => {
    signIn();
    const card = await open(WatchMode, { vehicle: vehicle({ watchmode: '13' }) });
    // The first switch is the watch mode itself, on for any digit. '13' then turns on the first
    // and third alarm, but not the second.
    expect(card.on()).toEqual([true, true, false, true]);
    await card.press(1);
    expect(card.on()).toEqual([true, false, false, true]);
    // The card reads its digits from its input, so the amended vehicle has to be passed back in
    // for the new state to last.
    Object.assign(fleet, { amend: (_: string, change: object) => card.set('vehicle', vehicle(change)) });
    // With the first alarm off, only the digit 3 of '13' is left to send.
    await card.answer('vin=V1&value=3', 'Success');
    expect(card.on()).toEqual([true, false, false, true]);
  });

  it.each([
    ['0', 'Invalid credential'],
    [undefined, 'The server cannot be reached. Try again in a moment.'],
  ])('turns back after the answer %j', async (reply, says) => {
    signIn();
    const card = await open(WatchMode, { vehicle: vehicle({ watchmode: 0 }) });
    // Index 3 is the third alarm. From a watch mode of 0 there are no other digits, so 3 is sent
    // alone.
    await card.press(3);
    await card.answer('value=3', reply);
    expect([card.on(), told()]).toEqual([[false, false, false, false], [says]]);
  });
});

describe('the values of a device', () => {
  // The card gets its own copy of the vehicle, so a test can later change the one in the fleet
  // alone.
  beforeEach(() => fleet.hold([vehicle()]));
  const PATH = '/api/device/command';
  const odometer = async (card: Awaited<ReturnType<typeof open>>) => {
    const field = card.element.querySelector<HTMLInputElement>('#odometer')!;
    field.value = '500';
    // Setting a value from code fires no event, so the form has to be told.
    field.dispatchEvent(new Event('input'));
    // Unlike submit(), this fires the submit event that the form listens to.
    field.form!.requestSubmit();
    await card.settle();
  };

  it('cannot be overwritten where they were not read', async () => {
    signIn();
    const card = await open(DeviceValues, { vehicle: vehicle() });
    await card.answer('/alert/getDataOfConfig/V1');
    // Without loaded values there is no field, so nothing can be sent over an unknown setting.
    expect(card.element.querySelector('#harshBraking')).toBeNull();
    expect(card.element.textContent).toContain('Retry');
  });

  it('are not lost without a question, until they are sent', async () => {
    signIn();
    const forms = TestBed.inject(PageForms);
    const card = await open(DeviceValues, { vehicle: vehicle() });
    await card.answer('/alert/getDataOfConfig/V1', { harshBraking: '2.5' });
    expect(forms.unsaved()).toBe(false);
    // The second of these buttons belongs to the second form, which is submitted below.
    card.element.querySelectorAll<HTMLElement>('[aria-label=More]')[1].click();
    await card.settle();
    // Holds for one question only. The check at the end must pass without relying on this answer.
    common.ask.mockResolvedValueOnce('Stay');
    expect([forms.unsaved(), await forms.mayLeave()]).toEqual([true, false]);
    card.element.querySelectorAll('form')[1].requestSubmit();
    await card.settle();
    await card.answer(PATH, 'pending');
    await card.answer('/alert/insertDataOfConfig', {});
    expect([forms.unsaved(), await forms.mayLeave()]).toEqual([false, true]);
  });

  it('are stored once the device has accepted them', async () => {
    signIn();
    const card = await open(DeviceValues, { vehicle: vehicle() });
    await card.answer('/alert/getDataOfConfig/V1', { harshBraking: '2.5' });
    expect(card.element.querySelector<HTMLInputElement>('#harshBraking')!.value).toBe('2.5');
    await odometer(card);
    const { body } = await card.answer(PATH, 'pending');
    // Comparing the text also fixes the order of the keys.
    expect(JSON.stringify(body)).toBe(
      '{"imeiNo":"86","manufacturer":"M1","model":"GV75","command":"ResetOdometre-500"}',
    );
    const kept = await card.answer('/alert/insertDataOfConfig', {});
    // The value is stored under another name than the command that was sent, with the name
    // repeated in the value.
    expect(kept.body).toEqual({ vin: 'V1', setOdometer: 'setOdometer-500' });

    await odometer(card);
    // Any reply that does not report acceptance must leave the stored value alone.
    await card.answer(PATH, 'noresponse');
    expect((common as any).alarmPopup).toHaveBeenLastCalledWith('Status', 'Command not worked!');
    http.expectNone(({ url }) => url.endsWith('/alert/insertDataOfConfig'));

    // The fleet now has device 87 while the card still shows 86, so the command is refused before
    // any request.
    fleet.hold([vehicle({ imeiNo: '87' })]);
    await odometer(card);
    expect(told()).toEqual(['This vehicle has another device now. Try again.']);
    http.expectNone(({ url }) => url.endsWith(PATH));
  });
});
