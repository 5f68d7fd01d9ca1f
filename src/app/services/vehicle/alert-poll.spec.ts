import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { AjaxService } from '../ajax.service';
import { AlertPoll } from './alert-poll';
import { Notifications } from '../shell/notifications';
import { Session } from '../session';
import { signIn } from '../testing/sign-in';

const list = (length: number) => Array.from({ length }, (_, i) => ({ plateNo: `${length}/${i}` }));

test('tells as many alerts as the list has grown by, until the session ends', async () => {
  vi.useFakeTimers({ now: new Date('2026-10-20T22:00:00-05:00') });
  const told: string[] = [];
  const ask = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: AjaxService, useValue: { ajaxPostWithBody: ask } },
      {
        provide: Notifications,
        useValue: {
          allow: async () => true,
          desktopNotification: (alert: { plateNo: string }) => told.push(alert.plateNo),
        },
      },
    ],
  });
  signIn();
  await TestBed.inject(AlertPoll).start();
  for (const reply of [list(5), '', list(5), list(7), null, list(6), list(9)]) {
    ask.mockReturnValueOnce(of(reply));
    vi.advanceTimersByTime(30_000);
  }
  expect(told).toEqual(['7/0', '7/1', '9/0', '9/1', '9/2']);
  expect(ask.mock.lastCall![1]).toMatchObject({ fromDate: '2026-10-21 00:00:00', toDate: '2026-10-21 23:59:59' });

  await TestBed.inject(Session).forget();
  vi.advanceTimersByTime(90_000);
  expect(ask).toHaveBeenCalledTimes(7);
  vi.useRealTimers();
});
