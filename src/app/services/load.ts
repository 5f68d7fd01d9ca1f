import { effect, signal, untracked } from '@angular/core';
import { catchError, Observable, of } from 'rxjs';

/** `value` is the last good answer to the same question: it stays while a newer one is on its way or has failed. */
export interface Load<T> {
  state: 'loading' | 'ready' | 'failed';
  value?: T;
}

/** Asks when shown and whenever the question changes; only the newest answer counts. `null` is a failed call. */
export function load<Q, T>(question: () => Q, ask: (question: Q) => Observable<T | null>) {
  const answer = signal<Load<T>>({ state: 'loading' }),
    round = signal(0);
  let asked: Q;
  effect(onCleanup => {
    round();
    const now = question();
    const call = untracked(() => {
      answer.update(({ value }) => ({ state: 'loading', value: now === asked ? value : undefined }));
      asked = now;
      return ask(now)
        .pipe(catchError(() => of(null)))
        .subscribe(value =>
          answer.update(last => (value === null ? { ...last, state: 'failed' } : { state: 'ready', value })),
        );
    });
    onCleanup(() => call.unsubscribe());
  });
  return Object.assign(answer.asReadonly(), { again: () => round.update(n => n + 1) });
}
