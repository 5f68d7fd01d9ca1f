import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import '../../components/icon/all';
import { Icon } from '../../components/icon/icon';
import { AppPlatform } from '../../services/platform/platform';
import { Screens } from '../../services/screens';
import { TextPipe } from '../../services/texts';

const TABS = [
  { word: 'Stops', icon: 'path', address: '/parent-tab/routmap' },
  { word: 'Live bus', icon: 'bus', address: '/parent-tab/studentlivetrack' },
  { word: 'Overview', icon: 'user', address: '/parent-tab/studentoverview' },
  { word: 'School', icon: 'buildings', address: '/parent-tab/about' },
];

/** Switches a child's pages: at a phone's lower edge, on a desktop beside the title. */
@Component({
  selector: 'app-child-tabs',
  imports: [Icon, TextPipe],
  template: `
    <nav class="on-ink" [class.tab-bar]="phone">
      @for (tab of tabs; track tab.word) {
        @let here = screens.wanted() === tab.address;
        <button type="button" [attr.aria-current]="here ? 'page' : null" (click)="open(tab.address)">
          <i><app-icon [name]="tab.icon + (here ? '-fill' : '')" /></i>{{ tab.word | t }}
        </button>
      }
    </nav>
  `,
  styleUrls: ['../../components/tab-bar/tab-bar.scss', './child-tabs.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChildTabs {
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  protected readonly screens = inject(Screens);
  protected readonly phone = inject(AppPlatform).phone;
  protected readonly tabs = TABS;

  /** Takes the last tab's place in the browser's history, so that one step back leads to the children. */
  protected async open(address: string) {
    const opened = await this.router.navigateByUrl(address, { skipLocationChange: true });
    if (opened) this.location.replaceState(address, '', this.location.getState());
  }
}
