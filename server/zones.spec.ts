/*
 * Tests the zone endpoints over HTTP against a server that is started anew for each test. `signIn`
 * logs a user in and returns helpers bound to the token, and the tests change zones or links
 * through them and read the result back. The same link shows up in several replies (the zone list,
 * the associations, the live data), so a change made through one endpoint is often checked through
 * another.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { zonesOf } from '../src/app/domain/zones';
import type { GeofenceZone, ZoneAssociationRow } from '../src/app/interfaces/zones';
import { createServer, type TrackingServer } from './app';

let server: TrackingServer;
// The tests add, link and delete zones and count on the initial ones, so they cannot share a
// server. The fixed clock makes expiry dates predictable.
beforeEach(async () => {
  server = await createServer({ clock: '2026-10-20T10:42:07+03:00' });
});
afterEach(() => server.close());

/** Signs in and answers how to call in this user's name. */
async function signIn(name = 'fleet.manager') {
  const { user, company, password } = server.logins.find(login => login.user === name)!;
  // `call` reads the token when it runs. It is empty for the login itself and filled in
  // afterwards, so later calls carry it without being made anew.
  let token = '';
  // Answers with text because some endpoints reply with a bare word such as `success`, which is
  // not JSON; `json` parses the others.
  const call = async (method: string, path: string, body?: unknown) => {
    const headers = { authorization: `Bearer ${token}` };
    const url = `${server.url}/fleettracking${path}`;
    return (await fetch(url, { method, headers, body: body ? JSON.stringify(body) : undefined })).text();
  };
  const reply = await call('POST', '/login/company', { username: user, corpid: company, password });
  token = JSON.parse(reply)[1].token;
  const json = async (method: string, path: string, body?: unknown) => JSON.parse(await call(method, path, body));
  const list = (): Promise<GeofenceZone[]> => json('POST', '/VehicleController/getGeoFence', { companyID: company });
  const links = (): Promise<ZoneAssociationRow[]> => json('GET', `/alert/AssociateZone/${user}`);
  const link = (vin: string, zone: number, operation = 'association') =>
    call('POST', '/zone/geozone/vehicle/associate', { vin, geoIds: [zone], operation });
  return { company, call, json, list, links, link };
}
const linkOf = (rows: ZoneAssociationRow[], vin: string, id: string) =>
  rows.find(row => row.vin === vin && row.id === id);

test('thirteen zones stand in list and catalogue: one without vehicles, one that another user has linked', async () => {
  const { company, list, links, json } = await signIn();
  const rows = await list();
  // The list also has rows without `vins`, which are not counted as zones here.
  const zones = rows.filter(({ vins }) => vins !== undefined);
  expect(zones).toHaveLength(13);
  expect(new Set(zones.map(({ id }) => id)).size).toBe(13);
  expect(zones.filter(({ area }) => area === 'Restricted')).toHaveLength(3);
  expect(zones.filter(({ vins }) => vins === '---').map(({ zone }) => zone)).toEqual(['Embassy Row']);
  // An association's id holds number and group, as in "22-Circle"; `parseInt` stops at the hyphen
  // and gives 22.
  const linked = new Set((await links()).map(({ id }) => parseInt(id, 10)));
  // These zones have vehicles in the list but no association for this user.
  expect(zones.filter(({ id, vins }) => vins !== '---' && !linked.has(Number(id))).map(({ zone }) => zone)).toEqual([
    'Wholesale market',
  ]);
  expect(zonesOf(await json('GET', `/Alert/GeozoneDatas?data=${company}`))).toHaveLength(13);
});

