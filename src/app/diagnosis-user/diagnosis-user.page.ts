import { ChangeDetectionStrategy, Component } from '@angular/core';
import { CompanyLogo } from '../components/company-logo/company-logo';
import { PageFrame } from '../components/page-frame/page-frame';
import { RirUserDiagnosisComponent } from './rir-user-diagnosis/rir-user-diagnosis.component';

/** The page for checking a vehicle, with the company's logo. */
@Component({
  selector: 'app-diagnosis-user',
  imports: [CompanyLogo, PageFrame, RirUserDiagnosisComponent],
  template: `
    <app-frame heading="User diagnosis" back="/">
      <app-company-logo end />
      <app-rir-user-diagnosis />
    </app-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class DiagnosisUserPage {}
