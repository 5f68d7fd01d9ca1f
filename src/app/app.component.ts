/*
 * Draws the frame of the app: the side menu, the stage in which the router shows its pages, and a
 * thin line while something is loading. The session decides whether there is a menu, and the
 * platform whether it is a drawer or a column. The router and the dialogs together decide whether
 * the line is shown. At the start the component also has the host uncover the app after a first
 * render, and removes the drawn login page once the router's stack changes.
 */
import { afterNextRender, ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Router } from '@angular/router';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { MenuColumn } from './menu/menu-column';
import { MenuDrawer } from './menu/menu-drawer';
import { Dialogs } from './services/dialogs';
import { Host } from './services/platform/host';
import { AppPlatform } from './services/platform/platform';
import { Session } from './services/session';

/**
 * The placeholder is as wide as the column that replaces it, and the stage gets `--beside` from
 * either, so the stage does not move when the column's code arrives. The drawer needs no such
 * space. Both loading signs come in after 300ms, so a quick load shows neither.
 */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet, MenuColumn, MenuDrawer],
  template: `
    <ion-app>
      @if (menu()) {
        @if (platform.phone) {
          @defer (on immediate) {
            <app-menu-drawer />
          }
        } @else {
          @defer (on immediate) {
            <app-menu-column />
          } @placeholder {
            <div class="menu"></div>
          }
        }
      }
      <div class="stage" id="stage"><ion-router-outlet (stackDidChange)="leaveWayIn()" /></div>
      @if (coming()) {
        <i class="coming"></i>
      }
    </ion-app>
  `,
  styles: `
    ion-app {
      flex-direction: row;
      justify-content: start;
      padding: var(--clear);
    }
    .menu {
      inline-size: var(--menu);
    }
    .stage {
      position: relative;
      flex: 1;
      min-inline-size: 0;
      /* Ionic's drawer would make it a layer of its own, whose edges are thin light lines on many phones. */
      transform: none;
    }
    :is(.menu, app-menu-column) + .stage {
      --beside: var(--menu);
    }
    /* A loading sign while the first screen loads, unless a question is open in front of it. */
    ion-app:not(:has(ion-alert)) .stage:has(ion-router-outlet:empty)::after {
      content: '';
      position: absolute;
      inset: 0;
      inline-size: 32px;
      block-size: 32px;
      margin: auto;
      border: 3px solid var(--frame-raised);
      border-block-start-color: var(--on-frame-2);
      border-radius: 50%;
      animation:
        turn 1s linear infinite,
        come var(--t-fast) 300ms backwards;
    }
    /* The press has counted, but what it opens is still loading. The first screen and questions have their own signs. */
    .coming {
      position: fixed;
      inset: var(--ion-safe-area-top, 0px) 0 auto;
      z-index: 100000;
      block-size: 3px;
      background: linear-gradient(90deg, var(--ink-600) 30%, var(--on-frame) 50%, var(--ink-600) 70%) 0 / 200%;
      pointer-events: none;
      animation:
        pass 1.2s linear infinite,
        come var(--t-fast) 300ms backwards;
    }
    ion-app:has(ion-alert, ion-router-outlet:empty) .coming {
      display: none;
    }
    @keyframes pass {
      from {
        background-position-x: 200%;
      }
    }
    @keyframes turn {
      to {
        rotate: 1turn;
      }
    }
    @keyframes come {
      from {
        opacity: 0;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AppComponent {
  /**
   * Protected, not private, since the template reads `phone` to choose between drawer and column.
   */
  protected readonly platform = inject(AppPlatform);
  private readonly session = inject(Session);
  private readonly dialogs = inject(Dialogs);
  /**
   * `currentNavigation` is a signal that is null between navigations, so `coming` follows it
   * without a subscription.
   */
  private readonly router = inject(Router);

  /**
   * Whether the side menu is shown. It stays during a logout: the page is about to reload, and must not move before.
   */
  protected menu = () => !this.session.shared() && (this.session.isOpen() || this.session.isEnding());

  /** Whether a page or a dialog was asked for and is still on its way. */
  protected readonly coming = computed(() => !!this.router.currentNavigation() || this.dialogs.coming());

  /** Removes the login page that `main.ts` has drawn, once the app's first page covers it. */
  protected leaveWayIn() {
    // The outlet reports later changes of its stack too. By then the element is gone, and the `?.`
    // makes the call do nothing.
    document.getElementById('way-in')?.remove();
  }

  constructor() {
    // Fetched here and not inside the callback, because `inject` needs the injection context of
    // the constructor.
    const host = inject(Host);
    // Runs once, after the next render, so there is something to see when the host uncovers the
    // app. Nothing waits for the result.
    afterNextRender(() => void host.uncover());
  }
}
