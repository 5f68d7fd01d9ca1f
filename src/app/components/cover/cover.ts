import { Directive, inject, output } from '@angular/core';
import { Router } from '@angular/router';
import { Platform } from '@ionic/angular/platform';
import { closedByBack } from '../../services/covers';
import { whileShown } from '../../services/while-shown';

/** Above that of the page. */
const PRIORITY = 100;

/** What opens over the page for a moment: a device's or the browser's back button asks to close it, and the page stays. */
@Directive({ selector: '[appCover]' })
export class Cover {
  readonly appCover = output();

  constructor() {
    const [platform, router] = [inject(Platform), inject(Router)];
    const close = () => this.appCover.emit();
    whileShown(() => {
      const button = platform.backButton.subscribeWithPriority(PRIORITY, close);
      const uncover = closedByBack(router, close);
      return () => (button.unsubscribe(), uncover());
    });
  }
}
