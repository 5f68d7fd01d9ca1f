/*
 * Checks the queue with Subjects, whose observed flag tells whether a call has been started.
 */
import { Subject } from 'rxjs';
import { fewAtOnce } from './few-at-once';

test('only two calls run at a time, in their order; one that was cancelled is skipped', () => {
  const inTurn = fewAtOnce(2);
  const calls = [...'abcd'].map(name => ({ name, answer: new Subject<string>() }));
  const begun = () => calls.filter(({ answer }) => answer.observed).map(({ name }) => name);
  const answers: string[] = [];
  const [a, , c] = calls.map(({ answer }) => inTurn(answer).subscribe(text => answers.push(text)));
  expect(begun()).toEqual(['a', 'b']);

  // This call is still waiting, so it leaves the queue without having run, and the place that 'b'
  // frees goes to 'd'.
  c.unsubscribe();
  calls[1].answer.next('B');
  calls[1].answer.complete();
  expect(begun()).toEqual(['a', 'd']);
  a.unsubscribe();
  calls[3].answer.next('D');
  expect(answers).toEqual(['B', 'D']);
});
