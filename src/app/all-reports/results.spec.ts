/*
 * Mounts finished report views in TestBed and checks what they show and what they hand to the PDF
 * export. Every test goes through open(), which puts the result into the shared companyReportData
 * before it creates the view, and puts a spy in place of the export. The helpers that it returns
 * read the screen and the arguments of the latest export. A result stays in the shared object
 * until the next open() overwrites it.
 */
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { companyReportData } from '../../environments/environment';
import { CommonService } from '../services/common.service';
import { AlertReportComponent } from './alert-report';
import { CommonReportComponent } from './common-report';
import { DriverBehaviourComponent } from './driver-behaviour/driver-behaviour.component';
import { OverallSummaryPage } from './overall-summary.page';
import { RecurrenceComponent } from './recurrence.component';
import { TempraturePage } from './temprature.page';

/** Opens a view with a result, as the report's form leaves it. */
async function open(view: Type<unknown>, reportData: unknown) {
  // Has to come before createComponent, as no input carries the result into the view.
  companyReportData.reportData = reportData;
  const pdf = vi.spyOn(TestBed.inject(CommonService), 'downloadPdfReports').mockResolvedValue();
  const fixture = TestBed.createComponent(view);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  return {
    page,
    text: () => page.textContent,
    settle: () => fixture.whenStable(),
    /** Exports the result, and returns the heads, rows and file name that the PDF was given. */
    toPdf: () => {
      page.querySelector<HTMLElement>('[aria-label=PDF]')!.click();
      // A second open() within one test gets the same spy back and its calls add up, so only the
      // last call belongs to the click above.
      return pdf.mock.calls.at(-1)!;
    },
  };
}

const day = (plateNo: string) => ({
  plateNo,
  stopDuration: '0:05:00:00',
  idleDuration: '0:01:00:00',
  odometer: '412.6',
});

test('the overall summary is about the first vehicle, its PDF about all', async () => {
  const { text, toPdf } = await open(OverallSummaryPage, [day('KHB 1207'), day('RSD 4821')]);
  expect(text()).toContain('1207');
  expect(text()).not.toContain('4821');
  const [heads, rows, name] = toPdf();
  // Of the ten headings, slice(5) leaves the last five. Both rows reach the PDF although the
  // screen has only the first.
  expect(heads.slice(5)).toEqual(['Max Speed', 'Odometer', 'Running', 'Stop', 'Towed']);
  expect([heads.length, rows.length, name]).toEqual([10, 2, 'Over all summary']);
});

test('a summary that came as one record shows its own states', async () => {
  const summary = [{ status: 'Stop', duration: '0:05:00:00' }];
  const { page, text, toPdf } = await open(OverallSummaryPage, { summary, odometer: 77 });
  expect(page.querySelectorAll('app-state-times li')).toHaveLength(1);
  expect(text()).toContain('77');
  expect(toPdf().slice(0, 2)).toEqual([['Status', 'Duration'], [['Stop', '0:05:00:00']]]);
});

// In the first case Summary is open although it stands second, and it is the only tab with rows.
// In the second case no tab has rows, and the first one is open. The labels keep the order of the
// object's keys.
test.each([
  [{ X: [], Summary: [day('A')], Y: [] }, 'Summary'],
  [{ Overview: [], Y: [] }, 'Overview'],
])('of the tabs of %j, %s is open', async (tabs, chosen) => {
  const { page } = await open(CommonReportComponent, tabs);
  const labels = [...page.querySelectorAll('app-segment label')];
  expect(labels.map(label => label.textContent!.trim())).toEqual(Object.keys(tabs));
  expect(page.querySelector('label:has(:checked)')!.textContent).toContain(chosen);
});

test("scores are whole numbers, and the server's rows stay as they are", async () => {
  // Must run before open(), whose inject() call creates the testing module. TestBed refuses to be
  // configured after that.
  await TestBed.configureTestingModule({ imports: [DriverBehaviourComponent] }).compileComponents();
  const rows = [{ plateNo: 'A', overAllScore: 71.6 }];
  const { text, toPdf } = await open(DriverBehaviourComponent, rows);
  expect(text()).toContain('71');
  // The fraction is cut off, not rounded: 71.6 becomes 71, where rounding would give 72.
  expect(toPdf()[1]).toEqual([expect.arrayContaining([71])]);
  // This is the same object that the view was given, so a view that changed its rows in place
  // would fail here.
  expect(rows[0].overAllScore).toBe(71.6);
});

test('the PDF leaves out readings without a sensor', async () => {
  const sensor = { name: 'Box', min: -20, max: 5 };
  const rows = [
    { PlateNo: 'A', TimeStamp: 't' },
    { PlateNo: 'B', TimeStamp: 't', TEMPERATURESENSOR1: sensor },
  ];
  const { toPdf } = await open(TempraturePage, rows);
  // Row A has no TEMPERATURESENSOR1 and is dropped. The sensor of B has no value, so its cell ends
  // right after "Value:".
  expect(toPdf().slice(0, 2)).toEqual([
    ['Plate No', 'Timestamp', 'Temperature Sensor 1'],
    [['B', 't', 'Name:Box, Min:-20, Max:5, Value:']],
  ]);
  // With only row A left there is nothing to export, and the headings are gone as well as the
  // rows.
  expect((await open(TempraturePage, rows.slice(0, 1))).toPdf().slice(0, 2)).toEqual([[], []]);
});

test('alerts are searched, and all of them are in the PDF, newest first', async () => {
  const alert = (plateNo: string, hour: string, description: string) =>
    ({ plateNo, alertTypes: 'ENGINESTATUS', description, timeStamp: `2026-10-19 ${hour}:00:00` }) as const;
  const { page, text, settle, toPdf } = await open(AlertReportComponent, [
    alert('KHB 1207', '07', 'Engine on'),
    alert('RSD 4821', '09', 'Engine off'),
  ]);
  const search = page.querySelector('input')!;
  // The capitals differ from "Engine on" in the data, so this also checks that the search ignores
  // case.
  search.value = 'Engine ON';
  // Setting the value from a script raises no event, so the view would not hear of the search
  // without this.
  search.dispatchEvent(new Event('input'));
  await settle();
  expect([text()!.includes('1207'), text()!.includes('4821')]).toEqual([true, false]);
  // The search is still in force, yet both alerts are exported. They went in as 07 and 09 o'clock
  // and come out with 09 first.
  expect(toPdf()[1].map(row => Object.values(row)[0])).toEqual(['RSD 4821', 'KHB 1207']);
});

test('a newer answer replaces the schedules on the screen', async () => {
  // The list of plates ends with a comma, which must not yield a third, empty plate.
  companyReportData.recurrenceData = [{ type: 'Speed Report', plateNoCon: 'KHB 1207,RSD 4821,' }];
  const { page, text, settle } = await open(RecurrenceComponent, undefined);
  expect([text()!.includes('Speed report'), page.querySelectorAll('app-plate').length]).toEqual([true, 2]);
  // Nothing but the shared object changes here, so the view that is already open has to notice the
  // new answer by itself.
  companyReportData.recurrenceData = [];
  await settle();
  expect(page.querySelectorAll('article')).toHaveLength(0);
});
