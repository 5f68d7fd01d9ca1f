import { TestBed } from '@angular/core/testing';
import type { LoginDetails, LoginReply, LoginRequest } from '../../interfaces/login';
import { Session } from '../session';

export const request: LoginRequest = {
  username: 'demo ',
  password: ' secret',
  corpid: ' centralregion',
  loginMode: 'mobile',
  entryPoint: 'unknown',
  appsetting: 'rir_mobile',
  platform: 'desktop',
};

export const reply = (details: Partial<LoginDetails> = {}): LoginReply => [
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
export function signIn(details: Partial<LoginDetails> = {}, corpid = request.corpid): Session {
  const session = TestBed.inject(Session);
  session.begin({ ...request, corpid }, reply(details));
  return session;
}
