import { linkedSignal, signal } from '@angular/core';
import { defer, map, NEVER, type Observable, switchMap } from 'rxjs';
import { isFailure } from '../domain/reply';
import { isSame } from '../domain/same';
import { localDay } from '../domain/time';
import type { RestFailure } from '../interfaces/rest';
import { load, type Load } from '../services/load';
import { hiddenTask } from '../services/tasks';
import { whileShown } from '../services/while-shown';
import { fewAtOnce } from './few-at-once';
import type { ChartPeriod } from './periods';

const REFRESH_MS = 60_000;

/**
 * Browsers open six connections to a server. With a slow server, the charts would take them all, and the code of the
 * next screen could not load.
 */
const inTurn = fewAtOnce(4);

/** Runs each question in a task of its own: to write one about thousands of vehicles takes a moment. */
const apart = <T>(ask: () => Observable<T>) => defer(hiddenTask).pipe(switchMap(ask));

/** `outdated` while the value still belongs to an earlier question. */
export type Figures<T> = Load<T> & { outdated?: boolean };

/**
 * Figures for a chart, counted by the server. They are loaded when the chart comes into view. Current figures, and
 * those that failed, are loaded again every minute; all others only when the day changes. Until a new answer comes, the
 * chart keeps the old one.
 */
export function figures<Q extends { period?: ChartPeriod }, Reply, T>(
  question: () => Q,
  ask: (question: Q) => Observable<Reply | RestFailure | null | undefined>,
  read: (reply: Reply, question: Q) => T,
) {
  const shown = signal(false);
  const day = signal('');
  const asked = linkedSignal<Q | undefined, Q | undefined>({
    source: () => (shown() ? { ...question(), day: day() } : undefined),
    computation: (now, last) => now ?? last?.value,
    equal: isSame,
  });
  const answer = load(asked, now =>
    now ? inTurn(apart(() => ask(now))).pipe(map(reply => (isFailure(reply) ? reply : read(reply, now)))) : NEVER,
  );
  const refresh = () => {
    day.set(localDay(new Date()));
    const { period = 'Current' } = asked() ?? {};
    const { state } = answer();
    if (state === 'failed' || (state === 'ready' && period === 'Current')) answer.again();
  };
  whileShown(() => {
    shown.set(true);
    refresh();
    const timer = setInterval(refresh, REFRESH_MS);
    return () => {
      clearInterval(timer);
      shown.set(false);
    };
  });
  const drawn = linkedSignal<Load<T>, Figures<T>>({
    source: answer,
    computation: (now, last) => {
      // the figures of the last question stay on the screen until those of the new one have loaded
      const isNewQuestion = now.state === 'loading' && !now.at;
      return isNewQuestion && last?.value.at ? { ...last.value, ...now, outdated: true } : now;
    },
  });
  return Object.assign(drawn.asReadonly(), { again: answer.again });
}
