import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  Injector,
  input,
  type OnInit,
  output,
  runInInjectionContext,
  signal,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { AppPlatform } from '../../services/platform/platform';
import { PageForms } from '../../services/page-forms';
import { Session } from '../../services/session';
import { PageTitle } from '../../services/shell/page-title';
import { PageTrail } from '../../services/shell/page-trail';
import { SideMenu } from '../../services/shell/side-menu';
import { TextPipe, Texts } from '../../services/texts';
import { lastingEffect, whileShown } from '../../services/while-shown';
import { AccountButton } from '../account/account';
import { Icon } from '../icon/icon';

/**
 * The frame of every page: the dark header, and the light area below it for the content. What has the attribute `tools`
 * stands behind the title, on a phone in a row of its own; what has `end` stands at the end of the header, before the
 * account button.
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
          <button
            type="button"
            class="btn btn--icon"
            [attr.aria-label]="'Menu' | t"
            [attr.aria-expanded]="phone ? null : !menu.folded()"
            (click)="menu.toggle()"
          >
            <app-icon class="turns" [name]="phone ? 'list' : 'sidebar-simple'" />
          </button>
        }
        <h1>
          <bdi class="clip">{{ title() }}</bdi>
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
    <!-- on a phone they stand below the bar: also in the document, so that the Tab key follows what is seen -->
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
    '[class.long]': 'title().length > 30',
    '[class.alone]': 'alone()',
    '[class.folded]': 'folded()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PageFrame implements OnInit {
  private readonly injector = inject(Injector);
  protected readonly menu = inject(SideMenu);
  protected readonly phone = inject(AppPlatform).phone;
  private readonly trail = inject(PageTrail);
  private readonly forms = inject(PageForms);

  /** A text key. */
  readonly heading = input.required<string>();
  /** Whether the heading is a name that a user has given, which is not translated. */
  readonly named = input(false);
  /** Shows an arrow in place of the menu button. It leads back, or to this address if the user began with this page. */
  readonly back = input<string>();
  /** What the arrow does instead, for example one step back within the page. */
  readonly leaving = input<() => void>();
  /** Shows neither menu button nor account: the page is for people without a menu. */
  readonly alone = input(false);
  /** The page itself does not scroll, because its parts do, or a map fills it. */
  readonly still = input(false);
  /** On a phone, hides the title while the user scrolls down the list. */
  readonly folded = input(false);

  readonly accountClosed = output();

  private readonly texts = inject(Texts);
  protected readonly title = computed(() => (this.named() ? this.heading() : this.texts.t(this.heading())));

  private readonly session = inject(Session);
  /** Dealers and parents have no account button: they have a page for it. */
  protected readonly account = computed(
    () => this.session.kind() === 'fleet' && !this.alone() && !this.back() && !this.leaving(),
  );

  ngOnInit() {
    runInInjectionContext(this.injector, () => this.nameTab());
  }

  /** Writes the page's name on the browser's tab while the page is in view. */
  private nameTab() {
    const tab = inject(PageTitle);
    const inView = signal(false);
    whileShown(() => {
      inView.set(true);
      return () => inView.set(false);
    });
    lastingEffect(onCleanup => {
      if (inView()) onCleanup(tab.show(this.title()));
    });
  }

  /** Leads to the address that the user came from, or does what `leaving` says. */
  async leave() {
    // ask before telling Ionic to go back: if the user stays, Ionic would show the next page as a step back
    if (!(await this.forms.mayLeave())) return;
    const leaving = this.leaving();
    if (leaving) leaving();
    else this.trail.leave(this.back()!);
  }
}
