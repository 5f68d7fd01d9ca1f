import { DestroyRef, inject, Injectable } from '@angular/core';
import { CommonService } from '../services/common.service';
import { PageForms } from '../services/page-forms';
import { Texts } from '../services/texts';
import { mayBeLost, Unsaved } from '../services/unsaved';

interface Card {
  unsaved: () => boolean;
  /** Takes back what was entered. */
  reset: () => void;
}

/** What is entered in the cards of the settings page, but not sent. Leaving the page asks once about all of it. */
@Injectable({ providedIn: 'root' })
export class Unsent {
  private readonly cards = new Set<Card>();

  constructor() {
    const common = inject(CommonService);
    const texts = inject(Texts);
    const unsaved = () => [...this.cards].some(card => card.unsaved());
    inject(Unsaved).watch(unsaved);
    inject(PageForms).add({
      unsaved,
      mayLeave: async () => !unsaved() || mayBeLost(common, texts),
      reset: () => this.cards.forEach(card => card.reset()),
    });
  }

  /** Adds a card until its component is destroyed. */
  watch(card: Card, life: DestroyRef) {
    this.cards.add(card);
    life.onDestroy(() => this.cards.delete(card));
  }
}
