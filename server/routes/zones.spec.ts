/*
 * Checks zones, their links with vehicles and the alerts from those links, by calls to a server
 * that is created again for each test at the fixed time `NOW`. Most tests sign in through `enter`,
 * change links or settings, and read the result back from the lists rather than from the reply
 * alone. Alerts come about as time passes, so tests about them move the clock with
 * `server.advance` and then ask for a period that is over. Zone numbers and names such as 22 or
 * "North Park" refer to the records present at the start.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { zonesOf } from '../../src/app/domain/zones';
import type { VehicleAlert } from '../../src/app/interfaces/alerts';
import type { GeofenceZone, ZoneAssociationRow } from '../../src/app/interfaces/zones';
import { createServer, type TrackingServer } from '../app';
import { type Client, NOW, signIn } from '../testing';

let server: TrackingServer;
beforeEach(async () => {
  server = await createServer({ clock: NOW });
});
afterEach(() => server.close());

/** Signs in, and returns functions for the calls about zones. */
async function enter(name?: string) {
  const { text, json } = await signIn(server, name);
  // The login supplies the company for `list`. Without a name this falls back to "fleet.manager",
  // which has to be the user that `signIn` takes by default, or the token and the company would
  // belong to different users.
  const { user, company } = server.logins.find(login => login.user === (name ?? 'fleet.manager'))!;
  const list = (): Promise<GeofenceZone[]> => json('/VehicleController/getGeoFence', { companyID: company });
  const links = (): Promise<ZoneAssociationRow[]> => json(`/alert/AssociateZone/${user}`);
  // The route unlinks only for "disassociation" and links for any other word, so the default
  // merely has to differ from that.
  const link = (vin: string, zone: number, operation = 'association') =>
    text('/zone/geozone/vehicle/associate', { vin, geoIds: [zone], operation });
  return { company, text, json, list, links, link };
}
/**
 * `vin` may be one vehicle, several joined by commas, or "All", as the tests below use it.
 */
const alertsOf = ({ json }: Pick<Client, 'json'>, vin: string, fromDate: string, toDate: string) =>
  json('/alert/mobileAlert', { vin, fromDate, toDate }) as Promise<VehicleAlert[]>;
/**
 * A row's id joins the zone's number and its group, as in "22-Circle". The same zone occurs once
 * for each linked vehicle, so both values are needed to find a row.
 */
const linkOf = (rows: ZoneAssociationRow[], vin: string, id: string) =>
  rows.find(row => row.vin === vin && row.id === id);
/** Links vehicles to "Embassy Row", which has none at first, with these alerts. */
const addLinks = ({ text }: Pick<Client, 'text'>, vins: readonly string[], settings: object) => {
  // The order of the spreads matters: a test may replace the hours, but `mode` comes last and
  // stays "add".
  const geozoneData = { sendBetween: '0:00_23:59', ...settings, mode: 'add' };
  // The route splits each entry at "#" and uses the first two parts, the vehicle and zone 22. The
  // shape and the plate number are ignored, so "ABC 1" fits every vehicle.
  return text('/alert/saveZoneSericeDatas', { geozoneData, vin: vins.map(vin => `${vin}#22#Circle#ABC 1`) }, 'PUT');
};

test('thirteen zones stand in list and catalogue: one without vehicles, one that another user has linked', async () => {
  const { company, list, links, json } = await enter();
  const rows = await list();
  // Rows without `vins` are dropped before counting. A zone that has no vehicles still counts,
  // because its `vins` is the text "---".
  const zones = rows.filter(({ vins }) => vins !== undefined);
  expect(zones).toHaveLength(13);
  expect(new Set(zones.map(({ id }) => id)).size).toBe(13);
  expect(zones.filter(({ area }) => area === 'Restricted')).toHaveLength(3);
  expect(zones.filter(({ vins }) => vins === '---').map(({ zone }) => zone)).toEqual(['Embassy Row']);
  // `parseInt` stops at the hyphen, so "22-Circle" becomes 22 and can be compared with the ids in
  // the list.
  const linked = new Set((await links()).map(({ id }) => parseInt(id, 10)));
  // The list shows vehicles whoever linked them, while `links` returns what this user sees. A zone
  // with vehicles but no row here is therefore linked by somebody else.
  expect(zones.filter(({ id, vins }) => vins !== '---' && !linked.has(Number(id))).map(({ zone }) => zone)).toEqual([
    'Wholesale market',
  ]);
  // The route takes the company from the session, not from `data`.
  expect(zonesOf(await json(`/Alert/GeozoneDatas?data=${company}`))).toHaveLength(13);
});

