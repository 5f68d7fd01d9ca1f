/*
 * Shows the company's logo with its name as the alternative text, or the name alone. Which of the
 * two appears follows from the computed logo.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Session } from '../services/session';
import { Dealer } from '../services/sessions/dealer';

/** The company's logo, or its name if it has none. */
@Component({
  selector: 'app-company',
  template: `
    @if (logo(); as logo) {
      <img height="50" [src]="logo" [alt]="session.company()" />
    } @else {
      <span class="clip">{{ session.company() }}</span>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      min-block-size: 50px;
      max-inline-size: 100%;
      font: var(--type-word);
      color: var(--on-frame-2);
    }
    img {
      max-inline-size: 100%;
      object-fit: contain;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Company {
  protected readonly session = inject(Session);
  private readonly dealer = inject(Dealer);
  /**
   * A dealer's logo comes from the dealer's login, that of all other kinds from the session's
   * details.
   */
  protected readonly logo = computed(() => {
    const { logo } = this.session.kind() === 'dealer' ? this.dealer.login() : this.session.details();
    // 'hideLogo' becomes an empty string, which is falsy, so the template shows the name as it
    // does for a missing logo.
    return logo === 'hideLogo' ? '' : logo;
  });
}
