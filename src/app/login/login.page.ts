import { ChangeDetectionStrategy, Component, computed, effect, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { app } from '../../environments/environment';
import { type Login, LoginForm } from '../components/login-form/login-form';
import type { Outcome } from '../components/record-form/form';
import { AuthenticationService } from '../services/sessions/authentication.service';
import { CommonService } from '../services/common.service';
import { Dialogs } from '../services/dialogs';
import { AppPlatform } from '../services/platform/platform';
import { Remembered } from '../services/sessions/remembered';
import { Screens } from '../services/screens';
import { TextPipe, Texts } from '../services/texts';

/** The login page for fleets. */
@Component({
  selector: 'app-login',
  imports: [LoginForm, TextPipe],
  template: `
    <app-login-form [known]="known()" [signIn]="signIn">
      @if (forgotPassword) {
        <button type="button" class="link" (click)="openFpassModal()">{{ 'Forget Password?' | t }}</button>
      }
    </app-login-form>
  `,
  host: { '(input)': 'prepare()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class LoginPage {
  private readonly authentication = inject(AuthenticationService);
  private readonly common = inject(CommonService);
  private readonly remembered = inject(Remembered);
  private readonly texts = inject(Texts);
  private readonly platform = inject(AppPlatform);
  private readonly dialogs = inject(Dialogs);
  private readonly nav = inject(NavController);

  protected readonly known = computed(() => this.prefill());
  private readonly screens = inject(Screens);
  protected readonly forgotPassword = this.screens.get('forgotpass-modal');

  constructor() {
    effect(() => {
      if (this.known().password) this.prepare(); // a remembered user only has to press the button
    });
  }

  /** A dealer opens this page for one of their companies; else it knows who asked to be remembered. */
  private prefill() {
    const { companyId, userId } = this.common;
    const {
      compId = app.appName === 'Tolm' ? 'tolm' : '',
      compName = '',
      password = '',
      checked,
    } = this.remembered.login();
    return companyId && userId
      ? { company: companyId, user: userId, password: '' }
      : { company: compId, user: compName, password, checked };
  }

  /** Loads the first page in the background as soon as the user begins to type. */
  protected prepare() {
    void Promise.allSettled([import('../tabs/tabs.page'), this.screens.get('dashboard')?.load()]);
  }

  protected openFpassModal() {
    void this.dialogs.open(this.forgotPassword!.load, {}, this.platform.phone ? 'sheet' : 'dialog');
  }

  protected readonly signIn = async (typed: Login, remember: boolean): Promise<Outcome<Login>> => {
    const [compId, compName, password] = [typed.company, typed.user, typed.password].map(text => text.trim());
    const outcome = await this.authentication.signIn({ company: compId, user: compName, password });
    if (outcome === 'refused') return { tell: 'Invalid credential' };
    if (outcome === 'away') return { tell: 'The server cannot be reached. Try again in a moment.' };
    const login = { setLanguage: this.texts.lang(), compName, password, compId, checked: true };
    await this.nav.navigateRoot('/', { replaceUrl: true });
    // not before: the fields show what is remembered, and would be empty until the next page has come
    await this.remembered.write(remember ? login : null);
    return { done: true };
  };
}
