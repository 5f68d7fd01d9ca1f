/*
 * Calls the account routes over HTTP, the way the app does, on a server that is started anew for
 * every test. `web` sends a request with a bearer token, `signIn` builds on it to get a token and
 * menu for a login, and `add` inserts the shared `record` as the user night.shift. Most tests then
 * compare what the administrator's token may do with what that user's token may do. Refusals come
 * in two forms, as an HTTP status (401, 403, 409) or as a word in a reply with status 200, so the
 * tests look at `status` or `text` depending on the route.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { UserAccountRecord } from '../../src/app/interfaces/users';
import { createServer, type TrackingServer } from '../app';
import { NOW } from '../testing';

const company = 'centralregion';
let server: TrackingServer;
let admin = '';

// A fresh server per test keeps users, SIM cards and renamed logins of one test out of the next.
// The first entry of `logins` has to be the one of fleet.manager, since its password is used here.
beforeEach(async () => {
  server = await createServer({ clock: NOW });
  admin = (await signIn('fleet.manager', server.logins[0].password))!.token;
});
afterEach(() => server.close());

/**
 * The default token is read at each call, so it is the administrator of the running test. Passing
 * `undefined` as the token also gives the administrator; a call without a session has to pass an
 * empty string. Without a body, `JSON.stringify(undefined)` is undefined and fetch sends none,
 * which a GET requires.
 */
async function web(method: string, path: string, body?: object, token = admin) {
  const headers = { authorization: `Bearer ${token}` };
  const reply = await fetch(`${server.url}/fleettracking${path}`, { method, headers, body: JSON.stringify(body) });
  return { status: reply.status, text: await reply.text() };
}
/** Signs in, and returns what the login grants. Undefined if it is refused. */
async function signIn(username: string, password: string): Promise<{ token: string; menu: string[] } | undefined> {
  // The empty token matters in `beforeEach`: `admin` still holds the token of the previous test's
  // server there. The reply is an array whose second element has the details, and `mainmenu` is
  // JSON text inside that JSON, hence the second parse.
  const { text } = await web('POST', '/login/company', { corpid: company, username, password }, '');
  const [, details] = JSON.parse(text);
  return details && { token: details.token, menu: JSON.parse(details.mainmenu) };
}

/**
 * The names shift between the calls: `userName` here is the login name and comes back as `email`
 * in the list of users, while `firstName` comes back as `userName`. So night.shift is found by
 * `email`, and its row says Nadia Saleh.
 */
const record: UserAccountRecord = {
  userName: 'night.shift',
  password: 'secret',
  firstName: 'Nadia Saleh',
  categoryrole: 'FleetManager',
  useraddress1: '1 Al Amir St',
  useraddress2: 'Al Olaya',
  userCity: 'Riyadh',
  userCountry: 'SA',
  contactNo: '0550111222',
  emailId: 'nadia@example.com',
  userExpiryDate: '2027-10-20',
  userPrivileges: 'Level1',
  companyID: company,
  branchID: company,
  applicationType: 'false',
};
const add = async () => JSON.parse((await web('POST', '/UserDetailsControll/insertNewUser', record)).text).status;
const rows = async () => JSON.parse((await web('POST', '/UserDetailsControll/getAllUserdetails', {})).text).status;

test('a new user can sign in with the granted menu, until the user is deleted', async () => {
  // The elements are awaited one after the other, so the second insert meets the stored first one
  // and is refused for its name.
  expect([await add(), await add()]).toEqual(['persisted', 'already exist']);
  const row = (await rows()).find(({ email }: { email: string }) => email === 'night.shift');
  expect(row).toMatchObject({ userName: 'Nadia Saleh', countryName: 'Saudi Arabia', roleName: 'FleetManager' });
  expect((await signIn('night.shift', 'secret'))!.menu).not.toContain('Manage');
  expect((await web('GET', '/user/fleetmanagers')).text).toContain('night.shift');

  // The row goes back as the list delivered it, with the menu as JSON text. Its `email` tells the
  // server which user is meant.
  const rights = { ...row, mainMenu: '["usersManage","Delete"]' };
  expect((await web('PUT', '/user/setUserMainMenu', rights)).text).toBe('success');
  // The menu is checked with a new login, because that is when new rights reach the user.
  const { token, menu } = (await signIn('night.shift', 'secret'))!;
  expect(menu).toEqual(['usersManage', 'Delete']);
  expect((await web('PUT', '/user/setUserMainMenu', rights, token)).status).toBe(403);
  expect((await web('DELETE', '/operator/deleteOperatorInfo', undefined, token)).status).toBe(403);

  expect((await web('DELETE', '/user/delete/user', { companyId: company, userName: 'night.shift' })).status).toBe(200);
  // 401 instead of 403: deleting the user has also closed the session, so the token from before no
  // longer counts at all.
  expect((await web('GET', '/user/fleetmanagers', undefined, token)).status).toBe(401);
  expect(await signIn('night.shift', 'secret')).toBeUndefined();
});

