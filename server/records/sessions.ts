import { randomBytes } from 'node:crypto';
import { DAY_MS, HOUR_MS } from '../time';

export interface Session {
  token: string;
  user: string;
  company: string;
  expires: number;
  /** A share link's token: the one vehicle and period that it may read, or none yet. */
  view?: { vin?: string; from?: Date; to?: Date };
  /** A dealer's token: under this suffix stand the customers that it may ask about. */
  dealer?: string;
  /** A parent's, whose browser keeps the token as a cookie: the user is a phone number. */
  parent?: boolean;
}

const LIFE_MS = 12 * HOUR_MS;
const LINK_LIFE_MS = 30 * DAY_MS;

/** The bearer tokens. A new login leaves the user's other tokens valid. */
export class Sessions {
  private readonly byToken = new Map<string, Session>();

  constructor(private readonly now: () => Date) {}

  open(
    company: string,
    user: string,
    { view, dealer, parent }: Pick<Session, 'view' | 'dealer' | 'parent'> = {},
  ): Session {
    const token = randomBytes(24).toString('base64url');
    const expires = +this.now() + (view ? LINK_LIFE_MS : LIFE_MS);
    const session = { token, user, company, view, dealer, parent, expires };
    this.byToken.set(token, session);
    return session;
  }

  find(token: string | undefined): Session | undefined {
    const session = token ? this.byToken.get(token) : undefined;
    return session && this.isAlive(session) ? session : undefined;
  }

  /** Whether the token is a login of this user that was never closed, also when it has expired. */
  isLoginOf(user: string, token: string | undefined): boolean {
    const session = token ? this.byToken.get(token) : undefined;
    return session?.user === user && !session.view;
  }

  /** Whether somebody is signed in as this user: the live socket carries no token of its own. */
  holds(company: string, user: string): boolean {
    const theirs = (session: Session) =>
      session.user === user && session.company === company && !session.view && !session.dealer && !session.parent;
    return [...this.byToken.values()].some(session => theirs(session) && this.isAlive(session));
  }

  close(token: string): void {
    this.byToken.delete(token);
  }

  /** Signs a user out everywhere. */
  closeAll(company: string, user: string): void {
    for (const session of this.byToken.values())
      if (session.user === user && session.company === company) this.close(session.token);
  }

  /** Ends one user's sessions, or all. */
  expire(user?: string): void {
    for (const session of this.byToken.values()) if (!user || session.user === user) session.expires = 0;
  }

  private isAlive(session: Session): boolean {
    return session.expires > +this.now();
  }
}
