/*
 * Follows drivers through their life over HTTP: adding, listing, editing, deleting, and what the
 * vehicles then show. Each test starts a new server and signs in as fleet.manager. All calls go
 * through `web`, which sends the shared token, so replacing that token changes who is acting.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { operatorRecord } from '../src/app/domain/drivers';
import type { OperatorInfoRow } from '../src/app/interfaces/drivers';
import { createServer, type TrackingServer } from './app';

let server: TrackingServer;
let token = '';

beforeEach(async () => {
  server = await createServer({ clock: '2026-10-20T10:42:07+03:00' });
  token = await signIn();
});
afterEach(() => server.close());

async function web(path: string, method = 'POST', body?: unknown) {
  const headers = { authorization: `Bearer ${token}` };
  const url = `${server.url}/fleettracking${path}`;
  return (await fetch(url, { method, headers, body: body ? JSON.stringify(body) : undefined })).text();
}
/**
 * The reply is a list whose second entry holds the token.
 */
async function signIn(name = 'fleet.manager') {
  const { user, company, password } = server.logins.find(login => login.user === name)!;
  return JSON.parse(await web('/login/company', 'POST', { username: user, corpid: company, password }))[1].token;
}

const sender = { company: 'centralregion', user: 'fleet.manager' };
const list = async (): Promise<OperatorInfoRow[]> => JSON.parse(await web('/operator/operatorinfo'));
const find = async (name: string) => (await list()).find(driver => driver.name === name)!;
const free = async (): Promise<{ name: string }[]> => JSON.parse(await web('/VehicleController/UnUsedOperator'));
const remove = (id = '') => web(`/operator/deleteOperatorInfo?operatorID=${id}`, 'DELETE');
/**
 * Sends the old row with the typed fields laid over it, together with the names of those fields. A
 * cleared field, such as an empty eMailAddress, is therefore named too, and differs from one that
 * was not touched.
 */
const change = (before: OperatorInfoRow, typed: OperatorInfoRow) =>
  web(
    '/operator/updateOperatorInfo',
    'POST',
    operatorRecord({ ...before, ...typed }, sender, before, Object.keys(typed)),
  );

test('a new driver is free for a vehicle until deleted; who has a vehicle stays', async () => {
  const driver = { name: 'Sami', telNo: '1', address: 'A St', address2: 'Riyadh', nationality: 'Egypt' };
  // An empty list or object is two characters of JSON, so a longer reply has something in it.
  expect((await web('/operator/addOperatorInfo', 'PUT', operatorRecord(driver, sender))).length).toBeGreaterThan(2);
  expect(await free()).toContainEqual(expect.objectContaining({ name: 'Sami' }));
  expect(await remove((await find('Sami')).operatorID)).toBe('success');
  expect(await free()).not.toContainEqual(expect.objectContaining({ name: 'Sami' }));
  expect(await remove((await find('Driver 014')).operatorID)).toBe('Operator is already Associated');
  // From here on `web` acts for trip.planner. The next test gets a new token in `beforeEach`.
  token = await signIn('trip.planner');
  expect(await remove((await find('Rashid Khan')).operatorID)).toBe('Forbidden');
});

test('an edit changes what was typed, empties what was cleared, and renames the driver on the road', async () => {
  const before = await find('Driver 014');
  expect(before.plateNo).toMatch(/^KHB 1207/);
  // An empty reply means that the change was accepted; a refusal comes back as text, as at the end
  // of this test.
  expect(await change(before, { name: 'Driver 14', eMailAddress: '' })).toBe('');
  // The whole row is compared, so any field not named here must have kept its value.
  expect(await find('Driver 14')).toEqual({
    ...before,
    name: 'Driver 14',
    eMailAddress: '',
    telNo: '0552710394',
    emergencyContactNo: '0550114820',
  });
  const { liveDatas } = JSON.parse(await web('/Dashboarddata/dashboard', 'POST', {}));
  // Read from the vehicle's live data and not from the list of drivers, so the new name must have
  // reached both.
  expect(liveDatas.CRL00001.operatorName).toBe('Driver 14');
  const { surName } = await find('Driver 111');
  // Another driver already has this surname, so the edit is refused.
  expect(await change(await find('Driver 14'), { surName })).not.toBe('');
});
