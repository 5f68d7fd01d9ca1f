/*
 * Answers questions about where a vehicle has been. A handler finds the vehicle within the
 * session's company, reads the period from separate date and time fields, and passes both to the
 * functions that compute points, trips or stretches. Two of the calls also serve sessions limited
 * to a period, and these share one helper that trims what was asked for. An unknown vehicle or an
 * unreadable period gives an empty result and not an error.
 */
import type { TrackReply } from '../../src/app/interfaces/track';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { shared, sharedAndParents } from '../http/access';
import { fields } from '../http/request';
import { kml } from '../http/kml';
import type { Service } from '../service';
import { clockText, readPeriod } from '../time';
import { stretchesBetween, tripsBetween } from '../trips';
import { statusWord, track, wallClock } from '../world';

/** A trip ends with a stop that is longer than so many seconds. */
const PAUSE = 15 * 60;

/** Routes about a vehicle's past: its points, its trips, a report and a KML file. */
export function trackCalls(web: FastifyInstance, { fleet, now }: Service): void {
  /**
   * The vehicle and the period of a request, which has one date and two times. With a share link, the period is cut to
   * that of the link.
   */
  const asked = (request: FastifyRequest) => {
    const { company, view } = request.session;
    const { vehicleNo, fromDate, fromtime, totime } = fields(request);
    const asset = fleet.find(company, vehicleNo);
    const period = readPeriod(`${fromDate} ${fromtime}`, `${fromDate} ${totime}`, now());
    if (!asset || !period) return undefined;
    // Without a view, or with one that has no period, the limits default to the requested period,
    // and the cut below changes nothing.
    const { from = period.from, to = period.to } = view ?? {};
    // The later start and the earlier end win. With a link for 06:00 to 18:00, a request for 04:00
    // to 10:00 gives 06:00 to 10:00.
    return { asset, from: new Date(Math.max(+from, +period.from)), to: new Date(Math.min(+to, +period.to)) };
  };

  web.get('/device/trackhistory', sharedAndParents, async (request): Promise<TrackReply> => {
    const period = asked(request);
    return { routeGeometry: period ? track(period.asset, period.from, period.to) : [] };
  });

  web.post('/trackHistory/trackhistoryRIR', async request => {
    const { vin, fromDate, toDate, fromTime, toTime } = fields(request);
    const asset = fleet.find(request.session.company, vin);
    // Unlike the helper above, this call has a date for each end, so its period can run over
    // several days.
    const period = readPeriod(`${fromDate} ${fromTime}`, `${toDate} ${toTime}`, now());
    if (!asset || !period) return [];
    const trips = tripsBetween(asset, period.from, period.to, PAUSE);
    // Each trip becomes one text with its start and end joined by "#", and the client has to split
    // it there.
    return trips.map(trip => `${wallClock(trip.from)}#${wallClock(trip.to)}`);
  });

  web.get('/report/trackReport', shared, async request => {
    const period = asked(request);
    if (!period) return { trackHistory: [] };
    // One row for each stretch, with column titles as keys. Subtracting dates gives milliseconds,
    // so 5,400,000 becomes 5,400 seconds before it is written as a duration, and 12,340 metres
    // become "12.3".
    const trackHistory = stretchesBetween(period.asset, period.from, period.to).map(
      ({ from, to, doing, metres, place }) => ({
        Start: wallClock(from),
        End: wallClock(to),
        Status: statusWord(period.asset.mode, doing),
        Duration: clockText((+to - +from) / 1000),
        'Distance (km)': (metres / 1000).toFixed(1),
        Location: place,
      }),
    );
    return { trackHistory };
  });

  web.get('/trackHistory/generateKMLServlet', async (request, reply) => {
    const { selectedVehicle, fromDate, toDate } = fields(request);
    const asset = fleet.find(request.session.company, selectedVehicle);
    const period = readPeriod(fromDate, toDate, now());
    const points = asset && period ? track(asset, period.from, period.to) : [];
    // An unknown vehicle gives an empty text. A known vehicle with an unreadable period still gets
    // a KML document, only without points.
    return reply.type('text/plain').send(asset ? kml(asset.plateNo, points) : '');
  });
}
