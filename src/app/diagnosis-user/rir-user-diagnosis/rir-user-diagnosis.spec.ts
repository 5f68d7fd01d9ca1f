/*
 * Exercises the helper functions directly, then the whole page over a faked server, fleet and SMS
 * service. The page tests start with open(), which builds the fakes and hands back helpers that
 * run a check, deliver a message or read the results. Replies about a device's state are Subjects,
 * so a test decides when each one arrives and can let it come late.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { of, Subject } from 'rxjs';
import { AjaxService } from '../../services/ajax.service';
import { type Message, Messages } from '../../services/platform/messages';
import { FakeCommon } from '../../services/testing/fake-common';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { openPage } from '../../services/testing/kept-page';
import { vehicle } from '../../services/testing/vehicle';
import { deviceLines, sameNumber, watchOf } from './findings';
import { RirUserDiagnosisComponent } from './rir-user-diagnosis.component';

test('a missing value of a device is shown with its own message', () => {
  const read = (state: Parameters<typeof deviceLines>[0]) => deviceLines(state).map(({ says }) => says);
  expect(read({ gps: 12, gsmSignalStrength: '28', powerSupplyVoltage: 'ON', batteryvoltage: 12.6 })).toEqual([
    '12',
    '28',
    'ON',
    '12.6',
    '--',
  ]);
  // Zero counts as missing, just like an absent value: the text "0" is not empty, but Number("0")
  // is 0, so the line falls back to its message.
  expect(read({ gps: 0, gsmSignalStrength: 0 })).toEqual([
    'Device Not Transmit GPS Data',
    'Out of Network coverage area',
    'Device Not Transmit Power Data',
    'Device Not Transmit Battery Voltage',
    '--',
  ]);
});

// Each digit of the value switches on one alarm, wherever it stands: "21" has 1 and 2 but no 3.
// Both 0 and an empty text mean off, while undefined means not reported, so it yields neither a
// state nor alarms.
test.each([
  [123, true, [true, true, true]],
  ['21', true, [true, true, false]],
  [0, false, [false, false, false]],
  ['', false, [false, false, false]],
  [undefined, undefined, []],
])('watch mode %j', (value, on, alarms) => {
  const watch = watchOf(value);
  expect([watch.on, watch.alarms.map(alarm => alarm.on)]).toEqual([on, alarms]);
});

test('a telephone number is recognised with and without its country code', () => {
  expect(sameNumber('+966 55 012 3456', '0550123456')).toBe(true);
  // Only the last nine digits count, so 966550123456 and 0550123456 both become 550123456. A
  // shorter number is compared whole, so "7" does not match a number that merely ends in 7, and
  // two empty numbers are not the same.
  expect({
    otherEnd: sameNumber('0550123457', '0550123456'),
    tooShort: sameNumber('7', '123456787'),
    empty: sameNumber('', ''),
  }).toEqual({
    otherEnd: false,
    tooShort: false,
    empty: false,
  });
});

describe('a check', () => {
  const common = new FakeCommon();
  // One table holds both the names of the checks and the commands by manufacture and model. V1 is
  // an M_A and gets "ask"; V2 is an M_B, which has no entry.
  const names = { mobile: ['x'], web: ['Asset Diagnosis', 'Advanced Asset Diagnosis', 'Alarm Diagnosis'], M_A: 'ask' };
  const told = () => common.presentToast.mock.lastCall?.[0];

  async function open() {
    // The common fake outlives a single test, so its recorded calls are cleared before told()
    // reads the last one.
    vi.clearAllMocks();
    const fleet = new FakeFleet();
    fleet.hold([vehicle('V1', { watchmode: 1 }), vehicle('V2')]);
    const states = { V1: new Subject(), V2: new Subject() };
    const ajax = {
      ajaxGetPerference: () => of(names),
      ajaxGet: (url: string) =>
        url.includes('mobilealerts')
          ? of({ manufacture: 'M', model: url.endsWith('V1') ? 'A' : 'B', simNo: '0550123456' })
          : states[url.slice(-2) as 'V1'],
      ajaxGetWithString: vi.fn(() => of('send')),
    };
    // Does nothing until the page starts to listen; listen() then puts the page's own handler
    // here.
    let hear: (message: Message) => void = () => {};
    const messages = {
      arrive: true,
      write: vi.fn(async () => true),
      listen: vi.fn((take: typeof hear) => {
        hear = take;
        return () => {};
      }),
    };
    TestBed.configureTestingModule({
      providers: [
        common.provider,
        fleet.provider,
        provideRouter([]),
        { provide: AjaxService, useValue: ajax },
        { provide: Messages, useValue: messages },
      ],
    });
    const { element, screen, settle } = await openPage(RirUserDiagnosisComponent);
    return {
      ajax,
      element,
      fleet,
      messages,
      screen,
      states,
      settle,
      results: () => element.querySelector('.results')?.textContent?.replace(/\s+/g, ' ') ?? '',
      hear: (address: string, body: string) => {
        hear({ address, body });
        return settle();
      },
      // The option is chosen before the button is clicked because the check reads it at the click.
      // The timer lets the pending promises of the check finish before the page is settled again.
      run: async (vin: string, option = 0) => {
        screen['vin'].set(vin);
        element.querySelectorAll<HTMLElement>('[type=radio]')[option].click();
        await settle();
        element.querySelector<HTMLElement>('.btn--ink')!.click();
        await new Promise(done => setTimeout(done));
        await settle();
      },
    };
  }

  it('of another vehicle leaves nothing of the first one, however late that answers', async () => {
    const { run, states, settle, results } = await open();
    await run('');
    expect(told()).toBe('Please select the plate number');
    await run('V1');
    await run('V2');
    // V1 answers after V2 was chosen. Its result carries the vin V1, which no longer matches the
    // one on display, so it is dropped.
    states.V1.next({ gps: 7 });
    states.V1.complete();
    states.V2.next({ gps: 9 });
    states.V2.complete();
    await new Promise(done => setTimeout(done));
    await settle();
    expect(results()).toContain('GPS9');
  });

  it('that failed is repeated as it was, whatever is chosen by now', async () => {
    const { run, ajax, element, screen, states, settle, results } = await open();
    await run('V1');
    // A reply that is no record becomes null, which the page shows as a failed load with a button
    // to repeat it.
    states.V1.next(null);
    await new Promise(done => setTimeout(done));
    await settle();
    screen['vin'].set('V2');
    screen['selected'].set('Alarm Diagnosis');
    // The fake looks up the Subject at each request, so the repeated one gets this new Subject. It
    // must be in place before the click, and the value must follow the click, because a Subject
    // does not replay.
    states.V1 = new Subject();
    element.querySelector<HTMLElement>('.results app-blank button')!.click();
    states.V1.next({ gps: 7 });
    await new Promise(done => setTimeout(done));
    await settle();
    // The repeat reads V1 again. No test alarm goes out, although that check is selected by now.
    expect([results().includes('GPS7'), ajax.ajaxGetWithString.mock.calls.length]).toEqual([true, 0]);
  });

  it('sends the command of the device’s own model, and ignores messages from other numbers', async () => {
    const { run, messages, hear, results } = await open();
    await run('V1', 1);
    expect(messages.write).toHaveBeenCalledWith('0550123456', 'ask');
    await hear('+966551111111', 'Buy now');
    expect(results()).not.toContain('Buy');
    await hear('+966550123456', 'Bat 12 V');
    expect(results()).toContain('Bat 12 V');
    await run('V2', 1);
    // V2 has no command, so the page reports an error and write() keeps its single call from V1.
    expect([told(), messages.write.mock.calls.length]).toEqual(['Please try agian', 1]);
    // Both vehicles have the same SIM number here, so the number matches. The answer is still left
    // out, because V1 was the last one asked and V2 is on display.
    await hear('+966550123456', 'Bat 13 V');
    expect(results()).not.toContain('Bat');
  });

  it('sends a test alarm with the watch mode off too, but none for a vehicle that has left', async () => {
    const { run, ajax, fleet, results } = await open();
    await run('V1', 2);
    expect(results()).toMatch(/Watch Mode is On.*Power Cut is On.*Testing Alarm Sent !/);
    // Only the reply "send" counts as sent. The new run also resets the earlier success, so "Sent"
    // disappears.
    ajax.ajaxGetWithString.mockReturnValue(of('failed'));
    await run('V1', 2);
    expect([told(), results().includes('Sent')]).toEqual(['Please try agian', false]);
    fleet.hold([]);
    await run('V1', 2);
    // The two runs before made one call each; the third stops early because the fleet no longer
    // holds V1.
    expect(ajax.ajaxGetWithString).toHaveBeenCalledTimes(2);
  });
});
