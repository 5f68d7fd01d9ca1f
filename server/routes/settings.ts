/*
 * Registers the HTTP calls that read and change what users, companies and vehicles have set. A
 * handler takes the company and user from the session, finds the account or vehicle with them, and
 * hands the work to a service such as the rules or the device settings. The request names at most
 * a vehicle, and this is looked up within the session's company. Failures are mostly told in the
 * answer's text or message, and only a few calls use an error status.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { AlertToggleRequest, TemperatureSensorEntry } from '../../src/app/interfaces/settings';
import { parsed } from '../../src/app/domain/reply';
import { dealersToo } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';
import { mapsOf } from './login-reply';
import { accountRecord } from './login';

/** Settings of users, companies and vehicles. */
export function settingsCalls(web: FastifyInstance, service: Service): void {
  const { accounts, dealers, fleet, logos, rules, sessions, deviceSettings, vehicles } = service;
  const account = ({ session: { company, user } }: FastifyRequest) => accounts.find(company, user);
  // Some callers write the parameter as vin and others as Vin. The result is empty when the
  // session's company has no such vehicle, so callers test it before use.
  const asked = (request: FastifyRequest) => {
    const { vin, Vin } = fields(request);
    return fleet.find(request.session.company, vin ?? Vin);
  };

  web.post('/user/update/initialpage', async request => {
    const { initialPage } = fields(request);
    const own = account(request);
    // Only these two pages are accepted. Anything else leaves the stored page as it was.
    if (!own || (initialPage !== 'dashboard' && initialPage !== 'gridView')) return 'failed';
    own.startPage = initialPage;
    return 'success';
  });
  web.get('/login/change/mapview', async (request, reply) => {
    const { maptype } = fields(request);
    const own = account(request);
    if (!own || !mapsOf(own).some(map => map === maptype)) return reply.code(400).send('failed');
    own.map = maptype;
    return 'success';
  });
  web.get('/login/changeNo', async request => {
    const { corpId = '', contactNo = '' } = fields(request);
    const own = account(request);
    // The account must have a phone number and be signed in under the very number it wants to
    // leave. The new one needs 6 to 15 digits with an optional plus sign: "+4912345" passes, "12
    // 345 678" does not.
    if (!own?.phone || own.user !== corpId || !/^\+?\d{6,15}$/.test(contactNo)) return 'Not updated';
    // The move comes first because it can be refused. Dealers and sessions are touched only after
    // it has succeeded, so a taken number changes nothing.
    if (!accounts.moveTo(own, contactNo)) return 'Already Exist';
    dealers.rename(corpId, contactNo);
    sessions.closeAll(corpId, corpId); // this phone number may belong to somebody else next
    return 'Updated Successfully';
  });
  web.post('/user/getUserDetails', dealersToo, async request => {
    const own = account(request)!;
    // If the account may not change the logo, this is false, and spreading false adds no field.
    // The logo key is then absent from the answer.
    const logo = logos.mayChange(own) && { logo: logos.of(own.company) };
    return { ...accountRecord(own), role: own.role, mainMenu: JSON.stringify(own.menu), ...logo };
  });

  web.get('/device/bikeappalerts', async request => {
    const { vin = '' } = fields(request);
    const { company } = request.session;
    return rules.switches(company, fleet.choose(company, vin));
  });
  web.post('/alert/automate/alertconfig', async request => {
    rules.turn(request.session.company, request.body as AlertToggleRequest);
    return { message: 'persisted' };
  });

  web.get('/alert/getDataOfConfig/:vin', async request => {
    const asset = asked(request);
    return asset ? deviceSettings.limitsOf(asset) : {};
  });
  web.post('/alert/insertDataOfConfig', async request => {
    const asset = asked(request);
    if (asset) deviceSettings.keepLimit(asset, request.body as Record<string, unknown>);
    return { message: asset ? 'persisted' : 'failed' };
  });

  /** Answers with records of nine parts, each ended by ",". */
  web.get('/device/vehicletemp', async request => {
    const asset = asked(request);
    const sensors = asset ? deviceSettings.sensorsOf(asset) : [];
    // Commas end records and bars divide parts, so the comma inside a position is swapped:
    // "12.9,77.5" is sent as "12.9_77.5". The plus sign turns the switch into 1 or 0.
    return sensors
      .map(({ sensor, name, min, max, imei, latLng, on }) =>
        [asset!.vin, sensor, min, max, 'C', +on, name, imei, latLng.replace(',', '_')].join('|'),
      )
      .map(record => `${record},`)
      .join('');
  });
  web.get('/simcard/temperature/serials', async request => {
    const asset = asked(request);
    return asset ? deviceSettings.serialsFor(asset) : [];
  });
  web.post('/simcard/updatetemp', async request => {
    const { vin, tempVal } = fields(request);
    const entries = parsed<TemperatureSensorEntry[]>(tempVal, []);
    // "All" means the company's whole fleet, otherwise the list holds the one vehicle asked for or
    // nothing. The name hides the service of the same name within this handler.
    const vehicles = vin === 'All' ? fleet.choose(request.session.company) : [asked(request)].filter(asset => !!asset);
    // A name with a comma or a bar would break the records of /device/vehicletemp, which are split
    // at these signs. One such name rejects the whole request before anything is saved.
    if (!entries.length || !vehicles.length || entries.some(({ name }) => /[,|]/.test(String(name)))) return 'f';
    // The last argument tells the service that the entries are meant for the whole fleet and not
    // for one vehicle.
    for (const asset of vehicles) deviceSettings.saveSensors(asset, entries, vin === 'All');
    return 'c';
  });
  /** Answers with JSON inside a JSON text. */
  web.post('/simcard/remove/io', async (request, reply) => {
    const asset = asked(request);
    const done = !!asset && deviceSettings.removeSensor(asset, fields(request)['io'] ?? '');
    const answer = JSON.stringify({ message: done ? 'Success' : 'No Data' });
    return reply.type('application/json').send(JSON.stringify(answer));
  });

  web.get('/sensor/getsensors', async request => {
    const asset = asked(request);
    // The number of the input is nested as id.io here, unlike in the service's own records, where
    // it is IO.
    return asset ? vehicles.inputsOf(asset).map(({ ioname, IO }) => ({ id: { io: IO }, ioname })) : [];
  });
  web.post('/sensor/addsensors', async request => {
    const asset = asked(request);
    const { io = '', ioname = '' } = fields(request);
    const named = asset && vehicles.nameInput(asset, io, ioname.trim());
    return { message: named ? 'Changes saved' : 'Changes not saved' };
  });
  web.post('/sensor/updateAssetValue', async (request, reply) => {
    const tank = parsed<Record<string, unknown>>(fields(request)['AssetData'], {});
    if (!asked(request) || tank['fuelType'] !== 'v-tank') return reply.code(400).send({ error: 'Bad Request' });
    return { message: 'persisted' };
  });
}
