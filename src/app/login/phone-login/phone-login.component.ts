import { ChangeDetectionStrategy, Component, inject, signal, viewChild } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { app } from '../../../environments/environment';
import type { FieldOf } from '../../components/field/entry';
import { EntryInput, Field } from '../../components/field/field';
import { type Outcome, recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { accountNumber } from '../../domain/text';
import { countryCode } from '../../services/lists/country-code';
import { AuthenticationService } from '../../services/sessions/authentication.service';
import { Newcomer } from '../../services/sessions/newcomer';
import { TextPipe } from '../../services/texts';
import { PhoneLoginApi } from './phone-login-api';

const NEW_COMPANY = '/tabs-login/dashboard/add-company';

interface Entered {
  number: string;
  otp: string;
}
const NO_NUMBER = { header: 'Phone_Number', tell: 'Please enter valid phone number' };
const NO_CODE = { header: 'OTP', tell: 'Please enter the OTP' };
const NUMBER: FieldOf<Entered> = {
  key: 'number',
  kind: 'phone',
  label: 'Phone number',
  fill: 'tel-national',
  required: NO_NUMBER.tell,
};
const CODE: FieldOf<Entered> = {
  key: 'otp',
  kind: 'digits',
  label: 'OTP',
  fill: 'one-time-code',
  required: NO_CODE.tell,
};
const FAILURE = { header: 'Error', tell: 'Try again after sometime.' };

/** Signs in with a phone number and the code that is sent there. The number is also the account's name. */
@Component({
  selector: 'app-phone-login',
  imports: [EntryInput, Field, FormSubmit, TextPipe],
  templateUrl: './phone-login.component.html',
  styleUrls: ['../../components/login-form/login-form.scss', './phone-login.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PhoneLoginComponent {
  private readonly api = inject(PhoneLoginApi);
  private readonly authentication = inject(AuthenticationService);
  private readonly nav = inject(NavController);
  private readonly newcomer = inject(Newcomer);

  protected readonly countryCode = countryCode();
  protected readonly sent = signal(false);
  protected readonly form = recordForm<Entered>({
    record: () => ({ number: this.newcomer.last(), otp: '' }),
    fields: () => (this.sent() ? [NUMBER, CODE] : [NUMBER]),
    missing: first => (first === 'number' ? NO_NUMBER : NO_CODE),
    save: ({ otp }) => (this.sent() ? this.verifyOTPMethod(otp, this.number()) : this.generateOTP(this.number())),
  });
  private readonly fields = viewChild.required(FormSubmit);
  /** The number whose code was accepted. The code can't be used again, so a second try goes on from there. */
  private confirmed = '';

  protected async resend() {
    await this.form.send(() => this.generateOTP(this.number()));
    this.fields().focusFirst();
  }

  /** The typed number as the server knows it. The field then shows it like this, too. */
  private number() {
    const number = accountNumber(this.form.entered().number, this.countryCode());
    this.form.at('number').set(number);
    return number;
  }

  private async generateOTP(number: string): Promise<Outcome<Entered>> {
    if (!number) return { ...NO_NUMBER, at: 'number' };
    if (!(await this.api.sendCode(number))) return FAILURE;
    this.sent.set(true);
    this.form.at('otp').set('');
    this.confirmed = '';
    return { tell: 'Enter your Otp' };
  }

  private async verifyOTPMethod(code: string, number: string): Promise<Outcome<Entered>> {
    if (this.confirmed !== number) {
      const result = await this.api.confirmCode(number, code);
      if (result === 'away') return FAILURE;
      if (result === 'refused') return { header: 'OTP', tell: 'Invalid OTP', at: 'otp' };
      this.confirmed = number;
    }
    const account = await this.api.account(number);
    return account ? this.tavrelLogin(account, number) : FAILURE;
  }

  private async tavrelLogin(account: string, number: string): Promise<Outcome<Entered>> {
    this.confirmed = account;
    this.form.at('number').set(account);
    const login = { company: account, user: account, password: account };
    const outcome = await this.authentication.signIn({ ...login, mode: app.entryPoint, shownCompany: number });
    if (outcome === 'away') return FAILURE;
    if (outcome === 'in') {
      await this.nav.navigateRoot('/', { replaceUrl: true });
      return { done: true };
    }
    this.newcomer.welcome(account);
    await this.nav.navigateRoot(NEW_COMPANY);
    return { done: true };
  }
}
