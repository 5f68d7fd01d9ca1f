import { inject, Injectable, signal } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { AppPlatform } from '../platform/platform';

/** The menu as the header's button sees it: a column that folds on a desktop, a drawer on a phone. */
@Injectable({ providedIn: 'root' })
export class SideMenu {
  private readonly drawer = inject(MenuController);
  private readonly phone = inject(AppPlatform).phone;
  private readonly fold = signal(false);
  readonly folded = this.fold.asReadonly();
  private hasDrawer = false;
  private wanted = false;

  toggle() {
    if (!this.phone) this.fold.update(folded => !folded);
    else if (this.hasDrawer) void this.drawer.toggle();
    else this.wanted = true;
  }

  /** Call it when the phone's drawer has loaded, after the first screen. Opens it if its button was pressed before. */
  drawerCame() {
    this.hasDrawer = true;
    if (this.wanted) void this.drawer.open();
  }
}
