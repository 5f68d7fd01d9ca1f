import { ChangeDetectionStrategy, Component, computed, input, linkedSignal, signal } from '@angular/core';
import { latinDigits } from '../../domain/text';
import { TextPipe } from '../../services/texts';
import { EntryInput, Field } from '../field/field';
import { Icon } from '../icon/icon';
import { type Form, type Outcome, recordForm } from '../record-form/form';
import { FormSubmit } from '../record-form/form-submit';

export interface Login {
  company: string;
  user: string;
  password: string;
}

const EMPTY: Login = { company: '', user: '', password: '' };

/**
 * The login form: company, name, password, and whether this device should remember them. Further links are the
 * component's content.
 */
@Component({
  selector: 'app-login-form',
  imports: [EntryInput, Field, FormSubmit, Icon, TextPipe],
  templateUrl: './login-form.html',
  styleUrl: './login-form.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoginForm {
  /** The remembered login. It may load after the form has opened. */
  readonly known = input<Partial<Login> & { checked?: boolean }>({});
  readonly signIn = input.required<(typed: Login, remember: boolean) => Promise<Outcome<Login>>>();
  /** The message if the user's name is missing. */
  readonly nameless = input<string>();

  /** Whoever signs in with another name has not asked to be remembered. */
  private readonly wasChecked = computed(() => {
    const { company, user, checked } = this.known();
    const typed = this.form.entered();
    return !!checked && typed.company.trim() === company && typed.user.trim() === user;
  });
  protected readonly isChecked = linkedSignal(this.wasChecked);
  protected readonly shown = signal(false);
  protected readonly form: Form<Login> = recordForm<Login>({
    record: () => ({ ...EMPTY, ...this.known() }),
    fields: () => [
      { key: 'company', label: 'Company ID', required: 'Enter the company ID', fill: 'organization' },
      { key: 'user', label: 'Username', required: 'Enter the username', fill: 'username' },
      {
        key: 'password',
        kind: this.shown() ? 'text' : 'password',
        label: 'Password',
        required: 'Enter the password',
        fill: 'current-password',
      },
    ],
    missing: () => (this.form.entered().user.trim() ? {} : { tell: this.nameless() }),
    save: async typed => {
      const { company, user } = typed;
      const latin = { ...typed, company: latinDigits(company), user: latinDigits(user) };
      const outcome = await this.signIn()(latin, this.isChecked());
      if (outcome.done || latin.company + latin.user === company + user) return outcome;
      // some older logins are stored with Arabic digits
      return this.signIn()(typed, this.isChecked());
    },
  });
}
