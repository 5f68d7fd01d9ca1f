import { Directive, output } from '@angular/core';
import { pageCover } from '../../services/covers';
import { whileShown } from '../../services/while-shown';

/** What opens over the page for a moment: a device's or the browser's back button asks to close it, and the page stays. */
@Directive({ selector: '[appCover]', host: { 'data-cover': '' } })
export class Cover {
  readonly appCover = output();

  constructor() {
    const cover = pageCover();
    whileShown(() => cover(() => this.appCover.emit()));
  }
}
