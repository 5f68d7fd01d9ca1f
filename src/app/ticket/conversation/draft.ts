import { inject, Injectable, signal } from '@angular/core';
import { Unsaved } from '../../services/unsaved';

/** An answer that has not been sent yet. */
export class Draft {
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
export class Drafts {
  private readonly drafts = new Map<string, Draft>();

  constructor() {
    inject(Unsaved).watch(() => [...this.drafts.values()].some(draft => draft.isBegun()));
  }

  of(ticket: string): Draft {
    const draft = this.drafts.get(ticket) ?? new Draft();
    this.drafts.set(ticket, draft);
    return draft;
  }
}
