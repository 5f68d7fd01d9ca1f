import { ChangeDetectionStrategy, Component } from '@angular/core';
import { CompanyLogo } from '../components/company-logo/company-logo';
import { PageFrame } from '../components/page-frame/page-frame';
import { RirDiagnosisComponent } from './rir-diagnosis/rir-diagnosis.component';

/** The page for looking up a device, with the company's logo. */
@Component({
  selector: 'app-diagnosis',
  imports: [CompanyLogo, PageFrame, RirDiagnosisComponent],
  template: `
    <app-frame heading="Device diagnosis" back="/diagnosis-user">
      <app-company-logo end />
      <app-rir-diagnosis />
    </app-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class DiagnosisPage {}
