import { randomBytes } from 'node:crypto';
import { DAY_MS, HOUR_MS } from '../time';

export interface TokenSession {
  token: string;
  user: string;
  company: string;
  expires: number;
  /** Only for share links: the vehicle and the period that can be read. Empty until they are set. */
  view?: { vin?: string; from?: Date; to?: Date };
  /** Only for dealers: the suffix to which their customers belong. */
  dealer?: string;
  /** Only for parents: the browser keeps the token in a cookie, and the user's name is the phone number. */
  parent?: boolean;
}

const LIFE_MS = 12 * HOUR_MS;
const LINK_LIFE_MS = 30 * DAY_MS;

/** The tokens of all sessions. A new login does not end the user's other sessions. */
export class Sessions {
  private readonly byToken = new Map<string, TokenSession>();

  constructor(private readonly now: () => Date) {}

  open(
    company: string,
    user: string,
    { view, dealer, parent }: Pick<TokenSession, 'view' | 'dealer' | 'parent'> = {},
  ): TokenSession {
    const token = randomBytes(24).toString('base64url');
    const expires = +this.now() + (view ? LINK_LIFE_MS : LIFE_MS);
    const session = { token, user, company, view, dealer, parent, expires };
    this.byToken.set(token, session);
    return session;
  }

  find(token: string | undefined): TokenSession | undefined {
    const session = token ? this.byToken.get(token) : undefined;
    return session && this.isAlive(session) ? session : undefined;
  }

  /** Whether the token belongs to a login of this user, even if it has expired. False after a logout. */
  isLoginOf({ company, user }: Pick<TokenSession, 'company' | 'user'>, token: string | undefined): boolean {
    const session = token ? this.byToken.get(token) : undefined;
    return session?.company === company && session.user === user && !session.view;
  }

  /** Whether this user is signed in. Needed for the live socket, whose messages have no token. */
  holds(company: string, user: string): boolean {
    const theirs = (session: TokenSession) =>
      session.user === user && session.company === company && !session.view && !session.dealer && !session.parent;
    return [...this.byToken.values()].some(session => theirs(session) && this.isAlive(session));
  }

  close(token: string): void {
    this.byToken.delete(token);
  }

  /** Ends all sessions of a user. */
  closeAll(company: string, user: string): void {
    for (const session of this.byToken.values())
      if (session.user === user && session.company === company) this.close(session.token);
  }

  /** Makes the tokens of this user expire, or those of all users. */
  expire(user?: string): void {
    for (const session of this.byToken.values()) if (!user || session.user === user) session.expires = 0;
  }

  private isAlive(session: TokenSession): boolean {
    return session.expires > +this.now();
  }
}
