import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { finalize, firstValueFrom, identity, type Observable, takeLast } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { Late } from '../../components/answer/late';
import { Wait } from '../../components/answer/wait';
import type { ConversationEntryRecord } from '../../interfaces/helpdesk';
import { CommonService } from '../../services/common.service';
import { load } from '../../services/load';
import { mayBeSentAgain } from '../../services/send-again';
import { LostAnswers } from '../../services/server/lost-answers';
import { Texts, TextPipe } from '../../services/texts';
import { whenBack, whenShownAgain } from '../../services/while-shown';
import { HelpDesk } from '../help-desk';
import { Composer } from './composer';
import { AnswerDrafts } from './draft';
import { ConversationEntry } from './entry';

/** The entries stand in blocks of so many. The browser only lays out the blocks near the screen. */
const BLOCK = 10;

/** A ticket's conversation, with the newest entry at the bottom and the field for an answer below it. */
@Component({
  selector: 'app-conversation',
  imports: [Blank, Composer, ConversationEntry, Late, TextPipe, Wait],
  template: `
    <div class="room">
      <!-- scrolled to its end at first, and also when new entries come -->
      <div class="entries ion-content-scroll-host" tabindex="0" role="log" [attr.aria-label]="'Conversation' | t">
        <div>
          @for (block of blocks(); track $index) {
            <div class="block">
              @for (entry of block; track entry.id) {
                <app-conversation-entry [entry]="entry" [class.is-own]="entry.incoming" />
              }
            </div>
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
    <app-composer [draft]="draft()" [microphoneFails]="microphoneFails()" [send]="send" />
  `,
  styleUrl: './conversation.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Conversation {
  private readonly common = inject(CommonService);
  private readonly desk = inject(HelpDesk);
  private readonly drafts = inject(AnswerDrafts);
  private readonly lostAnswers = inject(LostAnswers);
  private readonly texts = inject(Texts);

  /** The ticket's id. It never changes: each ticket has a component of its own. */
  readonly ticket = input.required<string>();
  /** The message if a voice note can't be recorded. */
  readonly microphoneFails = input.required<string>();

  protected readonly draft = computed(() => this.drafts.of(this.ticket()));
  protected readonly reading = signal(false);
  protected readonly answer = load(this.ticket, ticket => this.read(ticket));
  protected readonly entries = computed(() => this.answer().value);
  protected readonly blocks = computed(() => {
    const shown = this.entries()?.filter(entry => !entry.private) ?? [];
    return Array.from({ length: Math.ceil(shown.length / BLOCK) }, (_, i) => shown.slice(i * BLOCK, (i + 1) * BLOCK));
  });
  protected readonly acknowledge = computed(() => this.entries()?.length === 1 && !!this.entries()![0].incoming);

  constructor() {
    whenShownAgain(() => this.answer.again());
    whenBack(() => this.answer.again());
  }

  /**
   * Loads the entries. The first time, each page of them is shown as it comes. Later the old ones stay until all have
   * loaded.
   */
  private read(ticket: string): Observable<ConversationEntryRecord[]> {
    this.reading.set(true);
    return this.desk.conversation(ticket).pipe(
      this.entries() ? takeLast(1) : identity,
      finalize(() => this.reading.set(false)),
    );
  }

  /** Sends an answer. Resolves to whether it was sent; after a failure, the user has already been told. */
  protected readonly send = async (text: string, files: readonly File[]): Promise<boolean> => {
    const draft = this.draft();
    if (draft.unanswered && !(await mayBeSentAgain(this.common, this.texts))) return false;
    const lost = this.lostAnswers.count;
    const result = await firstValueFrom(this.desk.reply(this.ticket(), text, files));
    draft.unanswered = result === 'away' && this.lostAnswers.count > lost;
    if (draft.unanswered) this.answer.again(); // the answer may have arrived all the same
    if (result === 'away') return false;
    void this.common.presentToast(result === 'done' ? 'Sent successfully' : 'Please try again');
    this.answer.again();
    return result === 'done';
  };
}
