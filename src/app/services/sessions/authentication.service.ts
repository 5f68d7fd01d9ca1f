import { inject, Injectable } from '@angular/core';
import { app, serverUrl } from '../../../environments/environment';
import { settings } from '../../../environments/settings';
import { typedLoginOf } from '../../domain/reply';
import type { ProductMode } from '../../interfaces/login';
import { AjaxService } from '../ajax.service';
import { answerOf } from '../answer-of';
import { CommonService } from '../common.service';
import { AppPlatform } from '../platform/platform';
import { Session } from '../session';
import { loginRequest } from './login-request';
import type { Credentials } from './password';

interface Typed extends Credentials {
  /** The product mode, where the edition knows it before the login. */
  mode?: ProductMode;
  /** What the shell calls the company. */
  shownCompany?: string;
}

/** "away" is everything that is no answer of the tracking server. */
type SignIn = 'in' | 'refused' | 'away';

/** Opens sessions, and ends them. */
@Injectable({ providedIn: 'root' })
export class AuthenticationService {
  private readonly ajax = inject(AjaxService);
  private readonly common = inject(CommonService);
  private readonly platform = inject(AppPlatform);
  private readonly session = inject(Session);

  readonly authenticationState = this.session.active;

  async signIn({ mode = 'unknown', shownCompany, ...login }: Typed): Promise<SignIn> {
    app.entryPoint = mode;
    const ask = this.ajax.ajaxPostMethod(serverUrl.web + this.path(), loginRequest(login, this.platform.login));
    const reply = typedLoginOf(await answerOf(ask));
    if (typeof reply === 'string') return reply;
    this.session.begin(login, reply);
    const { logo, entryPoint } = reply[1];
    this.common.updateLogo({ companyId: shownCompany ?? login.company, logo, entryPoint });
    return 'in';
  }

  /** Not in use yet: part of the agreed interface. */
  logout = () => this.session.end();
  /** Not in use yet: part of the agreed interface. */
  isAuthenticated = () => this.authenticationState();

  /** One deployment answers logins at an address of its own. */
  private path() {
    const apart = settings.editions?.['Dravo']?.web;
    return apart && apart === serverUrl.web ? '/login/company/login' : '/login/company';
  }
}
