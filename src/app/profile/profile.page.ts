import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { PageFrame } from '../components/page-frame/page-frame';
import { TabScreen } from '../components/tab-screen/tab-screen';
import { stored } from '../services/stored';

/** The user's own account, under the company's logo. */
@Component({
  selector: 'app-profile-page',
  imports: [PageFrame, TabScreen],
  template: `
    <app-frame title="Profile" back="/">
      @if (logo(); as logo) {
        <img end height="32" alt="" [src]="logo" />
      }
      <app-tab-screen name="profilePanel" />
    </app-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ProfilePage {
  private readonly companyLogo = stored('companyLogo');
  protected readonly logo = computed(() => (this.companyLogo() === 'hideLogo' ? '' : this.companyLogo()));
}
