import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { isWorkforce } from '../../src/app/domain/product-mode';
import { isRecord } from '../../src/app/domain/reply';
import { readCircle } from '../../src/app/domain/zones';
import type { AssetLocationReply, ImeiCheckReply, ImeiDetailsReply } from '../../src/app/interfaces/fleet-form';
import type { ImeiAssignmentRecord } from '../../src/app/interfaces/short-records';
import type { InventoryDeviceReply } from '../../src/app/interfaces/stock';
import { dealersToo, managing, managingAndDeleting } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';
import { dateAfter } from '../time';
import { sendJsonText } from '../http/json-text';
import { updateVehicle, vehicleCards } from './vehicle-cards';
import { BUILDS } from '../records/vehicle-seeds';
import { plainPlate } from '../world';

/** A device whose IMEI ends like this can only be assigned at the second try. */
const SHY = /07$/;
/** A vehicle that can't be deleted, because its driver can't be removed from it. */
const HELD = 'JAD 9017';

/** Routes for the form that adds and changes vehicles. Every fleet user may add some: the vehicle list has a button. */
export function fleetFormCalls(web: FastifyInstance, service: Service): void {
  const { accounts, dealers, drivers, fleet, now, stock, vehicles, zones } = service;
  const company = (request: FastifyRequest) => request.session.company;
  const text = (reply: FastifyReply, words: string) => reply.type('text/plain').send(words);

  web.get('/api/rir/company/assets/info/:companyId/:userName', async request => vehicleCards(service, request.session));
  web.get('/simcard/get/imei/list', async (request, reply) => {
    const free = stock.devices(company(request)).filter(device => !device['Plate Number']);
    return text(reply, JSON.stringify(free.map(device => device['IMEI Number'])));
  });
  web.get('/device/assettype', dealersToo, async request => {
    const own = fleet.company(company(request));
    if (isWorkforce(own.mode)) return ['EMPLOYEE'];
    return [...new Set([...Object.keys(BUILDS), ...own.vehicles.map(({ icon }) => icon)])];
  });
  web.get('/user/fleetmanager', dealersToo, async request => {
    const { companyId = company(request) } = fields(request);
    return accounts.managers(companyId).map(fleetManager => ({ fleetManager }));
  });

  web.post('/device/validate/imei', async (request, reply) => {
    const { imeiNo = '' } = fields(request);
    const device = stock.deviceOf(company(request), { imeiNo });
    const isHeld = fleet.company(company(request)).vehicles.some(asset => asset.imeiNo === imeiNo);
    const answer = (found: ImeiCheckReply) => text(reply, JSON.stringify(found));
    if (imeiNo.length < 15) return answer({ message: 'Error' });
    if (!device) return answer({ message: dealers.find(imeiNo) ? 'Imei Already Available' : 'Imei Not Available' });
    if (isHeld) return answer({ message: 'Imei Already Available' });
    const { maker: deviceManufacturer, model: deviceModel, sim: simcardNo } = device;
    const provider = stock.providerOf(company(request), simcardNo);
    return answer({ message: 'Imei Available', simcardNo, deviceManufacturer, deviceModel, provider });
  });

  web.post('/device/branch/inventory', async (request, reply) => {
    const { imeiNo = '', simNo = '', manufactureName = '', modelName = '', providerName } = fields(request);
    const answer = (found: InventoryDeviceReply) => sendJsonText(reply, found);
    if (imeiNo.length !== 15) return answer({ result: 'error' });
    if (dealers.find(imeiNo)) return answer({ imeiNo: 'exists' });
    if (simNo && dealers.devices().some(({ sim, sim2 }) => sim === simNo || sim2 === simNo))
      return answer({ simCardNo: 'exists' });
    if (simNo && simNo.length < 6) return answer({ simCardNo: 'invalid' });
    const bought = dateAfter(0, now());
    if (simNo) stock.saveSim(company(request), { simCardNo: simNo, DOP: bought, provider: providerName });
    const made = { imei: imeiNo, maker: manufactureName, model: modelName, sim: simNo };
    stock.addDevice(company(request), { ...made, bought, warranty: '' });
    return answer({ result: 'persisted successfully' });
  });
  web.post('/device/getimeiDetails', async (request): Promise<ImeiDetailsReply | ''> => {
    const device = stock.deviceOf(company(request), { imeiNo: fields(request)['imeiNo'] ?? '' });
    if (!device) return '';
    const provider = stock.providerOf(company(request), device.sim);
    return { manufacturerName: device.maker, modelName: device.model, provider, simCardNo: device.sim };
  });

  /** The devices that were refused once. */
  const refused = new Set<string>();
  web.post('/simcard/assignimei', dealersToo, async ({ body, session }) => {
    const [record] = (Array.isArray(body) ? body : []) as Partial<ImeiAssignmentRecord>[];
    const { imei = '', companyId = '', convertedDate: bought = '', DefaultWarnty: warranty = '' } = record ?? {};
    const failed = { devicestatus: 'failed' };
    if (SHY.test(imei) && !refused.has(imei)) {
      refused.add(imei);
      return failed;
    }
    const done = { devicestatus: 'persisted' };
    if (session.dealer) return dealers.sell(session.dealer, imei, companyId, bought, warranty) ? done : failed;
    const device = stock.deviceOf(session.company, { imeiNo: imei });
    const isHeld = fleet.company(session.company).vehicles.some(asset => asset.imeiNo === imei);
    if (!device || isHeld || companyId !== session.company) return failed;
    return stock.changeDevice(session.company, imei, { ...device, bought, warranty }) ? done : failed;
  });

  web.post('/site/add/vehicle', dealersToo, async (request, reply) => {
    const { companyID = company(request), username = '', vin = '', operatorID = '' } = fields(request);
    const user = request.session.dealer ? username : request.session.user;
    const vehicle = isRecord(request.body) && { ...request.body, operatorID: '' };
    const fits = vehicle && drivers.isThere(companyID, operatorID);
    const added = fits && vehicles.save({ company: companyID, user }, [vehicle], true);
    if (added) vehicles.seat(companyID, vin, operatorID); // phones offer all drivers, also those of other vehicles
    return text(reply, added ? 'persisted' : 'failed');
  });

  web.post('/device/addassetlocation', async (request, reply) => {
    const { vin, location, latlng, zone = '' } = fields(request);
    const asset = fleet.find(company(request), vin);
    const answer = (found: AssetLocationReply) => sendJsonText(reply, found);
    if (!asset || !location) return answer({ message: 'Failed' });
    vehicles.replace(asset, { ...vehicles.of(asset), place: location });
    if (!latlng || !readCircle(latlng)) return answer({ message: 'Success', geozone: 'Failed' });
    const geoId = zones.add(company(request), { group: 'Circle', name: zone, latlng, limits: '{}' });
    return answer({ message: 'Success', geozone: 'Success', geoId });
  });

  web.post('/site/update/vehicleinfo', managing, async (request, reply) => {
    const done = updateVehicle(service, request.session, fields(request));
    return text(reply, done ? 'Updated Successfully' : 'Failed');
  });

  web.delete('/site/delete/vehicle', managingAndDeleting, async (request, reply) => {
    const asset = fleet.find(company(request), fields(request)['vin']);
    if (!asset) return reply.code(404).send('no such vehicle');
    if (plainPlate(asset) === HELD) return text(reply, 'Operator is already Associated');
    vehicles.remove(company(request), [asset.vin]);
    return text(reply, 'persisted');
  });
}
