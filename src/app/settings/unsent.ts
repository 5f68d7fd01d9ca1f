import { DestroyRef, inject, Injectable } from '@angular/core';
import type { LiveVehicleRecord } from '../interfaces/live';
import { CommonService } from '../services/common.service';
import { PageForms } from '../services/page-forms';
import { Texts } from '../services/texts';
import { mayBeLost, Unsaved } from '../services/unsaved';

interface Card {
  /** Its heading, as a text key. */
  name: string;
  unsaved: () => boolean;
  /** Takes back what was entered. */
  reset: () => void;
}

/** What is entered in the cards of the settings page, but not sent. Leaving the page asks once about all of it. */
@Injectable({ providedIn: 'root' })
export class Unsent {
  private readonly texts = inject(Texts);
  private readonly cards = new Set<Card>();
  /** The vehicle that the page is about; null for the whole company. */
  vehicle: () => LiveVehicleRecord | null = () => null;

  constructor() {
    const common = inject(CommonService);
    const unsaved = () => this.unsent().length > 0;
    inject(Unsaved).watch(unsaved);
    inject(PageForms).add({
      unsaved,
      mayLeave: async () => !unsaved() || mayBeLost(common, this.texts, this.about()),
      reset: () => this.cards.forEach(card => card.reset()),
    });
  }

  private unsent = () => [...this.cards].filter(card => card.unsaved());

  /** Names the vehicle and the cards: some may be out of view. */
  private about() {
    const { t, n, list, splitNameArabic } = this.texts;
    const cards = list(this.unsent().map(({ name }) => t(name)));
    const vehicle = this.vehicle();
    return vehicle ? `${n(splitNameArabic(vehicle.plateNo))}: ${cards}` : cards;
  }

  /** Adds a card until its component is destroyed. */
  watch(card: Card, life: DestroyRef) {
    this.cards.add(card);
    life.onDestroy(() => this.cards.delete(card));
  }
}
