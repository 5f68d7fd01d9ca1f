/*
 * Tests what dealers may see and do, and what must vanish when a customer or vehicle goes. Most
 * tests speak plain HTTP to a fresh server, because status codes such as 401 and 403 are part of
 * what they check. They sign in as a dealer, pass on the token, and compare the dealer's view with
 * the customer's. The last two tests work on the records directly, without HTTP, to show that a
 * reused id inherits nothing.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { DealerLoginRecord } from '../../src/app/interfaces/dealer';
import { createServer, type TrackingServer } from '../app';
import { Fleet } from '../records/fleet';
import { Rules, type Rule } from '../records/rules';
import { createService } from '../service';
import { NOW, signIn, signInDealer } from '../testing';

let server: TrackingServer;
beforeEach(async () => {
  server = await createServer({ clock: NOW });
});
afterEach(() => server.close());

/**
 * Returns the status with the unparsed text, since some answers are JSON and others plain words.
 * Without a token the header holds an empty one, as for a login.
 */
async function web(method: string, path: string, body?: unknown, token = '') {
  const headers = { authorization: `Bearer ${token}` };
  // A text is sent as it is, and anything else as JSON. An undefined body stays undefined, which
  // GET needs because fetch refuses a body there.
  const sent = typeof body === 'string' ? body : JSON.stringify(body);
  const reply = await fetch(`${server.url}/fleettracking${path}`, { method, headers, body: sent });
  return { status: reply.status, text: await reply.text() };
}

/**
 * Signs in the dealer of the given company. A password can be passed to try a wrong one; otherwise
 * the seeded one is used. The answer also holds the dealer's devices, so signing in again is how a
 * test reads their new state.
 */
async function enter(company = 'najdtrack', password?: string): Promise<DealerLoginRecord> {
  const login = server.logins.find(login => login.company === company)!;
  const sent = { companyId: company, userId: login.user, password: password ?? login.password, version: 'v2' };
  return JSON.parse((await web('POST', '/global/checkAuthenticateDealer', sent)).text);
}

test('a dealer signs in and finds the devices of all customers; the second dealer has none', async () => {
  expect(await enter('najdtrack', 'guess')).toEqual({ message: 'Invalid User' });
  const { companySuffix, assets } = await enter();
  expect(companySuffix).toBe('21');
  const { All, Online, Offline, Expiry, Stocks } = assets!;
  // Each sold device is either online or offline, so the two lists must add up to all of them.
  expect(All!.length).toBe(Online!.length + Offline!.length);
  // A set drops repeated IMEIs. Equal sizes therefore prove that no device is listed twice or is
  // both sold and in stock.
  expect(new Set([...All!, ...Stocks!].map(({ imei }) => imei)).size).toBe(All!.length + Stocks!.length);
  // The plate comes in Latin and in Arabic script, with "@,@" between the two.
  expect(All![0].plateNo).toBe('KHB 1207@,@ك هـ ب 1207');
  for (const list of [Online, Offline, Expiry, Stocks]) expect(list!.length).toBeGreaterThan(24);
  const other = (await enter('redseagps')).assets!;
  expect([other.All!.length, other.Stocks!.length]).toEqual([0, 9]);
});

test('a dealer’s login can’t read the fleet, and does not work as a fleet login', async () => {
  const { token } = await enter();
  const fleet = () => web('POST', '/Dashboarddata/dashboard', { companyID: 'centralregion' }, token);
  // The token is valid but of the wrong kind, hence 403 and not 401.
  expect((await fleet()).status).toBe(403);
  const { company, user, password } = server.logins.find(({ role }) => role === 'Dealer')!;
  // The reverse direction: the right password of a dealer is refused by the login for fleets.
  const asFleet = await web('POST', '/login/company', { corpid: company, username: user, password });
  expect(JSON.parse(asFleet.text)).toEqual([{ error: 'Invalid credential' }]);
});

/**
 * The day of the server's clock and a warranty that ends one day short of a year later. The second
 * date must show up on the customer's vehicle.
 */
const TODAY = { convertedDate: '2026-10-20', DefaultWarnty: '2027-10-19' };

test('a dealer gives a customer a device, and makes a vehicle with it; it comes back when the customer is deleted', async () => {
  const { token, assets } = await enter();
  const ask = async (method: string, path: string, body?: unknown) => (await web(method, path, body, token)).text;
  // The characters &, / and + have a meaning in queries and paths, so this id shows whether each
  // call encodes and decodes it properly.
  const company = 'east&west/2+';
  const imei = assets!.Stocks![0].imei;
  const query = (record: object) => encodeURIComponent(JSON.stringify(record));
  const unused = () => ask('GET', `/api/rir/superadmin/company/unused/device/${query({ companyID: company })}`);

  expect(await unused()).toBe('[]');
  const given = { imei, companyId: company, userId: 'dealer', ...TODAY };
  expect(await ask('PUT', '/api/rir/superadmin/device', [given])).toContain('persisted');
  // The same request fails the second time, because the device has left the dealer's stock.
  expect(await ask('PUT', '/api/rir/superadmin/device', [given])).toContain('error');
  // The device now waits with the customer until a vehicle is made with it.
  expect(JSON.parse(await unused())).toEqual([{ imeiNo: imei }]);

  const vehicle = { vin: `${company}777`, companyID: company, plateNo: 'KHB 1', imeiNo: imei, icon: 'BUS' };
  expect(await ask('PUT', '/api/rir/company/assets', JSON.stringify(vehicle))).toBe('persisted');
  // Giving the device also created the customer's account, and its password is read from the
  // server for the login.
  const { password } = server.account(company)!;
  const login = await web('POST', '/login/company', { corpid: company, username: company, password });
  const customer = JSON.parse(login.text)[1].token;
  const fleet = () => web('POST', '/Dashboarddata/dashboard', { companyID: company }, customer);
  const { liveDatas } = JSON.parse((await fleet()).text);
  expect(liveDatas[vehicle.vin]).toMatchObject({ status: 'Yet_to_transmit', warrantyExpiryDate: '2027-10-19' });

  // The id needs encoding here, or its slash would split the path.
  const path = `/api/rir/superadmin/company/${encodeURIComponent(company)}`;
  expect(await ask('DELETE', path, company)).toBe('success');
  // Deleting the customer ends its open session too: the token that worked above is now unknown.
  expect((await fleet()).status).toBe(401);
  // A new login is needed, since the lists in the first answer were taken before the changes.
  const left = (await enter()).assets!;
  expect(left.All!.filter(device => device.imei === imei)).toEqual([]);
  expect(left.Stocks!.filter(device => device.imei === imei)).toHaveLength(1);
});

