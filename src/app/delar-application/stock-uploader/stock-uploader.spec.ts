/*
 * Tests the conversion and checks of a stock sheet directly, and then the upload through the real
 * page. For the page, a fake `Worker` lets each test decide when a file's reading ends, and a mock
 * takes the place of the server request. The helper `page` opens the page and returns `choose` and
 * `upload`, which act as the user would; `upload` resolves to the message that the user gets. A
 * chosen file stays in reading until the test calls its entry in `read`.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import type { StockUploadVerdict } from '../../interfaces/dealer-stock';
import { AjaxService } from '../../services/ajax.service';
import type { SheetRow } from '../../services/export/read-sheet';
import { FakeCommon } from '../../services/testing/fake-common';
import { openPage } from '../../services/testing/kept-page';
import { issuesOf, stockFlaw, stockRows } from './stock-sheet';
import StockUploaderPage from './stock-uploader.page';

/**
 * A complete row as Excel may deliver it: the IMEI is a number below the limit of 1e15, so it
 * passes, and the SIM number is a text.
 */
const device: SheetRow = {
  IMEI_NO: 866000000000017,
  SIM_NO: '89966',
  PROVIDER: 'STC',
  MANUFACTURE: 'M2',
  MODEL: 303,
};

const sheet = (...rows: SheetRow[]) => ({ name: 'Sheet1', rows });

test('a sheet is sent with texts, except for the model', () => {
  const texts = { IMEI_NO: '866000000000017', SIM_NO2: 'undefined', PROVIDER2: 'undefined', DEALER_ID: 'undefined' };
  // `MODEL` stays the number 303, as it is not among the text columns. The date becomes Excel's
  // count of days: 2026-01-01 is 46023, and 292 days later it is 46315.
  expect(stockRows(sheet({ ...device, SINCE: new Date('2026-10-20') }))).toEqual([
    { ...device, ...texts, SINCE: 46315 },
  ]);
});

test('a long number is sent without blanks and in Latin digits', () => {
  const [row] = stockRows(
    sheet({ ...device, IMEI_NO: '٨٦٦٠٠٠٠٠٠٠٠٠٠١٧ ', SIM_NO: '899 66', PROVIDER: 'Saudi Telecom' }),
  );
  // Blanks go only from the columns for long numbers; the provider keeps the one in its name.
  expect(row).toMatchObject({ IMEI_NO: '866000000000017', SIM_NO: '89966', PROVIDER: 'Saudi Telecom' });
});

test('one device that lacks something, or whose number Excel has changed, refuses the whole sheet', () => {
  const { PROVIDER: _, ...part } = device;
  const long = '8996601234567890123';
  expect(stockFlaw(sheet(device, part))).toEqual({ where: '866000000000017: PROVIDER' });
  // `Number(long)` is about 9e18, far above the limit of 1e15. The same digits as a text pass
  // below, because only numbers can have been cut.
  expect(stockFlaw(sheet(device, { ...device, SIM_NO: Number(long) }))).toMatchObject({
    what: expect.stringMatching(/^Excel keeps only 15 digits/),
    where: '866000000000017: SIM_NO',
  });
  expect(stockFlaw(sheet({ ...device, SIM_NO: long }))).toBeUndefined();
  for (const SIM_NO of [12.5, new Date('2026-10-20')])
    expect(stockFlaw(sheet(device, { ...device, SIM_NO }))).toMatchObject({
      what: expect.stringContaining('a date or a fraction'),
      where: '866000000000017: SIM_NO',
    });
});

test('every device that was not stored is listed as an issue', () => {
  const verdicts: StockUploadVerdict[] = [
    { '1': 'Device Persisted' },
    { '2': 'known' },
    { '3': 'Device Persisted', '4': 'Device Persisted' },
  ];
  expect(issuesOf(verdicts)).toEqual([
    { imei: '2', issue: 'known' },
    { imei: '3, 4', issue: 'Device Persisted, Device Persisted' },
  ]);
});

