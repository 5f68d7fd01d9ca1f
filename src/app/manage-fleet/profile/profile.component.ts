/*
 * Shows the signed-in user's account as a form, checks what was typed and saves it. `account`
 * loads the data, `known` keeps it at hand, and `stored` and `form` build the entries from it. On
 * a save, `isMeant` first settles whether the password is right, then `save` checks the mail
 * address and sends the changes. `saved` follows a successful save: it empties the form, reads the
 * account again and sends a picked logo. The fields of the class are initialised from top to
 * bottom, so the ones that use others have to stay below them.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { firstValueFrom, map } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import type { FieldOf } from '../../components/field/entry';
import { FileButton } from '../../components/file-button/file-button';
import { FieldTable } from '../../components/record-form/field-table';
import { type Outcome, recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { storedRow } from '../../components/record-form/stored-row';
import { type ProfileEntries, profileEntries } from '../../domain/profile';
import { mailerror, mailValidation } from '../../domain/validation';
import type { UserProfileRecord } from '../../interfaces/account';
import { CommonService } from '../../services/common.service';
import { Dialogs } from '../../services/dialogs';
import { CountriesApi } from '../../services/lists/countries-api';
import { load } from '../../services/load';
import { newestOf } from '../../services/newest';
import { Session } from '../../services/session';
import { SessionRenewal } from '../../services/sessions/session-renewal';
import { Texts, TextPipe } from '../../services/texts';
import { MailCheck } from '../../services/vehicle/mail-check';
import { ProfileApi } from './profile-api';

/** The user's own account and password. Some users can also change the company's logo. */
@Component({
  selector: 'app-profile',
  imports: [Blank, FieldTable, FileButton, FormSubmit, TextPipe],
  templateUrl: './profile.component.html',
  styleUrl: './profile.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ProfileComponent {
  private readonly api = inject(ProfileApi);
  private readonly common = inject(CommonService);
  private readonly countries = inject(CountriesApi);
  private readonly dialogs = inject(Dialogs);
  private readonly mails = inject(MailCheck);
  private readonly renewal = inject(SessionRenewal);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  protected readonly account = load(() => this.api.account());
  /**
   * Lets `openRights` wait for the account instead of taking whatever is on the screen at that
   * moment.
   */
  private readonly newest = newestOf(this.account);
  /** The account. While it is read again after a save, what was saved stays on the screen. */
  private readonly known = computed(() => this.account().value);
  /**
   * The names are the choices of the country field. `namesByCode` helps to turn the stored account
   * into entries, and `save` asks for the codes separately.
   */
  private readonly names = load(() => this.countries.names());
  private readonly namesByCode = load(() => this.countries.namesByCode());

  /**
   * Whether the button for the user's own rights is shown. Only administrators have it: others could grant themselves
   * everything.
   */
  protected readonly hasRights = computed(() => this.session.role() === 'CompanyAdmin');
  /**
   * The key itself counts, not its value: an account with `logo: ''` may still change its logo,
   * one without the key may not. Before the account is there, the answer is no.
   */
  protected readonly hasLogo = computed(() => 'logo' in (this.known() ?? {}));
  protected readonly logo = signal<File | undefined>(undefined);

  /** Users who sign in with a phone number have that number as their password, and don't know of it. */
  private readonly byPhone = this.session.user() === this.session.company();
  /**
   * The key `fax` holds the mail address, and `emailAddress` the name for the sign-in, so `save`
   * checks `fax`. Users who sign in by phone get no password field. `names` is passed as a signal,
   * so the choices appear when they have loaded.
   */
  private readonly fields: readonly FieldOf<ProfileEntries>[] = [
    { key: 'emailAddress', label: 'User Name', locked: true, title: 'Login', half: true },
    { key: 'company_companyId', label: 'Company ID', locked: true, half: true },
    ...(this.byPhone ? [] : [PASSWORD]),
    { key: 'firstName', label: 'First Name', required: 'Enter a name.', title: 'Person', half: true },
    { key: 'lastName', label: 'Last Name', half: true },
    { key: 'contactNo', label: 'Contact Number', kind: 'phone', required: 'Enter a contact number.' },
    { key: 'fax', label: 'Email Address', kind: 'mail', required: true },
    { key: 'addressLine1', label: 'Address Line 1', title: 'Address' },
    { key: 'addressLine2', label: 'Address Line 2', required: 'Enter the second line of the address.' },
    { key: 'addressCity', label: 'City', required: 'Enter a city.', half: true },
    {
      key: 'countryCode',
      label: 'Country',
      kind: 'choice',
      choices: this.names,
      hint: 'Select country',
      half: true,
    },
  ];
  /**
   * `storedRow` works on lists and finds the row by its key, so the single account is wrapped in
   * an array. A null stays null and is not turned into a list with an empty row.
   */
  private readonly stored = storedRow(
    this.known,
    () => this.api.account().pipe(map(account => account && [account])),
    'emailAddress',
  );
  protected readonly form = recordForm<ProfileEntries>({
    stored: this.stored,
    // Until the account is there, the entries are made from an empty record. Users who sign in by
    // phone have no field for the password, so it is filled in here from the session; without it,
    // their save would lack one.
    record: () => {
      const entries = profileEntries(this.stored() ?? ({} as UserProfileRecord), this.namesByCode().value);
      return this.byPhone ? { ...entries, userPasswd: this.session.user() } : entries;
    },
    fields: () => this.fields,
    settle: ({ userPasswd }) => this.isMeant(userPasswd.trim()),
    save: (entries, changed) => this.save(entries, changed),
  });

  /**
   * A password is sent with every change of the account, and becomes the new one. If it differs from the present one,
   * asks first: a typing error would lock the user out, and an old password would undo a change by an administrator.
   */
  private async isMeant(password: string) {
    // The number was filled in by `record`, not typed, so there is nothing to confirm.
    if (this.byPhone) return true;
    // Three answers are possible: true saves at once, false leads to the question below, and null
    // means that the check itself failed. Null shows a message and returns false, so that nothing
    // is saved with an unchecked password.
    const known = await this.common.waitFor(this.renewal.isPassword(password));
    if (known === null) void this.common.presentToast('That did not work. Try again.');
    if (known !== false) return !!known;
    const { t } = this.texts;
    const answer = await this.common.ask({
      header: t('Change your password?'),
      message: t('This is not your current password. Saving makes it your new one.'),
      buttons: ['Cancel', 'Change'],
    });
    // Closing the question in another way than with "Change" counts as a no.
    return answer === 'Change';
  }

  private async save(
    entries: ProfileEntries,
    changed: readonly (keyof ProfileEntries & string)[],
  ): Promise<Outcome<ProfileEntries>> {
    // An address of the wrong form is not sent to the check at all. The check itself can also
    // answer that it is away, which is no fault of the entry.
    const mail = mailValidation(entries.fax) ? await firstValueFrom(this.mails.check([entries.fax])) : 'invalid';
    if (mail === 'invalid') return { tell: mailerror, at: 'fax' };
    // The codes are needed only for a changed country. Otherwise an empty object stands in: it is
    // truthy and passes the test below, while a null from a failed call stops the save.
    const codes = changed.includes('countryCode') ? await firstValueFrom(this.countries.codes()) : {};
    // Evaluated from left to right, so the account is sent only after the mail check and the codes
    // have succeeded. With "away", `saved` is false, and the user gets the general message rather
    // than one at the field.
    const saved =
      mail === 'valid' && !!codes && (await firstValueFrom(this.api.save(entries, changed, this.stored()!, codes)));
    return { done: saved, tell: saved ? 'successfully Updated' : 'That did not work. Try again.' };
  }

  /**
   * The reset drops the typed password. The logo goes last and isn't waited for: if it fails, the
   * account is saved nonetheless.
   */
  protected saved() {
    this.form.reset();
    this.account.again();
    void this.sendLogo();
  }

  /**
   * A picked file is forgotten only once it has arrived. After a failure it stays in `logo`, so
   * the next successful save sends it again.
   */
  private async sendLogo() {
    const file = this.logo();
    if (!file || !this.hasLogo()) return;
    const sent = await firstValueFrom(this.api.changeLogo(file));
    if (sent) this.logo.set(undefined);
    void this.common.presentToast(sent ? 'Logo Uploaded successfully!' : 'please give an valid details to activate');
  }

  /**
   * Builds the row that the rights dialog expects from the account, with the company's id as the
   * branch, too. Afterwards the account is read again, even if the dialog changed nothing, since
   * `mainMenu` may be different now.
   */
  protected async openRights() {
    const account = await this.newest();
    if (!account) return;
    const { emailAddress: email, company_companyId: companyId, mainMenu, role: roleName } = account;
    const value = { email, companyId, branchId: companyId, mainMenu, roleName };
    await this.dialogs.open(() => import('../users/add-feature.component'), { value }, 'sheet');
    this.account.again();
  }
}

/**
 * May stand below the class, because `fields` reads it when a component is created, and by then
 * the whole module has run.
 */
const PASSWORD: FieldOf<ProfileEntries> = {
  key: 'userPasswd',
  label: 'Password',
  kind: 'password',
  fill: 'current-password',
  hint: 'The current one, or a new one',
  required: 'Enter your password, or a new one.',
};
