import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe, Texts } from '../../services/texts';
import { Icon } from '../icon/icon';

/**
 * The frame of a dialog that holds a form or a choice: a sheet at the end side, on a phone a page.
 * `end` stands in its head, `foot` below it with the main button last. Open it with the class `sheet`.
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
        <bdi>{{ heading() | t }}</bdi>
      </h2>
      <div class="end"><ng-content select="[end]" /></div>
    </div>
    <div class="body" [class.whole]="whole()"><ng-content /></div>
    <div class="foot"><ng-content select="[foot]" /></div>
  `,
  styleUrl: './sheet.scss',
  host: { '[class.on-phone]': 'phone' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Sheet {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly phone = inject(AppPlatform).phone;
  readonly heading = input.required<string>();
  /** Its content reaches the edges, and scrolls by itself. */
  readonly whole = input(false);
  /** For a sheet that stands in a page: a dialog closes by itself. */
  readonly closed = output();

  constructor() {
    const texts = inject(Texts);
    // Ionic's dialog has no name of its own
    const dialog = () => this.host.closest('ion-modal')?.shadowRoot?.querySelector('[role=dialog]');
    afterRenderEffect(() => dialog()?.setAttribute('aria-label', texts.t(this.heading())));
  }

  close() {
    this.closed.emit();
    void this.host.closest('ion-modal')?.dismiss();
  }
}
