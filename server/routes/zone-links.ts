import type { FastifyInstance } from 'fastify';
import { parsed } from '../../src/app/domain/reply';
import type { ZoneAlerts, ZoneGroup } from '../../src/app/interfaces/zones';
import { fields } from '../http/request';
import type { Service } from '../service';
import type { VehicleInZone } from '../records/zones';

/** The settings of a link, by the names in the request. */
const KEPT: Record<string, keyof ZoneAlerts> = {
  GZstatus: 'status',
  GZonEnter: 'onEnter',
  GZonLeave: 'onLeave',
  alertDay: 'alertDay',
  sendBetween: 'alertTime',
  validFor: 'validFor',
  textSms: 'mobileNumber',
  textSms1: 'mobileNumber1',
  throughSms: 'smsThrough',
  throughSms1: 'smsThrough1',
  textEmail: 'emailAddress',
  textEmail1: 'emailAddress1',
  throughEmail: 'throughEmail',
  throughEmail1: 'throughEmail1',
};

type Sent = Record<string, string | number | boolean>;
const settingsOf = (sent: Sent): Partial<ZoneAlerts> =>
  Object.fromEntries(
    Object.entries(KEPT)
      .filter(([name]) => sent[name] !== undefined)
      .map(([name, field]) => [field, field === 'alertDay' ? sent[name] : String(sent[name])]),
  );

/** Links between vehicles and zones, with their alerts. */
export function zoneLinkCalls(web: FastifyInstance, { zones }: Service): void {
  web.get('/alert/AssociateZone/:user', async ({ session }) => zones.rows(session.company, session.user));

  web.post('/zone/geozone/vehicle/associate', async (request, reply) => {
    const { company, user } = request.session;
    const { vin = '', geoIds, operation } = fields(request);
    const pairs = parsed<(number | string)[]>(geoIds, []).map(id => ({ zone: parseInt(String(id), 10), vin }));
    const done = operation === 'disassociation' ? zones.unlink(company, pairs) : zones.link(company, user, pairs);
    return reply.type('text/plain').send(done ? 'success' : 'failed');
  });

  web.put('/alert/saveZoneSericeDatas', async (request, reply) => {
    const { company, user } = request.session;
    const { geozoneData, vin, oldValue } = fields(request);
    const sent = parsed<Sent>(geozoneData, {});
    const isNew = sent['mode'] === 'add';
    const settings = settingsOf(sent);
    // "0" may also mean that the user has not changed this field: then a link keeps the day on which it ends
    if (!isNew && !('validfor' in parsed<object>(oldValue, {}))) delete settings.validFor;
    const pairs = parsed<string[]>(vin, []).map((entry): VehicleInZone => {
      const [id, zone] = entry.split('#');
      return { vin: id, zone: Number(zone) };
    });
    // a change must not bring back a link that a colleague has removed meanwhile
    const done = (isNew || zones.areLinked(company, user, pairs)) && zones.link(company, user, pairs, settings, isNew);
    return reply.type('text/plain').send(done ? 'success' : 'failed');
  });

  web.delete('/alert/deleteZoneSericeData', async request => {
    const groups = (request.body ?? {}) as Partial<Record<ZoneGroup, { vin: string; zoneId: number | string }[]>>;
    const pairs = Object.values(groups).flatMap(rows => rows.map(({ vin, zoneId }) => ({ vin, zone: Number(zoneId) })));
    return { status: zones.unlink(request.session.company, pairs) ? 'success' : 'failed' };
  });
}

/** Has the admin server read the zones again. This server has only one table of zones, so there is nothing to do. */
export function zoneCacheCalls(admin: FastifyInstance): void {
  admin.post('/api/alerts/geoconfig', async () => 'Done');
}
