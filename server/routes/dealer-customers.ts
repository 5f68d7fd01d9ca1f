/*
 * Lets a dealer list and remove customers, sell and scrap devices, and look after the customers'
 * vehicles and subscriptions. The routes hold no data of their own: they read and change the
 * shared stores in `service` and turn the results into records or short texts. The dealer comes
 * from the session, the customer usually from an id in the request. Some failures get a 404,
 * others only a different text in a normal answer, so a caller has to read the body.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { isRecord, parsed } from '../../src/app/domain/reply';
import type { AssetAssociationRecord, CompanyVehicleRow, DealerCompanyRecord } from '../../src/app/interfaces/dealer';
import type { ImeiAssignmentRecord } from '../../src/app/interfaces/short-records';
import type { ZoneKind } from '../../src/app/interfaces/zones';
import type { Customer } from '../records/dealers';
import { shelfRecord } from './dealer-records';
import { dealersAlone } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';

/** A dealer's customers, their vehicles, and the devices that go to them. */
export function dealerCustomerCalls(web: FastifyInstance, service: Service): void {
  const { accounts, dealers, fleet, vehicles, zones } = service;
  // The assertion relies on dealersAlone, so a new route that calls this needs that check too.
  const suffix = (request: FastifyRequest) => request.session.dealer!;
  /** The customer in a request, whose id may have several names. */
  const customer = (request: FastifyRequest): Customer | undefined => {
    const { companyId, companyID } = fields(request);
    return dealers.customers.get(companyId ?? companyID ?? '');
  };

  web.get('/global/getcompanylist', dealersAlone, async request =>
    dealers.customersOf(suffix(request)).map(({ id, name, user }): DealerCompanyRecord => ({
      companyId: id,
      companyName: name,
      userId: user,
      vehicle_Count: fleet.company(id).vehicles.length,
    })),
  );
  web.delete('/api/rir/superadmin/company/:companyId', dealersAlone, async (request, reply) => {
    const found = customer(request);
    // The body has to repeat the id, so a bare DELETE on the address removes nothing.
    if (!found || request.body !== found.id) return reply.code(404).send('no such company');
    dealers.removeCustomer(found.id);
    return 'success';
  });

  web.get('/api/rir/superadmin/device/*', dealersAlone, async request =>
    dealers.shelf(suffix(request)).map(shelfRecord),
  );
  web.delete('/api/rir/superadmin/inventory', dealersAlone, async (request, reply) => {
    // Only the dealer's own shelf is searched; a device that isn't on it gets a 404.
    const device = dealers.shelf(suffix(request)).find(({ imei }) => imei === fields(request)['imei']);
    if (!device) return reply.code(404).send('no such device');
    dealers.scrap(device);
    return 'deleted successfully';
  });
  web.put('/api/rir/superadmin/device', dealersAlone, async request => {
    // Only the first record of the list is read. With an empty list or another kind of body, the
    // defaults below stand in for the fields, and the result of sell decides the answer.
    const [record] = (Array.isArray(request.body) ? request.body : []) as ImeiAssignmentRecord[];
    const { imei = '', companyId = '', convertedDate = '', DefaultWarnty = '' } = record ?? {};
    const given = dealers.sell(suffix(request), imei, companyId, convertedDate, DefaultWarnty);
    return JSON.stringify({ devicestatus: given ? 'persisted' : 'error' });
  });

  web.get('/global/getlistofvehiclesinfo', dealersAlone, async request => {
    const found = customer(request);
    // Without a customer the list is empty, so found! is never evaluated when there is none.
    return (found ? fleet.company(found.id).vehicles : []).map((asset): CompanyVehicleRow => ({
      vin: asset.vin,
      plateno: asset.plateNo,
      imei: asset.imeiNo,
      companyId: found!.id,
      devicetype: asset.make,
      model: asset.model,
      status: fleet.record(asset).status,
      subscribe: String(dealers.isSubscribed(asset)),
    }));
  });
  web.get('/api/rir/superadmin/company/assets/deleted/*', dealersAlone, async request => {
    const { vin = '' } = fields(request);
    // The request names only the vehicle. Its customer is searched for among those of this dealer.
    const found = dealers.customersOf(suffix(request)).find(({ id }) => fleet.find(id, vin));
    if (!found) return 'no date';
    const links = Object.values(zones.catalogue(found.id, vin)).flatMap(group => Object.keys(group));
    // The keys join a number and a kind, and parseInt stops at the dash. From '12-geoFence',
    // '15-geoFence' and '7-road', geoFence gives '12,15', road gives '7' and landMark gives the
    // text 'null'.
    const ids = (kind: ZoneKind) =>
      links
        .filter(key => key.endsWith(`-${kind}`))
        .map(key => parseInt(key, 10))
        .join(',') || 'null';
    const { driver, row } = vehicles.of(fleet.find(found.id, vin)!);
    // The text 'null' stands for a missing value. A start date is given only together with a
    // driver.
    const associated: AssetAssociationRecord = {
      OperatorId: driver || 'null',
      effFrom: (driver && row.effFrom) || 'null',
      freeformid: ids('freeForm'),
      geozones_id: ids('geoFence'),
      landmark: ids('landMark'),
      routeid: ids('road'),
    };
    return associated;
  });
  web.delete('/api/rir/company/assets', dealersAlone, async request => {
    const found = customer(request);
    return found && vehicles.remove(found.id, [fields(request)['vin'] ?? '']) ? 'persisted' : 'failed';
  });

  web.get('/api/rir/company/fleetmanager/*', dealersAlone, async request =>
    accounts.managers(customer(request)?.id ?? '').map(fleetManager => ({ fleetManager })),
  );
  web.get('/api/rir/superadmin/company/unused/device/*', dealersAlone, async request => {
    const found = customer(request);
    return (found ? dealers.devicesOf(found) : []).filter(({ asset }) => !asset).map(({ imei }) => ({ imeiNo: imei }));
  });
  // Here 'available' tells that the VIN is already taken, not that it is free.
  web.get('/api/rir/company/assets/validate/vin/:vin', dealersAlone, async request =>
    vehicles.isTaken(fields(request)['vin']!) ? 'available' : 'notavailable',
  );
  web.put('/api/rir/company/assets', dealersAlone, async request => {
    const found = customer(request);
    // The body can arrive as an object or as JSON text; both end up as one record for save.
    const sent = isRecord(request.body) ? request.body : parsed<Record<string, unknown>>(request.body, {});
    return found && vehicles.save({ company: found.id, user: found.user }, [sent], true) ? 'persisted' : 'failed';
  });

  web.post('/global/getSuspendedVehicle', dealersAlone, async request => {
    const { vin = '', subscribe } = fields(request);
    // flatMap drops the customers without this vehicle, and the first match is taken.
    const asset = dealers.customersOf(suffix(request)).flatMap(({ id }) => fleet.find(id, vin) ?? [])[0];
    if (!asset) return { status: 'Unknown' };
    // Any value but 'true' ends the subscription, and so does a missing one.
    dealers.subscribe(asset, subscribe === 'true');
    return { status: subscribe === 'true' ? 'Subscribed' : 'Unsubscribed' };
  });
  /** Answers with a text that holds JSON. */
  web.get('/global/validate/pass', dealersAlone, async request => {
    const found = customer(request);
    // The password is compared with that of the customer's own account, not the dealer's.
    const right = found && accounts.check(accounts.find(found.id, found.user), fields(request)['pass'] ?? '');
    return JSON.stringify({ message: right ? 'Available' : 'Not Available' });
  });
  web.delete('/global/delete/imei', dealersAlone, async request => {
    const device = dealers.find(fields(request)['imeiNo'] ?? '');
    // An unknown IMEI gives undefined here, which equals no dealer, so it fails in the same way as
    // another dealer's device.
    const own = device?.dealer === suffix(request);
    if (own) dealers.scrap(device);
    return { message: own ? 'success' : 'failed' };
  });
}