test('a user can sign in until the expiry date has passed', async () => {
  // Each call needs its own user name, since a name that exists is not inserted again and would
  // keep its first expiry date.
  const enters = async (userName: string, userExpiryDate: string) => {
    await web('POST', '/UserDetailsControll/insertNewUser', { ...record, userName, userExpiryDate });
    return !!(await signIn(userName, 'secret'));
  };
  // The server's clock stands on 2026-10-20. The expiry date itself still counts as valid, so that
  // date lets the user in and 2026-10-19 does not.
  expect([await enters('today', '2026-10-20'), await enters('yesterday', '2026-10-19')]).toEqual([true, false]);
});

test('administrators cannot delete themselves: the company may have no other', async () => {
  const own = { companyId: company, userName: 'fleet.manager' };
  expect((await web('DELETE', '/user/delete/user', own)).status).toBe(409);
});

test.each([
  ['POST', '/VehicleController/editvehdetails'],
  ['POST', '/site/update/vehicleinfo'],
  ['POST', '/DCFramework/addSimCard'],
  ['POST', '/company/savehiringCompanyeData'],
  ['POST', '/operator/updateOperatorInfo'],
])('who has nothing to manage changes nothing by hand-written calls either: %s %s', async (method, path) => {
  await add();
  const { token } = (await signIn('night.shift', 'secret'))!;
  const sent = { vin: 'CRL00001', plateNo: 'TST 1000' };
  // Both calls send the same body, so the differing status can come from nothing but the token.
  // The 200 says that the administrator gets past the check of rights, not that the record was
  // accepted: some routes report a failure inside a reply with 200.
  expect((await web(method, path, sent, token)).status).toBe(403);
  expect((await web(method, path, sent)).status).toBe(200);
});

test('who has nothing to manage sees no SIM cards: PIN and PUK stand there', async () => {
  await add();
  const { token } = (await signIn('night.shift', 'secret'))!;
  const statusFor = async (by: string) => (await web('GET', '/DCFramework/getSimCardDetails', undefined, by)).status;
  expect([await statusFor(token), await statusFor(admin)]).toEqual([403, 200]);
});

test('who has nothing to manage can still add a vehicle, as the list of vehicles offers', async () => {
  await add();
  const { token } = (await signIn('night.shift', 'secret'))!;
  const send = async (path: string, body?: object) => (await web(body ? 'POST' : 'GET', path, body, token)).text;
  // The order is that of the app: take a free IMEI, assign it to the company, then add the vehicle
  // that carries it. Each step runs with the token of the user without management rights.
  const [imei]: string[] = JSON.parse(await send('/simcard/get/imei/list'));
  expect(await send('/simcard/assignimei', [{ imei, companyId: company }])).toContain('persisted');
  const vehicle = { vin: 'centralregion101', plateNo: 'TST 1000', imeiNo: imei, icon: 'CAR' };
  expect(await send('/site/add/vehicle', vehicle)).toBe('persisted');
});

test('only who has the right to delete can delete a SIM card or a device', async () => {
  const planner = server.logins.find(({ user }) => user === 'trip.planner')!;
  const { token } = (await signIn(planner.user, planner.password))!;
  const cards: { simCardNo: string }[] = JSON.parse((await web('GET', '/DCFramework/getUnusedSimCard')).text);
  const [IMEIno]: string[] = JSON.parse((await web('GET', '/simcard/get/imei/list')).text);
  // The refused attempt has to come first, because the administrator's attempt deletes the very
  // same card and device.
  const remove = async (by: string) => [
    (await web('DELETE', '/DCFramework/deleteSimCard', cards[0], by)).status,
    (await web('POST', '/DCFramework/deleteDeviceDetails', { IMEIno }, by)).status,
  ];
  expect(await remove(token)).toEqual([403, 403]);
  expect(await remove(admin)).toEqual([200, 200]);
});

