/*
 * Runs the form of a user against a made-up server and checks what the user is told, whether the
 * form closes and how many requests go out. `save` does the whole round: it prepares the answers,
 * opens the form, fills its empty fields and submits. Just `AjaxService` and the common service
 * are replaced, so the form, `UsersApi` and `userRecord` are tested together. The tests differ in
 * the row and in the answers they hand to `save`.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import type { UserRegisterRow } from '../../interfaces/users';
import { AjaxService } from '../../services/ajax.service';
import { Session } from '../../services/session';
import { FakeCommon } from '../../services/testing/fake-common';
import { signIn } from '../../services/testing/sign-in';
import UserformComponent from './userform.component';

/**
 * A request that got no answer: status 0 and no error text.
 */
const away = { status: 0, statusText: '', url: null, error: null };
const AGAIN = 'That did not work. Try again.';
const unreachable = 'You have entered an invalid email address!';
const row: UserRegisterRow = {
  email: 'anna',
  roleName: 'FleetManager',
  userName: 'Anna',
  fax: 'anna@example.com',
  contact: '1',
  addressLine1: '1',
  addressLine2: '2',
  addressCity: 'Riyadh',
  countryName: 'India',
  companyId: 'c',
  branchId: 'c',
  mainMenu: '[]',
};

/**
 * Takes the place of both the call that adds and the one that changes a user, so one counter
 * covers both. It is shared by all tests, so `save` clears it first.
 */
const send = vi.fn((..._: unknown[]) => of<unknown>(null));

/** Saves a filled form. Returns what the user was told, whether the form closes, and whether a request was sent. */
async function save(
  value: UserRegisterRow | undefined,
  reply: unknown,
  mail: unknown = '{"status":true}',
  codes = {},
  stored: unknown = [value],
) {
  const common = new FakeCommon();
  send.mockClear().mockReturnValue(of(reply));
  const ajax = {
    // The codes and the names of the countries come through the same method and are told apart by
    // the address.
    ajaxGetPerference: (url: string) => of(url.includes('CountryCode') ? codes : ['India']),
    ajaxGetWithString: () => of(mail),
    // The list of users that the form reads again. By default it holds the row just as it was
    // opened.
    ajaxPostWithBody: () => of(stored),
    ajaxPostMethod: send,
    ajaxPostWithString: send,
  };
  TestBed.configureTestingModule({ providers: [{ provide: AjaxService, useValue: ajax }, common.provider] });
  signIn();
  const { componentRef, componentInstance } = TestBed.createComponent(UserformComponent);
  // The input has to be set before the fields are read, because they depend on it.
  componentRef.setInput('value', value);
  const form = componentInstance['form'];
  for (const field of form.fields()) if (!form.at(field.key).value()) form.at(field.key).set('new@example.com');
  const saved = await form.submit();
  return [common.presentToast.mock.lastCall?.[0], saved, send.mock.calls.length];
}

describe('the form of a user', () => {
  // For a change, the text "{}" means success, but an empty object does not. The last column is
  // `false` where the form stays open; a request has gone out in each case.
  it.each([
    ['add', { status: 'persisted' }, 'User added succesfully', true],
    ['add', { status: 'already exist' }, 'User already added', false],
    ['add', away, AGAIN, false],
    ['add', { ...away, status: 401, error: { error: 'Unauthorized' } }, AGAIN, false],
    ['edit', '{}', 'successfully updated', true],
    ['edit', {}, 'Contact support team', false],
    ['edit', null, AGAIN, false],
  ])('to %s, answered with %j, says "%s"', async (mode, reply, told, saved) =>
    expect(await save(mode === 'edit' ? row : undefined, reply)).toEqual([told, saved, 1]),
  );

  // In the first case the mail service would agree, so it is the form's own check that stops the
  // address. In the last one the service gives no answer, and the address isn't blamed.
  it.each([
    ['an address that is none', { ...row, fax: 'anna@example.company' }, undefined, unreachable],
    ['one that no mail reaches', row, '{"status":false}', unreachable],
    ['one that nobody could check', row, null, AGAIN],
  ])('sends nothing for %s', async (_, user, mail, told) =>
    expect(await save(user, '{}', mail)).toEqual([told, false, 0]),
  );

  // The codes must be `null` here: `undefined` would bring back the default `{}`, which counts as
  // loaded.
  it('sends nothing if the list of countries did not load, because the user’s country would be lost', async () =>
    expect(await save(row, '{}', undefined, null!)).toEqual([AGAIN, false, 0]));

  // The form is opened with Riyadh, but the list read again says Jeddah. As nobody touches the
  // city in the form, Jeddah must be sent.
  it('keeps what a colleague has changed since it was opened', async () => {
    await save(row, '{}', undefined, {}, [{ ...row, addressCity: 'Jeddah' }]);
    expect(send.mock.lastCall![1]).toMatchObject({ userCity: 'Jeddah', password: 'new@example.com' });
  });

  it('sends nothing for a user whom a colleague has deleted', async () =>
    expect(await save(row, '{}', undefined, {}, [])).toEqual([
      'Somebody has deleted or changed this meanwhile. Open it again.',
      false,
      0,
    ]));

  // "demo" is the one who is signed in, and "secret" the password the session starts with. The new
  // one may replace it only if the user is that person and the server has accepted the change.
  it.each([
    ['one’s own', 'demo', '{}', 'new@example.com'],
    ['one’s own, refused,', 'demo', 'failed', 'secret'],
    ['somebody else’s', 'anna', '{}', 'secret'],
  ])('that changes %s password leaves a session that can be renewed', async (_, email, reply, known) => {
    await save({ ...row, email }, reply);
    expect(await TestBed.inject(Session).password()).toBe(known);
  });
});
