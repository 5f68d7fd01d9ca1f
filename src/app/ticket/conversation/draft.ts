import { Injectable, signal } from '@angular/core';

/** An answer that was not sent yet. */
export class Draft {
  readonly text = signal('');
  readonly files = signal<readonly File[]>([]);
  readonly note = signal<File | null>(null);
  readonly sending = signal(false);
  /** The last try brought no answer: the help desk may have it. */
  unanswered = false;
}

/** One for each ticket: who looks at another one in between finds theirs again. */
@Injectable({ providedIn: 'root' })
export class Drafts {
  private readonly drafts = new Map<string, Draft>();

  of(ticket: string): Draft {
    const draft = this.drafts.get(ticket) ?? new Draft();
    this.drafts.set(ticket, draft);
    return draft;
  }
}