test('a change keeps the password, the alert rules and the mailed reports, also with a new login name', async () => {
  await add();
  // The empty password stands for "unchanged" here. The route answers `{}` when it has stored the
  // change and "failed" when it has not.
  const change = async (values: Partial<UserAccountRecord>) =>
    (await web('POST', '/UserDetailsControll/editNewUser', { ...record, password: '', ...values })).text;
  expect(await change({ userCity: 'Jeddah', passwordChange: false })).toBe('{}');
  expect(await signIn('night.shift', 'secret')).toBeDefined();
  // `oldValue` is JSON text with the login name before the change; `userName` beside it is the new
  // one. The server needs both to find the account and rename it.
  const renamed = { userName: 'nadia', oldValue: '{"email":"night.shift","macIp":""}' };
  // The name trip.planner belongs to another user. The login that follows shows that the refused
  // rename has left night.shift as it was.
  expect(await change({ ...renamed, userName: 'trip.planner' })).toBe('failed');
  const { token } = (await signIn('night.shift', 'secret'))!;
  const rule = { companyId: company, alerttype: 'SOS', userId: 'night.shift', vehicleDatas: [{ vin: 'CRL00001' }] };
  await web('POST', '/Alert/add', { mode: 'new', addalertJson: JSON.stringify(rule) }, token);
  await web('GET', '/ReportController/SaveRecurrence/?reportType=Stop%20report', undefined, token);
  expect(await change(renamed)).toBe('{}');
  // From here on the old name must be gone, while the unchanged password works with the new one.
  // The rule and the report were stored by night.shift, so nadia sees them only if they moved
  // along with the name.
  expect(await signIn('night.shift', 'secret')).toBeUndefined();
  const nadia = (await signIn('nadia', 'secret'))!;
  const { text } = await web('POST', '/Alert/DCData', { compId: company, Where: 'SOS' }, nadia.token);
  expect(JSON.parse(text)).toMatchObject([{ alertType: 'SOS', User: 'nadia' }]);
  const mails = await web('GET', '/ReportController/getRecurrencedata/', undefined, nadia.token);
  expect(JSON.parse(mails.text)).toMatchObject([{ type: 'Stop report' }]);
});

test('an administrator who gets another role has nothing to manage any more', async () => {
  const [{ password }] = server.logins;
  const role = { ...record, userName: 'fleet.manager', password: '', categoryrole: 'FleetManager' };
  expect((await web('POST', '/UserDetailsControll/editNewUser', role)).text).toBe('{}');
  const { menu } = (await signIn('fleet.manager', password))!;
  expect(menu).toEqual(expect.arrayContaining(['Reports', 'Delete']));
  expect(menu).not.toEqual(expect.arrayContaining(['Manage']));
  // This still uses the token from before the change. The login name is the same, so the session
  // stays open, and the answer is 403 rather than 401 because the new role applies to it at once.
  expect((await web('POST', '/UserDetailsControll/getAllUserdetails', {})).status).toBe(403);
});

test('users change their own data, and nobody else’s', async () => {
  // Both calls come from fleet.manager; just the name in the body differs. The refusal is a text,
  // so the status would not show it.
  const change = (userName: string) =>
    web('POST', '/user/set/userdetail', { companyId: company, userName, userPassword: 'new', addressCity: 'Jeddah' });
  expect([(await change('trip.planner')).text, (await change('fleet.manager')).text]).toEqual([
    'Not updated',
    'successfully Updated',
  ]);
  expect(JSON.parse((await web('POST', '/user/getUserDetails', {})).text).addressCity).toBe('Jeddah');
  expect(await signIn('fleet.manager', 'new')).toBeDefined();
});

test('a user whose name is the id of another company sees nothing of that company', async () => {
  const namesake = { ...record, userName: 'powergen' };
  expect((await web('POST', '/UserDetailsControll/insertNewUser', namesake)).text).toContain('persisted');
  const { token } = (await signIn('powergen', 'secret'))!;
  // The session belongs to centralregion although the user is called powergen. Asking for the own
  // company gives 200 and for powergen 403, so the user name must not be mistaken for a company
  // id.
  const ask = async (query: string) => (await web('GET', `/user/fleetmanager?${query}`, undefined, token)).status;
  expect(await Promise.all([`companyId=${company}`, 'companyId=powergen'].map(ask))).toEqual([200, 403]);
  const vehicle = { companyID: 'powergen', vin: 'NEW1', plateNo: 'TST 1000' };
  expect((await web('POST', '/site/add/vehicle', vehicle, token)).status).toBe(403);
});

test('a user who is called like another company’s phone number can’t sign in there without its code', async () => {
  // Some logins have a phone number as their name. The test adds a user of that name to
  // centralregion and signs in there with the password of `record`.
  const { user: number } = server.logins.find(({ phone }) => phone)!;
  await web('POST', '/UserDetailsControll/insertNewUser', { ...record, userName: number });
  const { token } = (await signIn(number, record.password!))!;
  const theirs = { corpid: number, username: number, password: number };
  // The valid token of the namesake goes along with the request, and must not replace the code
  // that this login demands.
  expect((await web('POST', '/login/company', theirs, token)).text).toContain('Invalid credential');
});
