import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { app } from '../../environments/environment';
import { EntryInput, Field } from '../components/field/field';
import { Icon } from '../components/icon/icon';
import { recordForm } from '../components/record-form/form';
import { FormSubmit } from '../components/record-form/form-submit';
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
  imports: [EntryInput, Field, FormSubmit, Icon, TextPipe],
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

  private readonly start = this.prefill();
  protected readonly isChecked = signal(!!this.start.checked);
  protected readonly shown = signal(false);
  protected readonly forgotPassword = inject(Screens).get('forgotpass-modal');
  protected readonly form = recordForm({
    record: () => ({
      compId: this.start.compId ?? (app.appName === 'Tolm' ? 'tolm' : ''),
      compName: this.start.compName ?? '',
      password: this.start.password ?? '',
    }),
    fields: () => [
      { key: 'compId', label: 'Company ID', required: 'Enter the company ID', fill: 'organization' },
      { key: 'compName', label: 'Username', required: 'Enter the username', fill: 'username' },
      {
        key: 'password',
        kind: this.shown() ? 'text' : 'password',
        label: 'Password',
        required: 'Enter the password',
        fill: 'current-password',
      },
    ],
    save: ({ compId, compName, password }) => this.signIn(compId.trim(), compName.trim(), password.trim()),
  });

  /** A dealer opens this page for one of their companies; else it knows who asked to be remembered. */
  private prefill(): Partial<RememberedLogin> {
    const { companyId, userId } = this.common;
    const { login } = this.remembered;
    return companyId && userId ? { ...login, compId: companyId, compName: userId, password: '' } : login;
  }

  protected openFpassModal() {
    void this.dialogs.open(this.forgotPassword!.load, {}, this.device.phone ? 'sheet' : 'dialog');
  }

  private async signIn(compId: string, compName: string, password: string) {
    const outcome = await this.authentication.signIn({ company: compId, user: compName, password });
    if (outcome === 'refused') return { tell: 'Invalid credential' };
    if (outcome === 'away') return { tell: 'The server cannot be reached. Try again in a moment.' };
    const login = { setLanguage: this.texts.lang(), compName, password, compId, checked: true };
    await this.remembered.write(this.isChecked() ? login : null);
    await this.nav.navigateRoot('/', { replaceUrl: true });
    return { saved: true };
  }
}
