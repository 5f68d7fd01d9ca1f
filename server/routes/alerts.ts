/*
 * Serves the types of alert that can be configured, the alerts of a period, their counts, and the
 * sign-up of phones for push messages. The session's company decides which vehicles are looked at,
 * and its product mode which types are offered. The list and the counts both use the watches
 * function from the service, so they work from the same links and rules.
 */
import type { FastifyInstance } from 'fastify';
import { vinsOf } from '../records/fleet';
import { allUsers } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';
import { inPieces } from '../in-pieces';
import { readPeriod } from '../time';
import { countAlerts, alerts, TOLD, type CompanyMode } from '../world';

/** The types of alert in each product mode. */
const TYPES: Record<CompanyMode, string> = {
  RIR: 'OVERSPEED,IDLE,STOP,TOWED,SEATBELT,POWERCUT,PreventiveMaintenance,ENGINESTATUS,HARSHBRAKING,GEOFENCE IN,GEOFENCE OUT',
  VAV: ['GEOFENCE IN', ...TOLD.VAV].join(','),
  DRAVO: TOLD.DRAVO.join(','),
  ZOV: TOLD.ZOV.join(','),
};

export function alertCalls(web: FastifyInstance, { fleet, now, rules, watches }: Service): void {
  /** The phones that get push messages, by their ids. */
  const phones = new Map<string, { user: string; deviceToken?: string; os?: string }>();

  web.post('/alert/getAlertConfig', async request => ({
    alerts: rules.typesWith(request.session.company, TYPES[fleet.company(request.session.company).mode]),
    zone: 'GEOFENCE IN,GEOFENCE OUT',
    maintainance: 'PreventiveMaintenance,ScheduledMaintenance',
  }));

  web.post('/alert/mobileAlert', allUsers, async request => {
    if (request.session.parent) return []; // parents only get messages from the school
    const { vin, fromDate, toDate, alertType = 'All' } = fields(request);
    const period = readPeriod(fromDate, toDate, now());
    // An unusable period is answered with an empty text, before the choice of vehicles is looked
    // at.
    if (!period) return '';
    if (vin === '') return []; // an empty text means that no vehicle is chosen
    const types = alertType.split(',');
    // 'All' counts only as the whole text; 'IDLE,STOP' keeps just these two types, matched by
    // their exact names.
    const isAsked = (type: string) => alertType === 'All' || types.includes(type);
    const found = await inPieces(fleet.choose(request.session.company, vin), asset =>
      alerts(asset, period.from, period.to, watches(asset)).filter(({ alertTypes }) => isAsked(alertTypes)),
    );
    // The alerts are gathered vehicle by vehicle, so the joined list must be sorted to bring the
    // latest to the top.
    return found.sort((a, b) => (a.timeStamp < b.timeStamp ? 1 : -1));
  });

  web.get('/alert/alertcounts', async request => {
    const { fromDate = '', toDate = '', vins } = fields(request);
    const company = fleet.company(request.session.company);
    return countAlerts(company, fromDate, toDate, vinsOf(vins), now(), watches);
  });

  web.post('/alert/pushnotification', async request => {
    const { imeiNo = '', deviceToken, os, pushStatus } = fields(request);
    // The phone's id is the key, so a later sign-up on the same phone replaces the earlier user.
    // Any pushStatus other than the text 'true' removes the phone.
    if (pushStatus === 'true') phones.set(imeiNo, { user: request.session.user, deviceToken, os });
    else phones.delete(imeiNo);
    return { message: 'persisted' };
  });
}
