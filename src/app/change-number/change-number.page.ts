/*
 * Takes the old and the new phone number, checks them, asks the user to confirm and has the server
 * move the account. The check and the request both get the new number from `newNumber`, so what is
 * compared is also what is sent. A refusal leaves the user signed in with a message. A confirmed
 * change, or one whose answer was lost, ends the session, because the old number may no longer
 * work.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { app } from '../../environments/environment';
import type { FieldOf } from '../components/field/entry';
import { PageFrame } from '../components/page-frame/page-frame';
import { FieldTable } from '../components/record-form/field-table';
import { type Faults, type Form, type Outcome, recordForm } from '../components/record-form/form';
import { FormSubmit } from '../components/record-form/form-submit';
import { accountNumber } from '../domain/text';
import { CommonService } from '../services/common.service';
import { countryCode } from '../services/lists/country-code';
import { Session } from '../services/session';
import { Remembered } from '../services/sessions/remembered';
import { Texts, TextPipe } from '../services/texts';
import { ChangeNumberApi } from './change-number-api';

interface Numbers {
  old: string;
  next: string;
}
/**
 * The order matters: `missing` names the first empty field, so with both empty it asks for the old
 * number. `as const satisfies` keeps the literal keys, with which `numbers[key]` is typed, and
 * still checks the entries.
 */
const FIELDS = [
  { key: 'old', label: 'Old phone number', kind: 'phone', required: 'Please enter old phone number' },
  { key: 'next', label: 'New phone number', kind: 'phone', required: 'Please enter new phone number' },
] as const satisfies readonly FieldOf<Numbers>[];

/** Said here, not on the login page: without a connection, that one may not load. */
const MAY_BE_CHANGED = {
  header: 'Error',
  tell: 'No answer came, but your new number may work by now. If it does not, sign in with the old one.',
};

/** Changes the phone number with which the user signs in. */
@Component({
  selector: 'app-change-number',
  imports: [FieldTable, FormSubmit, PageFrame, TextPipe],
  template: `
    <app-frame heading="Change number">
      <form class="card card--form" [appForm]="form" (saved)="session.end()">
        <app-field-table [form]="form" />
        <button type="submit" class="btn btn--l btn--ink">{{ 'Change number' | t }}</button>
      </form>
    </app-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ChangeNumberPage {
  private readonly api = inject(ChangeNumberApi);
  private readonly common = inject(CommonService);
  private readonly remembered = inject(Remembered);
  protected readonly session = inject(Session);
  private readonly texts = inject(Texts);
  /** In this edition, users sign in with their number. */
  private readonly countryCode = app.appName === 'Tavrel' && countryCode();

  /**
   * The type is written out because `missing` refers to `this.form` inside its own initialiser,
   * where TypeScript cannot infer it.
   */
  protected readonly form: Form<Numbers> = recordForm<Numbers>({
    record: () => ({ old: '', next: '' }),
    fields: () => FIELDS,
    check: numbers => this.faults(numbers),
    missing: () => {
      const numbers = this.form.entered();
      const empty = FIELDS.find(({ key }) => !numbers[key]);
      return { header: 'Phone_Number', tell: empty?.required ?? Object.values(this.faults(numbers))[0] };
    },
    settle: () => this.isSure(),
    save: numbers => this.changeNumber(numbers),
  });

  /** The new number as the login will send it: with a country's code, the account could not be reached any more. */
  private newNumber = ({ next }: Numbers) => (this.countryCode ? accountNumber(next, this.countryCode()) : next);

  /**
   * Reports one fault at a time, the old number first. That one must equal the signed-in user
   * exactly: for the user "demo", "demo " with a space is refused. The new number is compared
   * after `newNumber`, so where country codes are removed, "+91 98765 43210" counts as the same
   * number as "9876543210".
   */
  private faults(numbers: Numbers): Faults<Numbers> {
    const { old } = numbers;
    if (old !== this.session.user()) return { old: 'Please enter valid old phone number' };
    const next = this.newNumber(numbers);
    if (!next) return { next: 'Please enter new phone number' };
    return next === old ? { next: 'Old phone number should not be same as new phone number' } : {};
  }

  private async isSure() {
    const { t } = this.texts;
    const answer = await this.common.ask({
      header: t('Confirm!'),
      message: t('Are you sure? you want to change your number?'),
      buttons: ['Cancel', 'Okay'],
    });
    // Anything but "Okay" counts as a no.
    return answer === 'Okay';
  }

  private async changeNumber(numbers: Numbers): Promise<Outcome<Numbers>> {
    const { old } = numbers;
    const result = await this.api.change(old, this.newNumber(numbers));
    if (result === 'taken')
      return { header: 'Failure', tell: 'It seems you have already used this number as a new number.' };
    if (result === 'failed') return { header: 'Error', tell: 'Try again after sometime' };
    // Counts as done although nothing is confirmed, so that `saved` ends the session; the user may
    // have to sign in with either number.
    if (result === 'lost') return { done: true, ...MAY_BE_CHANGED };
    // A login remembered under the old number would no longer work after the change. One that
    // belongs to another account is kept.
    if (this.remembered.login().compName === old) await this.remembered.write(null);
    const says = ['Success', 'Your Number is updated successfully and you can login with your new number.'] as const;
    // Awaited before `done` is returned, so this ending, which carries the message for the login
    // page, comes ahead of the plain `session.end()` that `saved` triggers in the template.
    await this.session.end({ silent: true, says });
    return { done: true };
  }
}
