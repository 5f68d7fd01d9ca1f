/*
 * Shows the form that adds a user or changes one, and sends what was entered. `value` decides
 * between the two: it sets the title, the fields and whether a deletion is offered. On submitting,
 * `save` checks the mail address, makes sure of the country codes, lets `userRecord` build the
 * request and hands it to `UsersApi`. For a change, both the entries and the request start from
 * `stored`, the user's row as the list has it, so that newer changes by others are kept. The
 * outcome goes back to the form as a text to tell, in some cases with the field it belongs to.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { app } from '../../../environments/environment';
import type { FieldOf } from '../../components/field/entry';
import { FieldTable } from '../../components/record-form/field-table';
import { type Outcome, recordForm } from '../../components/record-form/form';
import { RecordForm, type Removal } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import { isWorkforce } from '../../domain/product-mode';
import { sameDayNextYear } from '../../domain/time';
import { afterToday, listable, mailerror, mailValidation, oneName } from '../../domain/validation';
import type { UserRegisterRow } from '../../interfaces/users';
import { CountriesApi } from '../../services/lists/countries-api';
import { load } from '../../services/load';
import { Session } from '../../services/session';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { MailCheck } from '../../services/vehicle/mail-check';
import { keptUser, ROLES, type UserEntries, userEntries, userRecord } from './user-record';
import { UsersApi } from './users-api';

const EXPIRY: FieldOf<UserEntries> = {
  key: 'userExpire',
  label: 'Expiry date',
  kind: 'date',
  required: true,
  // The current time is taken at each check, so a form that stays open past midnight is still
  // measured against the right day.
  check: day => afterToday(day, new Date()),
};

/**
 * The login name of a listed user is in `email`; the mail address is in `fax`.
 */
const named = (users: readonly UserRegisterRow[], name?: string) => users.find(({ email }) => email === name);

