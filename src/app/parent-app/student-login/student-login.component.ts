/*
 * Signs a parent in with one form that has two steps. The signal sent decides which fields are
 * shown, what the button says and what saving does: first checkUser and sendOtp run for the
 * number, then sideMenus runs for the code. Each step returns an outcome with a text for the user,
 * and a failed one leaves the form at the step it is in. Only an accepted code opens the session,
 * stores the menu and leaves the page.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { FieldOf } from '../../components/field/entry';
import { EntryInput, Field } from '../../components/field/field';
import { type Outcome, recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { digitsOf } from '../../domain/text';
import { CommonService } from '../../services/common.service';
import { Session } from '../../services/session';
import { stored } from '../../services/stored';
import { TextPipe } from '../../services/texts';
import { ParentLoginApi } from './parent-login-api';

/**
 * The number goes through digitsOf before it is used; the code is handed on as the form gives it.
 */
interface Entered {
  mobileNo: string;
  otp: string;
}
/**
 * The required text is the same as the one in checkUser, so an empty number and one that is too
 * short get the same answer.
 */
const NUMBER: FieldOf<Entered> = {
  key: 'mobileNo',
  kind: 'phone',
  label: 'Phone number',
  fill: 'tel-national',
  required: 'Enter 10 digits PhoneNumber',
};
/**
 * Joins the form only when sent is true, so a missing code cannot block the first step.
 */
const CODE: FieldOf<Entered> = {
  key: 'otp',
  kind: 'digits',
  label: 'OTP',
  fill: 'one-time-code',
  required: 'Enter your otp',
};
/**
 * Shared by all three requests. It is kept apart from a refusal, so that a lost connection is not
 * reported as a wrong number or code.
 */
const AWAY = { tell: 'The server cannot be reached. Try again in a moment.' };

/** The login page for parents. They need the phone number that the school knows, and the code that is sent there. */
@Component({
  selector: 'app-student-login',
  imports: [EntryInput, Field, FormSubmit, TextPipe],
  template: `
    <form [appForm]="form">
      <h1 class="sr">{{ 'LOGIN' | t }}</h1>
      <app-field class="large" [at]="form.at('mobileNo')"><input appEntry class="in in--l" /></app-field>
      @if (sent()) {
        <app-field class="large" [at]="form.at('otp')"><input appEntry class="in in--l" /></app-field>
        <button type="button" class="link" (click)="resend()">{{ 'Resend code' | t }}</button>
      }
      <button type="submit" class="btn btn--ink btn--l">{{ (sent() ? 'Verify' : 'Send OTP') | t }}</button>
    </form>
  `,
  styleUrl: '../../components/login-form/login-form.scss',
  host: { '(input)': 'prepare()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class StudentLoginComponent {
  private readonly api = inject(ParentLoginApi);
  private readonly common = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly session = inject(Session);

  /**
   * Set once the server has sent a code, and not set back here: a resend that fails leaves the
   * code field open.
   */
  protected readonly sent = signal(false);
  /**
   * The fields are a function of sent, so the same form grows from one field to two. The parameter
   * of missing is the key of the first field left empty, which picks the text to show.
   */
  protected readonly form = recordForm<Entered>({
    record: () => ({ mobileNo: '', otp: '' }),
    fields: () => (this.sent() ? [NUMBER, CODE] : [NUMBER]),
    missing: first => ({ tell: String((first === 'otp' ? CODE : NUMBER).required) }),
    save: ({ mobileNo, otp }) => {
      const number = digitsOf(mobileNo);
      return this.sent() ? this.sideMenus(number, otp) : this.checkUser(number);
    },
  });

  /** Loads the first page in the background while the user waits for the code. */
  protected prepare() {
    // allSettled does not reject, so a failed download causes no unhandled error here. The call is
    // repeated with each input event, but a module that has loaded is not fetched again.
    void Promise.allSettled([import('../student-dashboard/student-dashboard.page'), import('../../signed-in')]);
  }

  /** A code lasts for some minutes. */
  protected resend() {
    // The old code is emptied before a new one is requested. The request is passed to send as a
    // function of its own because the form's save would now check a code instead of sending one.
    this.form.at('otp').set('');
    void this.form.send(() => this.checkUser(digitsOf(this.form.entered().mobileNo)));
  }

  private async checkUser(number: string): Promise<Outcome<Entered>> {
    // Stops before any request: "055123456" has 9 digits and is turned down here. The outcome also
    // names the field it is about.
    if (number.length !== 10) return { tell: 'Enter 10 digits PhoneNumber', at: 'mobileNo' };
    const parent = await this.api.checkNumber(number);
    if (parent === 'away') return AWAY;
    return parent === 'known' ? this.sendOtp(number) : { tell: 'Enter a Valid PhoneNumber' };
  }

  private async sendOtp(number: string): Promise<Outcome<Entered>> {
    const result = await this.api.sendCode(number);
    if (result === 'away') return AWAY;
    if (result === 'refused') return { tell: 'Enter a valid phonenumber to login' };
    // From here on the code field is shown and the button says "Verify". The text returned below
    // is the instruction for that step, not an error.
    this.sent.set(true);
    return { tell: 'Enter your otp' };
  }

  /** Checks the code, and opens the session. Before that nothing is stored, so that a number alone opens nothing. */
  private async sideMenus(number: string, otp: string): Promise<Outcome<Entered>> {
    const login = await this.api.login(number, otp);
    if (login === 'away') return AWAY;
    if (login === 'refused') return { tell: 'Otp is wrong, try again' };
    // The number serves as both company and user. The session and the menu are in place before the
    // dashboard opens, and replaceUrl puts the dashboard in the login page's place in the history.
    this.session.open('parent', { company: number, user: number });
    stored('mainMenu').set(login.mainmenu);
    this.common.updateLogo({ companyId: number });
    await this.nav.navigateRoot('/student-dashboard', { replaceUrl: true });
    return { done: true };
  }
}
