/*
 * Submits the real form with the server, the dialogs and the end of the session replaced. The
 * helper `change` plays one attempt from typing to result and returns what was sent, what the user
 * was told and how the session was ended. The tests then differ only in the numbers, the reply and
 * the edition.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { of } from 'rxjs';
import { app } from '../../environments/environment';
import { AjaxService } from '../services/ajax.service';
import type { Question } from '../services/common.service';
import { LostAnswers } from '../services/server/lost-answers';
import { Session } from '../services/session';
import { FakeCommon } from '../services/testing/fake-common';
import { signIn } from '../services/testing/sign-in';
import ChangeNumberPage from './change-number.page';

const { appName } = app;
// One test overwrites the name in the shared `app` object, so it is put back for the others.
afterEach(() => (app.appName = appName));

async function change(old: string, next: string, reply: string | null = null, isLost = false) {
  const common = new FakeCommon();
  // Also confirms the question whether the user is sure; without this, no request would go out.
  common.ask.mockResolvedValue('Okay');
  const send = vi.fn((_url: string) => {
    // The api compares this count before and after its request, so raising it in between marks the
    // answer as lost. The reply itself stays null, which alone would mean "failed".
    if (isLost) TestBed.inject(LostAnswers).count++;
    return of(reply);
  });
  const ajax = { provide: AjaxService, useValue: { ajaxGetWithString: send, ajaxGetPerference: () => of(null) } };
  TestBed.configureTestingModule({
    providers: [common.provider, provideIonicAngular(), provideRouter([]), ajax],
  });
  signIn();
  // Replaced so that the session does not really end and the arguments of each call can be read.
  const end = vi.spyOn(TestBed.inject(Session), 'end').mockResolvedValue();
  const fixture = TestBed.createComponent(ChangeNumberPage);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  page.querySelectorAll<HTMLInputElement>('form input').forEach((field, i) => {
    field.value = [old, next][i];
    // Setting `value` from code fires no event, so the form would not notice the entry.
    field.dispatchEvent(new Event('input'));
  });
  page.querySelector('form')!.requestSubmit();
  // A timer runs after the promise callbacks that are waiting, which gives the check, the question
  // and the request time to finish.
  await new Promise(resolve => setTimeout(resolve));
  const told = common.ask.mock.calls.map(([question]) => question as Question);
  // The confirmation goes through the same `ask` as the messages and is skipped here. Without a
  // message, the result is undefined.
  const says = told.find(({ header }) => header !== 'Confirm!')?.message;
  await TestBed.inject(Session).forget();
  return { asked: send.mock.calls.map(([url]) => url.split('?')[1]), says, ends: end.mock.calls.map(([way]) => way) };
}

// In all four cases the empty `asked` shows that the check stops the attempt before the server is
// called.
test.each([
  ['', '', 'Please enter old phone number'],
  ['demo', '', 'Please enter new phone number'],
  ['demo ', '2', 'Please enter valid old phone number'],
  ['demo', 'demo', 'Old phone number should not be same as new phone number'],
])('from "%s" to "%s": %s', async (old, next, says) => {
  expect(await change(old, next)).toEqual({ asked: [], says, ends: [] });
});

// Only the exact text "Updated Successfully" is a success, so another text and no text end in the
// same message.
test.each([
  ['Already Exist', 'It seems you have already used this number as a new number.'],
  ['Failed', 'Try again after sometime'],
  [null, 'Try again after sometime'],
])('the answer %j leaves the user signed in', async (reply, says) => {
  expect(await change('demo', '98765', reply)).toEqual({
    asked: ['corpId=demo&contactNo=98765'],
    says,
    ends: [],
  });
});

test('if the answer is lost, the user is told which numbers to try, and signed out', async () => {
  const { says, ends } = await change('demo', '98765', null, true);
  // `[undefined]` stands for a single ending without arguments, the one that `saved` triggers.
  expect([says, ends]).toEqual([expect.stringContaining('may work by now'), [undefined]]);
});

test('where users sign in with their number, the new one goes out as the login sends it', async () => {
  app.appName = 'Tavrel';
  const { asked } = await change('demo', '+91 98765 43210', 'Updated Successfully');
  expect(asked).toEqual(['corpId=demo&contactNo=9876543210']);
});

test('a new number, in whichever digits, ends the session, and the login page says why', async () => {
  // The number is typed in Arabic-Indic digits and must go out as 98765.
  const { asked, ends } = await change('demo', '٩٨٧٦٥', 'Updated Successfully');
  expect(asked).toEqual(['corpId=demo&contactNo=98765']);
  // Looks at the first ending only, since that is the one that must carry the message.
  expect(ends[0]).toMatchObject({ silent: true, says: ['Success', expect.stringContaining('your new number')] });
});
