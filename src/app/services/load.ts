import { computed, effect, ErrorHandler, inject, type Signal, signal, untracked } from '@angular/core';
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

/** An answer on a screen, and the way to ask for it again. */
export type Loading<T> = Signal<Load<T>> & { again: () => void };

type Ask<Q, T> = (question: Q) => Observable<T | RestFailure | null | undefined>;

/**
 * Asks when shown and, if there is a question, whenever that changes; only the newest answer counts. If the session's
 * token was renewed meanwhile, a failed call is repeated once with the new token.
 */
export function load<T>(ask: Ask<void, T>): Loading<T>;
export function load<Q, T>(question: () => Q, ask: Ask<Q, T>): Loading<T>;
export function load<Q, T>(first: Ask<void, T> | (() => Q), second?: Ask<Q, T>): Loading<T> {
  const [question, ask] = (second ? [first, second] : [() => undefined, first]) as [() => Q, Ask<Q, T>];
  const errors = inject(ErrorHandler);
  const answer = signal<Load<T>>({ state: 'loading' });
  const round = signal(0);
  const asks = computed(question, { equal: isSame });
  let asked: Q;
  // eslint-disable-next-line no-restricted-syntax -- a page that was left asks nothing new: an outdated call may end later
  effect(onCleanup => {
    const turn = round();
    const now = asks();
    const call = untracked(() => {
      answer.update(last => ({ ...(now === asked && last), state: 'loading' }));
      asked = now;
      const token = storageVariable.authentication;
      const reply = defer(() => ask(now)).pipe(
        catchError((error: unknown) => {
          // a failed call is a value; what is thrown is our own mistake
          if (error instanceof Error) errors.handleError(error);
          return of(null);
        }),
      );
      return reply
        .pipe(switchMap(value => (isFailure(value) && token !== storageVariable.authentication ? reply : of(value))))
        .subscribe(value => {
          if (turn !== round()) return; // it was asked for again: this is the old answer already
          answer.update(last =>
            isFailure(value) ? { ...last, state: 'failed' } : { state: 'ready', value, at: new Date() },
          );
        });
    });
    onCleanup(() => call.unsubscribe());
  });
  const again = () => {
    answer.update(last => ({ ...last, state: 'loading' })); // at once: the call itself waits for the effect
    round.update(n => n + 1);
  };
  return Object.assign(answer.asReadonly(), { again });
}

/** The same answer, read in another way: rows as choices, say. It stays the same until there is a new one. */
export function mapped<T, R>(answer: Loading<T>, read: (value: T | undefined) => R) {
  const value = computed(() => answer().value);
  const made = computed(() => read(value()));
  return Object.assign(
    computed(() => ({ ...answer(), value: made() })),
    { again: answer.again },
  );
}
