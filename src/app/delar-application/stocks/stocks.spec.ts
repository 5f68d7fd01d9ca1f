/*
 * Runs the stock page against a fake server whose lists are answered by hand, while transfers are
 * answered at once. The helpers of page() tick, press and search in the rendered page, and each
 * waits until it has settled. What the page did is then read from the table, the recorded
 * transfers, the inputs of the dialog and the toasts.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, of, Subject } from 'rxjs';
import type { DealerDeviceRecord } from '../../interfaces/dealer';
import { AjaxService } from '../../services/ajax.service';
import { Dialogs } from '../../services/dialogs';
import { stored } from '../../services/stored';
import { FakeCommon } from '../../services/testing/fake-common';
import { openPage } from '../../services/testing/kept-page';
import StocksPage from './stocks.page';

/**
 * Each device is held by '34' and came from '21', so taking it back must send it from '34' to
 * '21'.
 */
const device = (imei: string): DealerDeviceRecord => ({
  imei,
  simno: '',
  manufacture: '',
  modal: '',
  currentAgency: '34',
  previousAgency: '21',
});
const [A, B, C] = ['8661', '8662', '8663'].map(device);

describe('the stock', () => {
  // One subject for each list that was requested, in order. A test decides when it answers.
  let lists: Subject<DealerDeviceRecord[]>[];
  let moves: { imeiNo: string[] }[];
  let common: FakeCommon;
  // Resolves without a choice, as if the user had closed the dialog.
  const open = vi.fn(async (_load: unknown, _inputs: { value2: string[] }) => undefined);

  beforeEach(() => {
    lists = [];
    moves = [];
    common = new FakeCommon();
    open.mockClear();
    const ajax = {
      // The dealers' names never arrive; these tests do without them.
      ajaxGet: () => NEVER,
      // push() returns the new length, so the first request gets lists[0], the second lists[1].
      ajaxPostWithBody: () => lists[lists.push(new Subject()) - 1],
      ajaxPostMethod: (_: string, move: { imeiNo: string[] }) => {
        moves.push(move);
        // The server refuses C and accepts the others.
        return of({ message: move.imeiNo[0] === C.imei ? 'Error' : 'updated' });
      },
    };
    TestBed.configureTestingModule({
      providers: [common.provider, { provide: AjaxService, useValue: ajax }, { provide: Dialogs, useValue: { open } }],
    });
    // Has to be stored before the page opens, which shows this list first.
    stored('dealerLoginData').set({ assets: { Stocks: [A] } as never });
  });

  async function page() {
    const page = await openPage(StocksPage);
    const { element, settle } = page;
    // The IMEI is in the second cell, after the one with the tick box.
    const shown = () => [...element.querySelectorAll('tbody tr td:nth-child(2)')].map(cell => cell.textContent!.trim());
    return {
      ...page,
      shown,
      arrive: (...devices: DealerDeviceRecord[]) => {
        // Answers the newest request; earlier ones stay as they are.
        lists.at(-1)!.next(devices);
        return settle();
      },
      tick: async (imei: string) => {
        // Boxes and numbers are in the same row order, so the device must be in view to be ticked.
        element.querySelectorAll<HTMLElement>('tbody input')[shown().indexOf(imei)].click();
        await settle();
      },
      press: async (name: string) => {
        const named = ({ textContent }: Element) => textContent!.trim().startsWith(name);
        [...element.querySelectorAll<HTMLElement>('button, .tabs label')].find(named)!.click();
        await settle();
      },
      search: async (text: string) => {
        const field = element.querySelector<HTMLInputElement>('input[type=search]')!;
        field.value = text;
        // Setting the value from code fires no event, so the page would not notice the text.
        field.dispatchEvent(new Event('input'));
        await settle();
      },
    };
  }

  it('shows the login’s list until the server’s own has loaded, but not for "Revoke"', async () => {
    const { shown, arrive, press } = await page();
    expect(shown()).toEqual([A.imei]);
    await arrive(B, C);
    expect(shown()).toEqual([B.imei, C.imei]);
    await press('Revoke');
    expect(shown()).not.toContain(A.imei);
  });

  it('hands over all ticked devices, also those that a search does not find, but none that has left the stock', async () => {
    const { arrive, tick, press, search, shown, enter, leave } = await page();
    await arrive(A, B, C);
    await tick(A.imei);
    await search('8662');
    await tick(B.imei);
    expect(shown(), 'the ticked one stays in view, above what is found').toEqual([A.imei, B.imei]);
    await press('Hand over');
    expect(open.mock.lastCall![1].value2).toEqual([A.imei, B.imei]);

    // The hand-over made the page read its list again. B is missing from this answer, as if it had
    // been given away.
    await arrive(A, C);
    await search('');
    await tick(C.imei);
    await leave();
    await enter(); // coming back to the page clears the choice
    await tick(A.imei);
    await press('Hand over');
    // Without C, although it was ticked before the page was left.
    expect(open.mock.lastCall![1].value2).toEqual([A.imei]);
  });

  it('takes devices back one by one, and says once what came of it', async () => {
    const { arrive, tick, press } = await page();
    await press('Revoke');
    // B's holder comes as a number here, yet its transfer below must name '34' as text.
    await arrive(A, { ...B, currentAgency: 34 as never }, C);
    for (const { imei } of [A, B, C]) await tick(imei);
    common.ask.mockResolvedValue('Cancel');
    await press('Take back');
    expect(moves).toEqual([]);
    common.ask.mockResolvedValue('Confirm');
    await press('Take back');
    await vi.waitFor(() => expect(common.presentToast).toHaveBeenCalledTimes(2));
    expect(moves).toEqual([A, B, C].map(({ imei }) => ({ fromDelar: '34', toDelar: '21', imeiNo: [imei] })));
    // A and B succeed and C is refused: one toast for each outcome, not for each device.
    expect(common.presentToast.mock.calls).toEqual([['Updated Successfully'], ['Reassign error']]);
  });
});