test('a zone is drawn, changed and deleted once nothing is linked to it', async () => {
  const { text, json, list, link } = await enter();
  const zone = {
    type: 'Restricted',
    shape: 'freeForm',
    zoneType: 'freeform',
    name: ' Yard ',
    status: '{"speed":"20"}',
  };
  // A free form is sent as a JSON list of points and needs at least two. Circles and landmarks are
  // sent as plain text instead.
  const latLng = JSON.stringify(['24.7,46.7', '24.8,46.7', '24.8,46.8']);
  const add = (more: object) => json('/VehicleController/addGeoFence', { ...zone, latLng, ...more });
  expect(await add({})).toEqual({ geoStatus: 'persisted' });
  // "nowhere" gives no list of two or more points, so the request is refused before anything is
  // added.
  expect(await add({ latLng: 'nowhere' })).toEqual({ geoStatus: 'failed' });
  const added = (await list()).at(-1)!;
  // The name comes back trimmed, and the limits come back as the same text that was sent in
  // `status`.
  expect(added).toMatchObject({ zone: 'Yard', area: 'Restricted', type: 'freeForm', status: zone.status, vins: '---' });

  const id = Number(added.id);
  // The change also turns the free form into a landmark, which takes a single point. The id
  // travels as text, and the route converts it to a number.
  const change = { ...zone, latLng: '24.7,46.7', shape: 'landMark', name: 'Gate', id: String(id) };
  expect(await json('/VehicleController/editGeoFence', change)).toEqual({ geoStatus: 'persisted' });
  expect((await list()).at(-1)).toMatchObject({ id, zone: 'Gate', latlng: '24.7,46.7' });

  const [vin] = (await list())[0].vins!.split(',');
  const remove = () => text('/VehicleController/deleteGeoFence', { id }, 'DELETE');
  // The link has to exist before the first attempt to delete and be gone before the second, since
  // a zone in use is refused.
  expect(await link(vin, id)).toBe('success');
  expect(await remove()).toContain('in use');
  expect(await link(vin, id, 'disassociation')).toBe('success');
  expect(await remove()).toContain('success');
  expect((await list()).some(row => row.id === id)).toBe(false);
});

test('a link from the list of zones raises no alerts until its settings are saved', async () => {
  const { text, json, links, link, list } = await enter();
  // Zone 21 only serves to pick a vehicle; the link under test is with zone 22.
  const vin = (await list()).find(({ id }) => id === 21)!.vins!.split(',')[0];
  await link(vin, 22);
  const row = async () => linkOf(await links(), vin, '22-Circle');
  // 127 is 64+32+16+8+4+2+1, so all seven day bits are set. The link could apply on every day, yet
  // nothing is switched on.
  expect(await row()).toMatchObject({ onEnter: 'false', smsThrough: 'false', alertDay: 127, validityExp: '' });

  const save = (geozoneData: object, oldValue?: object) =>
    text(
      '/alert/saveZoneSericeDatas',
      { geozoneData, vin: [`${vin}#22#Circle#ABC 1`], oldValue: oldValue && JSON.stringify(oldValue) },
      'PUT',
    );
  const settings = { GZonEnter: true, validFor: '7', textSms: '0501234567', throughSms: true };
  expect(await save({ ...settings, mode: 'add' })).toBe('success');
  // Seven days from 2026-10-20 give 2026-10-27.
  expect(await row()).toMatchObject({ onEnter: 'true', mobileNumber: '0501234567', validityExp: '2026-10-27' });
  // `oldValue` has no key `validfor`, so the route drops the "0" and the end date stays. The phone
  // number stays too, because settings missing from the request are not passed on.
  await save({ GZonEnter: false, validFor: '0', mode: 'edit' }, { macIp: '' });
  expect(await row()).toMatchObject({ onEnter: 'false', mobileNumber: '0501234567', validityExp: '2026-10-27' });
  // Now the key `validfor` is present, which marks the "0" as a real change and removes the end
  // date.
  await save({ validFor: '0', mode: 'multi' }, { validfor: '7' });
  expect(await row()).toMatchObject({ validityExp: '' });

  const gone = await json('/alert/deleteZoneSericeData?macIp=""', { Circle: [{ vin, zoneId: '22' }] }, 'DELETE');
  expect(gone).toEqual({ status: 'success' });
  // a colleague may still have the link open
  for (const mode of ['edit', 'multi']) expect(await save({ GZonEnter: true, mode })).toBe('failed');
  // The refused changes must not have created the link again, which the reply "failed" alone would
  // not prove.
  expect((await list()).find(({ id }) => id === 22)!.vins).toBe('---');
});

