/*
 * Checks the report views as a user meets them: a result is put into the shared
 * `companyReportData`, a view is rendered, and its texts and buttons are read from the page.
 * Services that would make a PDF, show a message or look up an address are replaced by spies,
 * whose calls are then compared. Two tests need no page: one checks which addresses can carry a
 * result, the other that the reports and the routes fit together.
 */
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, UrlSegment } from '@angular/router';
import { NEVER, of } from 'rxjs';
import { companyReportData, languageInitializer } from '../../environments/environment';
import { REPORTS } from '../domain/reports/reports';
import { belowScreens } from '../report-mounts';
import { CommonService } from '../services/common.service';
import { AddressLookup } from '../services/vehicle/address-lookup';
import { StopReportComponent } from './place-lists';
import { routes } from './routes';
import { TripSummaryPage } from './trip-summary.page';
import { EmployeeDayOffReportComponent } from './workforce-lists';

/** Opens a view with a result, as the report's form leaves it. */
async function open(view: Type<unknown>, report: string, reportData: unknown) {
  // The result has to be stored before the view is created, because views call `openedReport()` in
  // their field initialisers.
  Object.assign(companyReportData, { report, reportData });
  const fixture = TestBed.createComponent(view);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  return {
    page,
    // A function and not a list, so that a test can read the values again after it has pressed
    // something.
    facts: () => [...page.querySelectorAll('dd')].map(value => value.textContent!.trim()),
    press: async (label: string) => {
      // A missing button throws here, so a test cannot go on as if it had pressed it.
      page.querySelector<HTMLElement>(`[aria-label="${label}"]`)!.click();
      await fixture.whenStable();
    },
  };
}
// The object outlives a test, so the last result would otherwise still be there when the next one
// starts.
afterEach(() => Object.assign(companyReportData, { report: undefined, reportData: undefined }));

test.each([
  ['reports/null/stopReport', 'reports/null'],
  ['tabs/gridview/All/stopReport', 'tabs/gridview/All'],
  ['geofence/vin/V1/stopReport', 'geofence/vin/V1'],
  ['reports/null', undefined],
  ['tabs/alerts/All', undefined],
  ['reports/null/stopReport/more', undefined],
])('at %s a result answers below %s', (address, mount) => {
  const parts = address.split('/').map(part => new UrlSegment(part, {}));
  // Group and route are passed as undefined, so the matcher has to decide by the segments alone.
  // It consumes those before the report's name: of `reports/null/stopReport` it takes
  // `reports/null`. Where nothing matches, `found?.` makes the result undefined, as for an address
  // that goes on after the report.
  const found = belowScreens(parts, undefined!, undefined!);
  expect(found?.consumed.join('/')).toBe(mount);
});

test('every report has its view', async () => {
  const paths = new Set(routes.map(({ path }) => path));
  // Reports without `ask` need no route. Comparing the filtered list with an empty one makes a
  // failure name the reports that lack a view.
  expect(REPORTS.filter(({ key, ask }) => ask && !paths.has(key))).toEqual([]);
  // Calling the loaders also proves that each import resolves.
  const views = await Promise.all(routes.map(({ loadComponent }) => loadComponent!()));
  expect(views.every(Boolean)).toBe(true);
});

test('trips tell durations as people read them, also in their PDF, and the rows stay as they were sent', async () => {
  const pdf = vi.spyOn(TestBed.inject(CommonService), 'downloadPdfReports').mockResolvedValue();
  const row = { plateNo: 'KHB 1207', odometer: '12.5', runningDuration: '0:05:30:00', idleDuration: '0:00:00:00' };
  const { page, facts, press } = await open(TripSummaryPage, 'Engine Hours summary report', [row]);
  expect(page.querySelector('h1')!.textContent).toBe('Engine Hours summary report');
  // The last three facts are odometer, running and idle time. The pattern fixes the numbers 05 and
  // 30 but leaves the wording of the units open; a duration of zero shows as `--`.
  expect(facts().slice(-3)).toEqual(['12.5', expect.stringMatching(/^05\D+ 30\D+$/), '--']);
  await press('PDF');
  // The second argument holds one list of cells per row. The four fields that the row lacks become
  // empty texts, so later cells stay under their headings.
  expect(pdf.mock.calls[0][1]).toEqual([['KHB 1207', '', '', '', '', '12.5', '05h 30m', '--']]);
  // Formatting must not write into the row that was sent.
  expect(row.runningDuration).toBe('0:05:30:00');
});

