import { DestroyRef, Directive, inject, output } from '@angular/core';
import { Router } from '@angular/router';
import { closedByBack } from '../../services/covers';

/** What opens over the page for a moment: the browser's back button asks to close it, and leaves the page where it is. */
@Directive({ selector: '[appCover]' })
export class Cover {
  readonly appCover = output();

  constructor() {
    inject(DestroyRef).onDestroy(closedByBack(inject(Router), () => this.appCover.emit()));
  }
}
