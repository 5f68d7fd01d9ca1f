import type { FastifyInstance } from 'fastify';
import type { TrackReply } from '../../src/app/interfaces/track';
import { fields, shared } from '../gate';
import { kml } from '../kml';
import type { Service } from '../service';
import { clockText, readMoment } from '../time';
import { stretches, tripsBetween } from '../trips';
import { track, wallClock } from '../world';

/** Seconds; a longer stop ends a trip. */
const PAUSE = 15 * 60;

/** A vehicle's past: its points, its trips, a report and a file of them. */
export function trackCalls(web: FastifyInstance, { fleet, now }: Service): void {
  /** The vehicle and the period of a request that names one date and two times; never more than has happened. */
  const asked = (company: string, { vehicleNo, fromDate, fromtime, totime }: Record<string, string | undefined>) => {
    const asset = fleet.find(company, vehicleNo);
    const from = readMoment(`${fromDate} ${fromtime}`);
    const to = readMoment(`${fromDate} ${totime}`);
    return asset && from && to ? { asset, from, to: new Date(Math.min(+to, +now())) } : undefined;
  };

  web.get('/device/trackhistory', shared, async (request): Promise<TrackReply> => {
    const period = asked(request.session.company, fields(request));
    return { routeGeometry: period ? track(period.asset, period.from, period.to) : [] };
  });

  web.post('/trackHistory/trackhistoryRIR', async request => {
    const { vin, fromDate, toDate, fromTime, toTime } = fields(request);
    const asset = fleet.find(request.session.company, vin);
    const from = readMoment(`${fromDate} ${fromTime}`);
    const to = readMoment(`${toDate} ${toTime}`);
    if (!asset || !from || !to) return [];
    const trips = tripsBetween(asset, from, new Date(Math.min(+to, +now())), PAUSE);
    return trips.map(trip => `${wallClock(trip.from)}#${wallClock(trip.to)}`);
  });

  web.get('/report/trackReport', shared, async request => {
    const period = asked(request.session.company, fields(request));
    if (!period) return { trackHistory: [] };
    const trackHistory = stretches(period.asset, period.from, period.to).map(({ from, to, doing, metres, place }) => ({
      Start: wallClock(from),
      End: wallClock(to),
      Status: { drive: 'Running', idle: 'Idle', stop: 'Stop', tow: 'Towed' }[doing],
      Duration: clockText((+to - +from) / 1000),
      'Distance (km)': (metres / 1000).toFixed(1),
      Location: place,
    }));
    return { trackHistory };
  });

  web.get('/trackHistory/generateKMLServlet', async (request, reply) => {
    const { selectedVehicle, fromDate, toDate } = fields(request);
    const asset = fleet.find(request.session.company, selectedVehicle);
    const from = readMoment(fromDate);
    const to = readMoment(toDate);
    const points = asset && from && to ? track(asset, from, new Date(Math.min(+to, +now()))) : [];
    return reply.type('text/plain').send(asset ? kml(asset.plateNo, points) : '');
  });
}
