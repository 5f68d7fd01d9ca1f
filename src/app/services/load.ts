import { computed, effect, signal, untracked } from '@angular/core';
import { catchError, defer, type Observable, of, switchMap } from 'rxjs';
import { storageVariable } from '../../environments/environment';
import { isFailure } from '../domain/reply';
import { isSame } from '../domain/same';
import type { RestFailure } from '../interfaces/rest';

/** `value` is the last good answer to the same question: it stays while a newer one is on its way or has failed. */
export interface Load<T> {
  state: 'loading' | 'ready' | 'failed';
  value?: T;
  /** When `value` came. */
  at?: Date;
}

/**
 * Asks when shown and whenever the question says something else; only the newest answer counts. What a session's old
 * token could not get is asked for once more with the new one.
 */
export function load<Q, T>(question: () => Q, ask: (question: Q) => Observable<T | RestFailure | null | undefined>) {
  const answer = signal<Load<T>>({ state: 'loading' });
  const round = signal(0);
  const asks = computed(question, { equal: isSame });
  let asked: Q;
  // eslint-disable-next-line no-restricted-syntax -- a page that was left asks nothing new: an outdated call may end later
  effect(onCleanup => {
    round();
    const now = asks();
    const call = untracked(() => {
      answer.update(last => ({ ...(now === asked && last), state: 'loading' }));
      asked = now;
      const token = storageVariable.authentication;
      const reply = defer(() => ask(now)).pipe(catchError(() => of(null)));
      return reply
        .pipe(switchMap(value => (isFailure(value) && token !== storageVariable.authentication ? reply : of(value))))
        .subscribe(value =>
          answer.update(last =>
            isFailure(value) ? { ...last, state: 'failed' } : { state: 'ready', value, at: new Date() },
          ),
        );
    });
    onCleanup(() => call.unsubscribe());
  });
  return Object.assign(answer.asReadonly(), { again: () => round.update(n => n + 1) });
}
