import { type DestroyRef, Injectable } from '@angular/core';

export const PRESS_ADD = 'Press Add, or empty this line.';

/**
 * The lines of the form with an "Add" button of their own. "Save" does not take what was only typed there, so it stops
 * instead. Each form has an instance of its own.
 */
@Injectable()
export class TypedLines {
  private readonly lines = new Set<() => boolean>();

  /** Marks all lines with a typed text. Returns whether there are any. */
  stop = () => [...this.lines].filter(mark => mark()).length > 0;

  /** `mark` shows the message if there is a typed text in its line, and returns whether there is. */
  watch(mark: () => boolean, life: DestroyRef) {
    this.lines.add(mark);
    life.onDestroy(() => this.lines.delete(mark));
  }
}
