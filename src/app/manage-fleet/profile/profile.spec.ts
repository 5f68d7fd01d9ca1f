/*
 * Runs the profile page with fake services and checks what a user sees and what is sent. `open`
 * builds the page and returns the mocks with a few helpers; a test then changes the mocks' answers
 * and calls `save` with a password. The defaults let a save succeed: the password is the present
 * one, the mail address is valid and the server accepts the data. So a test sets only the answer
 * it is about.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, of, Subject } from 'rxjs';
import type { UserProfileRecord } from '../../interfaces/account';
import { Dialogs } from '../../services/dialogs';
import { CountriesApi } from '../../services/lists/countries-api';
import { SessionRenewal } from '../../services/sessions/session-renewal';
import { FakeCommon } from '../../services/testing/fake-common';
import { signIn } from '../../services/testing/sign-in';
import { typing } from '../../services/testing/typing';
import { MailCheck } from '../../services/vehicle/mail-check';
import { ProfileApi } from './profile-api';
import ProfileComponent from './profile.component';

/**
 * Has no `logo` key, so the page offers no logo unless a test adds one through `more`.
 */
const account = {
  firstName: 'Ann',
  emailAddress: 'demo',
  company_companyId: 'centralregion',
  countryCode: 'SA',
  addressLine2: 'Al Olaya',
  addressCity: 'Riyadh',
  addressId: '1',
  fax: 'ann@example.com',
  contactNo: '055',
} as UserProfileRecord;

