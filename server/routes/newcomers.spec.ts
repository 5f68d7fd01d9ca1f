/*
 * Plays the whole registration of a phone number against a real server with a fixed clock. The
 * number serves as company, user and password alike. It is confirmed, used to create the company
 * and its login, and confirmed again to sign in. The order is part of the test, since each step
 * relies on what the one before has stored.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { createServer, type TrackingServer } from '../app';
import { clientOf, NOW } from '../testing';

const NUMBER = '9876512345';
let server: TrackingServer;
beforeEach(async () => (server = await createServer({ clock: NOW })));
afterEach(() => server.close());

/**
 * A body turns the request into a POST. No token is sent, so the server treats these calls as a
 * newcomer's.
 */
async function call(path: string, body?: object) {
  const sent = { method: body ? 'POST' : 'GET', body: body && JSON.stringify(body) };
  return (await fetch(`${server.url}/fleettracking${path}`, sent)).json();
}
async function confirm() {
  await call(`/parentapp/otp?contact=${NUMBER}`);
  // Reads the code from the server itself, in place of the message that a phone would receive.
  await call(`/parentapp/otp/confirm?contact=${NUMBER}&otp=${server.code(NUMBER)}`);
}
const login = { username: NUMBER, password: NUMBER, corpid: NUMBER };
const found = (id: string) =>
  call(`/user/provider/company?providerName=xarp&companyid=${id}`, {
    companyID: id,
    branchID: id,
    companyName: id,
    contactNo: NUMBER,
    password: NUMBER,
  });

test('a phone number whose code was confirmed makes its own account, and no other', async () => {
  expect(await found(NUMBER)).toEqual({ error: 'Unauthorized' });
  await confirm();
  // Confirming one number does not open the way to a company with another id.
  expect(await found('somebody')).toEqual({ error: 'Unauthorized' });
  expect(await call(`/global/validate/contact?contactNo=${NUMBER}`)).toEqual({ message: 'Not Available' });
  expect(await found(NUMBER)).toEqual({ Message: 'Company added successfully.' });

  const manager = { userName: NUMBER, companyId: NUMBER, contactNo: NUMBER, password: NUMBER, firstName: 'Asha' };
  await call('/global/newFleetCreation', manager);
  const company = { companyId: NUMBER, userId: NUMBER, contact: NUMBER, password: NUMBER, suffix: '21' };
  // Succeeds because the call before has made the login; without a session this route creates
  // none.
  expect(await call('/global/companyCreation', company)).toEqual({ result: 'updated successfully' });

  // The login spends a confirmed code, so the number is confirmed once more. That is why the same
  // login is refused at the end.
  await confirm();
  const [counts, { mainmenu, token }] = await call('/login/company', login);
  expect(counts).toMatchObject({ Total: 0 });
  // the first vehicle can be corrected, and deleted
  expect(JSON.parse(mainmenu)).toEqual(expect.arrayContaining(['VehicleAdvance', 'Delete']));
  // From here on the requests carry the new session's token. A company without data must answer
  // with empty lists, not with an error.
  const { json } = clientOf(server, token);
  expect(await json('/VehicleController/getGeoFence', {})).toEqual([]);
  expect(await json('/VehicleController/UnUsedOperator', {})).toEqual([]);
  // a code can only be used once
  expect(await call('/login/company', login)).toEqual([{ error: 'Invalid credential' }]);
});
