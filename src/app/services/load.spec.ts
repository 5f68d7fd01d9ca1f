/*
 * Checks `load` and `mapped` with calls that the tests answer by hand. The effect inside `load`
 * runs at `TestBed.tick()`, so a tick decides when a call goes out, and a `Subject` for each call
 * decides when its answer comes. That makes late, failed and outdated answers repeatable without
 * timers.
 */
import { ErrorHandler, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { of, Subject, throwError } from 'rxjs';
import { storageVariable } from '../../environments/environment';
import type { RestFailure } from '../interfaces/rest';
import { load, mapped } from './load';

const failure: RestFailure = { status: 500, statusText: '', error: null, url: '' };

/**
 * Sets up a `load` whose question is the chosen vehicle, and records each call with its own reply.
 * It needs an injection context, because `load` injects the error handler and creates an effect.
 * The tick at the end sends the first call, so `calls[0]` exists for the caller.
 */
function ask() {
  const vehicle = signal('a');
  const calls: { vehicle: string; reply: Subject<string[] | RestFailure | null> }[] = [];
  const answer = TestBed.runInInjectionContext(() =>
    load(vehicle, now => {
      const reply = new Subject<string[] | RestFailure | null>();
      calls.push({ vehicle: now, reply });
      return reply;
    }),
  );
  TestBed.tick();
  const again = () => {
    answer.again();
    TestBed.tick();
  };
  const choose = (vin: string) => {
    vehicle.set(vin);
    TestBed.tick();
  };
  return { answer, calls, again, choose };
}

test('a failure keeps the last good answer to the same question', () => {
  const { answer, calls, again } = ask();
  expect(answer()).toEqual({ state: 'loading' });
  calls[0].reply.next(['trip']);
  // Neither reply is thrown: both arrive as ordinary values and must still count as failures. The
  // second round also shows that the value outlives a failure before it.
  for (const reply of [null, failure]) {
    again();
    expect(answer()).toMatchObject({ state: 'loading', value: ['trip'] });
    calls.at(-1)!.reply.next(reply);
    expect(answer()).toMatchObject({ state: 'failed', value: ['trip'] });
  }
});

test('while an answer is loaded again, its mapped value stays the same object', () => {
  const { answer, calls, again } = ask();
  const choices = mapped(answer, (trips = []) => trips.map(label => ({ label })));
  expect(choices()).toEqual({ state: 'loading', value: [] });
  calls[0].reply.next(['trip']);
  const { value } = choices();
  expect(value).toEqual([{ label: 'trip' }]);
  again();
  expect(choices()).toMatchObject({ state: 'loading' });
  // Compares identity, not content: `read` builds new objects each time, so `toBe` would fail if
  // loading alone made it run again.
  expect(choices().value).toBe(value);
});

test('only the newest answer counts, and nothing of another vehicle shows', () => {
  const { answer, calls, choose } = ask();
  calls[0].reply.next(['of a']);
  choose('b');
  expect(answer()).toEqual({ state: 'loading' });
  // The effect's cleanup has unsubscribed from this reply, so nothing receives it.
  calls[0].reply.next(['late, of a']);
  expect(answer()).toEqual({ state: 'loading' });
  calls[1].reply.next(['of b']);
  expect(answer()).toMatchObject({ state: 'ready', value: ['of b'] });
  expect(calls.map(({ vehicle }) => vehicle)).toEqual(['a', 'b']);
});

test('an answer that comes when newer ones were asked for does not count', () => {
  const { answer, calls } = ask();
  // Without a tick the effect has not run, and the old call is still subscribed. Only the
  // comparison of rounds in `load` can drop its answer.
  answer.again();
  calls[0].reply.next(['old']);
  expect(answer()).toEqual({ state: 'loading' });
});

test('a request is not repeated if its values are equal to the last ones', () => {
  const seen = signal(0);
  const ask = vi.fn(() => of('answer'));
  const answer = TestBed.runInInjectionContext(() =>
    load(() => {
      // Read only so that the question is computed anew when `seen` changes. The new object has
      // equal contents, which must not cause a second call.
      seen();
      return { vins: ['a'], from: new Date(0) };
    }, ask),
  );
  TestBed.tick();
  seen.set(1);
  TestBed.tick();
  expect(ask).toHaveBeenCalledOnce();
  expect(answer()).toMatchObject({ state: 'ready', value: 'answer' });
});

test('a call that failed with the old token is repeated once with the new one', () => {
  const { answer, calls } = ask();
  // Changes the token before the newest call fails, as if it had been renewed while that call was
  // under way.
  const renewed = (token: string) => {
    storageVariable.authentication = token;
    calls.at(-1)!.reply.next(null);
  };
  renewed('second');
  expect([calls.length, answer().state]).toEqual([2, 'loading']);
  // This fails the repeated call. The token has changed again, but a repeat is not repeated, so
  // there are still two calls.
  renewed('third');
  expect([calls.length, answer().state]).toEqual([2, 'failed']);
  // The token is shared module state and would otherwise reach later tests.
  storageVariable.authentication = '';
});

test.each([
  ['ends in a refusal', () => throwError(() => failure), 0],
  [
    'cannot be built',
    () => {
      // Thrown while the call is being built, before there is an observable. As an `Error` it is
      // reported once, whereas the plain failure object in the row before is not.
      throw new Error('no vehicle');
    },
    1,
  ],
])('a call that %s has failed, and only our own mistake is reported', (_what, call, reported) => {
  const handleError = vi.spyOn(TestBed.inject(ErrorHandler), 'handleError').mockReturnValue();
  const answer = TestBed.runInInjectionContext(() => load(call));
  TestBed.tick();
  expect(answer()).toEqual({ state: 'failed' });
  expect(handleError).toHaveBeenCalledTimes(reported);
});
