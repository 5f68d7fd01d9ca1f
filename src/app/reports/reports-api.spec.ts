/*
 * Checks how the service turns raw server replies into data, a message or null. Each test puts a
 * stub with just the methods it needs in place of AjaxService, signs in, and reads the first value
 * that the service emits.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { firstEntries } from '../domain/reports/start';
import { reportNamed } from '../domain/reports/reports';
import { AjaxService } from '../services/ajax.service';
import { signIn } from '../services/testing/sign-in';
import { ReportsApi } from './reports-api';

// A text with content, such as "<p>", becomes null, whereas an empty text or list passes through
// unchanged.
test.each([
  ['', ''],
  [[], []],
  ['<p>', null],
  [null, null],
  [undefined, null],
])('the answer %j of a report counts as %j: an empty one is no failure', async (sent, answer) => {
  const ajaxReportServices = (_: string, __: unknown, key: string, callback: (...reply: unknown[]) => void) =>
    callback(sent, key);
  TestBed.configureTestingModule({ providers: [{ provide: AjaxService, useValue: { ajaxReportServices } }] });
  signIn();
  const report = reportNamed('Stop report')!;
  expect(await firstValueFrom(TestBed.inject(ReportsApi).ask(report, firstEntries(report, new Date())))).toEqual(
    answer,
  );
});

// The last column counts the requests: two if the check lets the addresses pass and saving
// follows, one if the check ends it. No reply to the check gives the general message, not the one
// about an invalid address.
test.each([
  ['{"status":true}', 'persisted', null, 2],
  ['{"status":true}', null, 'That did not work. Try again.', 2],
  ['{"status":false}', 'persisted', 'You have entered an invalid email address!', 1],
  [null, 'persisted', 'That did not work. Try again.', 1],
])('a server that says %s of the addresses, then %s: %s', async (check, saved, failure, calls) => {
  // Keeps the calls in order, the first one decoded so that its JSON can be compared as plain
  // text.
  const asked: string[] = [];
  const ajaxGetWithString = (url: string) => {
    asked.push(decodeURIComponent(url));
    return of(check);
  };
  const ajaxReportServices = (path: string, _: unknown, key: string, callback: (...reply: unknown[]) => void) => {
    asked.push(path);
    callback(saved, key);
  };
  TestBed.configureTestingModule({
    providers: [{ provide: AjaxService, useValue: { ajaxGetWithString, ajaxReportServices } }],
  });
  signIn();
  const entries = { ...firstEntries(reportNamed('Recurrence')!, new Date(), 'A'), multipleEmail: 'a@b.co,c@d.co' };
  expect(await firstValueFrom(TestBed.inject(ReportsApi).schedule(entries))).toBe(failure);
  expect(asked).toHaveLength(calls);
  expect(asked[0]).toContain('/alert/emailvalidation/{"email1":"a@b.co,c@d.co,","data":"centralregion"}');
});

// Rows may come as JSON text. An object without rows means an empty list, but null stays null,
// which keeps a failure apart from "no schedules".
test.each([
  ['[{"id":7}]', [{ id: 7 }]],
  ['{}', []],
  [{}, []],
  [null, null],
])('the answer %j to the question for schedules means %j', async (sent, schedules) => {
  const ajax = { ajaxGetObject: () => of(sent) };
  TestBed.configureTestingModule({ providers: [{ provide: AjaxService, useValue: ajax }] });
  signIn();
  expect(await firstValueFrom(TestBed.inject(ReportsApi).schedules())).toEqual(schedules);
});
