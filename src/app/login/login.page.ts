import { afterNextRender, ChangeDetectionStrategy, Component, ElementRef, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { app } from '../../environments/environment';
import { Icon } from '../components/icon/icon';
import { AuthenticationService } from '../services/sessions/authentication.service';
import { CommonService } from '../services/common.service';
import { Dialogs } from '../services/dialogs';
import { Device } from '../services/platform/platform';
import { Remembered, type RememberedLogin } from '../services/sessions/remembered';
import { Screens } from '../services/screens';
import { TextPipe, Texts } from '../services/texts';

/** Where a fleet's people sign in. */
@Component({
  selector: 'app-login',
  imports: [Icon, TextPipe],
  templateUrl: './login.page.html',
  styleUrl: './login.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class LoginPage {
  private readonly authentication = inject(AuthenticationService);
  private readonly common = inject(CommonService);
  private readonly remembered = inject(Remembered);
  private readonly texts = inject(Texts);
  private readonly device = inject(Device);
  private readonly dialogs = inject(Dialogs);
  private readonly nav = inject(NavController);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  private readonly start = this.prefill();
  private readonly compId = signal(this.start.compId ?? (app.appName === 'Tolm' ? 'tolm' : ''));
  private readonly compName = signal(this.start.compName ?? '');
  private readonly password = signal(this.start.password ?? '');
  protected readonly isChecked = signal(!!this.start.checked);
  protected readonly fields = [
    { name: 'compId', value: this.compId, label: 'Company ID', missing: 'Enter the company ID', fill: 'organization' },
    { name: 'compName', value: this.compName, label: 'Username', missing: 'Enter the username', fill: 'username' },
    {
      name: 'password',
      value: this.password,
      label: 'Password',
      missing: 'Enter the password',
      fill: 'current-password',
      secret: true,
    },
  ];
  protected readonly forgotPassword = inject(Screens).get('forgotpass-modal');
  protected readonly shown = signal(false);
  protected readonly tried = signal(false);

  constructor() {
    if (this.device.desktop) afterNextRender(() => this.focusEmpty()); // a phone would cover the page with its keyboard
  }

  /** A dealer opens this page for one of their companies; else it knows who asked to be remembered. */
  private prefill(): Partial<RememberedLogin> {
    const { companyId, userId } = this.common;
    const { login } = this.remembered;
    return companyId && userId ? { ...login, compId: companyId, compName: userId, password: '' } : login;
  }

  protected openFpassModal() {
    void this.dialogs.open(this.forgotPassword!.load, {}, this.device.phone ? 'sheet' : 'dialog');
  }

  protected async submitLogin(event: Event) {
    event.preventDefault();
    this.tried.set(true);
    if (this.focusEmpty()) return;
    if (this.common.isLoading) return;

    const [compId, compName, password] = this.fields.map(({ value }) => value().trim());
    const answer = this.authentication.signIn({ company: compId, user: compName, password });
    await this.common.presentLoader();
    const outcome = await answer;
    if (outcome === 'in') {
      const login = { setLanguage: this.texts.lang(), compName, password, compId, checked: true };
      await this.remembered.write(this.isChecked() ? login : null);
      await this.nav.navigateRoot('/', { replaceUrl: true });
    }
    await this.common.dismissLoader();
    if (outcome === 'refused') await this.common.presentToast('Invalid credential');
    if (outcome === 'away') await this.common.presentToast('The server cannot be reached. Try again in a moment.');
  }

  /** Whether a field is still empty: the first one gets the focus. */
  private focusEmpty() {
    const empty = this.fields.find(({ value }) => !value().trim());
    if (empty) this.host.querySelector<HTMLElement>(`#${empty.name}`)!.focus();
    return !!empty;
  }
}
