/*
 * Shows the pages of the main area and, on a phone, a bar of links to them. The links come from
 * `TABS`, reduced to the addresses that a screen answers to, while `current` derives the marked
 * tab from the address wanted now. A press hands the current filter to the fleet selection again,
 * and on the marked tab it also scrolls the visible page to its top.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonTabs } from '@ionic/angular/ion-tabs';
import '../components/icon/all';
import { Icon } from '../components/icon/icon';
import { FleetSelection } from '../services/fleet-selection';
import { AppPlatform } from '../services/platform/platform';
import { Screens } from '../services/screens';
import { TextPipe } from '../services/texts';

const TABS = [
  { word: 'Dashboard', icon: 'house', address: '/tabs/members/dashboard' },
  { word: 'Grid', icon: 'browsers', address: '/tabs/gridview/All' },
  { word: 'Map', icon: 'map-trifold', address: '/tabs/mapview/All' },
  { word: 'Alerts', icon: 'warning', address: '/tabs/alerts/All' },
];

const MOVE_MS = 220;

/** Holds the four main pages. On a phone, tabs at the lower edge switch between them. */
@Component({
  selector: 'app-tabs',
  imports: [IonTabs, RouterLink, Icon, TextPipe],
  template: `
    <ion-tabs>
      @if (phone) {
        <nav class="tab-bar on-ink">
          @for (tab of tabs; track tab.word) {
            @let here = tab === current();
            <a [routerLink]="tab.address" [attr.aria-current]="here ? 'page' : null" (click)="press(here)">
              <i><app-icon [name]="tab.icon + (here ? '-fill' : '')" /></i>{{ tab.word | t }}
            </a>
          }
        </nav>
      }
    </ion-tabs>
  `,
  styleUrl: '../components/tab-bar/tab-bar.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TabsPage {
  private readonly screens = inject(Screens);
  private readonly selection = inject(FleetSelection);
  protected readonly phone = inject(AppPlatform).phone;
  protected readonly tabs = TABS.filter(({ address }) => this.screens.leads(address));
  /**
   * The last part of the address is cut off before comparing: "/tabs/gridview/All" becomes
   * "/tabs/gridview", so the grid stays marked whatever follows. If nothing matches, the result is
   * undefined and no tab is marked. `filter` keeps the same objects, so the template can compare
   * with `===`.
   */
  protected readonly current = computed(() =>
    TABS.find(({ address }) => this.screens.wanted().startsWith(address.slice(0, address.lastIndexOf('/')))),
  );

  protected press(here: boolean) {
    if (here) this.scrollToTop();
    // This runs for a press on another tab too, not just for the one already open.
    this.selection.begin(this.selection.filter());
  }

  private scrollToTop() {
    // Ionic keeps pages that were left in the document and marks them hidden, so the selector must
    // exclude them or it could find the wrong page.
    const page = document.querySelector('ion-tabs .ion-page:not(.ion-page-hidden)');
    void page?.querySelector('ion-content')?.scrollToTop(MOVE_MS);
    // Lists that scroll by themselves do not move with `ion-content`, so each one needs its own
    // call.
    for (const list of page?.querySelectorAll('.ion-content-scroll-host') ?? [])
      list.scrollTo({ top: 0, behavior: 'smooth' });
  }
}
