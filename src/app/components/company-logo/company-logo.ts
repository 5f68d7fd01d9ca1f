import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { AppPlatform } from '../../services/platform/platform';
import { stored } from '../../services/stored';

/** The company's logo in a phone's header, if it has one. On a desktop, the logo stands above the menu. */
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
  private readonly phone = inject(AppPlatform).phone;
  private readonly companyLogo = stored('companyLogo');
  protected readonly logo = computed(() => this.phone && this.companyLogo() !== 'hideLogo' && this.companyLogo());
}
