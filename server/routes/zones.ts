import type { FastifyInstance } from 'fastify';
import type { GeofenceZone } from '../../src/app/interfaces/zones';
import { shared } from '../gate';
import type { Service } from '../service';
import { associations, catalogue, zonesOf } from '../zones';

export function zoneCalls(web: FastifyInstance, { fleet }: Service): void {
  /** Who came by a share link sees the zones of its vehicle. */
  web.get('/Alert/GeozoneDatas', shared, async request => {
    const { company, view } = request.session;
    const asset = view && fleet.find(company, view.vin);
    const zones = zonesOf(fleet.company(company));
    return catalogue(view ? zones.filter(({ holds }) => asset && holds?.(asset)) : zones);
  });

  web.get('/alert/AssociateZone/:user', async request => {
    const company = fleet.company(request.session.company);
    return associations(zonesOf(company), company);
  });

  web.post('/VehicleController/getGeoFence', async (request): Promise<GeofenceZone[]> => {
    const areas = zonesOf(fleet.company(request.session.company)).filter(({ group }) => group === 'Freeform');
    return areas.map(({ id, name }) => ({ id, zone: name }));
  });
}