test('if there are no trips, one message says so', async () => {
  const alert = vi.spyOn(TestBed.inject(CommonService), 'presentAlert').mockResolvedValue();
  await open(TripSummaryPage, 'Trip summary report', []);
  expect(alert.mock.calls).toEqual([['OOPs', 'There is no report']]);
});

test('a position has buttons for its address and for the map, a street has neither', async () => {
  // `of` answers at once, so the address is already on the page when `press` returns.
  const lookup = vi.spyOn(TestBed.inject(AddressLookup), 'at').mockReturnValue(of('King Fahd Rd'));
  const rows = [{ endLocation: '24.7,46.6' }, { endLocation: 'Olaya St, 12' }];
  const { page, facts, press } = await open(StopReportComponent, 'Stop report', rows);
  // One button of each kind for two rows: both belong to the position, since `Olaya St, 12` is no
  // pair of coordinates despite its comma.
  expect([page.querySelectorAll('.whole').length, page.querySelectorAll('.find').length]).toEqual([1, 1]);
  await press('Find the address');
  expect(lookup).toHaveBeenCalledWith(24.7, 46.6);
  // Once the address is known, the button that asks for it goes away.
  expect([facts()[3], page.querySelectorAll('.find').length]).toEqual(['King Fahd Rd', 0]);
});

test('the addresses of both ends of a trip can be asked for at once', async () => {
  // `NEVER` keeps both lookups waiting, so the second round of clicks meets requests that are
  // still open.
  const lookup = vi.spyOn(TestBed.inject(AddressLookup), 'at').mockReturnValue(NEVER);
  const row = { startAddress: '24.7,46.6', stopAddress: '24.8,46.7' };
  const { page } = await open(TripSummaryPage, 'Trip summary report', [row]);
  const finds = [...page.querySelectorAll<HTMLElement>('.find')];
  // Each button is clicked twice, yet two calls are expected in all: one end may not block the
  // other, and an open request is not sent again.
  [...finds, ...finds].forEach(find => find.click());
  expect(lookup.mock.calls).toEqual([
    [24.7, 46.6],
    [24.8, 46.7],
  ]);
});

test('people are named in the language of the page, one without an Arabic name in English', async () => {
  // `@,@` stands between the English and the Arabic name. `Andrew` has no second part and so stays
  // the same in both directions.
  const rows = [{ EmployeeName: 'Ahmed@,@أحمد' }, { EmployeeName: 'Andrew' }];
  const { page } = await open(EmployeeDayOffReportComponent, 'Employee day off report', rows);
  const names = () => [...page.querySelectorAll('app-plate')].map(plate => plate.textContent!.trim());
  expect(names()).toEqual(['Ahmed', 'Andrew']);
  // The direction changes while the page is open, and the names follow a little later, hence the
  // wait.
  languageInitializer.directory = 'rtl';
  await vi.waitFor(() => expect(names()).toEqual(['أحمد', 'Andrew']));
  languageInitializer.directory = 'ltr';
});

test.each([
  ['without a result', 'stopReport', undefined],
  ["with another report's", 'acreport', [{ plateNo: 'KHB 1207' }]],
])('a view that is opened %s leads back to the reports', async (_, path, rows) => {
  // The route's path tells which report the view stands for. In the second case it is `acreport`
  // while the stored result is a stop report, so the rows are there but must not be shown.
  const route = { snapshot: { routeConfig: { path } } };
  // Providers have to be set before the first component or service is created, thus before `open`.
  TestBed.configureTestingModule({ providers: [{ provide: ActivatedRoute, useValue: route }] });
  const { page } = await open(StopReportComponent, 'Stop report', rows);
  expect(page.querySelector('app-blank')!.textContent).toContain('Choose a report and run it again');
  expect(page.querySelector('[aria-label=PDF], app-report-cards')).toBeNull();
});
