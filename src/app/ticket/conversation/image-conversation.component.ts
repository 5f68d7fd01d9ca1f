/*
 * Shows one picture as a button across the full width, so that a tap on the picture itself closes
 * the dialog. ConversationEntry loads this component on demand and hands it the picture's URL as
 * its input.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { dialogCloser } from '../../services/dialogs';
import { TextPipe } from '../../services/texts';

/** A picture of a conversation in full size. A tap closes it. */
@Component({
  selector: 'app-image-conversation',
  imports: [TextPipe],
  template: `
    <button type="button" [attr.aria-label]="'Close' | t" (click)="close()"><img alt="" [src]="image()" /></button>
  `,
  styles: `
    button,
    img {
      display: block;
      inline-size: 100%;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ImageConversationComponent {
  readonly image = input.required<string>();

  protected readonly close = dialogCloser();
}
