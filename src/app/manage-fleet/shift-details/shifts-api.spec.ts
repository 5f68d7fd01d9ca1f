/*
 * Checks how `ShiftsApi` reads the server's answers to a save and a deletion. `api` sets up the
 * service with one fixed reply, and the tables pair replies with the expected result.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { AjaxService } from '../../services/ajax.service';
import { signIn } from '../../services/testing/sign-in';
import { ShiftsApi } from './shifts-api';

const night = { shiftName: 'Watch', shiftType: 'Night', shiftStartTime: '22:00', shiftEndTime: '06:00' };
/**
 * Has the shape of Angular's error for a reply that isn't JSON. Even with status 200 such a reply
 * arrives as an error, with its words in `error.text`.
 */
const failure = (status: number, text: string) => ({ status, statusText: '', url: '', error: { text } });

function api(reply: unknown) {
  const answer = vi.fn((..._: unknown[]) => of(reply));
  // One mock stands for both calls, so a test needn't know which of them the service uses.
  const ajax = { ajaxPostWithString: answer, ajaxDeleteWithString: answer };
  TestBed.configureTestingModule({ providers: [{ provide: AjaxService, useValue: ajax }] });
  signIn();
  return { answer, shifts: TestBed.inject(ShiftsApi) };
}

test.each([
  ['any word', 'success', true],
  ['no word at all', {}, true],
  ['a refusal', 'failure', false],
  ['no answer', null, false],
])('a shift is saved when the server answers: %s', async (_, reply, saved) => {
  const { answer, shifts } = api(reply);
  expect(await firstValueFrom(shifts.save({ ...night, shiftId: 7 }))).toBe(saved);
  // The second argument is the record that was sent. Besides the shift it must carry the company
  // from the session.
  expect(answer.mock.lastCall![1]).toMatchObject({ ...night, shiftId: 7, companyID: 'centralregion' });
});

// A refused deletion is `done` as well, and differs from a successful one only in its message.
// Just the server's error 500 gives `done: false`.
test.each([
  ['deleted', failure(200, 'success'), { done: true, tell: 'Deleted successfully' }],
  ['held by somebody', failure(200, 'failure'), { done: true, tell: "Associated shift can't be deleted" }],
  ['not reached', failure(500, ''), { done: false, tell: 'Failed' }],
])('a shift to delete: %s', async (_, reply, outcome) => {
  expect(await firstValueFrom(api(reply).shifts.remove({ ...night, shiftId: 7 }))).toEqual(outcome);
});
