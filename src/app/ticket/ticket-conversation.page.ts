import { ChangeDetectionStrategy, Component } from '@angular/core';
import { Blank } from '../components/answer/blank';
import { PageFrame } from '../components/page-frame/page-frame';
import { stored } from '../services/stored';
import { Conversation } from './conversation/conversation';

/** The ticket that was last opened on a desktop, at an address of its own. */
@Component({
  selector: 'app-ticket-conversation',
  imports: [Blank, Conversation, PageFrame],
  template: `
    <app-frame back="/ticket" [title]="subject() || 'TICKETS'" [still]="true">
      <div class="stack">
        @if (id(); as id) {
          <app-conversation class="card" microphoneFails="Audio device not supported" [ticket]="id" />
        } @else {
          <app-blank [answer]="{ state: 'ready' }" empty="No Tickets Available" />
        }
      </div>
    </app-frame>
  `,
  styles: `
    app-conversation {
      flex: 1;
      overflow: hidden;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TicketConversationPage {
  protected readonly id = stored('coversationId');
  protected readonly subject = stored('subject');
}
