/*
 * Shows the menu in a drawer and follows an entry only after the drawer has closed. As the drawer
 * starts to open, `cover` sets up a promise for the end of the movement and hands `closedByBack` a
 * way to close it; the drawer's later events settle the promise and call `uncover`. A tapped entry
 * takes the same path through `close`, and then `Menu` does what the entry stands for.
 */
import { afterNextRender, ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { IonMenu } from '@ionic/angular/ion-menu';
import '../components/icon/all';
import { Icon } from '../components/icon/icon';
import { closedByBack } from '../services/covers';
import { SideMenu } from '../services/shell/side-menu';
import { TextPipe } from '../services/texts';
import { Company } from './company';
import { Languages } from './languages';
import { Menu } from './menu';
import type { MenuRow } from './titles';

/** The menu on a phone. */
@Component({
  selector: 'app-menu-drawer',
  imports: [Company, Icon, IonMenu, Languages, TextPipe],
  template: `
    <ion-menu
      contentId="stage"
      [attr.aria-label]="'Menu' | t"
      #drawer
      (ionWillOpen)="cover(drawer)"
      (ionDidOpen)="still()"
      (ionDidClose)="still(); uncover()"
    >
      <div class="on-ink">
        <app-company />
        @for (row of menu.rows(); track row.title) {
          @let here = row === menu.current();
          <button
            type="button"
            [class.is-here]="here"
            [attr.aria-current]="here ? 'page' : null"
            (click)="choose(row, drawer)"
          >
            <app-icon [class.turns]="!row.address" [name]="row.icon + (here ? '-fill' : '')" />{{ row.text | t }}
          </button>
        }
      </div>
      <app-languages />
    </ion-menu>
  `,
  styleUrl: './menu-drawer.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuDrawer {
  private readonly router = inject(Router);
  protected readonly menu = inject(Menu);

  constructor() {
    const side = inject(SideMenu);
    afterNextRender(() => side.drawerCame());
  }

  /**
   * Already resolved, so closing does not wait if no opening has begun. The two functions below do
   * nothing until `cover` replaces them.
   */
  private opening = Promise.resolve();
  protected still = () => {};
  protected uncover = () => {};
  protected cover(drawer: IonMenu) {
    // The promise's own resolve function becomes `still`. The template calls it after opening and
    // again after closing; the second call has no effect on a settled promise.
    this.opening = new Promise(resolve => (this.still = resolve));
    this.uncover = closedByBack(this.router, () => this.close(drawer));
  }

  /**
   * Closes the drawer. Ionic ignores `close()` while the drawer still slides in, so this waits for the end of the
   * movement.
   */
  private async close(drawer: IonMenu) {
    await this.opening;
    await drawer.close();
  }

  /** Whether an entry was tapped and the drawer is closing: a second tap does nothing. */
  private closing = false;
  protected async choose(row: MenuRow, drawer: IonMenu) {
    if (this.closing) return;
    this.closing = true;
    // `finally` lifts the lock even if closing fails. The error then leaves this method, and the
    // entry is not followed.
    await this.close(drawer).finally(() => (this.closing = false));
    await this.menu.choose(row);
  }
}
