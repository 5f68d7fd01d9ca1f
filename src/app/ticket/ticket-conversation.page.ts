/*
 * Shows one conversation without the list of tickets. Which one comes from two stored values, the
 * id and the subject, that TicketCardComponent writes when a ticket is opened on a desktop. If no
 * id is stored or there is no help desk, a notice takes its place. The template loops over a list
 * of one id at most, so that another id creates a new Conversation, which relies on its ticket
 * never changing.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Blank } from '../components/answer/blank';
import { Icon } from '../components/icon/icon';
import { PageFrame } from '../components/page-frame/page-frame';
import { Dialogs } from '../services/dialogs';
import { stored } from '../services/stored';
import { TextPipe } from '../services/texts';
import { Conversation } from './conversation/conversation';
import { HelpDesk } from './help-desk';

/** The ticket that was opened last on a desktop, at an address of its own. */
@Component({
  selector: 'app-ticket-conversation',
  imports: [Blank, Conversation, Icon, PageFrame, TextPipe],
  template: `
    <app-frame back="/ticket" [heading]="subject() || 'TICKETS'" [named]="!!subject()" [still]="true">
      @if (there) {
        <button end type="button" class="btn btn--icon" [attr.aria-label]="'New ticket' | t" (click)="openModel()">
          <app-icon name="plus" />
        </button>
      }
      <div class="stack">
        @for (id of there && id() ? [id()] : []; track id) {
          <app-conversation class="card" microphoneFails="Audio device not supported" [ticket]="id" />
        } @empty {
          <app-blank
            [answer]="{ state: 'ready' }"
            [empty]="there ? 'No Tickets Available' : 'This app has no help desk'"
          />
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
  private readonly dialogs = inject(Dialogs);
  protected readonly there = inject(HelpDesk).there;
  /**
   * The key must be spelled as in TicketCardComponent, or the page would not find the ticket.
   */
  protected readonly id = stored('coversationId');
  protected readonly subject = stored('subject');

  /**
   * There is no list on this page, so nothing is loaded again after the form.
   */
  protected openModel = () => this.dialogs.open(() => import('./add-ticket.component'), {}, 'sheet ticket-form');
}
