/*
 * Runs the alert settings component against a fake API, fleet and dialogs, and checks what a
 * turned switch sends, shows and tells the user. `open` builds the page and returns the fakes
 * together with helpers that find an alert's line and turn its switch. The tests vary what the
 * server holds or answers, partly while a change is under way, because the component reads the
 * rules again between the question and the saving.
 */
import { TestBed } from '@angular/core/testing';
import { of, Subject } from 'rxjs';
import { Fleet } from '../../domain/fleet';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Session } from '../../services/session';
import { FakeCommon } from '../../services/testing/fake-common';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { signIn } from '../../services/testing/sign-in';
import { CacheRefresh } from '../../services/vehicle/cache-refresh';
import { AlertSettingsApi } from './alert-settings-api';
import { AlertSettingsComponent } from './alert-settings.component';

const vehicle = (vin: string) => ({ vin, plateNo: `PLT ${vin}` }) as LiveVehicleRecord;

/**
 * Opens the settings for the company with "All", or for vehicle B with another text, such as
 * "Vin". Null as `rules` stands for rules that did not load.
 */
async function open(
  paraVin: string,
  { saved = true, mail = 'me@fleet.com', rules = [] as object[] | null, vins = ['A', 'B'] } = {},
) {
  const common = new FakeCommon();
  const fleet = new FakeFleet();
  // Answers the question that is asked when an alert is switched on, with the mail option ticked.
  // Switching off goes through `ask` instead.
  const enter = vi.fn(async (_question: object): Promise<string[] | null> => ['mail']);
  Object.assign(common, { enter });
  fleet.hold(vins.map(vehicle));
  const api = { rules: () => of(rules), mailAddress: () => of(mail), save: vi.fn(async (_: object) => saved) };
  const refreshed = new Subject<boolean>();
  const cache = { company: vi.fn(() => refreshed), vehicle: vi.fn(() => refreshed) };
  TestBed.configureTestingModule({
    providers: [
      common.provider,
      fleet.provider,
      { provide: AlertSettingsApi, useValue: api },
      { provide: CacheRefresh, useValue: cache },
    ],
  });
  // 80 is the company's own speed limit, which is used where neither the user nor a rule gives
  // one.
  signIn({ applicationSettings: '{"OverSpeed":80}' }).choose(vehicle('B'));
  const fixture = TestBed.createComponent(AlertSettingsComponent);
  fixture.componentRef.setInput('paraVin', paraVin);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const line = (label: string) => [...page.querySelectorAll('li')].find(li => li.textContent!.includes(label))!;
  const box = (label: string) => line(label).querySelector<HTMLInputElement>('[role=switch]')!;
  const turn = async (label: string) => {
    box(label).click();
    // Lets the chain of promises behind the click get as far as the refresh. A Subject does not
    // repeat its values, so one emitted earlier would be lost and the success message would never
    // come.
    await new Promise(resolve => setTimeout(resolve));
    refreshed.next(true);
    await fixture.whenStable();
    await new Promise(resolve => setTimeout(resolve));
  };
  const told = () => common.presentToast.mock.calls.map(([key]) => key);
  return { api, box, cache, common, enter, fixture, fleet, line, page, told, turn };
}
afterEach(() => TestBed.inject(Session).forget());

test('a switch of the company makes a rule for every vehicle, then has the rules read again', async () => {
  const { api, box, cache, enter, fleet, told, turn } = await open('All', { vins: ['A'] });
  // The page opened with A alone. B can reach the request only through the list that is renewed
  // after the question.
  fleet.renewed.mockResolvedValue(Fleet.of({ liveDatas: { A: vehicle('A'), B: vehicle('B') } })); // a colleague's
  await turn('Overspeed');
  expect(enter.mock.calls[0][0]).toMatchObject({
    message: 'This changes affect the whole vehicle belong to this company!',
  });
  expect(api.save.mock.calls[0][0]).toMatchObject({
    alerttype: 'OVERSPEED',
    status: '1',
    range: '80',
    email: 'me@fleet.com',
    vehicleDatas: [
      { vin: 'A', plateNo: 'PLT A' },
      { vin: 'B', plateNo: 'PLT B' },
    ],
  });
  expect([box('Overspeed').checked, cache.company.mock.calls.length]).toEqual([true, 1]);
  expect(told()).toEqual(['Settings changed successfully']);
});

