import { Directionality } from '@angular/cdk/bidi';
import { effect, inject, Injectable, linkedSignal } from '@angular/core';
import { Texts } from '../texts';

/** Tells the CDK at which side its menus and panels open. Its own class reads that only once, not when the language changes. */
@Injectable()
export class PageDirection extends Directionality {
  override readonly valueSignal = linkedSignal(inject(Texts).dir);

  constructor() {
    super();
    effect(() => this.change.emit(this.valueSignal()));
  }
}
