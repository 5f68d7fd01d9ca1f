import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { AppPlatform } from '../../services/platform/platform';
import { PageForms } from '../../services/page-forms';
import { Session } from '../../services/session';
import { PageTrail } from '../../services/shell/page-trail';
import { SideMenu } from '../../services/shell/side-menu';
import { TextPipe } from '../../services/texts';
import { AccountButton } from '../account/account';
import { Icon } from '../icon/icon';

/**
 * What every page stands in: the ink header and the light desk below it.
 * `tools` stand behind the title, on a phone in rows of their own; `end` stands at the far side, before the account.
 */
@Component({
  selector: 'app-frame',
  imports: [AccountButton, IonContent, Icon, NgTemplateOutlet, TextPipe],
  template: `
    <header class="on-ink">
      <div class="bar">
        @if (back() || leaving()) {
          <button type="button" class="btn btn--icon" [attr.aria-label]="'Back' | t" (click)="leave()">
            <app-icon class="turns" name="arrow-left" />
          </button>
        } @else if (!alone()) {
          <button type="button" class="btn btn--icon" [attr.aria-label]="'Menu' | t" (click)="menu.toggle()">
            <app-icon class="turns" [name]="phone ? 'list' : 'sidebar-simple'" />
          </button>
        }
        <h1 class="clip">
          <bdi>{{ heading() | t }}</bdi>
        </h1>
        @if (!phone) {
          <ng-container [ngTemplateOutlet]="tools" />
        }
        <div class="end">
          <ng-content select="[end]" />
          @if (account()) {
            @defer (on immediate) {
              <app-account (closed)="accountClosed.emit()" />
            } @placeholder {
              <span class="btn btn--icon"></span>
            }
          }
        </div>
      </div>
      @if (phone) {
        <ng-container [ngTemplateOutlet]="tools" />
      }
    </header>
    <!-- the keyboard meets them where they are seen -->
    <ng-template #tools>
      <div class="tools"><ng-content select="[tools]" /></div>
    </ng-template>
    <div class="desk">
      <ion-content [scrollY]="!still()" [class.still]="still()">
        <div class="page">
          <div><ng-content /></div>
        </div>
        <ng-content select="[slot=fixed]" />
      </ion-content>
    </div>
  `,
  styleUrl: './page-frame.scss',
  host: {
    '[class.on-phone]': 'phone',
    '[class.alone]': 'alone()',
    '[class.folded]': 'folded()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PageFrame {
  protected readonly menu = inject(SideMenu);
  protected readonly phone = inject(AppPlatform).phone;
  private readonly trail = inject(PageTrail);
  private readonly forms = inject(PageForms);

  /** A text key. */
  readonly heading = input.required<string>();
  /** Shows an arrow in place of the menu button; where it leads when the page was opened by its address. */
  readonly back = input<string>();
  /** What the arrow does on a page that has a way of its own. */
  readonly leaving = input<() => void>();
  /** There is no menu for whoever sees this page. */
  readonly alone = input(false);
  /** The desk does not scroll: its parts do, or a map lies on it. */
  readonly still = input(false);
  /** On a phone the title gives its place to the list while somebody reads it. */
  readonly folded = input(false);

  readonly accountClosed = output();

  private readonly session = inject(Session);
  /** Dealers and parents have pages of their own for it. */
  protected readonly account = computed(
    () => this.session.kind() === 'fleet' && !this.alone() && !this.back() && !this.leaving(),
  );

  /** To the address that the user came from, unless the page has a way of its own. */
  async leave() {
    // before Ionic knows of a way back: it would take the next page that opens for one
    if (!(await this.forms.mayLeave())) return;
    const leaving = this.leaving();
    if (leaving) leaving();
    else this.trail.leave(this.back()!);
  }
}
