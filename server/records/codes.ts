import { randomInt } from 'node:crypto';

const LIFE_MS = 5 * 60_000;
const TRIES = 5;
/** To fill in a form takes longer than to copy a code. */
const FORM_MS = 30 * 60_000;

/** One-time codes: each is good once, for a few minutes and a few tries. */
export class Codes {
  private readonly sent = new Map<string, { code: string; expires: number; tries: number }>();
  private readonly confirmed = new Map<string, number>();

  constructor(
    private readonly now: () => Date,
    /** Stands for the SMS or the mail. */
    private readonly deliver: (to: string, code: string) => void,
  ) {}

  send(to: string, digits = 4): void {
    const code = String(randomInt(10 ** digits)).padStart(digits, '0');
    this.sent.set(to, { code, expires: +this.now() + LIFE_MS, tries: TRIES });
    this.deliver(to, code);
  }

  /** `account` may then do once what the code was for. */
  confirm(to: string, code: string, account = to): boolean {
    const entry = this.sent.get(to);
    if (!entry || entry.expires < +this.now() || entry.tries-- <= 0 || entry.code !== code) return false;
    this.sent.delete(to);
    this.confirmed.set(account, +this.now());
    return true;
  }

  /** Whether the code was confirmed a moment ago; asking uses that up. */
  spend(account: string): boolean {
    const fresh = this.isConfirmed(account, LIFE_MS);
    this.confirmed.delete(account);
    return fresh;
  }

  /** The same for what takes several calls. */
  isConfirmed = (account: string, since = FORM_MS) => +this.now() - (this.confirmed.get(account) ?? 0) <= since;

  /** The code that is out now, for tests. */
  current(to: string): string | undefined {
    return this.sent.get(to)?.code;
  }
}
