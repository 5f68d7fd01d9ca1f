import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { stored } from '../../services/stored';

/** The company's logo at the end of a page's header, if it has one. */
@Component({
  selector: 'app-company-logo',
  template: `
    @if (logo(); as logo) {
      <img height="32" alt="" [src]="logo" />
    }
  `,
  styles: `
    img {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CompanyLogo {
  private readonly companyLogo = stored('companyLogo');
  protected readonly logo = computed(() => (this.companyLogo() === 'hideLogo' ? '' : this.companyLogo()));
}