describe('the own profile', () => {
  // `more` is laid over the account above, and `companyRole` decides whether the button for the
  // rights appears.
  async function open(more: Partial<UserProfileRecord> = {}, companyRole = 'CompanyAdmin') {
    const common = new FakeCommon();
    const api = {
      account: vi.fn((): Observable<UserProfileRecord | null> => of({ ...account, ...more })),
      save: vi.fn((..._: unknown[]) => of(true)),
      changeLogo: vi.fn((_: File) => of(true)),
    };
    // The type names the three possible answers. Inferred from 'valid' alone, it would not let a
    // test return 'away' later.
    const checkMails = vi.fn((_: readonly string[]) => of<'valid' | 'invalid' | 'away'>('valid'));
    const isPassword = vi.fn(async (_: string): Promise<boolean | null> => true);
    // An empty object counts as an answer that arrived. Null would count as a failed call.
    const none = () => of({});
    TestBed.configureTestingModule({
      providers: [
        common.provider,
        { provide: ProfileApi, useValue: api },
        { provide: SessionRenewal, useValue: { isPassword } },
        { provide: Dialogs, useValue: {} },
        { provide: MailCheck, useValue: { check: checkMails } },
        { provide: CountriesApi, useValue: { names: () => of(['India']), codes: none, namesByCode: none } },
      ],
    });
    // Has to come before the component is created, because the component compares user and company
    // once, while its fields are initialised.
    signIn({ companyRole });
    const fixture = TestBed.createComponent(ProfileComponent);
    await fixture.whenStable();
    const page: HTMLElement = fixture.nativeElement;
    const { settle, type, submit } = typing(fixture);
    // Types into the password field and submits. The element is looked up anew for every save, so
    // a field that was drawn again is found, too.
    const save = async (password: string) => {
      await type(page.querySelector<HTMLInputElement>('[type=password]')!, password);
      await submit();
    };
    const toasts = () => common.presentToast.mock.calls.map(([text]) => text);
    return { api, common, page, checkMails, isPassword, save, settle, toasts };
  }

  it('is read before a save, and again after it, without the password', async () => {
    const { api, common, page, save, toasts } = await open();
    await save('secret');
    expect(common.ask).not.toHaveBeenCalled();
    // Three reads of the account: one on opening, one before the save and one after it.
    expect([toasts(), api.account.mock.calls.length]).toEqual([['successfully Updated'], 3]);
    expect(page.querySelector<HTMLInputElement>('[type=password]')!.value).toBe('');
    expect(page.querySelector('small')).toBeNull();
  });

  it('never shows the old values after a save', async () => {
    const { api, page, save, settle } = await open();
    // Stays silent until the test lets it emit, which holds the page in the state between the save
    // and the new data.
    const again = new Subject<UserProfileRecord | null>();
    // The read on opening is already done. The next one, before the save, gets the old account,
    // and the one after the save waits for `again`.
    api.account.mockReturnValueOnce(of(account)).mockReturnValue(again);
    const city = () => page.querySelector<HTMLInputElement>('[name=addressCity]');
    city()!.value = 'Jeddah';
    city()!.dispatchEvent(new Event('input'));
    await save('secret');
    // The new data is still pending here. The city must be the typed one, not "Riyadh" from the
    // last read.
    expect(city()!.value).toBe('Jeddah');
    // A null stands for a read that failed. The form gives way to the message, so the city field
    // is gone.
    again.next(null);
    await settle();
    expect([city(), page.textContent]).toEqual([null, expect.stringContaining('Your account did not load')]);
  });

  it('asks before it changes the password, which an administrator may have done, too', async () => {
    const { api, common, isPassword, save, toasts } = await open();
    // Null means that the password could not be checked: a message, but no question and no save.
    isPassword.mockResolvedValue(null);
    await save('secret');
    expect([common.ask.mock.calls.length, toasts()]).toEqual([0, ['That did not work. Try again.']]);
    // From here on the password counts as a different one. "Cancel" sends nothing, and "Change"
    // then leads to the one save that the last line expects.
    isPassword.mockResolvedValue(false);
    common.ask.mockResolvedValue('Cancel');
    await save('secrte');
    expect(api.save).not.toHaveBeenCalled();
    common.ask.mockResolvedValue('Change');
    await save('secrte');
    expect(api.save).toHaveBeenCalledOnce();
  });

  it.each([
    ['invalid', 'You have entered an invalid email address!'],
    ['away', 'That did not work. Try again.'],
  ] as const)('keeps everything where the mail check says %s', async (answer, says) => {
    const { api, page, checkMails, save, toasts } = await open();
    checkMails.mockReturnValue(of(answer));
    await save('secret');
    expect([api.save.mock.calls.length, toasts()]).toEqual([0, [says]]);
    // The typed password is still there, so the user can try again: the form is reset only after a
    // successful save.
    expect(page.querySelector<HTMLInputElement>('[type=password]')!.value).toBe('secret');
  });

  it('sends a picked logo once the data is saved, again if it did not arrive', async () => {
    const { api, page, save, settle, toasts } = await open({ logo: '' });
    const picker = page.querySelector<HTMLInputElement>('[type=file]')!;
    const file = new File([''], 'a.png');
    // A browser accepts nothing but a real FileList for `files`, so the property is replaced on
    // the element itself.
    Object.defineProperty(picker, 'files', { value: [file] });
    picker.dispatchEvent(new Event('change'));
    api.changeLogo.mockReturnValueOnce(of(false));
    // The first save fails to send the logo and keeps it, the second sends it, and the third has
    // none left. That makes two calls for three saves.
    for (let times = 0; times < 3; times++) await save('secret');
    await settle();
    expect(api.changeLogo.mock.calls).toEqual([[file], [file]]);
    expect(toasts()).toContain('please give an valid details to activate');
    expect(toasts()).toContain('Logo Uploaded successfully!');
  });

  it('offers neither a logo nor rights to who may not change them', async () => {
    const { page } = await open({}, 'FleetManager');
    expect(page.querySelector('[type=file]')).toBeNull();
    // The complete list of buttons is compared, so any additional one would fail the test, not
    // just the one for the rights.
    expect([...page.querySelectorAll('button')].map(({ textContent }) => textContent)).toEqual(['Save']);
  });
});