test('a vehicle whose service a dealer suspends is suspended for its company too', async () => {
  const dealer = await signInDealer(server);
  const me = await signIn(server);
  // Reads the suspension from two places in the customer's view: the dashboard, as a boolean, and
  // the vehicle list, as the text "true" or "false". Both have to agree.
  const seen = async () => {
    const { liveDatas } = await me.json('/Dashboarddata/dashboard', { companyID: 'centralregion' });
    const rows = await me.json('/VehicleController/getVehicleDetails', { dcName: 'vehicleDisplay' });
    const row = rows.find((row: { 'Vehicle Number': string }) => row['Vehicle Number'] === 'CRL00001');
    return [!!liveDatas['CRL00001'].warrantyExpiry, row.warrantyExpiry];
  };
  // The server expects the switch as text, so false is sent as "false".
  const subscribe = (on: boolean) =>
    dealer.json('/global/getSuspendedVehicle', { vin: 'CRL00001', subscribe: String(on) });
  expect(await subscribe(false)).toEqual({ status: 'Unsubscribed' });
  expect(await seen()).toEqual([true, 'true']);
  await subscribe(true);
  expect(await seen()).toEqual([false, 'false']);
});

test("another dealer's customers are nobody's business", async () => {
  const { token } = await enter('redseagps');
  const list = (suffix: string) => web('GET', `/global/getcompanylist?suffix=${suffix}`, undefined, token);
  // Dealer 34 may ask for its own customers and has none. Asking for those of dealer 21 is refused
  // rather than answered with an empty list.
  expect([(await list('34')).text, (await list('21')).status]).toEqual(['[]', 403]);
  const given = { imei: '865201000340001', companyId: 'centralregion', userId: 'dealer', ...TODAY };
  expect((await web('PUT', '/api/rir/superadmin/device', [given], token)).status).toBe(403);
  expect((await web('GET', '/global/getlistofvehiclesinfo?companyId=ZOV', undefined, token)).status).toBe(403);
  // a phone number without an account must not open the vehicles of the accounts that have one
  const free = encodeURIComponent('{"companyid":"0551234567"}');
  expect((await web('GET', `/api/rir/superadmin/company/assets/${free}`, undefined, token)).status).toBe(403);
});

test('a new company with the id of an old one finds none of its data', () => {
  const now = () => new Date(NOW);
  const fleet = new Fleet(now);
  const rules = new Rules(fleet, now);
  // Founding a company a second time stands for an id that is given out again. The rules hang on
  // the id, so they have to be dropped at that moment.
  fleet.found('acme');
  const rule = { type: 'Overspeed' } as Rule;
  rules.of('acme').push(rule);
  fleet.found('acme');
  // The same object is looked for, so rules that a new company starts with don't disturb the test.
  expect(rules.of('acme')).not.toContain(rule);

  rules.of('acme').push(rule);
  // Renaming is the opposite case: the rules move along to the new id, and the old one keeps
  // nothing.
  fleet.rename('acme', 'apex');
  expect([rules.of('apex').includes(rule), rules.of('acme').includes(rule)]).toEqual([true, false]);
});

test('a vehicle that gets the id of a deleted one begins without its settings', () => {
  const { dealers, deviceSettings, fleet } = createService(
    () => new Date(NOW),
    () => undefined,
  );
  // The vehicle object is kept past the deletion, so the same vehicle can be asked for its
  // settings again.
  const [asset] = fleet.company('alnoortrans').vehicles;
  // Gathers one setting from each of three places: the fleet's record, the dealers' subscriptions
  // and the device settings. Each has to forget the vehicle separately.
  const settings = () => [
    fleet.record(asset).lockstatus,
    dealers.isSubscribed(asset),
    deviceSettings.limitsOf(asset)['harshBraking'],
  ];
  fleet.change(asset, { lockstatus: 1 });
  dealers.subscribe(asset, false);
  // The limit is sent with its name in front and is read back as the bare value "2.5".
  deviceSettings.keepLimit(asset, { harshBraking: 'harshBraking-2.5' });
  expect(settings()).toEqual([1, false, '2.5']);
  dealers.removeCustomer('alnoortrans');
  // The starting values: not locked, subscribed, and no limit kept.
  expect(settings()).toEqual([0, true, undefined]);
});
