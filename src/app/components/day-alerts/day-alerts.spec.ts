/*
 * Runs the alert list against a fake fleet and a fake server, to check how alerts from the live
 * stream and from the server's list are merged. `answer` settles the component, replies to its one
 * open request and settles it again; `tell` sends a live frame.
 */
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Pauses } from '../../services/pauses';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { vehicle } from '../../services/testing/vehicle';
import { DayAlerts } from './day-alerts';

test('an alert that came live is listed once, even if the list gives its time in another zone', async () => {
  const fleet = new FakeFleet();
  TestBed.configureTestingModule({ providers: [provideHttpClientTesting(), fleet.provider] });
  const fixture = TestBed.createComponent(DayAlerts);
  fixture.componentRef.setInput('vehicle', vehicle('a'));
  const answer = async (...alerts: object[]) => {
    await fixture.whenStable();
    TestBed.inject(HttpTestingController)
      .expectOne(({ url }) => url.endsWith('/alert/mobileAlert'))
      .flush(alerts);
    await fixture.whenStable();
  };
  const times = () => [...fixture.nativeElement.querySelectorAll('time')].map((time: HTMLElement) => time.textContent);
  const tell = (eventTimeStamp: string, statusCount: object | null = null) =>
    fleet.frames.next({ statusCount, alerts: [{ vin: 'a', alerttype: 'OverSpeed', eventTimeStamp }] } as never);
  // The first list is empty, so what is shown next comes from frames.
  await answer();
  tell('2026-10-20T07:12:00Z');
  tell('2026-10-20T07:12:00Z', { Total: 1 }); // again, with the whole fleet
  await fixture.whenStable();
  expect(times()).toEqual(['07:12']);

  // Starts a second request while 07:12 is in the live list. 07:15 arrives before the reply, so it
  // must stay, whereas 07:12 gives way to the server's 10:12.
  TestBed.inject(Pauses).ended.next(1);
  await fixture.whenStable();
  tell('2026-10-20T07:15:00Z');
  await answer({ plateNo: 'P', alertTypes: 'OverSpeed', timeStamp: '2026-10-20 10:12:00' });
  expect(times()).toEqual(['07:15', '10:12']);
});