test('a company without vehicles is told so, and nothing is sent', async () => {
  const { api, box, told, turn } = await open('All', { vins: [] });
  // The check comes before the question, so the user is not asked to confirm something that can't
  // be done.
  await turn('Overspeed');
  expect([api.save.mock.calls.length, box('Overspeed').checked]).toEqual([0, false]);
  expect(told()).toEqual(['The company has no vehicle yet.']);
});

test('a rule that was not saved leaves the switch, and everybody’s rules, as they were', async () => {
  const { box, cache, told, turn } = await open('Vin', { saved: false });
  // After the refused save the rules are read once more. Towing is still off there, so the change
  // counts as failed and no cache is refreshed.
  await turn('Towing');
  expect({
    checked: box('Towing').checked,
    refreshed: cache.vehicle.mock.calls.length,
    told: told(),
  }).toEqual({
    checked: false,
    refreshed: 0,
    told: ['Changes not saved'],
  });
});

test('a rule that is saved once another vehicle is shown does not appear as that one’s', async () => {
  const { api, box, turn } = await open('Vin');
  api.save.mockImplementation(async () => {
    // Switches to A while B's rule is being saved. The component remembers the vin it started
    // with, and shows the result only if that is still the current one.
    TestBed.inject(Session).choose(vehicle('A'));
    return true;
  });
  await turn('Towing');
  expect(api.save.mock.calls[0][0]).toMatchObject({ vehicleDatas: [{ vin: 'B' }] });
  expect(box('Towing').checked).toBe(false);
});

test('nothing changes if the user cancels the question', async () => {
  const { api, box, common, turn } = await open('Vin', { rules: [{ alertType: 'TOWED', status: 1 }] });
  await turn('Towing'); // switching an alert off asks no question about mail
  // The fake does not answer "Confirm" unless a test tells it to, so the change ends before
  // anything is read or saved.
  expect(common.ask.mock.calls[0][0]).toMatchObject({ message: 'This changes affect this PLT B vehicle' });
  expect([box('Towing').checked, api.save.mock.calls.length]).toEqual([true, 0]);
});

test('without an address the rule goes out without mail', async () => {
  const { api, told, turn } = await open('Vin', { mail: '' });
  await turn('Door open');
  expect(api.save.mock.calls[0][0]).toMatchObject({
    throughEmail: '0',
    vehicleDatas: [{ vin: 'B', plateNo: 'PLT B' }],
  });
  // Only the first message matters here: the one about success follows, as a missing address does
  // not stop the rule.
  expect(told()[0]).toBe('Email Id not known add your email in your profile');
});

test('a typed limit is sent with the next use of the switch, and a note says so', async () => {
  const { api, fixture, line, turn } = await open('Vin');
  const [, interval] = line('Overspeed').querySelectorAll<HTMLInputElement>('.in');
  // Arabic digits with a unit; the request below must carry plain 20.
  interval.value = '٢٠ min';
  interval.dispatchEvent(new Event('input'));
  interval.dispatchEvent(new Event('blur'));
  await fixture.whenStable();
  expect([interval.value, line('Overspeed').textContent]).toEqual([
    '20',
    expect.stringContaining('This value is sent'),
  ]);
  await turn('Overspeed');
  expect(api.save.mock.calls[0][0]).toMatchObject({ interval: '20#Minutes' });
  // The typed limits are dropped after saving, because they are still the same object that was
  // sent.
  expect(line('Overspeed').textContent).not.toContain('This value is sent');
});

// An emptied field is an edit too: it overrides the stored 110, and being empty it gives way to
// the company's 80. "1.2.3" is not a number, so the change stops before the question.
test.each([
  ['', '80'],
  ['1.2.3', undefined],
])('the speed limit "%s" goes out as %s', async (typed, sent) => {
  const { api, fixture, line, told, turn } = await open('Vin', {
    rules: [{ alertType: 'OVERSPEED', alertRange: 110 }],
  });
  const speed = line('Overspeed').querySelector<HTMLInputElement>('.in')!;
  speed.value = typed;
  speed.dispatchEvent(new Event('input'));
  await fixture.whenStable();
  await turn('Overspeed');
  expect(api.save.mock.calls.map(([request]) => (request as { range: string }).range)).toEqual(sent ? [sent] : []);
  expect(told()[0]).toBe(sent ? 'Settings changed successfully' : 'Please Enter Valid Numbers');
});

