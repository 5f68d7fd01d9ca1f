/*
 * Checks over HTTP what dealers get when they ask for expiring devices, renewals, reports and
 * look-ups. Before each test a fresh server starts with its clock standing still, and the token of
 * najdtrack is kept for `web` to send. A test passes another token to act as a second dealer or as
 * a fleet user. The fixed dates below rely on that clock.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { ExpiryListRow, InstalledRow, SilentRow, SoldRow } from '../src/app/interfaces/dealer-lists';
import { createServer, type TrackingServer } from './app';

let server: TrackingServer;
let token = '';
beforeEach(async () => {
  server = await createServer({ clock: '2026-10-20T10:42:07+03:00' });
  token = await signIn('najdtrack');
});
afterEach(() => server.close());

/**
 * The default of `as` is read at each call, so it is the token of the running test. Without a body
 * the spread adds nothing, and fetch sends a GET.
 */
async function web<T>(path: string, body?: object, as = token): Promise<T> {
  const headers = { authorization: `Bearer ${as}` };
  const sent = body && { method: 'POST', body: JSON.stringify(body) };
  return (await fetch(`${server.url}/fleettracking${path}`, { headers, ...sent })).json();
}
async function signIn(company: string): Promise<string> {
  const { user: userId, password } = server.logins.find(login => login.company === company)!;
  const sent = { companyId: company, userId, password, version: 'v2' };
  return (await web<{ token: string }>('/global/checkAuthenticateDealer', sent)).token;
}
/**
 * With one date, the range is that single day.
 */
const expiring = (from: string, to = from, as = token) =>
  web<ExpiryListRow[]>('/global/getExpiryList', { fromExpiryDate: from, toExpiryDate: to }, as);

test('devices expire on each day of the quick picks and in this month, none in August', async () => {
  for (const day of ['2026-11-04', '2026-11-19', '2026-12-04'])
    expect((await expiring(day)).map(row => row.warrantyExpiryDate)).toContain(day);
  expect((await expiring('2026-10-01', '2026-10-31')).length).toBeGreaterThan(24);
  expect(await expiring('2027-08-01', '2027-08-31')).toEqual([]);
  // A range that ends before it starts gives an empty list, not an error.
  expect(await expiring('2026-10-31', '2026-10-01')).toEqual([]);
});

test('a renewal ends the customer’s reminder; another dealer can’t renew it', async () => {
  const { user: username, password, company } = server.logins.find(login => login.company === 'centralregion')!;
  const login = { corpid: company, username, password, loginMode: 'desktop' };
  const [, { token: fleet }] = await web<[object, { token: string }]>('/login/company', login);
  const reminded = async () => (await web<{ assets: { imeiNo: string }[] }>('/device/expiry', undefined, fleet)).assets;
  // Fails if no reminder is due, since there is then nothing to take apart.
  const [{ imeiNo }] = await reminded();

  const renewal = { imeiNo, warrantyExpiryDate: '2027-10-20' };
  // The reply is a JSON string that itself holds JSON, so it is parsed twice: in `web` and here.
  const renew = async (as: string) => JSON.parse(await web<string>('/global/updateExpirydate', renewal, as)).message;
  // The other dealer tries first, so the renewal seen below can only come from the second call.
  expect(await renew(await signIn('redseagps'))).toBe('Failed');
  expect(await renew(token)).toBe('Success');
  expect((await reminded()).some(asset => asset.imeiNo === imeiNo)).toBe(false);
  expect((await expiring('2027-10-20')).some(row => row.imeiNo === imeiNo)).toBe(true);
});

test('one table answers lists, reports and look-ups', async () => {
  const period = { fromDate: '2026-10-01', toDate: '2026-10-31' };
  const installed = await web<InstalledRow[]>('/device/installationreport/', period);
  const sold = await web<SoldRow[]>('/device/installationreport/', { ...period, sAId: 'najdtrack' });
  expect(installed.length).toBeGreaterThan(0);
  // Compares the order too, not just the set of devices.
  expect(sold.map(({ imei }) => imei)).toEqual(installed.map(({ Imei }) => Imei));

  const silent = await web<SilentRow[]>('/report/noTransForSA/najdtrack/24');
  const never = JSON.parse(await web<string>('/report/yetToTransForSA/najdtrack')) as SilentRow[];
  // Needed because `every` is true for an empty list, so the next check could pass without any
  // row.
  expect([silent.length, never.length].every(Boolean)).toBe(true);
  // The time is the clock minus 24 hours. Year-first times of equal length compare as text in time
  // order, and a row without a time would fail.
  expect(silent.every(({ lastTrans }) => lastTrans! < '2026-10-19 10:42:07')).toBe(true);

  const [{ imeiNo, simNo, plateNo }] = silent;
  const found = { imeiNo, plateNo, simCardNo: simNo };
  expect(await web(`/global/searchimei?imeiNo=${imeiNo}`)).toMatchObject([found]);
  expect(await web(`/global/getDetailsOfUser?type=sim&data=${simNo}`)).toMatchObject(found);
  expect(await web('/global/getDetailsOfUser?type=sim&data=1')).toEqual({ status: 'SIM card number not available' });
  const { contactNo, companyId } = await web<ExpiryListRow>(`/global/getDetailsOfUser?type=imei&data=${imeiNo}`);
  expect(await web(`/global/searchcontact?contactNo=${contactNo}`)).toMatchObject({ contact: contactNo, companyId });
  expect(await web('/global/searchcontact?contactNo=1')).toEqual({ contact: '-' });
});
