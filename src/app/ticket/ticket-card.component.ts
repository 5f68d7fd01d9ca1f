import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  effect,
  ElementRef,
  inject,
  Injector,
  signal,
} from '@angular/core';
import { of, switchMap } from 'rxjs';
import { Blank } from '../components/answer/blank';
import { Late } from '../components/answer/late';
import { Icon } from '../components/icon/icon';
import type { HelpDeskTicketRecord } from '../interfaces/helpdesk';
import { CommonService } from '../services/common.service';
import { Dialogs } from '../services/dialogs';
import { JustAdded } from '../services/lists/just-added';
import { load } from '../services/load';
import { AppPlatform } from '../services/platform/platform';
import { stored } from '../services/stored';
import { TextPipe } from '../services/texts';
import { whenShownAgain } from '../services/while-shown';
import ConversationTabPage from './conversation/conversation-tab.page';
import { HelpDesk } from './help-desk';
import { TicketconnectorComponent } from './ticketconnector.component';

/** The company's tickets. A desktop shows the open one beside the list. */
@Component({
  selector: 'app-ticket-card',
  imports: [Blank, ConversationTabPage, Icon, Late, TextPipe, TicketconnectorComponent],
  templateUrl: './ticket-card.component.html',
  styleUrl: './ticket-card.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TicketCardComponent {
  private readonly common = inject(CommonService);
  private readonly desk = inject(HelpDesk);
  private readonly dialogs = inject(Dialogs);
  protected readonly phone = inject(AppPlatform).phone;
  private readonly lastId = stored('coversationId');
  private readonly lastSubject = stored('subject');

  protected readonly tickets = load(() =>
    this.desk.contact().pipe(switchMap(id => (id === null ? this.none() : this.desk.tickets(id)))),
  );
  /** A ticket that the user has just sent. */
  protected readonly added = new JustAdded<HelpDeskTicketRecord>(this.tickets, ({ id }) => id);
  /**
   * The open ticket, as a list of one at most. Angular so creates a new conversation for each ticket, and no answer
   * goes to the wrong one.
   */
  protected readonly shown = signal<readonly HelpDeskTicketRecord[]>([]);

  constructor() {
    whenShownAgain(() => this.tickets.again());
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const injector = inject(Injector);
    effect(() => {
      const read = () => host.querySelector('.is-new')?.scrollIntoView({ block: 'center' });
      if (this.added.first()) afterNextRender({ read }, { injector });
    });
  }

  private none() {
    void this.common.presentToast('No Tickets.....!');
    return of<HelpDeskTicketRecord[]>([]);
  }

  protected async getConversation(ticket: HelpDeskTicketRecord) {
    const { id, subject } = ticket;
    if (this.phone) {
      const view = () => import('./conversation/conversation-tab.page');
      const inputs = { id: String(id), sub: subject, openModel: () => this.openModel() };
      return void (await this.dialogs.open(view, inputs, 'sheet'));
    }
    this.shown.set([ticket]);
    this.lastId.set(String(id));
    this.lastSubject.set(subject);
  }

  /**
   * Opens the form for a new ticket. The list is loaded again in any case: the form may have created the company's
   * contact even if it sent no ticket.
   */
  async openModel() {
    await this.added.by(this.dialogs.open(() => import('./add-ticket.component'), {}, 'sheet ticket-form'));
    this.tickets.again();
  }
}
