import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { AjaxService } from '../../services/ajax.service';
import { Dealer } from '../../services/sessions/dealer';
import { openPage } from '../../services/testing/kept-page';
import DelarReportComponent from './delar-report.component';
import { exportedReport, REPORT_KINDS } from './report-kinds';

/** The answer with one device. */
const list = (imeiNo: string) =>
  JSON.stringify([{ ...Object.fromEntries(REPORT_KINDS[0].columns.map(({ field }) => [field, ''])), imeiNo }]);

describe('a dealer’s reports', () => {
  const calls: { url: string; body?: unknown; reply: Subject<unknown> }[] = [];

  async function open() {
    calls.length = 0;
    const call = (url: string, body?: unknown) => {
      calls.push({ url: url.replace(/.*?(?=\/(report|device|global)\/)/, ''), body, reply: new Subject() });
      return calls.at(-1)!.reply;
    };
    const dealer = { company: () => 'a/b', user: () => 'dealer' };
    TestBed.configureTestingModule({
      providers: [
        { provide: AjaxService, useValue: { ajaxGetObject: call, ajaxGetWithBody: call, ajaxPostWithBody: call } },
        { provide: Dealer, useValue: dealer },
      ],
    });
    const { element, settle } = await openPage(DelarReportComponent);
    const press = async (label: string) => {
      [...element.querySelectorAll('button')].find(button => button.textContent!.trim() === label)!.click();
      await settle();
    };
    return {
      heads: () => [...element.querySelectorAll('th')].map(head => head.textContent!.trim()),
      text: () => element.textContent!,
      press,
      run: async (name: string) => {
        await press(name);
        await press('Show report');
        return calls.at(-1)!;
      },
      answer: async (at: number, reply: unknown) => {
        calls[at].reply.next(reply);
        await new Promise(resolve => setTimeout(resolve)); // the answer is read in a task of its own
        await settle();
      },
    };
  }
  beforeEach(() => vi.useFakeTimers({ now: new Date(2026, 0, 1), toFake: ['Date'] }));
  afterEach(() => vi.useRealTimers());

  it('call the server’s own address for each kind of report', async () => {
    const { run } = await open();
    for (const { name } of REPORT_KINDS) await run(name);
    const fromDate = '2025-12-31';
    const toDate = '2025-12-31';
    expect(calls.map(({ url, body }) => [url, body])).toEqual([
      ['/report/noTransForSA/a%2Fb/24', undefined],
      ['/report/yetToTransForSA/a%2Fb', undefined],
      ['/device/installationreport/', { fromDate, toDate, sAId: 'a/b' }],
      ['/global/getExpiryList', { fromExpiryDate: fromDate, toExpiryDate: toDate, companyId: 'a/b', userId: 'dealer' }],
    ]);
  });

  it('show only the report that was run last, in its own columns', async () => {
    const { run, answer, heads, text } = await open();
    await run('No Transmission Report');
    await run('Yet To Transmission Report');
    await answer(0, list('old'));
    expect(text()).not.toContain('old');
    await answer(1, JSON.stringify(list('new')));
    expect(heads()).toHaveLength(8);
    expect(text()).toContain('new');
  });

  it.each([
    ['an empty one', '[]', 'No data available'],
    ['a failed one', null, 'Retry'],
  ])('say so for %s', async (_, reply, words) => {
    const { run, answer, text } = await open();
    await run('No Transmission Report');
    await answer(0, reply);
    expect(text()).toContain(words);
    expect(text()).not.toContain('Excel');
  });

  it('keep their rows where a newer answer fails, and say so', async () => {
    const { run, answer, press, text } = await open();
    await run('No Transmission Report');
    await answer(0, list('old'));
    await press('Show report');
    await answer(1, null);
    expect(text()).toContain('old');
    expect(text()).toContain('Retry');
  });

  it('are exported with numbered rows', () => {
    const { headers, rows } = exportedReport(REPORT_KINDS[2], [{ companyId: 'acme', fax: 'a@b.c' }]);
    expect([headers[0], headers[9]]).toEqual(['S.No', ' Initial Transactions']);
    expect({
      number: rows[0][0],
      company: rows[0][1],
      mail: rows[0].at(-1),
    }).toEqual({
      number: 1,
      company: 'acme',
      mail: 'a@b.c',
    });
  });
});
