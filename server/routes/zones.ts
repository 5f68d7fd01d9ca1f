/*
 * Answers the calls that list, add, change and delete a company's zones. Adding and changing both
 * pass the request through `read`, which yields a complete zone or undefined, so `zones` receives
 * only checked input. The company comes from the session and not from the request.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { parsed } from '../../src/app/domain/reply';
import { readCircle, readPoint } from '../../src/app/domain/zones';
import type { ZoneGroup } from '../../src/app/interfaces/zones';
import { shared } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';
import type { SavedZone } from '../records/zones';

/** The groups of the catalogue, by the names for shapes in requests. */
const GROUPS: Record<string, ZoneGroup> = {
  circle: 'Circle',
  freeform: 'Freeform',
  road: 'Road',
  landmark: 'Landmark',
};

/** The zone in a request. Undefined if it is not valid. */
function read(request: FastifyRequest): SavedZone | undefined {
  const { type, latLng = '', shape = '', name = '', status = '{}' } = fields(request);
  // Requests spell shapes in several ways, such as "freeForm" and "landMark", so the lookup
  // ignores case. An unknown shape finds no group and is refused.
  const group = GROUPS[shape.toLowerCase()];
  if (!group || !name.trim()) return undefined;
  const zone = { group, name: name.trim(), restricted: type === 'Restricted', limits: status };
  if (group === 'Circle') return readCircle(latLng) ? { ...zone, latlng: latLng } : undefined;
  if (group === 'Landmark') return readPoint(latLng) ? { ...zone, latlng: latLng } : undefined;
  // Free forms and roads remain. One bad point refuses the whole zone, and so does a list with a
  // single point.
  const points = parsed<string[]>(latLng, []);
  return points.length > 1 && points.every(readPoint) ? { ...zone, latlng: points } : undefined;
}

/** The company's zones. */
export function zoneCalls(web: FastifyInstance, { zones }: Service): void {
  const company = (request: FastifyRequest) => request.session.company;

  /** A share link gets the zones of its vehicle. */
  web.get('/Alert/GeozoneDatas', shared, async request => {
    const { view } = request.session;
    // Without a share view the second argument is undefined. A view without a vehicle passes an
    // empty text instead, so the two cases stay distinct.
    return zones.catalogue(company(request), view && (view.vin ?? ''));
  });
  web.post('/VehicleController/getGeoFence', async request => zones.list(company(request)));

  const answer = (saved: boolean) => ({ geoStatus: saved ? 'persisted' : 'failed' });
  web.post('/VehicleController/addGeoFence', async request => {
    const zone = read(request);
    if (zone) zones.add(company(request), zone);
    return answer(!!zone);
  });
  web.post('/VehicleController/editGeoFence', async request => {
    const zone = read(request);
    return answer(!!zone && zones.change(company(request), Number(fields(request)['id']), zone));
  });
  web.delete('/VehicleController/deleteGeoFence', async (request, reply) => {
    // A missing id becomes NaN.
    const gone = zones.delete(company(request), request.session.user, parseInt(fields(request)['id'] ?? '', 10));
    return gone ? { status: 'success' } : reply.code(409).send({ status: 'in use' });
  });
}
