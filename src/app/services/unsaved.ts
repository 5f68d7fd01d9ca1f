import { Injectable } from '@angular/core';
import type { CommonService } from './common.service';
import type { Texts } from './texts';

/** Asks before a form or a page is left with entries that are not saved. `about` names what they belong to. */
export async function mayBeLost(common: CommonService, { t }: Texts, about?: string): Promise<boolean> {
  const answer = await common.ask({
    header: t('Leave without saving?'),
    subHeader: about,
    message: t('What you entered will be lost.'),
    buttons: ['Stay', 'Leave'],
    light: true,
  });
  return answer === 'Leave';
}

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
