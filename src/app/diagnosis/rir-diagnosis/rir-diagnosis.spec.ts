/*
 * Walks through one session on the page: typing, choosing a device, late and unreadable replies,
 * and a cleared field. The steps build on each other, and the replies are numbered by the order of
 * the requests.
 */
import { TestBed } from '@angular/core/testing';
import { of, Subject } from 'rxjs';
import { AjaxService } from '../../services/ajax.service';
import { FakeCommon } from '../../services/testing/fake-common';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { openPage } from '../../services/testing/kept-page';
import { RirDiagnosisComponent } from './rir-diagnosis.component';

test('a record shows for the chosen device alone, and a mistyped digit hides nothing for good', async () => {
  // One Subject for each record request, so that replies can be given out of order.
  const replies: Subject<unknown>[] = [];
  const ajaxPostWithBody = vi.fn(() => {
    replies.push(new Subject());
    return replies.at(-1)!;
  });
  const ajaxGetWithString = vi.fn(() => of('["357021111111111","357022222222222"]'));
  const ajax = { ajaxPostWithBody, ajaxGetWithString };
  TestBed.configureTestingModule({
    providers: [new FakeCommon().provider, new FakeFleet().provider, { provide: AjaxService, useValue: ajax }],
  });
  const { element, screen, settle } = await openPage(RirDiagnosisComponent);
  const type = (text: string) => {
    screen['search'](text);
    return settle();
  };
  const choose = (imei: string) => {
    screen['submit'](imei);
    return settle();
  };
  const answer = (place: number, reply: unknown) => {
    replies[place].next(reply);
    return settle();
  };
  const shown = () => element.querySelector('app-found-records')?.textContent?.trim();

  await type('35709');
  // No number contains 35709, but removing the wrong digit finds both again, because the search
  // starts from the whole list.
  expect(screen['found']()).toEqual([]);
  await type('3570');
  expect(screen['found']()).toHaveLength(2);
  await type('35 702111 111111 1 ');
  expect(screen['found']()).toEqual(['357021111111111']);
  await type('357021111111111');
  // Typing a complete number only suggests it; no record is requested until it is chosen.
  expect([screen['found'](), ajaxPostWithBody.mock.calls.length]).toEqual([['357021111111111'], 0]);

  await choose('357021111111111');
  await choose('357022222222222');
  // The reply for the first device comes after the second was chosen, and must not show.
  await answer(0, '{"model":"old"}');
  expect(shown()).toBeUndefined();
  await answer(1, '{"model":"new","devicePassword":"1"}');
  expect(shown()).toBe('Modelnew');
  await type('35702222222222');
  expect(shown()).toBeUndefined();

  await choose('357021111111111');
  // Text that can't be parsed becomes null and counts as a failed load.
  await answer(2, 'no JSON');
  expect(element.textContent).toContain('The data did not load');
  await type(' ');
  // The list was fetched once on opening and again for the blank text.
  expect(ajaxGetWithString).toHaveBeenCalledTimes(2);
});
