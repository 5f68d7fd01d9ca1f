/*
 * Runs a real server for each test and follows a logo from upload to display. An upload only
 * stores the picture; a second call chooses it by company and file name, and the next login then
 * carries its address. Two users take part, one who may change the logo and one who may not.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { createServer, type TrackingServer } from '../app';

let server: TrackingServer;
beforeEach(async () => {
  server = await createServer();
});
afterEach(() => server.close());

async function signIn(name: string) {
  const { user, company, password } = server.logins.find(login => login.user === name)!;
  const body = JSON.stringify({ username: user, corpid: company, password });
  const [, details] = await (await fetch(`${server.url}/fleettracking/login/company`, { method: 'POST', body })).json();
  const call = async (path: string, method: string, body: FormData | string) => {
    const headers = { authorization: `Bearer ${details.token}` };
    return (await fetch(`${server.url}/fleettracking${path}`, { method, headers, body })).text();
  };
  return { logo: details.logo as string, call };
}
const picture = (type: string) => {
  const form = new FormData();
  // The bytes 137 and 255 are not valid UTF-8 here, so the comparison at the end fails if the
  // upload is ever handled as text.
  form.append('file', new File([new Uint8Array([137, 80, 0, 255])], 'new logo.png', { type }));
  form.append('data', 'Company');
  return form;
};
const named = JSON.stringify({ suffix: 'centralregion', logoUrl: 'new logo.png' });

test('a new logo is shown after the next login, and only some users may change it', async () => {
  const { logo, call } = await signIn('fleet.manager');
  expect(await call('/site/insert/s3', 'PUT', picture('text/html'))).toContain('Failed');
  expect(await call('/site/insert/s3', 'PUT', picture('image/png'))).toContain('Success');
  // The stored picture has not been chosen yet, so a new login still gets the old logo.
  expect((await signIn('trip.planner')).logo).toBe(logo);
  await call('/global/updatesuperAdminlogo', 'POST', named);
  const planner = await signIn('trip.planner');
  expect(planner.logo).not.toBe(logo);
  const bytes = await (await fetch(`${server.url}/${planner.logo}`)).arrayBuffer();
  expect([...new Uint8Array(bytes)]).toEqual([137, 80, 0, 255]);
  expect(await planner.call('/site/insert/s3', 'PUT', picture('image/png'))).toContain('Failed');
});
