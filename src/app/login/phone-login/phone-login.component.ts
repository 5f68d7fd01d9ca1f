import { ChangeDetectionStrategy, Component, ElementRef, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { app } from '../../../environments/environment';
import { digitsOf } from '../../domain/text';
import { AuthenticationService } from '../../services/sessions/authentication.service';
import { CommonService } from '../../services/common.service';
import { Screens } from '../../services/screens';
import { stored } from '../../services/stored';
import { TextPipe, Texts } from '../../services/texts';
import { PhoneLoginApi } from './phone-login-api';

const COUNTRY = 'India';
const NEW_COMPANY = '/tabs-login/dashboard/add-company';

/** Signs in with a phone number and the code that it receives. The number is the account. */
@Component({
  selector: 'app-phone-login',
  imports: [TextPipe],
  templateUrl: './phone-login.component.html',
  styleUrls: ['../login.page.scss', './phone-login.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PhoneLoginComponent {
  private readonly api = inject(PhoneLoginApi);
  private readonly authentication = inject(AuthenticationService);
  private readonly common = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly screens = inject(Screens);
  private readonly texts = inject(Texts);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected readonly countryCode = signal('+91');
  protected readonly number = signal('');
  protected readonly code = signal('');
  protected readonly sent = signal(false);
  protected readonly digitsOf = digitsOf;
  /** The number whose code the server has accepted: a code is good only once. */
  private confirmed = '';

  constructor() {
    void this.api.countryCode(COUNTRY).then(code => code && this.countryCode.set(code));
  }

  protected async submit(event: Event) {
    event.preventDefault();
    if (this.common.isLoading) return;
    await (this.sent() ? this.verifyOTPMethod() : this.generateOTP());
  }

  protected async generateOTP() {
    if (!this.number()) return this.alert('Phone_Number', 'Please enter valid phone number');
    if (!(await this.common.waitFor(this.api.sendCode(this.number())))) return this.alertFailure();
    this.sent.set(true);
    this.code.set('');
    this.confirmed = '';
    await this.common.presentToast('Enter your Otp');
    this.host.querySelector<HTMLElement>('[name=otp]')?.focus();
  }

  private async verifyOTPMethod() {
    if (!this.number()) return this.alert('Phone_Number', 'Please enter valid phone number');
    if (!this.code()) return this.alert('OTP', 'Please enter the OTP');
    const outcome = await this.common.waitFor(this.signIn());
    if (outcome === 'wrong code') return this.alert('OTP', 'Invalid OTP');
    if (outcome === 'away') return this.alertFailure();
    if (outcome === 'in') return this.nav.navigateRoot('/', { replaceUrl: true });
    stored('PhoneNumber').set(this.number());
    if (this.screens.leads(NEW_COMPANY)) return this.nav.navigateRoot(NEW_COMPANY);
    return this.common.presentToast('Invalid credential');
  }

  private async signIn() {
    const number = this.number();
    if (this.confirmed !== number) {
      const accepted = await this.api.confirmCode(number, this.code());
      if (!accepted) return accepted === null ? 'away' : 'wrong code';
      this.confirmed = number;
    }
    const account = await this.api.account(number);
    if (!account) return 'away';
    this.number.set((this.confirmed = account));
    const login = { company: account, user: account, password: account };
    return this.authentication.signIn({ ...login, mode: app.entryPoint, shownCompany: number });
  }

  private alert = (header: string, message: string) =>
    this.common.presentAlert(this.texts.t(header), this.texts.t(message));
  private alertFailure = () => this.alert('Error', 'Try again after sometime.');
}
