import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { Sheet } from '../../components/sheet/sheet';
import { Conversation } from './conversation';

/** A ticket's conversation beside the list of tickets, or over it as a dialog. */
@Component({
  selector: 'app-conversation-tab',
  imports: [Conversation, Sheet],
  template: `
    <app-sheet [title]="sub()" [whole]="true" (closed)="closed.emit()">
      <app-conversation microphoneFails="Audio can't play" [ticket]="id()" />
    </app-sheet>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ConversationTabPage {
  readonly id = input.required<string>();
  readonly sub = input.required<string>();
  readonly closed = output();
}
