/*
 * Checks, with a faked clock, how the open report form behaves when midnight passes: an untouched
 * day moves on, an entered one stays.
 */
import { provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { reportNamed } from '../../domain/reports/reports';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { openPage } from '../../services/testing/kept-page';
import { signIn } from '../../services/testing/sign-in';
import { ReportRun } from '../report-run';
import { RirReportFormComponent } from './rir-report-form.component';

test('a form left open overnight proposes yesterday, and keeps the day that was entered', async () => {
  // Two minutes before midnight on 20 October (months count from 0), so the five minutes below
  // lead into the 21st. setTimeout is not in the list and stays real.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'], now: new Date(2026, 9, 20, 23, 58) });
  TestBed.configureTestingModule({
    providers: [provideHttpClientTesting(), provideIonicAngular(), new FakeFleet().provider, ReportRun],
  });
  const session = signIn();
  const { element, settle, destroy } = await openPage(RirReportFormComponent, { report: reportNamed('Stop report') });
  const [from, to] = element.querySelectorAll<HTMLInputElement>('app-date-time input');
  expect([from.value, to.value]).toEqual(['19 Oct 2026 00:00', '19 Oct 2026 23:59']);
  from.value = '15 Oct 2026 06:00';
  for (const event of ['input', 'blur']) from.dispatchEvent(new Event(event));
  vi.advanceTimersByTime(5 * 60_000);
  await settle();
  // Only the end was still as proposed, so it moves from the 19th to the 20th.
  expect([from.value, to.value]).toEqual(['15 Oct 2026 06:00', '20 Oct 2026 23:59']);
  destroy();
  await session.forget();
  vi.useRealTimers();
});
