/*
 * Checks the widgets of a vehicle's grid through what they render, plus one plain colour function.
 * The component tests share a path: create the widget, set its input, wait until it is stable so
 * that its request has gone out, answer that request through `HttpTestingController`, wait again
 * and read the DOM. Both waits matter: `expectOne` throws if no request is open yet, and the page
 * shows the reply only after change detection.
 */
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { signIn } from '../../services/testing/sign-in';
import { vehicle } from '../../services/testing/vehicle';
import { getColor, ScheduleMaintenanceComponent } from './schedule-maintenance.component';
import { TemperatureGridViewComponent } from './temperature-grid-view.component';
import { TempratureRangeComponent } from './temprature-range.component';
import WeekOdometerComponent from './week-odometer.component';

// Below 0 is red, 0 to 299 orange and above 300 green. Exactly 300 falls between the two ranges
// and gets black, as does NaN, for which every comparison is false.
test('a maintenance that comes near changes its colour', () => {
  const hours = [-5, 0, 299, 300, 301, NaN];
  expect(hours.map(getColor)).toEqual(['red', 'orange', 'orange', 'black', 'green', 'black']);
});

// The hours may arrive as text or as a number, and both must give the same words. The sign is
// dropped: -36 reads "36 h" under the overdue label.
test.each(['-36', -36])('what is overdue is called so: %o', async timeToNextMaintenance => {
  TestBed.configureTestingModule({ providers: [provideHttpClientTesting()] });
  const fixture = TestBed.createComponent(ScheduleMaintenanceComponent);
  fixture.componentRef.setInput('scheduleMaintenance', 'A');
  await fixture.whenStable();
  const call = TestBed.inject(HttpTestingController).expectOne(({ url }) => url.includes('Schedulemaintenance'));
  call.flush([{ timeToNextMaintenance }]);
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent.replace(/\s+/g, ' ')).toContain('Overdue maintenance36 h');
});

test('doors and power failures run from the oldest day to today, as the kilometres do', async () => {
  TestBed.configureTestingModule({ providers: [provideHttpClientTesting()] });
  const fixture = TestBed.createComponent(TemperatureGridViewComponent);
  fixture.componentRef.setInput('gridView', 'A');
  await fixture.whenStable();
  // The reply lists the newest day first, 20 to 18, while the titles are expected from 18 to 20,
  // so the widget has to turn the order round.
  const days = [20, 19, 18].map(day => ({ date: `2026-10-${day}`, count: day }));
  TestBed.inject(HttpTestingController)
    .expectOne(({ url }) => url.includes('dooropendata'))
    .flush(days);
  await fixture.whenStable();
  const told = [...fixture.nativeElement.querySelectorAll('li')].map((day: HTMLElement) => day.title);
  expect(told).toEqual(['2026-10-18: 18', '2026-10-19: 19', '2026-10-20: 20']);
});

// Each inner array is one list of arguments, hence the double brackets: `[[]]` passes an empty
// array as the reply.
test.each([[[]], [{}], ['']])('without temperatures the chart says so: %j', async reply => {
  TestBed.configureTestingModule({ imports: [TempratureRangeComponent], providers: [provideHttpClientTesting()] });
  await TestBed.compileComponents();
  const fixture = TestBed.createComponent(TempratureRangeComponent);
  fixture.componentRef.setInput('gridView', 'A');
  await fixture.whenStable();
  TestBed.inject(HttpTestingController)
    .expectOne(({ url }) => url.endsWith('/chartSummary/temperature'))
    .flush(reply);
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toContain('No data available');
});

test('the week is asked for again every two minutes, and a loader shows its last three days', async () => {
  // Only the interval functions are faked, so promises and `setTimeout` still run and `whenStable`
  // can settle. This has to come before the component is created, or its interval would run on the
  // real clock.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const fleet = new FakeFleet();
  fleet.hold([vehicle('A&B', { icon: 'LOADER' })]);
  TestBed.configureTestingModule({
    providers: [provideHttpClientTesting(), provideIonicAngular(), fleet.provider],
  });
  const http = TestBed.inject(HttpTestingController);
  const session = signIn();
  const fixture = TestBed.createComponent(WeekOdometerComponent);
  fixture.componentRef.setInput('gridView', 'A&B');
  await fixture.whenStable();
  // Four days are sent, newest first and with distances as text. The last three make 18.5 + 19.5 +
  // 20.5 = 58.5; with the 17.5 of the oldest day the sum would be 76.
  const days = [20, 19, 18, 17].map(day => ({ date: `2026-10-${day}`, odometer: `${day}.5` }));
  http.expectOne(({ url }) => url.endsWith('/device/new/odometerdetails?vin=A%26B')).flush({ odometer: days });
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  expect([...page.querySelectorAll('app-columns b')].map(value => value.textContent)).toEqual(['18.5', '19.5', '20.5']);
  expect(page.querySelector('p')!.textContent).toContain('58.5');

  // The first request is already matched, so `expectOne` finds just the one that the interval
  // sends after 120,000 ms. It fails with status 500, and the three columns must stay.
  vi.advanceTimersByTime(120_000);
  await fixture.whenStable();
  http.expectOne(({ url }) => url.includes('odometerdetails')).flush(null, { status: 500, statusText: 'Error' });
  await fixture.whenStable();
  expect(page.querySelectorAll('app-columns b')).toHaveLength(3);

  // Two more periods pass after the widget is destroyed. A request now would mean that its
  // interval outlives it.
  fixture.destroy();
  vi.advanceTimersByTime(240_000);
  http.expectNone(({ url }) => url.includes('odometerdetails'));
  vi.useRealTimers();
  await session.forget();
});

// The same two days as text with dashes and a time, as text with slashes, and as milliseconds.
// Midnight of the 20th at +03:00 is 21:00 UTC on the 19th, so reading the milliseconds in UTC
// would put Tuesday's distance under Monday.
test.each([
  [['2026-10-20 00:00:00', '2026-10-19 00:00:00']],
  [['2026/10/20', '2026/10/19']],
  [[Date.parse('2026-10-20T00:00+03:00'), Date.parse('2026-10-19T00:00+03:00')]],
])('each distance stands under its day, however the server writes it: %j', async dates => {
  // The zone is fixed to UTC+3, so that the weekdays don't depend on the machine that runs the
  // test.
  vi.stubEnv('TZ', 'Asia/Riyadh');
  const providers = [provideHttpClientTesting(), provideIonicAngular(), new FakeFleet().provider];
  TestBed.configureTestingModule({ providers });
  const fixture = TestBed.createComponent(WeekOdometerComponent);
  fixture.componentRef.setInput('gridView', 'A');
  await fixture.whenStable();
  TestBed.inject(HttpTestingController)
    .expectOne(({ url }) => url.includes('odometerdetails'))
    .flush({ odometer: dates.map(date => ({ date, odometer: 1 })) });
  await fixture.whenStable();
  const told = [...fixture.nativeElement.querySelectorAll('app-columns span')] as HTMLElement[];
  expect(told.map(name => name.textContent)).toEqual(['Mon', 'Tue']);
  vi.unstubAllEnvs();
});
