import { inject, Injectable, signal } from '@angular/core';
import { Unsaved } from '../../services/unsaved';

/** An answer that has not been sent yet. */
export class AnswerDraft {
  readonly text = signal('');
  readonly files = signal<readonly File[]>([]);
  readonly note = signal<File | null>(null);
  readonly sending = signal(false);
  /** Whether the last try got no reply: the help desk may have the answer. */
  unanswered = false;

  isBegun = () => !!(this.text().trim() || this.files().length || this.note());
}

/** The draft for each ticket. It is still there when the user comes back from another ticket. */
@Injectable({ providedIn: 'root' })
export class AnswerDrafts {
  private readonly drafts = new Map<string, AnswerDraft>();

  constructor() {
    inject(Unsaved).watch(() => [...this.drafts.values()].some(draft => draft.isBegun()));
  }

  of(ticket: string): AnswerDraft {
    const draft = this.drafts.get(ticket) ?? new AnswerDraft();
    this.drafts.set(ticket, draft);
    return draft;
  }
}
