import { Directionality } from '@angular/cdk/bidi';
import { effect, inject, Injectable, linkedSignal } from '@angular/core';
import { Texts } from '../texts';

/**
 * Tells the CDK whether the page runs from the right, for the places of its menus and panels. The CDK's own class reads
 * that once, at the start: after a change of language, menus would open outside the window.
 */
@Injectable()
export class PageDirection extends Directionality {
  override readonly valueSignal = linkedSignal(inject(Texts).dir);

  constructor() {
    super();
    effect(() => this.change.emit(this.valueSignal()));
  }
}
