/*
 * Shows a header button that opens a floating menu with the signed-in user and links to their
 * pages. The button's `open` signal decides whether the overlay exists. A link in the menu first
 * reports `closed` and then navigates; that event, a click on the backdrop, the overlay's own
 * detaching and `appCover` all end in the button's `close()`, which tells the page once per
 * opening.
 */
import { CdkConnectedOverlay, CdkOverlayOrigin, type ConnectedPosition } from '@angular/cdk/overlay';
import { CdkTrapFocus } from '@angular/cdk/a11y';
import { ChangeDetectionStrategy, Component, inject, output, signal } from '@angular/core';
import { Router } from '@angular/router';
import { serverUrl } from '../../../environments/environment';
import { Cameras } from '../../services/platform/cameras';
import { Screens } from '../../services/screens';
import { Session } from '../../services/session';
import { TextPipe } from '../../services/texts';
import { Cover } from '../cover/cover';
import { Icon } from '../icon/icon';

/** The menu that opens from the account button: who is signed in, with links to the user's own pages. */
@Component({
  selector: 'app-modal',
  imports: [Icon, TextPipe],
  template: `
    <dl class="facts">
      <dt>{{ 'User ID' | t }}</dt>
      <dd>{{ session.user() }}</dd>
      <dt>{{ 'Company ID' | t }}</dt>
      <dd>{{ session.company() }}</dd>
    </dl>
    @if (hasProfile) {
      <button type="button" class="btn" (click)="go('/profile')"><app-icon name="user" />{{ 'Profile' | t }}</button>
    }
    @if (hasHelpDesk) {
      <button type="button" class="btn" (click)="go('/ticket')"><app-icon name="lifebuoy" />{{ 'Support' | t }}</button>
    }
    @if (session.kind() === 'fleet') {
      <button type="button" class="btn" (click)="go('/diagnosis-user')">
        <app-icon name="wrench" />{{ 'User diagnosis' | t }}
      </button>
      @if (cameras.there) {
        <button type="button" class="btn" (click)="go('/camera')"><app-icon name="eye" />{{ 'Cameras' | t }}</button>
      }
    }
  `,
  styleUrl: './account.scss',
  host: { class: 'card card--float' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ModalPage {
  protected readonly session = inject(Session);
  private readonly router = inject(Router);
  private readonly screens = inject(Screens);
  /**
   * Read once when the menu is created. The overlay builds a new menu at each opening, so the
   * answer is renewed then.
   */
  protected readonly hasProfile = this.screens.leads('/profile');
  /**
   * Both conditions are needed: an empty `ticketUrl` hides the link even if the screen exists.
   */
  protected readonly hasHelpDesk = !!serverUrl.ticketUrl && this.screens.leads('/ticket');
  protected readonly cameras = inject(Cameras);
  readonly closed = output();

  protected go(address: string) {
    // Emitting runs the listeners at once, so the button has already set `open` to false before
    // the navigation starts.
    this.closed.emit();
    return this.router.navigateByUrl(address);
  }
}

/**
 * The top end corner of the menu hangs 6 pixels below the bottom end corner of the button. "End"
 * follows the text direction, so the menu is mirrored in right-to-left scripts. There is no second
 * position to fall back to.
 */
const BELOW: ConnectedPosition[] = [
  { originX: 'end', originY: 'bottom', overlayX: 'end', overlayY: 'top', offsetY: 6 },
];

/** The account button in a page's header. */
@Component({
  selector: 'app-account',
  imports: [CdkConnectedOverlay, CdkOverlayOrigin, CdkTrapFocus, Cover, Icon, ModalPage, TextPipe],
  template: `
    <button
      type="button"
      class="btn btn--icon"
      cdkOverlayOrigin
      #origin="cdkOverlayOrigin"
      [attr.aria-label]="'Account' | t"
      [attr.aria-expanded]="open()"
      (click)="open.set(true)"
    >
      <app-icon name="user-circle" />
    </button>
    <ng-template
      cdkConnectedOverlay
      cdkConnectedOverlayHasBackdrop
      cdkConnectedOverlayBackdropClass="cdk-overlay-transparent-backdrop"
      [cdkConnectedOverlayOrigin]="origin"
      [cdkConnectedOverlayPositions]="below"
      [cdkConnectedOverlayOpen]="open()"
      (backdropClick)="close()"
      (detach)="close()"
    >
      <app-modal
        cdkTrapFocus
        cdkTrapFocusAutoCapture
        role="dialog"
        [attr.aria-label]="'Account' | t"
        (closed)="close()"
        (appCover)="close()"
      />
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AccountButton {
  /**
   * Emitted after an open menu has closed, whether or not a link was chosen.
   */
  readonly closed = output();
  protected readonly open = signal(false);
  protected readonly below = BELOW;

  protected close() {
    // One closing can arrive here twice: setting `open` to false detaches the overlay, and its
    // `detach` event calls this method again. Without the check, `closed` would be emitted a
    // second time. The event is still needed, because Escape detaches the overlay while `open` is
    // true, and the next click on the button would then change nothing.
    if (!this.open()) return;
    this.open.set(false);
    this.closed.emit();
  }
}