test('an employee who leaves an area no longer works there', async () => {
  const { json, links, link } = await enter('supervisor');
  const [{ vin }] = await links();
  const areas = async () => (await json('/Dashboarddata/dashboard', {})).liveDatas[vin].empDetails;
  expect(await areas()).toEqual({ workZone: '61#North Park' });
  // The work zone follows the links: with 61 removed and 64 added, the dashboard names 64.
  await link(vin, 61, 'disassociation');
  await link(vin, 64);
  expect(await areas()).toEqual({ workZone: '64#Wholesale Market' });
});

test('two users link a vehicle to the same zone: each has alerts of his own', async () => {
  const manager = await enter();
  const colleague = await enter('support.engineer');
  const [{ vin }] = await manager.links();
  await addLinks(colleague, [vin], { GZonEnter: false, GZonLeave: true, textSms: '0551234567' });
  // The manager saves second with opposite values, so an overwritten setting of the colleague
  // would show up below.
  await addLinks(manager, [vin], { GZonEnter: true, GZonLeave: false, textSms: '' });
  const row = async ({ links }: typeof manager) => linkOf(await links(), vin, '22-Circle');
  expect(await row(colleague)).toMatchObject({ onEnter: 'false', onLeave: 'true', mobileNumber: '0551234567' });
  expect(await row(manager)).toMatchObject({ onEnter: 'true', onLeave: 'false', mobileNumber: '' });
});

test('adding a link that all users see brings only what is switched on or filled in', async () => {
  const { links, text } = await enter();
  const before = (await links()).find(({ onEnter, emailAddress }) => onEnter === 'true' && emailAddress)!;
  // These values are off or empty. In an existing shared link they must leave the alert on
  // entering and the mail address as they were.
  const off = { GZonEnter: false, GZonLeave: false, textEmail: '', throughEmail: false };
  const usual = { alertDay: 127, sendBetween: '06:01_23:59', validFor: '0' };
  const geozoneData = { ...off, ...usual, textSms: '0551234567', throughSms: true, mode: 'add' };
  const { vin, id } = before;
  await text('/alert/saveZoneSericeDatas', { geozoneData, vin: [`${vin}#${parseInt(id)}`] }, 'PUT');
  // The whole row is compared, so a change to any field other than the two for SMS fails the test.
  expect(linkOf(await links(), vin, id)).toEqual({ ...before, mobileNumber: '0551234567', smsThrough: 'true' });
});

test('who enters or leaves a linked zone raises one alert for all users, which stays when zone and link go', async () => {
  const manager = await enter();
  const vins = (await manager.list()).find(({ id }) => id === 11)!.vins!;
  // Zone 22 is moved and renamed to where the vehicles of zone 11 drive, so that they cross its
  // border.
  const ring = { id: '22', shape: 'circle', type: 'Preferred', name: 'Ring', latLng: '24.745,46.66|24.745,46.69' };
  const change = (zone: object) => manager.json('/VehicleController/editGeoFence', { ...ring, ...zone });
  const told = async () => {
    const all = await alertsOf(manager, vins, '2026-10-20 00:00:00', '2026-10-21 23:59:59');
    return all.filter(({ additionalInfo }) => additionalInfo === 'Ring');
  };
  await change({});
  await addLinks(await enter('support.engineer'), vins.split(','), { GZonEnter: true, GZonLeave: true });
  await addLinks(manager, vins.split(','), { GZonEnter: true, GZonLeave: false });
  // No time has passed since the links were made, so there is nothing to report yet.
  expect(await told()).toEqual([]);
  server.advance(4 * 3_600_000);
  const first = await told();
  // The manager has alerts on leaving switched off, but the colleague's setting is enough to raise
  // them.
  expect(new Set(first.map(({ alertTypes }) => alertTypes))).toEqual(new Set(['GEOFENCE IN', 'GEOFENCE OUT']));
  // Both users want alerts on entering. A repeated description would mean that one event was
  // reported once per user.
  expect(new Set(first.map(({ description }) => description)).size).toBe(first.length);

  // Alerts keep the name that the zone had when they were raised, so the filter for "Ring" still
  // finds them.
  await change({ name: 'Circle' });
  expect(await told()).toEqual(first);
  for (const vin of vins.split(',')) await manager.link(vin, 22, 'disassociation');
  await manager.text('/VehicleController/deleteGeoFence', { id: 22 }, 'DELETE');
  server.advance(4 * 3_600_000);
  expect(await told()).toEqual(first);
});

