import { ChangeDetectionStrategy, Component, ElementRef, inject, input } from '@angular/core';
import { TextPipe } from '../../services/texts';

/** A picture of a conversation, as large as the screen allows. A tap closes it. */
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
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly image = input.required<string>();

  protected close = () => void this.host.closest('ion-modal')?.dismiss();
}
