/*
 * Answers questions about a company's vehicles and turns coordinates into addresses. The company
 * is taken from the session, so no handler reads it from the request. The group and expiry lists
 * both start from fleet.choose for that company and reshape its assets, while the dashboard
 * returns a snapshot as it is.
 */
import type { FastifyInstance } from 'fastify';
import type { VehicleGroupRow } from '../../src/app/interfaces/vehicle';
import { sharedAndParents } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';
import { dateAfter } from '../time';
import { addressAt, expiryOf } from '../world';

/** Routes about all vehicles of a company, for the dashboard, the grid, the map and their filters. */
export function fleetCalls(web: FastifyInstance, { fleet, now, vehicles }: Service): void {
  web.post('/Dashboarddata/dashboard', async request => fleet.snapshot(request.session.company));

  web.post('/site/getVinGroup', async request =>
    fleet.choose(request.session.company).map((asset): VehicleGroupRow => {
      const { fuelTanklit: fuelTankCapacity, group_Color: color, year } = vehicles.of(asset).row;
      return { vin: asset.vin, plateNo: asset.plateNo, Group: asset.group || null, fuelTankCapacity, color, year };
    }),
  );

  web.get('/login/company/latlngtoaddress/:lat/:lng/:corpId', sharedAndParents, async request => {
    const { lat, lng } = fields(request);
    const place = [Number(lat), Number(lng)] as const;
    // Number turns a text that is no number into NaN. One such coordinate is enough to skip the
    // lookup and answer with an empty text.
    return place.every(Number.isFinite) ? addressAt(...place) : '';
  });

  /** Answers with a text that holds JSON. */
  web.get('/device/expiry', async request => {
    const today = dateAfter(0, now());
    // The comparison is strict: a device whose expiry equals today is still active, and it joins
    // the list one day later.
    const ended = fleet.choose(request.session.company).filter(asset => expiryOf(asset, now()) < today);
    return {
      message: ended.length ? 'Expired' : 'Active',
      interval: 24,
      assets: ended.map(asset => {
        const { vin, plateNo, imeiNo } = asset;
        return { vin, plateNo, imeiNo, warrantyExpiryDate: expiryOf(asset, now()) };
      }),
    };
  });
}
