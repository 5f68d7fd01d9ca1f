import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonTabs } from '@ionic/angular/ion-tabs';
import { AppPlatform } from '../../services/platform/platform';
import { Screens } from '../../services/screens';
import { ChildTabs } from './child-tabs';

const CALENDAR = '/parent-tab/studentoverview/attendence-report';

/** Holds the pages of one child. */
@Component({
  selector: 'app-parent-tab',
  imports: [ChildTabs, IonTabs],
  template: `
    <ion-tabs>
      @if (phone && !deeper()) {
        <app-child-tabs />
      }
    </ion-tabs>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ParentTabPage {
  private readonly screens = inject(Screens);
  protected readonly phone = inject(AppPlatform).phone;
  /**
   * Whether the calendar is open. It hides the tabs: it has an entry of its own in the browser's history, which a tab
   * would leave behind.
   */
  protected readonly deeper = computed(() => this.screens.wanted() === CALENDAR);
}
