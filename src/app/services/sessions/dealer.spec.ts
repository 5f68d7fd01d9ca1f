/*
 * Checks what opening a dealer's session leaves in memory and in the browser's storage, how a new
 * token is fetched, and which replies confirm nobody. Before each test a session is opened through
 * `Dealer.begin` with the same record, and afterwards it is forgotten; tests that need lists of
 * devices call `begin` again on top of it. The secure store is a fake that holds nothing, so the
 * password can come only from memory.
 */
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { storageVariable } from '../../../environments/environment';
import { dealerLoginOf } from '../../domain/dealer-login';
import type { DealerLoginRecord } from '../../interfaces/dealer';
import { AppPlatform } from '../platform/platform';
import { SecureStore } from '../platform/secure-store';
import { Session } from '../session';
import { stored } from '../stored';
import { Dealer } from './dealer';
import { SessionRenewal } from './session-renewal';

const secrets = { get: vi.fn(async () => null), set: vi.fn(), remove: async () => undefined };
/**
 * `password` and `token` are there to be dropped: `begin` takes both out before it stores the
 * rest. `mainmenu` is JSON text, which the session gives back as a list.
 */
const record: DealerLoginRecord = {
  companyId: 'najdtrack',
  companySuffix: '21',
  companyName: 'Najd Tracking',
  userId: 'dealer',
  password: 'secret',
  token: 'token-1',
  mainmenu: '["Home","Log-out"]',
};

beforeEach(() => {
  TestBed.configureTestingModule({
    providers: [
      provideHttpClientTesting(),
      { provide: SecureStore, useValue: secrets },
      { provide: AppPlatform, useValue: { phone: true, login: 'mobile' } },
    ],
  });
  TestBed.inject(Dealer).begin(record, 'secret');
});
afterEach(() => TestBed.inject(Session).forget());

test('a dealer has a session of their own kind, without a fleet, and nothing secret is stored', () => {
  const session = TestBed.inject(Session);
  const dealer = TestBed.inject(Dealer);
  expect({
    kind: session.kind(),
    active: session.active(),
    fleetRequest: session.fleetRequest(),
  }).toEqual({
    kind: 'dealer',
    active: true,
    fleetRequest: null,
  });
  expect({
    company: dealer.company(),
    user: dealer.user(),
    suffix: dealer.suffix(),
    menu: session.menu(),
  }).toEqual({
    company: 'najdtrack',
    user: 'dealer',
    suffix: '21',
    menu: ['Home', 'Log-out'],
  });
  // The record has no `assets`, and a missing list reads as an empty one.
  expect(dealer.assets('Stocks')).toEqual([]);
  expect(localStorage).toMatchObject({
    companyId: 'najdtrack',
    corpId: 'najdtrack',
    userId: 'dealer',
    userName: 'dealer',
  });
  // The spread turns both storages into plain objects, so that the search covers the names and
  // values of their entries.
  expect(JSON.stringify({ ...localStorage, ...sessionStorage })).not.toMatch(/secret|token-1/);
  expect([secrets.set.mock.calls.length, session.remembered()]).toEqual([0, false]);
});

test('a login with thousands of devices keeps them in memory alone', () => {
  const dealer = TestBed.inject(Dealer);
  const All = [{ vin: 'V1', plateNo: '', imei: '', companyId: '' }];
  const Stocks = Array.from({ length: 1000 }, (_, i) => ({ imei: String(i) }));
  dealer.begin({ ...record, assets: { All, Stocks } }, 'secret');
  expect(dealer.assets('Stocks')).toHaveLength(1000);
  // Read from the storage itself, because `login` would still give the lists from memory.
  expect(JSON.parse(localStorage['dealerLoginData'])).toEqual({
    companyId: 'najdtrack',
    companySuffix: '21',
    companyName: 'Najd Tracking',
    userId: 'dealer',
    mainmenu: record.mainmenu,
  });
});

test('a login whose devices have other names for plate and IMEI is understood', () => {
  const dealer = TestBed.inject(Dealer);
  // `imeiNo` '8652' becomes `imei`, `plateno` 'KHB 1207' becomes `plateNo`, and `vin` passes
  // unchanged. The cast is needed because the declared type has other names.
  const All = [{ vin: 'V1', plateno: 'KHB 1207', imeiNo: '8652' }] as never[];
  dealer.begin({ ...record, assets: { All } }, 'secret');
  expect(dealer.assets('All')).toEqual([{ vin: 'V1', plateNo: 'KHB 1207', imei: '8652' }]);
});

test('on a phone, a new token comes from the login that opened the session; all else stays', async () => {
  const renewed = TestBed.inject(SessionRenewal).renew();
  // The request goes out only after some promises have settled; without this turn `expectOne`
  // could find none.
  await new Promise(resolve => setTimeout(resolve));
  const call = TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith('/checkAuthenticateDealer'));
  expect(call.request.body).toEqual({ userId: 'dealer', password: 'secret', companyId: 'najdtrack', version: 'v2' });
  // Another company name comes along with the token, to show that the renewal takes over the token
  // alone.
  call.flush({ ...record, token: 'token-2', companyName: 'Other' });
  expect([await renewed, storageVariable.authentication]).toEqual(['renewed', 'token-2']);
  expect(stored('dealerLoginData')().companyName).toBe('Najd Tracking');
});

/**
 * Angular reports a reply with status 200 that is not JSON as an error, with the raw words in
 * `error.text`.
 */
const text = (text: string) => ({ status: 200, statusText: 'OK', url: '', error: { text } });
test.each([
  [{ message: 'Invalid User' }, 'Invalid User name and password'],
  [text('Invalid'), 'Invalid User name and password'],
  [{ status: 403, statusText: '', url: '', error: 'Invalid' }, 'Invalid User name and password'],
  [text('Update'), 'Get Lastest Application'],
  [text('Error'), 'Something Wrong Please Contact Support Team'],
  [{}, 'Please check your internet connection!'],
  [{ userId: 'dealer' }, 'Please check your internet connection!'],
  [{ status: 0, statusText: '', url: '', error: null }, 'Please check your internet connection!'],
])('%j confirms nobody', (reply, tell) => expect(dealerLoginOf(reply)).toMatchObject({ tell }));
