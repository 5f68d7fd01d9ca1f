/*
 * Drives the parents' login page with typed text and a fake server, and checks the message, the
 * button, the requests and the session. The helper open builds a new page with the replies of a
 * successful login, of which a case replaces the ones it is about. The table holds numbers and
 * replies that keep the form at its first step. The longer test goes on to the code, first refused
 * and then accepted.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import { storageVariable } from '../../../environments/environment';
import { AjaxService } from '../../services/ajax.service';
import { Session } from '../../services/session';
import { FakeCommon } from '../../services/testing/fake-common';
import { typing } from '../../services/testing/typing';
import StudentLoginComponent from './student-login.component';

/**
 * Keyed by the last part of a request's path. The values of checkUser and mainmenu are JSON inside
 * a string, so they still have to be parsed after the answer has come.
 */
const GOOD = { checkUser: '{"message":"Available"}', otp: { message: 'sent' }, login: [{ mainmenu: '["About"]' }] };

async function open(answers: object) {
  const replies: Record<string, unknown> = { ...GOOD, ...answers };
  // Stands in for both request methods. The key is the last path part before the question mark:
  // "a/login?otp=1" gives "login".
  const asked = vi.fn((url: string) => of(replies[url.split('?')[0].split('/').at(-1)!]));
  const common = Object.assign(new FakeCommon(), { updateLogo: vi.fn() });
  const nav = { navigateRoot: vi.fn() };
  localStorage.clear();
  // This object belongs to the module and outlives a test, as localStorage does, so both are
  // emptied before the page is created.
  storageVariable.authentication = '';
  TestBed.configureTestingModule({
    providers: [
      { provide: AjaxService, useValue: { ajaxGet: asked, ajaxGetWithString: asked } },
      common.provider,
      { provide: NavController, useValue: nav },
    ],
  });
  const form = TestBed.createComponent(StudentLoginComponent);
  await form.whenStable();
  const page: HTMLElement = form.nativeElement;
  const submit = async (...texts: string[]) => {
    await typing(form).send(...texts);
    // The last toast, and the button's text, which tells the step: "Send OTP" before a code was
    // sent, "Verify" after it.
    return [common.presentToast.mock.lastCall?.[0], page.querySelector('[type=submit]')!.textContent.trim()];
  };
  const resend = async () => {
    page.querySelector<HTMLElement>('.link')!.click();
    await form.whenStable();
  };
  return { submit, resend, asked, nav, session: TestBed.inject(Session) };
}

// The last column counts the requests: 0 if the number does not have ten digits, 1 if the check of
// the number ends the attempt, 2 if the sending of the code is refused.
test.each([
  ['', {}, 'Enter 10 digits PhoneNumber', 0],
  ['055123456', {}, 'Enter 10 digits PhoneNumber', 0],
  ['05512345678', {}, 'Enter 10 digits PhoneNumber', 0],
  ['0551234567', { checkUser: '{"message":"Not available"}' }, 'Enter a Valid PhoneNumber', 1],
  ['0551234567', { checkUser: null }, 'The server cannot be reached. Try again in a moment.', 1],
  ['0551234567', { otp: { message: 'failed' } }, 'Enter a valid phonenumber to login', 2],
])('of the number "%s" with %o it says "%s"', async (number, answers, says, calls) => {
  const { submit, asked, session } = await open(answers);
  expect(await submit(number)).toEqual([says, 'Send OTP']);
  expect(asked).toHaveBeenCalledTimes(calls);
  expect([session.user(), session.kind()]).toEqual(['', 'fleet']);
});

test('only the right code signs a parent in; number and code can be typed in Arabic digits', async () => {
  const answers: Partial<Record<'login', unknown>> = { login: [] };
  // An empty list is how the server refuses a code.
  const refused = await open(answers);
  expect(await refused.submit('٠٥٥١٢٣٤٥٦٧')).toEqual(['Enter your otp', 'Verify']);
  expect(await refused.submit('0551234567', '1111')).toEqual(['Otp is wrong, try again', 'Verify']);
  expect([refused.session.active(), localStorage.length]).toEqual([false, 0]);
  await refused.resend();
  expect(refused.asked.mock.lastCall![0]).toMatch(/otp\?/);
  // The providers cannot be configured again once the injector is in use, so the second call of
  // open needs a reset first.
  TestBed.resetTestingModule();

  const { submit, asked, nav, session } = await open({});
  await submit('٠٥٥١٢٣٤٥٦٧');
  await submit('٠٥٥١٢٣٤٥٦٧', '١٢٣٤');
  expect(asked.mock.lastCall![0]).toMatch(/login\?parentId=0551234567&otp=1234$/);
  expect({
    kind: session.kind(),
    user: session.user(),
    company: session.company(),
    menu: session.menu(),
  }).toEqual({
    kind: 'parent',
    user: '0551234567',
    company: '0551234567',
    menu: ['About'],
  });
  expect(nav.navigateRoot).toHaveBeenCalledWith('/student-dashboard', { replaceUrl: true });
  await session.forget();
});
