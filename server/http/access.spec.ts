/*
 * Checks which status each kind of user gets from a few typical routes. One server serves all rows
 * of the table; before them, every kind signs in once and leaves its headers in `users`, under the
 * name that the rows use. The rows then just send a call with these headers and compare the
 * status.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createServer, type TrackingServer } from '../app';
import { clientOf, NOW, signIn, signInDealer } from '../testing';

let server: TrackingServer;
/** What each kind of user sends to be known. */
const users: Record<string, Record<string, string>> = { nobody: {} };

beforeAll(async () => {
  server = await createServer({ clock: NOW });
  const bearer = (token: string) => ({ authorization: `Bearer ${token}` });
  const manager = await signIn(server);
  users['fleet user'] = bearer(manager.token);
  users['user without Delete'] = bearer((await signIn(server, 'trip.planner')).token);
  users['dealer'] = bearer((await signInDealer(server)).token);

  // The link gets a login of its own, so the manager's token stays that of an ordinary fleet user.
  const { company, user, password } = server.logins[0];
  const link = await manager.json('/authenticatebyuser', { companyname: company, username: user, password });
  const period = '2026-10-20T08:00:00#2026-10-20T09:00:00';
  const fullURL = `http://site/#/trackhistory/CRL00001/${period}/RIR/${company}/${link.token}`;
  // The address names the vehicle CRL00001 and ends with the link's token. The same token is sent
  // below, and reaches this vehicle but not CRL00002.
  await manager.json('/device/trackApigenerate', { fullURL });
  users['share link'] = bearer(link.token);

  const [number] = server.parents;
  // Asks for a code first, since the next line reads the last one sent to this number.
  await clientOf(server).text(`/parentapp/otp?contact=${number}`);
  const login = `/parentapp/login?parentId=${number}&otp=${server.code(number)}`;
  const reply = await fetch(`${server.url}/fleettracking${login}`);
  // Keeps only the name and value of the cookie; what follows the first semicolon are attributes
  // that a browser does not send back.
  users['parent'] = { cookie: reply.headers.get('set-cookie')!.split(';')[0] };
});
afterAll(() => server.close());

const FLEET = 'POST /Dashboarddata/dashboard?companyID=centralregion';
const FOREIGN_FLEET = 'POST /Dashboarddata/dashboard?companyID=ZOV';
const VEHICLE = 'GET /device/live/json/centralregion/assets/CRL00001';
const OTHER_VEHICLE = 'GET /device/live/json/centralregion/assets/CRL00002';
const CUSTOMERS = 'GET /global/getcompanylist';
const CHILDREN = 'GET /parentapp/dashboard';

// A parent gets 401 for VEHICLE but 403 for CUSTOMERS. The companies in a request are checked
// first: centralregion is not the parent's number, which asks for a new login. CUSTOMERS names no
// company, so the check of the route's callers decides.
test.each([
  ['nobody', 'GET /login/test', 200],
  ['nobody', FLEET, 401],
  ['nobody', CHILDREN, 401],
  ['fleet user', FLEET, 200],
  ['fleet user', FOREIGN_FLEET, 403],
  ['fleet user', CUSTOMERS, 403],
  ['fleet user', CHILDREN, 403],
  ['user without Delete', FLEET, 200],
  ['user without Delete', 'DELETE /DCFramework/deleteSimCard?simCardNo=none', 403],
  ['share link', VEHICLE, 200],
  ['share link', OTHER_VEHICLE, 403],
  ['share link', FLEET, 403],
  ['parent', CHILDREN, 200],
  ['parent', `${CHILDREN}?parentId=0550000000`, 401],
  ['parent', VEHICLE, 401],
  ['parent', CUSTOMERS, 403],
  ['dealer', CUSTOMERS, 200],
  ['dealer', `${CUSTOMERS}?suffix=none`, 403],
  ['dealer', FLEET, 403],
  ['dealer', CHILDREN, 403],
])('%s: %s is answered with %i', async (user, call, status) => {
  const [method, path] = call.split(' ');
  const reply = await fetch(`${server.url}/fleettracking${path}`, { method, headers: users[user] });
  expect(reply.status).toBe(status);
});