test('a zone is drawn, changed and deleted once nothing is linked to it', async () => {
  const { call, json, list, link } = await signIn();
  const zone = {
    type: 'Restricted',
    shape: 'freeForm',
    zoneType: 'freeform',
    name: ' Yard ',
    status: '{"speed":"20"}',
  };
  // A shape with several points is sent as the JSON text of an array, a landmark further down as
  // one bare position.
  const latLng = JSON.stringify(['24.7,46.7', '24.8,46.7', '24.8,46.8']);
  const add = (more: object) => json('POST', '/VehicleController/addGeoFence', { ...zone, latLng, ...more });
  expect(await add({})).toEqual({ geoStatus: 'persisted' });
  // Unreadable positions are answered with a status in the usual reply, which the caller has to
  // look at.
  expect(await add({ latLng: 'nowhere' })).toEqual({ geoStatus: 'failed' });
  const added = (await list()).at(-1)!;
  // The name was sent with spaces around it and must come back trimmed.
  expect(added).toMatchObject({ zone: 'Yard', area: 'Restricted', type: 'freeForm', status: zone.status, vins: '---' });

  const id = Number(added.id);
  const change = { ...zone, latLng: '24.7,46.7', shape: 'landMark', name: 'Gate', id: String(id) };
  expect(await json('POST', '/VehicleController/editGeoFence', change)).toEqual({ geoStatus: 'persisted' });
  // Changing the shape and name keeps the id and the place at the end of the list.
  expect((await list()).at(-1)).toMatchObject({ id, zone: 'Gate', latlng: '24.7,46.7' });

  const [vin] = (await list())[0].vins!.split(',');
  const remove = () => call('DELETE', '/VehicleController/deleteGeoFence', { id });
  expect(await link(vin, id)).toBe('success');
  // Deleting is refused as long as a vehicle is linked, and the same request succeeds once the
  // link is gone.
  expect(await remove()).toContain('in use');
  expect(await link(vin, id, 'disassociation')).toBe('success');
  expect(await remove()).toContain('success');
  expect((await list()).some(row => row.id === id)).toBe(false);
});

test('what the zone list links tells nobody anything until its settings are saved; removed once, it is gone', async () => {
  const { call, json, links, link, list } = await signIn();
  const vin = (await list()).find(({ id }) => id === 21)!.vins!.split(',')[0];
  // Zone 22 has no vehicles at the start, so this link is its only one and the list must show
  // '---' again at the end.
  await link(vin, 22);
  const row = async () => linkOf(await links(), vin, '22-Circle');
  expect(await row()).toMatchObject({ onEnter: 'false', smsThrough: 'false', alertDay: 127, validityExp: '' });

  // `oldValue` is JSON text inside the JSON body. If it is undefined, `JSON.stringify` leaves the
  // key out.
  const save = (geozoneData: object, oldValue?: object) =>
    call('PUT', '/alert/saveZoneSericeDatas', {
      geozoneData,
      vin: [`${vin}#22#Circle#ABC 1`],
      oldValue: oldValue && JSON.stringify(oldValue),
    });
  const settings = { GZonEnter: true, validFor: '7', textSms: '0501234567', throughSms: true };
  expect(await save({ ...settings, mode: 'add' })).toBe('success');
  // Seven days from the server's clock, 2026-10-20, give 2026-10-27.
  expect(await row()).toMatchObject({ onEnter: 'true', mobileNumber: '0501234567', validityExp: '2026-10-27' });
  // The phone number is not sent and stays. A `validFor` of '0' leaves the date alone here,
  // whereas the next save, in mode `multi` and with an old value of '7', empties it.
  await save({ GZonEnter: false, validFor: '0', mode: 'edit' }, { macIp: '' });
  expect(await row()).toMatchObject({ onEnter: 'false', mobileNumber: '0501234567', validityExp: '2026-10-27' });
  await save({ validFor: '0', mode: 'multi' }, { validfor: '7' });
  expect(await row()).toMatchObject({ validityExp: '' });

  const gone = await json('DELETE', '/alert/deleteZoneSericeData?macIp=""', { Circle: [{ vin, zoneId: '22' }] });
  expect(gone).toEqual({ status: 'success' });
  expect((await list()).find(({ id }) => id === 22)!.vins).toBe('---');
});

test('an employee who leaves an area no longer works there', async () => {
  const { json, links, link } = await signIn('supervisor');
  const [{ vin }] = await links();
  const areas = async () => (await json('POST', '/Dashboarddata/dashboard', {})).liveDatas[vin].empDetails;
  // The live data name an area by number and name, and must follow the links as soon as these
  // change.
  expect(await areas()).toEqual({ workZone: '61#North Park' });
  await link(vin, 61, 'disassociation');
  await link(vin, 64);
  expect(await areas()).toEqual({ workZone: '64#Wholesale Market' });
});