test('links raise alerts on their days, in their hours and until their end, also before today', async () => {
  const { links } = await enter();
  const { validityExp } = (await links()).find(({ id }) => id === '24-Circle')!;
  server.advance(10 * 24 * 3_600_000);
  // The clock now stands at 30 October, so the whole period is over. Ten days outlast a session,
  // hence the new sign-in.
  const all = await alertsOf(await enter(), 'All', '2026-10-15 00:00:00', '2026-10-29 23:59:59');
  const times = (zone: string) =>
    all.flatMap(({ additionalInfo, timeStamp }) => (additionalInfo === zone ? timeStamp : []));
  // `getDay` counts from 0 for Sunday, so 2 to 6 are Tuesday to Saturday.
  const weekDays = times('Industrial City').map(time => new Date(time).getDay());
  expect(new Set(weekDays)).toEqual(new Set([2, 3, 4, 5, 6]));
  // Without this, the next check would also pass if there were no alerts at all.
  expect(times('Dry Port').length).toBeGreaterThan(50);
  // From the eleventh character on, only the time is left. It has leading zeros, so comparing it
  // as text gives the right order.
  expect(times('Dry Port').filter(time => time.slice(11) < '06:01')).toEqual([]);
  // The first entry is taken as the latest one. Its date equals the end date, so a link still
  // works on its last day.
  const [last] = times('Rest area, Exit 6');
  expect(last.slice(0, 10)).toBe(validityExp);
});

test('an employee’s link with the own work zone replaces the usual alert, which the settings can switch off', async () => {
  const { list } = await enter('supervisor');
  const vins = (await list()).find(({ id }) => id === 61)!.vins!;
  // Each call signs in again, because the clock jumps by two days between calls.
  const told = async (date: string) => {
    const all = await alertsOf(await enter('supervisor'), vins, `${date} 00:00:00`, `${date} 23:59:59`);
    const left = all.filter(({ alertTypes }) => alertTypes === 'GEOFENCE OUT');
    // The usual alert carries "GEOFENCE OUT" here as well, while an alert from a link carries the
    // zone's name. The set thus shows which kind was raised.
    return new Set(left.map(({ additionalInfo }) => additionalInfo));
  };
  const save = async (zone: number, mode: string) => {
    const { text } = await enter('supervisor');
    const vin = vins.split(',').map(each => `${each}#${zone}#Freeform#A`);
    return text('/alert/saveZoneSericeDatas', { geozoneData: { GZonLeave: true, mode }, vin }, 'PUT');
  };
  await save(64, 'add');
  // Each step moves from the 20th to the 22nd, 24th, 26th and 28th, and `told` reads the full day
  // in between: 21, 23, 25 and 27.
  server.advance(2 * 24 * 3_600_000);
  expect(await told('2026-10-21')).toEqual(new Set(['GEOFENCE OUT']));
  // "edit" succeeds only because these vehicles are already linked to zone 61.
  await save(61, 'edit');
  server.advance(2 * 24 * 3_600_000);
  expect(await told('2026-10-23')).toEqual(new Set(['North Park']));
  const { link } = await enter('supervisor');
  for (const each of vins.split(',')) await link(each, 61, 'disassociation');
  server.advance(2 * 24 * 3_600_000);
  // The link with 64 still exists, but the usual alert returns once the one with 61 is gone.
  expect(await told('2026-10-25')).toEqual(new Set(['GEOFENCE OUT']));

  const vehicleDatas = vins.split(',').map(vin => ({ vin }));
  const { text } = await enter('supervisor');
  await text('/alert/automate/alertconfig', { alerttype: 'TOWED', userId: 'supervisor', vehicleDatas, status: '0' });
  server.advance(2 * 24 * 3_600_000);
  expect(await told('2026-10-27')).toEqual(new Set());
});
