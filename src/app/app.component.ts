import { afterNextRender, ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { MenuColumn } from './menu/menu-column';
import { MenuDrawer } from './menu/menu-drawer';
import { Host } from './services/platform/host';
import { Device } from './services/platform/platform';
import { Session } from './services/session';

@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet, MenuColumn, MenuDrawer],
  template: `
    <ion-app>
      @if (session.isOpen() && !session.shared()) {
        @if (device.phone) {
          @defer (on immediate) {
            <app-menu-drawer />
          }
        } @else {
          @defer (on immediate) {
            <app-menu-column />
          }
        }
      }
      <div class="stage" id="stage"><ion-router-outlet /></div>
    </ion-app>
  `,
  styles: `
    ion-app {
      flex-direction: row;
      justify-content: start;
      background: var(--frame);
    }
    .stage {
      position: relative;
      flex: 1;
      min-inline-size: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AppComponent {
  protected readonly device = inject(Device);
  protected readonly session = inject(Session);

  constructor() {
    const host = inject(Host);
    afterNextRender(() => void host.uncover());
  }
}