describe('the upload', () => {
  /** For each file name, the function that ends the reading of this file. */
  const read: Record<string, (rows: SheetRow[], missing?: string) => void> = {};
  // Replaces only the request, so `StockUploadApi` runs as it is, with its reading of the reply.
  const send = vi.fn();
  let common: FakeCommon;

  beforeEach(() => {
    common = new FakeCommon();
    send.mockReset();
    // Has to be in place before a file is chosen. `postMessage` answers nothing by itself; it only
    // stores a function that later delivers the rows and the name of what is missing.
    vi.stubGlobal(
      'Worker',
      class {
        onmessage?: (event: object) => void;
        terminate() {}
        postMessage({ file }: { file: File }) {
          read[file.name] = (rows, missing) => {
            this.onmessage?.({ data: { rows } });
            this.onmessage?.({ data: { missing } });
          };
        }
      },
    );
    TestBed.configureTestingModule({
      providers: [common.provider, { provide: AjaxService, useValue: { ajaxPostWithBody: send } }],
    });
  });
  // The stub is global, and would otherwise stay for tests that run later.
  afterEach(() => vi.unstubAllGlobals());

  async function page() {
    const { element, screen, settle } = await openPage(StockUploaderPage);
    return {
      element,
      settle,
      // Not awaited: the promise stays open until the test ends the reading. The brackets reach a
      // protected method.
      choose: (name: string) => void screen['onFileChange']([new File([], name)]),
      upload: async () => {
        // Forgets earlier messages, such as the one from choosing a wrong file. Otherwise the wait
        // below would end at once, and an old text could be returned.
        common.presentToast.mockClear();
        [...element.querySelectorAll('button')].find(({ textContent }) => textContent!.includes('Upload'))!.click();
        await vi.waitFor(() => expect(common.presentToast).toHaveBeenCalled());
        await settle();
        return common.presentToast.mock.lastCall![0];
      },
    };
  }

  it('sends the file chosen last, whichever is read first', async () => {
    const { choose, upload, element } = await page();
    choose('a.xlsx');
    choose('b.xlsx');
    expect(await upload()).toBe('The sheet is still being read.');
    read['b.xlsx']([device]);
    // The file chosen first is read last and has another IMEI, so its rows would show up in what
    // is sent.
    read['a.xlsx']([{ ...device, IMEI_NO: '1' }]);
    await vi.waitFor(() => expect(element.textContent).toContain('1 row'));
    // One verdict with one issue leaves no stored device, hence "Refused devices" and not
    // "uploaded".
    send.mockReturnValue(of([{ '866000000000017': 'IMEI number already exists' }]));
    expect(await upload()).toBe('Refused devices');
    expect(send.mock.lastCall![1]).toEqual([expect.objectContaining({ IMEI_NO: '866000000000017' })]);
    expect(element.textContent).toContain('IMEI number already exists');
  });

  it('says why nothing was uploaded', async () => {
    const { choose, upload, settle, element } = await page();
    choose('a.xlsx');
    read['a.xlsx']([device]);
    await settle();
    // Only `undefined` stands for an ended session; `null` is a reply without verdicts and becomes
    // "away".
    send.mockReturnValue(of(null));
    expect(await upload()).toBe('please contact support team');
    // The rows of a.xlsx are still held at this point, so the message must come from the file's
    // fault and not from a lack of rows.
    choose('a.csv');
    expect(await upload()).toBe('please insert valid excel file (.xlsx)');
    choose('b.xlsx');
    read['b.xlsx']([], 'sheet');
    await settle();
    expect(await upload()).toMatch('check your excell file');
    expect(element.textContent).toContain('Missing sheet: Sheet1');
    // The one request is that with the reply `null`; the other two attempts ended before anything
    // was sent.
    expect(send).toHaveBeenCalledOnce();
  });
});
