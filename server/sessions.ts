import { randomBytes } from 'node:crypto';

export interface Session {
  token: string;
  user: string;
  company: string;
  expires: number;
}

const LIFE_MS = 12 * 3_600_000;

/** The bearer tokens that are valid now. A new login leaves the user's other tokens valid. */
export class Sessions {
  private readonly byToken = new Map<string, Session>();

  constructor(private readonly now: () => Date) {}

  open(user: string, company: string): Session {
    const session = { token: randomBytes(24).toString('base64url'), user, company, expires: +this.now() + LIFE_MS };
    this.byToken.set(session.token, session);
    return session;
  }

  find(token: string | undefined): Session | undefined {
    const session = token ? this.byToken.get(token) : undefined;
    if (session && session.expires < +this.now()) {
      this.byToken.delete(session.token);
      return undefined;
    }
    return session;
  }

  /** Whether somebody is signed in as this user: the live socket carries no token of its own. */
  holds(user: string, company: string): boolean {
    return [...this.byToken.values()].some(
      session => session.user === user && session.company === company && session.expires >= +this.now(),
    );
  }

  close(token: string): void {
    this.byToken.delete(token);
  }

  /** Ends one user's sessions, or all. */
  expire(user?: string): void {
    for (const session of this.byToken.values()) if (!user || session.user === user) this.byToken.delete(session.token);
  }
}
