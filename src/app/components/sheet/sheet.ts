import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe, Texts } from '../../services/texts';
import { Icon } from '../icon/icon';

/**
 * The frame of a dialog with a form or a list: a sheet at the end side, and on a phone a whole page. What has the
 * attribute `end` stands in its header; what has `foot` stands below the content, with the main button last. Open the
 * dialog with the class `sheet`.
 */
@Component({
  selector: 'app-sheet',
  imports: [Icon, TextPipe],
  template: `
    <div class="head">
      <button type="button" class="btn btn--icon btn--quiet" [attr.aria-label]="'Close' | t" (click)="close()">
        <app-icon name="x" />
      </button>
      <h2>
        <bdi>{{ title() }}</bdi>
      </h2>
      <div class="end"><ng-content select="[end]" /></div>
    </div>
    <div class="body" [class.whole]="whole()"><ng-content /></div>
    <div class="foot"><ng-content select="[foot]" /></div>
  `,
  styleUrl: './sheet.scss',
  host: { '[class.on-phone]': 'phone', '[class.flows]': '!whole()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Sheet {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly phone = inject(AppPlatform).phone;
  readonly heading = input.required<string>();
  /** Whether the heading is a name that a user has given, which is not translated. */
  readonly named = input(false);
  /** Whether the content reaches to the edges and scrolls by itself. */
  readonly whole = input(false);
  /** The cross was pressed. Only needed for a sheet that is part of a page: a dialog closes by itself. */
  readonly closed = output();

  private readonly texts = inject(Texts);
  protected readonly title = computed(() => (this.named() ? this.heading() : this.texts.t(this.heading())));

  constructor() {
    // Ionic gives the dialog no name, so screen readers get the sheet's heading
    const dialog = () => this.host.closest('ion-modal')?.shadowRoot?.querySelector('[role=dialog]');
    afterRenderEffect(() => dialog()?.setAttribute('aria-label', this.title()));
  }

  close() {
    this.closed.emit();
    void this.host.closest('ion-modal')?.dismiss();
  }
}
