import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { Icon } from '../../components/icon/icon';
import { Sheet } from '../../components/sheet/sheet';
import { TextPipe } from '../../services/texts';
import { Conversation } from './conversation';

/** A ticket's conversation, beside the list of tickets or as a dialog over it. */
@Component({
  selector: 'app-conversation-tab',
  imports: [Conversation, Icon, Sheet, TextPipe],
  template: `
    <app-sheet [heading]="sub()" [named]="true" [whole]="true" (closed)="closed.emit()">
      @if (openModel(); as open) {
        <button
          end
          type="button"
          class="btn btn--icon btn--quiet"
          [attr.aria-label]="'New ticket' | t"
          (click)="open()"
        >
          <app-icon name="plus" />
        </button>
      }
      <app-conversation microphoneFails="Audio can't play" [ticket]="id()" />
    </app-sheet>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ConversationTabPage {
  readonly id = input.required<string>();
  readonly sub = input.required<string>();
  /** Opens the form for a new ticket. Set if the dialog covers the list's own button. */
  readonly openModel = input<() => unknown>();
  readonly closed = output();
}
