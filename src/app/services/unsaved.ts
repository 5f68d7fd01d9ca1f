import { Injectable } from '@angular/core';

/**
 * What the user has entered, but not saved or sent yet. It would be lost if the page was closed or loaded anew, so the
 * browser asks first.
 */
@Injectable({ providedIn: 'root' })
export class Unsaved {
  private readonly places = new Set<() => boolean>();

  constructor() {
    addEventListener('beforeunload', event => {
      if (this.isThere()) event.preventDefault();
    });
  }

  /** Adds a form, or another place for entries: `holds` tells whether it has some. Returns a function that removes it. */
  watch(holds: () => boolean) {
    this.places.add(holds);
    return () => this.places.delete(holds);
  }

  isThere = () => [...this.places].some(holds => holds());

  /** From now on the browser does not ask: the app itself loads the page anew. */
  giveUp() {
    this.places.clear();
  }
}