/** A user who can sign in for the company. */
@Component({
  selector: 'app-userform',
  imports: [DigitsPipe, FieldTable, RecordForm, TextPipe],
  template: `
    <app-record-form [heading]="title()" [form]="form" [remove]="removal()">
      <app-field-table [form]="form" />
      @if (value()) {
        <dl class="facts facts--columns">
          <dt>{{ 'Expiry date once saved' | t }}</dt>
          <dd>{{ nextYear | n }}</dd>
        </dl>
      }
    </app-record-form>
  `,
  styles: `
    dl {
      margin-block-start: 20px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class UserformComponent {
  private readonly api = inject(UsersApi);
  private readonly countries = inject(CountriesApi);
  private readonly mails = inject(MailCheck);
  private readonly session = inject(Session);
  private readonly people = isWorkforce(app.entryPoint);

  /** The user to change. Without it, the form adds a new one. */
  readonly value = input<UserRegisterRow>();

  /**
   * Only shown. `userRecord` works the date out again on saving, so the two can differ by a day if
   * the form is open over midnight.
   */
  protected readonly nextYear = sameDayNextYear(new Date());
  protected readonly title = computed(() => {
    if (this.people) return this.value() ? 'Edit supervisor' : 'Add supervisor';
    return this.value() ? 'Edit user' : 'Add user';
  });

  private readonly names = load(() => this.countries.names());
  private readonly codes = load(() => this.countries.codes());

  /**
   * A function instead of a fixed list, because `value` is not set yet while the component is
   * being constructed.
   */
  private readonly fields = (): readonly FieldOf<UserEntries>[] => {
    const user = this.value();
    const password = { kind: 'password', fill: 'new-password', half: true } as const;
    // For this role `userEntries` leaves `roleType` empty, and the field is required. The note
    // tells what choosing one of the two offered roles brings about.
    const note =
      user?.roleName === 'CompanyAdmin' ? "Choosing a role ends this user's administration of the company." : undefined;
    return [
      {
        key: 'userName',
        label: this.people ? 'Supervisor Name' : 'User Name',
        kind: 'code',
        required: 'Enter a name that no other user has.',
        check: listable,
        title: 'Login',
      },
      user
        ? { key: 'password', label: 'New password', ...password }
        : { key: 'password', label: 'Password', required: 'Enter a password.', ...password },
      {
        key: 'roleType',
        label: 'Role',
        kind: 'choice',
        required: 'Choose a role.',
        choices: () => ROLES,
        hint: 'Select role',
        note,
        half: true,
      },
      ...(user ? [] : [EXPIRY]),
      { key: 'firstName', label: 'Full Name', required: 'Enter a name.', check: oneName, title: 'Person' },
      { key: 'contact', label: 'Contact Number', kind: 'phone', required: true },
      { key: 'email', label: 'Email Address', kind: 'mail', required: true },
      { key: 'Address1', label: 'Address Line 1', required: 'Enter a street address.', title: 'Address' },
      { key: 'Address2', label: 'Address Line 2', required: 'Enter the second line of the address.' },
      { key: 'city', label: 'City', required: 'Enter a city.', half: true },
      {
        key: 'country',
        label: 'Country',
        kind: 'choice',
        required: 'Choose a country.',
        choices: this.names,
        hint: 'Select country',
        half: true,
      },
    ];
  };

  /**
   * Looks for the user under the login name the form was opened with, then under the name that was
   * sent, trimmed just as `userRecord` trims it. So a user renamed from "anna" to "bo" is still
   * found once the list has only "bo".
   */
  private readonly stored = storedRow<UserRegisterRow, UserEntries>(
    this.value,
    this.api.users,
    (users, user, sent) => named(users, user.email) ?? named(users, sent?.userName.trim()),
  );
  protected readonly form = recordForm<UserEntries>({
    stored: this.stored,
    // Read from `stored`, not from `value`, which stays as it was when the form was opened.
    record: () => userEntries(this.stored()),
    fields: this.fields,
    save: (entered, changed) => this.save(entered, changed),
  });

  /**
   * Sends the user once the mail address and the country codes are settled. Every return before
   * the request leaves the server's data untouched, so the user can correct the entry or simply
   * try again.
   */
  private async save(entered: UserEntries, changed: readonly (keyof UserEntries)[]): Promise<Outcome<UserEntries>> {
    // An address that is malformed is turned down here without asking the mail service.
    const mail = mailValidation(entered.email) ? await firstValueFrom(this.mails.check([entered.email])) : 'invalid';
    if (mail === 'invalid') return { tell: mailerror, at: 'email' };
    // the request needs the country's code: without it, the user would lose the country
    const codes = this.codes().value ?? (await firstValueFrom(this.countries.codes()));
    // "away" says that the address could not be checked, not that it is wrong. That is why the
    // text asks for another try and points to no field.
    if (mail === 'away' || !codes) return { tell: 'That did not work. Try again.' };

    // This one row decides whether the record is built as a change and which call gets it. Both
    // must go by the same row, as a change carries old values that a new user doesn't have.
    const row = this.stored();
    const sender = { company: this.session.company(), user: this.session.user(), today: new Date(), codes };
    const record = userRecord(entered, sender, row, changed);
    const result = await firstValueFrom(row ? this.api.change(record) : this.api.add(record));
    // "away" comes before "refused" because only a refusal is an answer of the server: for a new
    // user it means that the login name is taken.
    if (result === 'away') return { tell: 'That did not work. Try again.' };
    if (result === 'refused')
      return row ? { tell: 'Contact support team' } : { tell: 'User already added', at: 'userName' };
    // users who change their own password would otherwise be signed out when the session is renewed
    if (row?.email === sender.user && record.password) this.session.keepPassword(record.password);
    return { done: true, tell: row ? 'successfully updated' : 'User added succesfully' };
  }

  /**
   * Without a user to change, or without "Delete" in the menu of whoever is signed in, there is no
   * deletion to offer. The menu is a signal's value here, so a change of it is followed.
   */
  protected readonly removal = computed((): Removal | undefined => {
    const user = this.value();
    if (!user || !this.session.menu().includes('Delete')) return undefined;
    return {
      header: 'delete',
      message: 'Are you sure you want to delete?',
      // Compares login names: a user "demo" who is signed in can't delete the row whose `email` is
      // "demo".
      refuse: () => keptUser(user, this.session.user()),
      run: () => firstValueFrom(this.api.deleteOpen(user)),
    };
  });
}
