/*
 * Begins a session from a made-up login reply, so that a test can start behind the login page.
 */
import { TestBed } from '@angular/core/testing';
import type { LoginDetails, LoginReply } from '../../interfaces/login';
import { Session } from '../session';

/**
 * `details` come last and replace the defaults. Settings and menus are JSON strings here, so a
 * replacement must be a string too.
 */
export const fakeLoginReply = (details: Partial<LoginDetails> = {}): LoginReply => [
  { Running: 2, Stop: 1, Total: 3, staticIODatas: { V1: [{ ioname: 'Door', IO: 1 }] } },
  {
    token: 'token-1',
    entryPoint: 'RIR',
    companyRole: 'CompanyAdmin',
    mapview: 'OpenLayer',
    initialPage: 'dashboard',
    applicationSettings: JSON.stringify({ pollingDuration: 10, liveTrackingDelay: 5 }),
    mainmenu: JSON.stringify(['Dashboard', 'Log out']),
    cardmenu: JSON.stringify({ ASSETS: ['Detail View'] }),
    ...details,
  },
];

/** A fleet user is signed in. */
export function signIn(details: Partial<LoginDetails> = {}, company = 'centralregion'): Session {
  // Injecting sets up the test module, so a test must override its providers before it calls this.
  const session = TestBed.inject(Session);
  session.begin({ company, user: 'demo', password: 'secret' }, fakeLoginReply(details));
  return session;
}
