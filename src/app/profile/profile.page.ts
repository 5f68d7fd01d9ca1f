import { ChangeDetectionStrategy, Component } from '@angular/core';
import { CompanyLogo } from '../components/company-logo/company-logo';
import { PageFrame } from '../components/page-frame/page-frame';
import { TabScreen } from '../components/tab-screen/tab-screen';

/** The user's own account, with the company's logo. */
@Component({
  selector: 'app-profile-page',
  imports: [CompanyLogo, PageFrame, TabScreen],
  template: `
    <app-frame heading="Profile" back="/">
      <app-company-logo end />
      <app-tab-screen name="profilePanel" />
    </app-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ProfilePage {}
