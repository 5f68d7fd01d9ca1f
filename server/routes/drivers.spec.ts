import { afterEach, beforeEach, expect, test } from 'vitest';
import { operatorRecord } from '../../src/app/domain/drivers';
import type { OperatorInfoRow } from '../../src/app/interfaces/drivers';
import { createServer, type TrackingServer } from '../app';
import { NOW, type Client, signIn } from '../testing';

let server: TrackingServer;
let me: Client;

beforeEach(async () => {
  server = await createServer({ clock: NOW });
  me = await signIn(server);
});
afterEach(() => server.close());

const sender = { company: 'centralregion', user: 'fleet.manager' };
const list = async (): Promise<OperatorInfoRow[]> => me.json('/operator/operatorinfo', {});
const find = async (name: string) => (await list()).find(driver => driver.name === name)!;
const free = async (): Promise<{ name: string }[]> => me.json('/VehicleController/UnUsedOperator', {});
const remove = (id = '') => me.text(`/operator/deleteOperatorInfo?operatorID=${id}`, undefined, 'DELETE');
const change = (before: OperatorInfoRow, typed: OperatorInfoRow) =>
  me.text('/operator/updateOperatorInfo', operatorRecord({ ...before, ...typed }, sender, before, Object.keys(typed)));

test('a new driver can be chosen for a vehicle; a driver with a vehicle can’t be deleted', async () => {
  const driver = { name: 'Sami', telNo: '1', address: 'A St', address2: 'Riyadh', nationality: 'Egypt' };
  expect((await me.text('/operator/addOperatorInfo', operatorRecord(driver, sender), 'PUT')).length).toBeGreaterThan(2);
  expect(await free()).toContainEqual(expect.objectContaining({ name: 'Sami' }));
  expect(await remove((await find('Sami')).operatorID)).toBe('success');
  expect(await free()).not.toContainEqual(expect.objectContaining({ name: 'Sami' }));
  expect(await remove((await find('Driver 014')).operatorID)).toBe('Operator is already Associated');
  me = await signIn(server, 'trip.planner');
  expect(await remove((await find('Rashid Khan')).operatorID)).toContain('Forbidden');
});

test('an edit changes the typed values, empties cleared ones, and renames the driver in the live data', async () => {
  const before = await find('Driver 014');
  expect(before.plateNo).toMatch(/^KHB 1207/);
  expect(await change(before, { name: 'Driver 14', eMailAddress: '' })).toBe('');
  expect(await find('Driver 14')).toEqual({
    ...before,
    name: 'Driver 14',
    eMailAddress: '',
    telNo: '0552710394',
    emergencyContactNo: '0550114820',
  });
  const { liveDatas } = await me.json('/Dashboarddata/dashboard', {});
  expect(liveDatas.CRL00001.operatorName).toBe('Driver 14');
  const { surName } = await find('Driver 111');
  expect(await change(await find('Driver 14'), { surName })).not.toBe('');
});
