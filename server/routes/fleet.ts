import type { FastifyInstance } from 'fastify';
import type { VehicleGroupRow } from '../../src/app/interfaces/vehicle';
import { fields, shared } from '../gate';
import type { Service } from '../service';
import { dateAfter } from '../time';
import { addressAt } from '../world';

/** The company's vehicles as a whole, for dashboard, grid, map and their filters. */
export function fleetCalls(web: FastifyInstance, { fleet, now, vehicles }: Service): void {
  web.post('/Dashboarddata/dashboard', async request => fleet.snapshot(request.session.company));

  web.post('/site/getVinGroup', async request =>
    fleet.choose(request.session.company).map((asset): VehicleGroupRow => {
      const { fuelTanklit: fuelTankCapacity, group_Color: color, year } = vehicles.of(asset).row;
      return { vin: asset.vin, plateNo: asset.plateNo, Group: asset.group || null, fuelTankCapacity, color, year };
    }),
  );

  web.get('/login/company/latlngtoaddress/:lat/:lng/:corpId', shared, async request => {
    const { lat, lng } = fields(request);
    const place = [Number(lat), Number(lng)] as const;
    return place.every(Number.isFinite) ? addressAt(...place) : '';
  });

  /** The text holds JSON. */
  web.get('/device/expiry', async request => {
    const ending = fleet.choose(request.session.company).filter(({ index }) => index % 25 === 7);
    const expiryDate = dateAfter(-1, now());
    return {
      message: ending.length ? 'Expired' : 'Active',
      interval: 24,
      assets: ending.map(({ vin, plateNo, imeiNo }) => ({ vin, plateNo, imeiNo, expiryDate })),
    };
  });
}
