import { DestroyRef, inject, PendingTasks, type Signal, signal } from '@angular/core';
import { task } from '../services/tasks';

let last: Promise<unknown> = Promise.resolve();

/**
 * Tells a heavy control when to draw itself. They come one a task, so that a form full of them answers meanwhile.
 * @param prepare runs before, each step in a task of its own; one that had nothing to do answers false
 */
export function inTurn(...prepare: readonly (() => unknown)[]): Signal<boolean> {
  const gone = inject(DestroyRef);
  const turn = signal(false);
  const drawn = async () => {
    await last;
    await task();
    for (const step of prepare) if (step() !== false) await task();
    if (gone.destroyed) return;
    turn.set(true);
    await task(); // by now it is drawn, unless its page was left: the others don't wait for that one
  };
  const done = inject(PendingTasks).add();
  last = drawn().finally(done);
  return turn;
}
