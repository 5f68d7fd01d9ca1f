import { ErrorHandler, inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { app, serverUrl, storageVariable } from '../../../environments/environment';
import { loginOf, typedLoginOf } from '../../domain/reply';
import { AppPlatform } from '../platform/platform';
import { Rest } from '../server/rest';
import { Session } from '../session';
import { A_MOMENT_MS, within } from '../within';
import { Dealer } from './dealer';
import { loginRequest } from './login-request';
import type { Credentials } from './password';

type Refusal = 'refused' | 'away';
type Renewal = 'renewed' | Refusal;

/** The app's start waits at most so long for the server. Then its screens open, and it tries again later. */
const LONGEST_WAIT_MS = 10_000;
const NEXT_TRY_MS = 60_000;

/** Signs in again with the kept credentials, unseen by the user. */
@Injectable({ providedIn: 'root' })
export class SessionRenewal {
  private readonly session = inject(Session);
  private readonly dealer = inject(Dealer);
  private readonly rest = inject(Rest);
  private readonly platform = inject(AppPlatform);
  private readonly errors = inject(ErrorHandler);
  private admission?: Promise<boolean>;
  /** The number of the session whose stored credentials the server has refused: it can't be renewed any more. */
  private refused?: number;

  /** Whether the user may enter. After a restart a phone has no token and signs in first. */
  admit(): Promise<boolean> {
    if (this.session.active() && this.refused !== this.session.number()) return Promise.resolve(true);
    if (!this.session.remembered()) return Promise.resolve(false);
    return (this.admission ??= this.remember().catch((error: unknown) => {
      this.errors.handleError(error);
      this.tryLater();
      return true;
    }));
  }

  /**
   * Takes a new token, and the sensors' newest names. All else that the login granted stays as it is, unless the app was
   * `restarted`: a phone may never sign out, and would keep rights that its user has lost.
   */
  async renew(restarted = false): Promise<Renewal> {
    const login =
      this.session.kind() === 'dealer' ? await this.again(this.dealerLogin) : await this.again(this.fleetLogin);
    this.refused = login === 'refused' ? this.session.number() : undefined;
    if (typeof login === 'string') return login;
    if (Array.isArray(login)) {
      this.session.takeInputs(login);
      if (restarted) this.session.update(login);
    }
    storageVariable.authentication = (Array.isArray(login) ? login[1] : login).token ?? '';
    return 'renewed';
  }

  /** Takes newer settings. The token stays as it is. */
  async refreshSettings() {
    const reply = await this.again(this.fleetLogin);
    if (typeof reply !== 'string') this.session.update(reply);
  }

  /** Whether this is the user's password now. Null without an answer. The session stays as it is. */
  async isPassword(password: string): Promise<boolean | null> {
    const login = { company: this.session.company(), user: this.session.user(), password };
    const reply = await this.fleetLogin(login, typedLoginOf);
    return reply === 'away' ? null : reply !== 'refused';
  }

  private async remember(): Promise<boolean> {
    app.entryPoint = this.session.details().entryPoint ?? app.entryPoint;
    const password = this.session.password();
    const found = await within(
      A_MOMENT_MS,
      password.then(() => true),
    );
    const outcome = (found && (await within(LONGEST_WAIT_MS, this.renew(true)))) || 'away';
    const says = ['Session Expried!', 'The user session was timeout...'] as const;
    if (outcome === 'refused') await this.session.end({ noticeSent: true, says });
    if (outcome === 'away') this.tryLater(found ? undefined : password);
    else this.admission = undefined;
    return outcome !== 'refused';
  }

  /** Signs in later, or as soon as a password comes that was slow to read. Until then, screens show stored data. */
  private tryLater(password?: Promise<unknown>) {
    let tried = false;
    const again = () => {
      if (tried) return;
      tried = true;
      clearTimeout(timer);
      removeEventListener('online', again);
      this.admission = undefined;
      void this.admit();
    };
    const timer = setTimeout(again, NEXT_TRY_MS);
    addEventListener('online', again);
    void password?.then(again);
  }

  /** Repeats the login that opened the session. If somebody else has signed in meanwhile, the answer is dropped. */
  private async again<Login>(ask: (login: Credentials) => Promise<Login | Refusal>): Promise<Login | Refusal> {
    const number = this.session.number();
    const company = this.session.company();
    const user = this.session.user();
    const password = await this.session.password();
    if (!password) return 'refused';
    const answer = await ask({ company, user, password });
    return number === this.session.number() ? answer : 'away';
  }

  private readonly fleetLogin = async (login: Credentials, read = loginOf) => {
    const request = loginRequest(login, this.platform.login);
    const answer = this.rest.send('POST', serverUrl.web + '/login/company', 'httpOnlyAuthentication', request);
    const outcome = await firstValueFrom(answer);
    return read(outcome.ok ? outcome.body : outcome.failure);
  };

  private readonly dealerLogin = async (login: Credentials) => {
    const answer = await this.dealer.check(login);
    if ('token' in answer) return answer;
    return answer.refused ? 'refused' : 'away';
  };
}
