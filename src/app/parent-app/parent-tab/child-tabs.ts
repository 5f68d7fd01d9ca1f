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

/** The tabs of a child's pages: at the lower edge of a phone, beside the title on a desktop. */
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

  /** Opens a tab in place of the current one in the browser's history, so that Back leads to the list of children. */
  protected async open(address: string) {
    const opened = await this.router.navigateByUrl(address, { skipLocationChange: true });
    if (opened) this.location.replaceState(address, '', this.location.getState());
  }
}
