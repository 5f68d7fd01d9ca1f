import { DestroyRef, inject, PendingTasks, type Signal, signal } from '@angular/core';
import { task } from '../services/tasks';

let last: Promise<unknown> = Promise.resolve();

/**
 * Becomes true when a heavy control may draw itself. Controls take turns, one a task, so that the page still reacts to
 * the user while a form full of them appears.
 * @param prepare steps that run before, each in its own task; a step that had nothing to do returns false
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
    await task(); // Angular draws the control meanwhile, and the next one waits for it
  };
  const done = inject(PendingTasks).add();
  last = drawn().finally(done);
  return turn;
}
