import { inject, Injectable } from '@angular/core';
import { Platform } from '@ionic/angular/platform';

/** What the app runs on. Tablets and laptops with a touch screen count as desktops. */
@Injectable({ providedIn: 'root' })
export class AppPlatform {
  private readonly platform = inject(Platform);

  readonly phone = (this.platform.is('android') || this.platform.is('ios')) && !this.platform.is('tablet');
  readonly desktop = !this.phone;
  /** Installed from the phone's store, not a page in its browser. */
  readonly native = this.platform.is('capacitor');
  readonly ios = /iphone|ipad|ipod/i.test(navigator.userAgent);
  /** What a login names as its platform. */
  readonly login = /android|iphone|ipad|ipod/i.test(navigator.userAgent) ? 'mobile' : 'desktop';
}
