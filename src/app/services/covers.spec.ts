/*
 * Stacks three covers and presses back three times, expecting each press to close the topmost
 * alone. The card and the list come from `pageCover`, while the dialog pairs a platform handler
 * with `closedByBack`. Every press collects the handlers afresh.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Platform } from '@ionic/angular/platform';
import { closedByBack, pageCover } from './covers';

test('a device’s back button closes a dialog’s list, then the dialog, then the card below it', () => {
  const platform = TestBed.inject(Platform);
  const router = TestBed.inject(Router);
  const closed: string[] = [];
  const cover = TestBed.runInInjectionContext(pageCover);
  const open = (name: string, covers: (close: () => void) => () => void) => {
    const uncover = covers(() => {
      closed.push(name);
      uncover();
    });
  };
  open('card', cover);
  open('dialog', close => {
    const button = platform.backButton.subscribeWithPriority(100, close); // Ionic's own
    const uncover = closedByBack(router, close);
    return () => {
      button.unsubscribe();
      uncover();
    };
  });
  open('list', cover);

  // On the second press the card's handler runs first, 101 against 100, finds the dialog on top
  // and passes the press on with `next`.
  for (const name of ['list', 'dialog', 'card']) {
    pressBack(platform);
    expect(closed.at(-1)).toBe(name);
  }
  expect(closed).toHaveLength(3);
});

/** Ionic asks the highest priority first, and of equal ones the latest. */
function pressBack({ backButton }: Platform) {
  type Handler = (next: () => void) => unknown;
  const handlers: { priority: number; handler: Handler }[] = [];
  const register = (priority: number, handler: Handler) => handlers.push({ priority, handler });
  backButton.next({ register } as never);
  // Ascending, since `pop` takes from the end. The sort is stable, so of two handlers at 101 the
  // later one goes first.
  handlers.sort((one, other) => one.priority - other.priority);
  const next = () => void handlers.pop()?.handler(next);
  next();
}
