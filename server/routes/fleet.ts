import type { FastifyInstance } from 'fastify';
import type { HiringCompanyRow, VehicleGroupRow } from '../../src/app/interfaces/vehicle';
import { fields, shared } from '../gate';
import type { Service } from '../service';
import { dateAfter } from '../time';
import { addressAt } from '../world';

/** The people who look after the vehicles, each after every fourth or so. */
const MANAGERS = ['Faisal Al Harbi', 'Noura Al Qahtani', 'Omar Siddiqui', 'Sara Al Otaibi'];
const managersOf = (index: number) =>
  index % 5 ? [MANAGERS[index % 4]] : [MANAGERS[index % 4], MANAGERS[(index + 1) % 4]];

/** The company's vehicles as a whole, for dashboard, grid, map and their filters. */
export function fleetCalls(web: FastifyInstance, { fleet, now }: Service): void {
  web.post('/Dashboarddata/dashboard', async request => fleet.snapshot(request.session.company));

  web.post('/site/getVinGroup', async request =>
    fleet.choose(request.session.company).map(({ vin, plateNo, group, index }): VehicleGroupRow => ({
      vin,
      plateNo,
      Group: group || null,
      ...(index % 6 !== 5 && { fuelTankCapacity: String(60 + (index % 5) * 40) }),
      color: ['White', 'Silver', 'Blue'][index % 3],
      year: String(2016 + (index % 10)),
    })),
  );

  web.get('/user/fleetmanagers', async () => MANAGERS);
  web.get('/user/vehicleAssociatedFleetmanagers', async request => {
    const vehicles = fleet.choose(request.session.company);
    return Object.fromEntries(vehicles.map(({ vin, index }) => [vin, managersOf(index).join(',')]));
  });
  web.get('/device/filtervin', async request => {
    const vehicles = fleet.choose(request.session.company);
    const vinsOf = (name: string) =>
      vehicles.filter(({ index }) => managersOf(index).includes(name)).map(({ vin }) => vin);
    return Object.fromEntries(MANAGERS.map(name => [name, vinsOf(name)]));
  });

  web.get('/login/company/latlngtoaddress/:lat/:lng/:corpId', shared, async request => {
    const { lat, lng } = fields(request);
    const place = [Number(lat), Number(lng)] as const;
    return place.every(Number.isFinite) ? addressAt(...place) : '';
  });

  /** The text holds JSON. */
  web.get('/company/getHiringCompanyAndGrid', async (request, reply) => {
    const vehicles = fleet.choose(request.session.company).filter(({ index }) => index % 40 === 3);
    const companyGrid = vehicles.map(({ plateNo, index }): HiringCompanyRow => ({
      plateNo,
      hiringcompany: ['Najd Contracting', 'Eastern Gate Logistics', 'Al Wadi Trading'][index % 3],
      effFrom: dateAfter(-30 - (index % 60), now()),
      effTo: dateAfter(120 - (index % 60), now()),
      lastUpdBy: 'fleet.manager',
      lastUpdDt: `${dateAfter(-2, now())} 08:30:00`,
    }));
    return reply.type('text/plain').send(JSON.stringify({ companyGrid }));
  });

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
