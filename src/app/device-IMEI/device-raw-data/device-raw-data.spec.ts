import { TestBed } from '@angular/core/testing';
import { NEVER, of } from 'rxjs';
import { AjaxService } from '../../services/ajax.service';
import { ExportExcelService } from '../../services/export/export-excel.service';
import { FakeCommon } from '../../services/testing/fake-common';
import { openPage } from '../../services/testing/kept-page';
import DeviceRawDataPage from './device-raw-data.page';
import { framesOf, rawDataRequest, rawDataTimes } from './raw-data';

const NOW = new Date(2024, 2, 7, 14, 5, 9);

test('the period "today" ends at the present time, "yesterday" at midnight', () => {
  expect(rawDataRequest('1', rawDataTimes('today', NOW))).toEqual({
    imei: '1',
    fromDate: '2024-03-07 00:00:00',
    toDate: '2024-03-07 14:05:09',
  });
  expect(rawDataRequest('1', { ...rawDataTimes('yesterday', NOW), timeFrom: '08:30' })).toEqual({
    imei: '1',
    fromDate: '2024-03-06 08:30:00',
    toDate: '2024-03-06 23:59:59',
  });
});

test.each([
  [['anything', [{ rawdata: 'a' }]], [{ rawdata: 'a' }]],
  [{ status: 'ok', rows: [null] }, [null]],
  [['anything'], []],
  ['', []],
  [null, null],
  [{ status: 500, message: 'No such table' }, null],
])('of %j the frames are %j', (reply, frames) => expect(framesOf(reply)).toEqual(frames));

test('after midnight, the chosen day is called "yesterday"', async () => {
  vi.useFakeTimers({ now: NOW, toFake: ['Date'] });
  const ajax = { ajaxGetWithString: () => NEVER };
  TestBed.configureTestingModule({
    providers: [new FakeCommon().provider, { provide: AjaxService, useValue: ajax }],
  });
  const { element, enter, leave } = await openPage(DeviceRawDataPage);
  const chosen = () => element.querySelector('[aria-pressed=true]')?.textContent?.trim();
  expect(chosen()).toBe('today');
  await leave();
  vi.setSystemTime(new Date(2024, 2, 8, 0, 1));
  await enter();
  expect(chosen()).toBe('yesterday');
  vi.useRealTimers();
});

test('whoever comes back finds "today" until now, but keeps an end of their own', async () => {
  vi.useFakeTimers({ now: NOW, toFake: ['Date'] });
  const ajax = { ajaxGetWithString: () => NEVER };
  TestBed.configureTestingModule({
    providers: [new FakeCommon().provider, { provide: AjaxService, useValue: ajax }],
  });
  const { element, enter, leave, settle } = await openPage(DeviceRawDataPage);
  const end = () => element.querySelector<HTMLInputElement>('[name=timeTo]')!;
  const backAt = async (hour: number) => {
    await leave();
    vi.setSystemTime(new Date(2024, 2, 7, hour));
    await enter();
    return end().value;
  };
  expect([await backAt(15), await backAt(16)]).toEqual(['15:00', '16:00']);
  end().value = '12:30';
  end().dispatchEvent(new Event('input'));
  await settle();
  expect(await backAt(17)).toBe('12:30');
  vi.useRealTimers();
});

test('the sheet names the device whose frames are shown, whichever is chosen by now', async () => {
  const common = new FakeCommon();
  const ajaxPostWithBody = vi.fn(() => of<unknown>([0, [{ eventTimeStamp: 'T1', rawdata: 'a' }, {}]]));
  const exportExcel = vi.fn();
  const ajaxGetWithString = () => of('["111","222"]');
  TestBed.configureTestingModule({
    providers: [
      common.provider,
      { provide: AjaxService, useValue: { ajaxGetWithString, ajaxPostWithBody } },
      { provide: ExportExcelService, useValue: { exportExcel } },
    ],
  });
  const { element, settle } = await openPage(DeviceRawDataPage);
  const told = () => common.presentToast.mock.lastCall?.[0];
  const show = async () => {
    element.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
    await new Promise(done => setTimeout(done));
    await settle();
  };
  const choose = async (place: number) => {
    const select = element.querySelector('select')!;
    select.selectedIndex = place;
    select.dispatchEvent(new Event('change'));
    await settle();
  };
  const sheet = () => element.querySelector<HTMLElement>('section .bar button')!.click();

  sheet();
  expect(told()).toBe('No data Available!');
  await show();
  expect([told(), ajaxPostWithBody.mock.calls.length]).toEqual(['Please select the IMEI properly', 0]);
  await choose(1);
  await show();
  await choose(2);
  sheet();
  expect(exportExcel).toHaveBeenCalledWith({
    title: 'IMEI NO: 111',
    headers: ['Time Stamps', 'Raw-Data'],
    data: [
      ['T1', 'a'],
      [undefined, undefined],
    ],
  });
  ajaxPostWithBody.mockReturnValue(of([0, []]));
  await show();
  expect(told()).toBe('No data Availabe for this device');
  ajaxPostWithBody.mockReturnValue(of(null));
  await show();
  expect([element.querySelector('[role=alert]')?.textContent, common.isLoading]).toEqual([
    expect.stringContaining('The data did not load'),
    false,
  ]);
  ajaxPostWithBody.mockReturnValue(NEVER);
  await show();
  expect(common.isLoading).toBe(true);
});
