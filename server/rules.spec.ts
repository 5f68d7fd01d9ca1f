/*
 * Tests alert rules through HTTP: who may list and delete them, how a duplicate is recognised and
 * how a change finds its rule. Each test gets its own server with a fixed clock, and `signIn`
 * returns functions that carry the user's token. Since rules are looked up by their content and
 * not by an id, the requests repeat the vehicle, type and user.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { AlertConfigRequest, AlertConfigRow } from '../src/app/interfaces/alert-rules';
import { createServer, type TrackingServer } from './app';

const COMPANY = 'centralregion';
let server: TrackingServer;

beforeEach(async () => {
  server = await createServer({ clock: '2026-10-20T10:42:07+03:00' });
});
afterEach(() => server.close());

async function signIn(user = 'fleet.manager') {
  const post = async (path: string, body: unknown, token = '') => {
    const headers = { authorization: `Bearer ${token}` };
    return (await fetch(server.url + path, { method: 'POST', headers, body: JSON.stringify(body) })).text();
  };
  const { password } = server.logins.find(login => login.user === user)!;
  // The login replies with a list, and its second element holds the token.
  const [, { token }] = JSON.parse(
    await post('/fleettracking/login/company', { username: user, corpid: COMPANY, password }),
  );
  const call = (path: string, body: unknown) => post(`/fleettracking${path}`, body, token);
  return {
    call,
    // Admin calls do not have the prefix "/fleettracking", so they bypass `call` but use the same
    // token.
    admin: (body: object) => post('/Admin/api/alerts/config', body, token),
    rows: async (type = 'MOVEMENT,OVERSPEED,IDLE,STOP,TOWED,POWERCUT,OPTIME,FATIGUE,FUEL MAX THRESHOLD,TEMPERATURE1') =>
      JSON.parse((await call('/Alert/DCData', { compId: COMPANY, Where: type })) || '[]') as AlertConfigRow[],
    save: (rule: Partial<AlertConfigRequest>, mode = 'new') =>
      call('/Alert/add', { mode, addalertJson: JSON.stringify({ companyId: COMPANY, ...rule }) }),
  };
}

test('rules are listed for an administrator in full, for others their own, and each can be deleted by its owner', async () => {
  const [manager, planner] = [await signIn(), await signIn('trip.planner')];
  const all = await manager.rows();
  expect(all).toHaveLength(60);
  expect(new Set(all.map(row => row.alertType)).size).toBe(10);
  expect(new Set((await planner.rows()).map(row => row.User))).toEqual(new Set(['trip.planner']));

  const { alertType, User, 'Vehicle Details': alertVin } = all.find(row => row.User === 'night.desk')!;
  const request = { companyId: COMPANY, alertType, alertVin, userId: User };
  // The planner neither owns this rule nor is an administrator, so the count stays at 60. The same
  // request from the manager then succeeds.
  await planner.call('/Alert/delete', request);
  expect(await manager.rows()).toHaveLength(60);
  await manager.call('/Alert/delete', request);
  expect(await manager.rows()).toHaveLength(59);

  // Several vehicles go into one request, each followed by a comma, including the last.
  const vins = (await manager.rows('IDLE')).map(row => `${row['Vehicle Details']},`).join('');
  await manager.call('/Alert/delete', { ...request, alertType: 'IDLE', alertVin: vins, userId: 'fleet.manager' });
  expect(await manager.rows('IDLE')).toEqual([]);
});

test('a rule is added once, and a change finds the one that it was', async () => {
  const { rows, save } = await signIn();
  const rule = { alerttype: 'SOS', userId: 'fleet.manager', range: '1', time: '0:00_23:59', days: 'Sun#_#_#_#_#_#_' };
  const vehicleDatas = [{ vin: 'CRL00007', plateNo: 'any' }];
  expect(await save({ ...rule, vehicleDatas, interval: '2#Hours', status: '1' })).toBe('persisted');
  // Interval and status are missing here, yet the rule counts as the same one.
  expect(await save({ ...rule, vehicleDatas })).toBe('Alerts Already Exits,Not persisted');
  // Only the days differ from before, so `oldValue` names just these. The other values that
  // identify the rule come from the request itself.
  const oldValue = JSON.stringify({ days: rule.days, macIp: '' });
  await save({ ...rule, vehicleDatas, days: '_#Mon#_#_#_#_#_', oldValue, interval: '5#Minutes', status: '0' }, 'edit');
  // The seven places read as binary digits from Sunday on: 0100000 is 32, Monday. One row shows
  // that the rule was changed, not added.
  expect(await rows('SOS')).toMatchObject([{ Day: 32, 'Interval (Minutes)': 5, Status: 'Unsubscribed' }]);
});

test('the cache takes a list of quoted ids, and nothing else', async () => {
  const { admin } = await signIn();
  const refresh = (vin: string) => admin({ method: 'alertconfigCacheByMultiVins', companyId: COMPANY, vin });
  expect(await refresh("'CRL00001','CRL00002'")).toBe('Done');
  expect(await refresh("'CRL00001') OR ('1'='1'")).toBe('Error');
});
