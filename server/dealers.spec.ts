/*
 * Checks what a dealer's login returns, and that dealer and fleet logins stay apart. Each test has
 * its own server, and `enter` signs in through `web` and returns the parsed record, whose token a
 * test then passes on itself.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { DealerLoginRecord } from '../src/app/interfaces/dealer';
import { createServer, type TrackingServer } from './app';

let server: TrackingServer;
beforeEach(async () => {
  server = await createServer({ clock: '2026-10-20T10:42:07+03:00' });
});
afterEach(() => server.close());

async function web(method: string, path: string, body?: unknown, token = '') {
  const headers = { authorization: `Bearer ${token}` };
  // A string goes out as it is. Without a body, stringify gives undefined and fetch sends none.
  const sent = typeof body === 'string' ? body : JSON.stringify(body);
  const reply = await fetch(`${server.url}/fleettracking${path}`, { method, headers, body: sent });
  return { status: reply.status, text: await reply.text() };
}

async function enter(company = 'najdtrack', password?: string): Promise<DealerLoginRecord> {
  const login = server.logins.find(login => login.company === company)!;
  // The real password is the default; a test passes a wrong one to see the refusal.
  const sent = { companyId: company, userId: login.user, password: password ?? login.password, version: 'v2' };
  return JSON.parse((await web('POST', '/global/checkAuthenticateDealer', sent)).text);
}

test('a dealer signs in and finds the devices of all customers; the second dealer has none', async () => {
  expect(await enter('najdtrack', 'guess')).toEqual({ message: 'Invalid User' });
  const { companySuffix, assets } = await enter();
  expect(companySuffix).toBe('21');
  const { All, Online, Offline, Expiry, Stocks } = assets!;
  expect(All!.length).toBe(Online!.length + Offline!.length);
  // The set drops repeated numbers, so equal sizes mean that no device is listed twice, nor both
  // with a customer and in stock.
  expect(new Set([...All!, ...Stocks!].map(({ imei }) => imei)).size).toBe(All!.length + Stocks!.length);
  for (const list of [Online, Offline, Expiry, Stocks]) expect(list!.length).toBeGreaterThan(24);
  const other = (await enter('redseagps')).assets!;
  expect([other.All!.length, other.Stocks!.length]).toEqual([0, 9]);
});

test('a dealer gets no fleet, and a fleet no dealer', async () => {
  const { token } = await enter();
  const fleet = () => web('POST', '/Dashboarddata/dashboard', { companyID: 'centralregion' }, token);
  // The status is 403 and not 401: the session is known, and signing in again would not help.
  expect((await fleet()).status).toBe(403);
  const { company, user, password } = server.logins.find(({ role }) => role === 'Dealer')!;
  const asFleet = await web('POST', '/login/company', { corpid: company, username: user, password });
  // The password is right, yet the fleet login answers as if it were wrong.
  expect(JSON.parse(asFleet.text)).toEqual([{ error: 'Invalid credential' }]);
});