test('an alert can be switched off with its stored limits, whatever is typed', async () => {
  const { api, common, fixture, line, turn } = await open('Vin', {
    rules: [{ alertType: 'OVERSPEED', status: 1, alertRange: 110, refInterval: 5 }],
  });
  common.ask.mockResolvedValue('Confirm');
  // Neither text is a number, which would stop an alert from being switched on. Switching off
  // ignores the edits and sends the stored 110 and 5.
  for (const field of line('Overspeed').querySelectorAll<HTMLInputElement>('.in')) {
    field.value = 'ten';
    field.dispatchEvent(new Event('input'));
  }
  await fixture.whenStable();
  await turn('Overspeed');
  expect(api.save.mock.calls).toEqual([
    [expect.objectContaining({ status: '0', range: '110', interval: '5#Minutes' })],
  ]);
  // Nothing typed was sent, so the edits stay and the note with them.
  expect(line('Overspeed').textContent).toContain('This value is sent');
});

// An interval must be at least 1: -5 and 0.5 are below that, and "ten" gives NaN, which fails the
// comparison as well.
test.each(['-5', '0.5', 'ten'])('an interval of "%s" is not sent', async typed => {
  const { api, fixture, line, told, turn } = await open('All');
  const interval = line('Long stop').querySelector<HTMLInputElement>('.in')!;
  interval.value = typed;
  interval.dispatchEvent(new Event('input'));
  await fixture.whenStable();
  await turn('Long stop');
  expect([api.save.mock.calls, told()]).toEqual([[], ['Please Enter Valid Numbers']]);
});

test('a setting that did not load can’t be switched', async () => {
  // The component treats missing rules as an empty list, in which alerts would look switched off.
  // So there must be no switch at all.
  const { page } = await open('All', { rules: null });
  expect([page.querySelector('[role=switch]'), page.textContent]).toEqual([
    null,
    expect.stringContaining('did not load'),
  ]);
});

test('a limit that somebody else has changed meanwhile stays', async () => {
  const rules = [{ alertType: 'OVERSPEED', status: 0, alertRange: '80', refInterval: 10 }];
  const { api, line, turn } = await open('All', { rules });
  // The fake API hands out this same array on each read, so the page has shown 80 and the read
  // after the question finds 110. That newer limit is sent, and then shown.
  rules[0].alertRange = '110';
  await turn('Overspeed');
  expect(api.save.mock.calls[0][0]).toMatchObject({ range: '110', interval: '10#Minutes' });
  expect(line('Overspeed').querySelector<HTMLInputElement>('.in')!.value).toBe('110');
});

test('an alert that is switched off and on again keeps its interval, which no rule tells meanwhile', async () => {
  const rules = [{ alertType: 'IDLE', status: 1, refInterval: 30 }];
  const { api, common, turn } = await open('Vin', { rules });
  common.ask.mockResolvedValue('Confirm');
  // Saving "off" keeps 30 in the states on the page. The second turn falls back on it if the rule
  // read from the server tells no interval.
  await turn('Long idling');
  rules[0].status = 0;
  await turn('Long idling');
  expect(api.save.mock.lastCall![0]).toMatchObject({ status: '1', interval: '30#Minutes' });
});

test('if the newest limits did not load, nothing is saved', async () => {
  const { api, box, told, turn } = await open('Vin');
  // Replaced only after the page has opened: the switch is there, but the read before saving
  // fails.
  api.rules = () => of(null);
  await turn('Overspeed');
  expect([api.save.mock.calls, box('Overspeed').checked, told()]).toEqual([[], false, ['Changes not saved']]);
});

test('an alert that was saved although its answer was lost shows as switched on', async () => {
  const rules = [{ alertType: 'TOWED', status: 0 }];
  const { api, box, told, turn } = await open('Vin', { rules });
  api.save.mockImplementation(async () => {
    // The server stores the rule but reports a failure. It was off before the save and is on when
    // read again, so the change counts as saved.
    rules[0].status = 1;
    return false;
  });
  await turn('Towing');
  expect([box('Towing').checked, told()]).toEqual([true, ['Settings changed successfully']]);
});
