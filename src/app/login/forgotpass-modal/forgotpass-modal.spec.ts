import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { AjaxService } from '../../services/ajax.service';
import { FakeCommon } from '../../services/testing/fake-common';
import ForgotpassModalPage from './forgotpass-modal.page';
import { maskedMailbox } from './masked';

it.each([
  ['abcdefghijklmno.b@firm.com', 'abcd***********.b@firm'],
  ['me@firm', 'me@f***'],
  [null, ''],
])('masks the mailbox %s', (address, masked) => expect(maskedMailbox(address)).toBe(masked));

describe('the forgot-password dialog', () => {
  const account = { emailAddress: 'fleet.manager', company_companyId: 'centralregion', fax: null };
  const replies: Record<string, unknown> = {};
  const ajaxPostMethod = vi.fn((url: string, _body: unknown) => of(replies[url.split('/').at(-1)!]));
  const ajaxPostWithString = vi.fn((_url: string, _body: unknown) => of(replies['userdetail']));
  const common = new FakeCommon();
  const dismiss = vi.fn();

  beforeEach(() => {
    vi.useFakeTimers();
    vi.clearAllMocks();
    Object.assign(replies, { forgetpassword: account, confirm: { message: 'confirmed' }, userdetail: 'Not updated' });
    TestBed.configureTestingModule({
      providers: [{ provide: AjaxService, useValue: { ajaxPostMethod, ajaxPostWithString } }, common.provider],
    });
  });
  afterEach(() => vi.useRealTimers());

  function open() {
    const dialog = TestBed.createComponent(ForgotpassModalPage);
    const page: HTMLElement = dialog.nativeElement;
    Object.assign(document.createElement('ion-modal'), { dismiss }).append(page);
    dialog.detectChanges();
    const button = () => page.querySelector<HTMLButtonElement>('[type=submit]')!;
    const submit = async (...texts: string[]) => {
      page.querySelectorAll('input').forEach((input, i) => {
        input.value = texts[i];
        input.dispatchEvent(new Event('input'));
      });
      page.querySelector('form')!.dispatchEvent(new Event('submit'));
      await vi.advanceTimersByTimeAsync(0);
      dialog.detectChanges();
    };
    return { page, dialog, button, submit, stage: () => button().textContent!.trim() };
  }

  it.each([{ error: null }, {}, { status: 400, statusText: '', url: '', error: { error: 'Unknown account' } }])(
    'takes %o for a refusal',
    async reply => {
      replies['forgetpassword'] = reply;
      const { submit, stage } = open();
      await submit('centralregion', 'nobody');
      expect(common.presentToast).toHaveBeenCalledWith('Please Enter a valid Details');
      expect(stage()).toBe('Submit');
    },
  );

  it('ends the code after three minutes and sends another on request', async () => {
    const { page, dialog, button, submit } = open();
    await submit('centralregion', 'fleet.manager');
    await vi.advanceTimersByTimeAsync(179_000);
    dialog.detectChanges();
    expect(button().disabled).toBe(false);
    await vi.advanceTimersByTimeAsync(1000);
    dialog.detectChanges();
    expect(button().disabled).toBe(true);

    page.querySelector<HTMLElement>('.link')!.click();
    await vi.advanceTimersByTimeAsync(0);
    dialog.detectChanges();
    expect(button().disabled).toBe(false);
    expect(ajaxPostMethod).toHaveBeenCalledTimes(2);
  });

  it('never sets an empty password, and closes only once the server has changed it', async () => {
    const { submit, stage } = open();
    await submit('centralregion', 'fleet.manager');
    await submit('123456');
    expect(stage()).toBe('Change Password');

    await submit(' ', '  ');
    expect(ajaxPostWithString).not.toHaveBeenCalled();

    await submit('secret', 'secret ');
    expect(ajaxPostWithString.mock.calls[0][1]).toMatchObject({
      userName: 'fleet.manager',
      userPassword: 'secret',
      passwordChange: true,
      branchId: 'centralregion',
    });
    expect(dismiss).not.toHaveBeenCalled();

    replies['userdetail'] = 'successfully Updated';
    await submit('secret', 'secret');
    expect(common.presentToast).toHaveBeenLastCalledWith('Password Changed Successfully!');
    expect(dismiss).toHaveBeenCalled();
  });
});
