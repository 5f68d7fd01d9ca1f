import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import { AjaxService } from '../../services/ajax.service';
import { AuthenticationService } from '../../services/sessions/authentication.service';
import { FakeCommon } from '../../services/testing/fake-common';
import { typing } from '../../services/testing/typing';
import PhoneLoginComponent from './phone-login.component';

describe('the phone-number login', () => {
  const replies: Record<string, unknown> = {};
  const ajaxGet = vi.fn((url: string) => of(replies[url.split('?')[0].split('/').at(-1)!]));
  const signIn = vi.fn();
  const common = new FakeCommon();
  const navigateRoot = vi.fn();
  const alert = (header: string, message: string) => ({ header, message, buttons: ['OK'] });
  let submit: (...texts: string[]) => Promise<void>;

  beforeEach(() => {
    vi.clearAllMocks();
    localStorage.clear();
    Object.assign(replies, { otp: { message: 'sent' }, confirm: { message: 'confirmed' }, '98765': 'Unchanged' });
    signIn.mockResolvedValue('in');
    TestBed.configureTestingModule({
      providers: [
        { provide: AjaxService, useValue: { ajaxGet, ajaxGetWithBody: ajaxGet, ajaxGetPerference: () => of(null) } },
        { provide: AuthenticationService, useValue: { signIn } },
        common.provider,
        { provide: NavController, useValue: { navigateRoot } },
      ],
    });
    const form = TestBed.createComponent(PhoneLoginComponent);
    form.detectChanges();
    submit = typing(form).send;
  });

  it('signs in with the account that the number has now', async () => {
    replies['98765'] = '12345';
    await submit('98765');
    await submit('98765', '1234');
    const account = { company: '12345', user: '12345', password: '12345' };
    expect(signIn).toHaveBeenCalledWith(expect.objectContaining({ ...account, shownCompany: '98765' }));
    expect(navigateRoot).toHaveBeenCalled();
  });

  it('takes out a typed country code, but no zeros', async () => {
    await submit('+91 ٠98765');
    expect(ajaxGet).toHaveBeenLastCalledWith(expect.stringMatching(/contact=098765$/));
  });

  it('says so when no code was sent', async () => {
    replies['otp'] = null;
    await submit('98765');
    expect(common.ask).toHaveBeenCalledWith(alert('Error', 'Try again after sometime.'));
    expect(common.presentToast).not.toHaveBeenCalled();
  });

  it.each([
    ['a refused code', { confirm: { message: 'refused' } }, 'in', ['OTP', 'Invalid OTP'], null],
    ['a server that is away', { confirm: null }, 'in', ['Error', 'Try again after sometime.'], null],
    ['a company check that fails', { '98765': null }, 'in', ['Error', 'Try again after sometime.'], null],
    ['a login that gets no answer', {}, 'away', ['Error', 'Try again after sometime.'], null],
    ['a number without an account', {}, 'refused', undefined, '98765'],
  ])('tells %s from the others', async (_, reply, outcome, told, newNumber) => {
    Object.assign(replies, reply);
    signIn.mockResolvedValue(outcome);
    await submit('98765');
    await submit('98765', '1234');
    expect(common.ask.mock.calls[0]?.[0]).toEqual(told && alert(told[0], told[1]));
    expect(localStorage.getItem('PhoneNumber')).toBe(newNumber);
    expect(navigateRoot.mock.calls).toEqual(newNumber ? [['/tabs-login/dashboard/add-company']] : []);
  });
});
