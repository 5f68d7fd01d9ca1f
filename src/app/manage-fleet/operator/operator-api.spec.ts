/*
 * Checks which message and which result `OperatorApi` makes of a reply from the server. Each row
 * of the table names a call, the reply it gets, the message expected and whether the work counts
 * as done. A fake `AjaxService` emits that reply, so no request is sent.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { AjaxService } from '../../services/ajax.service';
import { signIn } from '../../services/testing/sign-in';
import { OperatorApi } from './operator-api';

/** What a call emits if plain text came in place of JSON. */
const text = (text: string, status = 200) => ({ status, statusText: '', url: '', error: { text } });
const driver = { operatorID: '7', name: 'Ali' };
const AGAIN = 'That did not work. Try again.';

test.each([
  ['add', 'persisted', 'Operator added succesfully', true],
  ['add', '{}', AGAIN, false],
  ['add', 'failure', AGAIN, false],
  ['add', null, AGAIN, false],
  ['change', {}, 'Updated succesfully', true],
  ['change', '{}', 'Operator is already associated', false],
  ['change', null, AGAIN, false],
  ['remove', text('success'), 'Deleted successfully', true],
  ['remove', text('gone'), 'Deleted successfully', true],
  ['remove', text('Operator is already Associated'), 'Associated operator cannot be deleted', false],
  ['remove', text('gone', 500), AGAIN, false],
  ['remove', { message: 'No' }, AGAIN, false],
  ['form', text('success'), 'Deleted successfully', true],
  ['form', text('gone'), AGAIN, false],
])('%s answered with %j says "%s"', async (work, reply, tell, saved) => {
  const answer = () => of(reply);
  // Each call uses just one of these methods, so all three can give the same reply.
  const ajax = {
    ajaxPutMethod: answer,
    ajaxPostWithString: answer,
    ajaxDeleteWithString: answer,
  };
  TestBed.configureTestingModule({ providers: [{ provide: AjaxService, useValue: ajax }] });
  signIn();
  const api = TestBed.inject(OperatorApi);
  const calls = {
    add: () => api.add(driver),
    change: () => api.change(driver, driver, []),
    remove: () => api.remove(driver),
    // Deletes as the driver form does, with "success" as the only good answer. That is why "gone"
    // passes for `remove` but fails here.
    form: () => api.remove(driver, 'success'),
  };
  const outcome = await firstValueFrom(calls[work as keyof typeof calls]());
  // A failed outcome has no `done` at all, so `!!` turns undefined into false.
  expect([outcome.tell, !!outcome.done]).toEqual([tell, saved]);
});
