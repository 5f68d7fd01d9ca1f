import { randomInt } from 'node:crypto';

const LIFE_MS = 5 * 60_000;
const TRIES = 5;
/** Filling in a form takes longer than copying a code. */
const FORM_MS = 30 * 60_000;

/** One-time codes. Each can be used once, and expires after a few minutes or a few wrong tries. */
export class Codes {
  private readonly sent = new Map<string, { code: string; expires: number; tries: number }>();
  private readonly confirmed = new Map<string, number>();

  constructor(
    private readonly now: () => Date,
    /** Called in place of an SMS or a mail. */
    private readonly deliver: (to: string, code: string) => void,
  ) {}

  send(to: string, digits = 4): void {
    const code = String(randomInt(10 ** digits)).padStart(digits, '0');
    this.sent.set(to, { code, expires: +this.now() + LIFE_MS, tries: TRIES });
    this.deliver(to, code);
  }

  /** Checks a code. `account` may then do once what the code was for. */
  confirm(to: string, code: string, account = to): boolean {
    const entry = this.sent.get(to);
    if (!entry || entry.expires < +this.now() || entry.tries-- <= 0 || entry.code !== code) return false;
    this.sent.delete(to);
    this.confirmed.set(account, +this.now());
    return true;
  }

  /** Whether the code was confirmed a moment ago. The confirmation can't be used again. */
  spend(account: string): boolean {
    const fresh = this.isConfirmed(account, LIFE_MS);
    this.confirmed.delete(account);
    return fresh;
  }

  /** The same for something that takes several requests: the confirmation stays. */
  isConfirmed = (account: string, since = FORM_MS) => +this.now() - (this.confirmed.get(account) ?? 0) <= since;

  /** The current code, for tests. */
  current(to: string): string | undefined {
    return this.sent.get(to)?.code;
  }
}
