import { ChangeDetectionStrategy, Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { defer, finalize, firstValueFrom } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { Late } from '../../components/answer/late';
import { Wait } from '../../components/answer/wait';
import type { ConversationEntryRecord } from '../../interfaces/helpdesk';
import { CommonService } from '../../services/common.service';
import { load } from '../../services/load';
import { TextPipe } from '../../services/texts';
import { HelpDesk } from '../help-desk';
import { Composer } from './composer';
import { ConversationEntry } from './entry';

type Entries = readonly ConversationEntryRecord[] | undefined;

/** What was said about a ticket, the newest at the foot, above the place for an answer. */
@Component({
  selector: 'app-conversation',
  imports: [Blank, Composer, ConversationEntry, Late, TextPipe, Wait],
  template: `
    <div class="room">
      <!-- it begins, and stays, at its end -->
      <div class="entries ion-content-scroll-host" tabindex="0" role="log" [attr.aria-label]="'Conversation' | t">
        <div>
          @for (entry of shown(); track entry.id) {
            <app-conversation-entry [entry]="entry" [class.is-own]="entry.incoming" />
          } @empty {
            <app-blank
              [answer]="answer()"
              empty="No answer yet"
              failed="The help desk can't be reached"
              (again)="answer.again()"
            />
          }
          @if (acknowledge()) {
            <p role="status">{{ 'The help desk has your message.' | t }}</p>
          }
        </div>
      </div>
      @if (reading() && entries()) {
        <app-wait />
      }
    </div>
    <app-late [answer]="answer()" says="Not updated since" (again)="answer.again()" />
    <app-composer [microphoneFails]="microphoneFails()" [send]="send" />
  `,
  styleUrl: './conversation.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Conversation {
  private readonly common = inject(CommonService);
  private readonly desk = inject(HelpDesk);

  readonly ticket = input.required<string>();
  /** What is told where a voice note can't be recorded. */
  readonly microphoneFails = input.required<string>();

  protected readonly reading = signal(false);
  protected readonly answer = load(
    () => this.ticket(),
    ticket =>
      defer(() => {
        this.reading.set(true);
        return this.desk.conversation(ticket).pipe(finalize(() => this.reading.set(false)));
      }),
  );
  /** While they are read again, page by page, those of the pages to come stay. */
  protected readonly entries = linkedSignal<Entries, Entries>({
    source: () => this.answer().value,
    computation: (now, before) => now && [...now, ...(before?.value ?? []).slice(now.length)],
  });
  protected readonly shown = computed(() => this.entries()?.filter(entry => !entry.private) ?? []);
  protected readonly acknowledge = computed(() => this.entries()?.length === 1 && !!this.entries()![0].incoming);

  /** Answers whether it was sent. A failure has been told by the help desk's client. */
  protected readonly send = async (text: string, files: readonly File[]): Promise<boolean> => {
    const taken = await firstValueFrom(this.desk.reply(this.ticket(), text, files)).catch(() => null);
    if (taken === null) return false;
    void this.common.presentToast(taken ? 'Sent successfully' : 'Please try again');
    this.answer.again();
    return taken;
  };
}
