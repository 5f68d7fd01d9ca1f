/*
 * Checks what `Arrival.prepare` does with the stored version, the session and the page. `arrive`
 * sets up a signed-in session, a token, a known version and a faked server answer, then starts
 * `prepare` and hands back what the tests observe. Where a reload is expected, the tests wait for
 * the `reload` mock, because the promise of `prepare` stays pending in that case.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { storageVariable } from '../../environments/environment';
import { AjaxService } from '../services/ajax.service';
import { PAGE, Session } from '../services/session';
import { stored } from '../services/stored';
import { signIn } from '../services/testing/sign-in';
import { Arrival } from './arrival';

const version = () => stored('TrackVersionRvk');

afterEach(() => version().set(''));

/**
 * Everything stored must be in place before `prepare` starts, as it reads the session at once.
 * `settled` is handed back without being awaited, so that a test can choose what to wait for.
 */
function arrive(known: string, latest: string | null, token = '') {
  const reload = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: AjaxService, useValue: { ajaxGetWithString: () => of(latest) } },
      { provide: PAGE, useValue: { reload } },
    ],
  });
  signIn();
  storageVariable.authentication = token; // after a reload, the page has no token
  version().set(known);
  const settled = TestBed.inject(Arrival).prepare();
  return { reload, settled, company: TestBed.inject(Session).company };
}

// Versions compare number by number: as plain text, "2.3.10" would sort before "2.3.9". With
// nothing stored, the app's own version is the one compared with 9.0.
test.each([
  ['2.3.9', '2.3.10'],
  ['', '9.0'],
])('a page of version "%s" loads anew for %s, and only once', async (known, latest) => {
  const { reload } = arrive(known, latest);
  await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce());
  // The new version is stored before the reload, so the next start finds it equal and does not
  // reload again.
  expect(version()()).toBe(latest);
});

test.each(['2.3.2', ''])('an up-to-date page, last seen as "%s", forgets the last user', async known => {
  const { reload, settled, company } = arrive(known, '2.3.2');
  await settled;
  expect({
    reloads: reload.mock.calls.length,
    company: company(),
    version: version()(),
  }).toEqual({
    reloads: 0,
    company: '',
    version: '2.3.2',
  });
});

// The token is empty in both cases, so what differs is whether a lock is held in some tab.
test.each([
  ['after a reload', false, 1],
  ['while another tab is signed in', true, 0],
])('%s, the server hears that the last user has left %s', async (_when, elsewhere, notices) => {
  const held = elsewhere ? [{ name: 'signed in' }] : [];
  vi.stubGlobal('navigator', {
    ...navigator,
    locks: { query: async () => ({ held }), request: async () => undefined },
  });
  const notice = vi.spyOn(Session.prototype, 'sendNotice').mockResolvedValue();
  await arrive('2.3.2', '2.3.2').settled;
  expect(notice).toHaveBeenCalledTimes(notices);
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

test('without an answer of the server, the stored login stays', async () => {
  // Without a version, `settle` returns before it reaches `forget`, so the company is still there.
  const { settled, company } = arrive('2.3.2', null);
  await settled;
  expect(company()).toBe('centralregion');
});

test('a user who is still signed in is signed out, and the page loads anew', async () => {
  // Both versions are equal, so this reload cannot come from the version check: it follows from
  // ending the session.
  const { reload, company } = arrive('2.3.2', '2.3.2', 'token-1');
  await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce());
  expect(company()).toBe('');
});

test('who goes from a shared track to the login page does not end the link', () => {
  const end = vi.spyOn(Session.prototype, 'end');
  // This first call builds the session; the link is visited afterwards, and the second `prepare`
  // is the one that meets a shared session.
  arrive('2.3.2', '2.3.2');
  stored('seprateLogin').set('true');
  TestBed.inject(Session).visit('token of the link', 'centralregion');
  void TestBed.inject(Arrival).prepare();
  // `prepare` tests for a shared session before its first `await`, so this can be checked at once.
  // Awaiting that call would hang the test.
  expect(end).not.toHaveBeenCalled();
  vi.restoreAllMocks();
  stored('seprateLogin').set('');
});

test('a browser that keeps nothing is not sent round in circles', async () => {
  // The version 9.0 counts as newer but cannot be read back after storing, so `prepare` skips the
  // reload and still settles.
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('refused');
  });
  const { reload, settled } = arrive('', '9.0');
  await settled;
  expect(reload).not.toHaveBeenCalled();
  vi.restoreAllMocks();
});
