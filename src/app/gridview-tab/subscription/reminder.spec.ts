/*
 * Tests when a reminder is due and how often it is shown. The table feeds `isDue` with fixed clock
 * times, while the second test drives the whole path from the preference through the expiry
 * request to the dialog.
 */
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Dialogs } from '../../services/dialogs';
import { signIn } from '../../services/testing/sign-in';
import { isDue, SubscriptionReminder } from './reminder';

// Hours count from the start of the hour of the last reminder: from 22:15 to 09:05 counts from
// 22:00 and gives 11, while 09:01 to 09:59 gives 0. A missing interval parses to NaN, and no
// comparison with NaN is true.
test.each([
  ['never reminded, and expired', 'Expired', 99, '', '03:40', true],
  ['never reminded, by the hours of the day', 'Active', 5, '', '03:40', false],
  ['never reminded, by the hours of the day', 'Active', '5', '', '05:00', true],
  ['reminded last night', 'Expired', 2, '2026-10-19T22:15', '09:05', true],
  ['reminded in this hour', 'Expired', 1, '2026-10-20T09:01', '09:59', false],
  ['no interval', 'Active', undefined, '', '23:00', false],
])('a reminder comes when it is due: %s', (_, message, interval, last, time, due) => {
  expect(isDue({ message, interval: interval as number }, last, new Date(`2026-10-20T${time}`))).toBe(due);
});

test('reminds once, unless the company wants none', async () => {
  const open = vi.fn();
  TestBed.configureTestingModule({
    providers: [provideHttpClientTesting(), { provide: Dialogs, useValue: { open } }],
  });
  const session = signIn();
  const http = TestBed.inject(HttpTestingController);
  const reminder = TestBed.inject(SubscriptionReminder);
  const preference = () =>
    http.expectOne(({ url }) => url.endsWith('/login/getPreferences?key=companyCheck&companyId=%22%22'));

  const unwanted = reminder.remind();
  preference().flush('Halvo');
  await unwanted;

  const reply = { message: 'Expired', interval: 24, assets: [] };
  const wanted = reminder.remind();
  // Made while the first call still waits for its answer, so it returns at once; a second
  // preference request would make `expectOne` fail.
  void reminder.remind();
  preference().flush('');
  http.expectOne(({ url }) => url.endsWith('/device/expiry?companyId=centralregion&userId=demo')).flush(reply);
  await wanted;
  expect(open).toHaveBeenCalledExactlyOnceWith(expect.any(Function), { value: reply });
  http.verify();
  await session.forget();
});
