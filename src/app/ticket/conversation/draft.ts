import { Injectable, signal } from '@angular/core';

/** An answer that has not been sent yet. */
export class Draft {
  readonly text = signal('');
  readonly files = signal<readonly File[]>([]);
  readonly note = signal<File | null>(null);
  readonly sending = signal(false);
  /** Whether the last try got no reply: the help desk may have the answer. */
  unanswered = false;
}

/** The draft for each ticket. It is still there when the user comes back from another ticket. */
@Injectable({ providedIn: 'root' })
export class Drafts {
  private readonly drafts = new Map<string, Draft>();

  of(ticket: string): Draft {
    const draft = this.drafts.get(ticket) ?? new Draft();
    this.drafts.set(ticket, draft);
    return draft;
  }
}
