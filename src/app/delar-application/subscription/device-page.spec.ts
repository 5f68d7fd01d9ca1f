/*
 * Tests the device list through the two pages that use it, with a fake server that answers when a
 * test says so. Each request is recorded with its body and a subject for its reply, and answer()
 * always serves the newest one. The date is fixed, so periods can be compared as plain texts.
 * Together the tests cover which periods are requested, when old rows stay or go, and what a
 * renewal changes.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { AjaxService } from '../../services/ajax.service';
import { Dialogs } from '../../services/dialogs';
import { FakeCommon } from '../../services/testing/fake-common';
import { openPage } from '../../services/testing/kept-page';
import SalesReportPage from '../sales-report/sales-report.page';
import { exportedDevices } from './device-list';
import { expiring } from './expiring';
import SubscriptionPage from './subscription.page';

describe('a list of devices', () => {
  const calls: { body: unknown; reply: Subject<unknown> }[] = [];
  const common = new FakeCommon();
  // The callback that the page last gave to a dialog. Calling it plays the part of a finished
  // renewal.
  let renewed: (day: string) => void;

  beforeEach(() => {
    // The array is shared by all tests, so it is emptied in place.
    calls.length = 0;
    vi.clearAllMocks();
    // 31 January 2026, as months count from 0. Just Date is faked; real timers keep running, so
    // waiting for the page still works.
    vi.useFakeTimers({ now: new Date(2026, 0, 31), toFake: ['Date'] });
    const ajaxPostWithBody = (_: string, body: unknown) => {
      calls.push({ body, reply: new Subject() });
      return calls.at(-1)!.reply;
    };
    // Opens nothing and keeps the callback for the test, so "Renew" must be pressed before
    // renewed() is called.
    const open = async (_: unknown, inputs: { renewed: typeof renewed }) => (renewed = inputs.renewed);
    TestBed.configureTestingModule({
      providers: [
        common.provider,
        { provide: AjaxService, useValue: { ajaxPostWithBody } },
        { provide: Dialogs, useValue: { open } },
      ],
    });
  });
  afterEach(() => vi.useRealTimers());

  async function open(page: typeof SubscriptionPage | typeof SalesReportPage) {
    const { element, settle, leave, enter } = await openPage<object>(page);
    return {
      goAndComeBack: () => leave().then(enter),
      text: () => element.textContent!.replace(/\s+/g, ' '),
      cards: () => element.querySelectorAll('app-row-card').length,
      press: async (label: string) => {
        const buttons = [...element.querySelectorAll('button')];
        buttons.find(button => button.textContent!.includes(label))!.click();
        await settle();
      },
      answer: async (reply: unknown) => {
        calls.at(-1)!.reply.next(reply);
        await settle();
      },
    };
  }
  const row = (imeiNo: string, warrantyExpiryDate = '2026-01-05') => ({ imeiNo, warrantyExpiryDate });

  // The form starts with the whole current month. Thirty days after 31 January is 2 March, because
  // February 2026 has 28 days; that day is both start and end.
  it('asks for nothing by itself, then for this month or for one day', async () => {
    const { press } = await open(SubscriptionPage);
    expect(calls).toEqual([]);
    await press('Show devices');
    await press('30 days');
    expect(calls.map(({ body }) => body)).toEqual([
      { fromExpiryDate: '2026-01-01', toExpiryDate: '2026-01-31' },
      { fromExpiryDate: '2026-03-02', toExpiryDate: '2026-03-02' },
    ]);
  });

  it('no longer shows a device that was deleted on another page', async () => {
    const { press, answer, cards, goAndComeBack } = await open(SubscriptionPage);
    await goAndComeBack();
    // Coming back loads nothing as long as no period was asked for.
    expect(calls).toEqual([]);
    await press('Show devices');
    // Each return to the page asks again for the same period. That is why the last, empty answer
    // clears the cards here instead of leaving the old ones.
    for (const left of [[row('1'), row('2')], [row('2')], []]) {
      await answer(left);
      expect(cards()).toBe(left.length);
      await goAndComeBack();
    }
  });

  it('keeps its rows and their period until another answer has rows', async () => {
    const { press, answer, text, cards } = await open(SubscriptionPage);
    await press('Show devices');
    // The entry that is not a row is dropped, which leaves two devices.
    await answer([row('1'), 'odd', row('2')]);
    // Neither an empty list nor a missing answer for the new period replaces the rows of January.
    for (const reply of [[], null]) {
      await press('15 days');
      await answer(reply);
      // The end date and the count are neighbours in the page's text with no space between them:
      // "2026-01-31", then "2 devices".
      expect(text()).toContain('2026-01-01 – 2026-01-312 devices');
      expect(cards()).toBe(2);
    }
    expect(text()).toContain('The data did not load');
    // One toast for two replies: the empty list causes it, the null does not.
    expect(common.presentToast.mock.calls).toEqual([['Nodata found!']]);
    await press('Retry');
    await answer([row('3')]);
    expect(text()).toContain('2026-02-151 devices');
  });

  it('shows the new expiry date of a renewed device, also after the list is loaded for another period', async () => {
    const { press, answer, text } = await open(SubscriptionPage);
    await press('Show devices');
    await answer([row('1')]);
    await press('Renew');
    renewed('2027-01-31');
    // The same device arrives as a new object. The new date belonged to the old object, so the
    // server's date counts again.
    await answer([row('1')]);
    expect(text()).not.toContain('2027-01-31');
    await press('Renew');
    renewed('2027-02-01');
    // This request stays unanswered, so the renewed row is still on the screen.
    await press('15 days');
    expect(text()).toContain('2027-02-01');
    // expiring() calls inject(), which works only in an injection context.
    const list = TestBed.runInInjectionContext(expiring);
    // The row's number comes first. filter(Boolean) removes the columns for which this row has no
    // value.
    expect(exportedDevices(list, [row('1')])[0].filter(Boolean)).toEqual([1, '1', '2026-01-05']);
  });

  it('says that nothing was installed; a device without its number can’t be renewed', async () => {
    const { press, answer, text, cards } = await open(SalesReportPage);
    await press('Show devices');
    await answer([{ PlateNo: 'KHB 1207' }]);
    expect([cards(), text().includes('Renew')]).toEqual([1, false]);
    await press('Show devices');
    // The period is the same as before, so the empty answer replaces the card.
    await answer([]);
    expect([cards(), text().includes('No device was installed in this period')]).toEqual([0, true]);
  });
});
