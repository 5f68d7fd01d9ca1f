import { Directive, output } from '@angular/core';
import { pageCover } from '../../services/covers';
import { whileShown } from '../../services/while-shown';

/** Above that of the page; a dialog may open over both. */
const PRIORITY = 100;

/** What opens over the page for a moment: a device's or the browser's back button asks to close it, and the page stays. */
@Directive({ selector: '[appCover]' })
export class Cover {
  readonly appCover = output();

  constructor() {
    const cover = pageCover(PRIORITY);
    whileShown(() => cover(() => this.appCover.emit()));
  }
}
