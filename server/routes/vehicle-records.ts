/*
 * Serves the list of a company's vehicles and employees, takes their additions, changes and
 * deletions, and fills the choices in the forms. Handlers take the company from the session and
 * pass the work to the stores in `Service`; a refused record is reported as "failed" in a normal
 * reply, not as an HTTP error. The lists of managers per vehicle and of vehicles per manager are
 * two views of the same names that `vehicles.of` holds.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { isRecord, parsed } from '../../src/app/domain/reply';
import { dealersToo, managing } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';
import { LABELS, MAKES, MODELS } from '../records/vehicle-seeds';
import type { Sent } from '../records/vehicle-papers';
import type { Asset } from '../world';

/** The company's list of vehicles, and the lists for their forms. */
export function vehicleRecordCalls(
  web: FastifyInstance,
  { accounts, employees, fleet, stock, vehicles }: Service,
): void {
  const company = (request: FastifyRequest) => request.session.company;
  // A body that is no array counts as an empty list, so the handlers below need no check of their
  // own.
  const list = ({ body }: FastifyRequest): unknown[] => (Array.isArray(body) ? body : []);

  web.post('/VehicleController/getVehicleDetails', async request => {
    const { dcName } = fields(request);
    if (dcName === 'vehicleDisplayForEmpShift') return employees.rows(company(request));
    return dcName === 'vehicleDisplay' ? vehicles.rows(company(request)) : [];
  });

  // Employees and vehicles share the same routes; this mark in the record decides which store
  // saves it.
  const isPerson = (sent: Sent) => sent['entryPointCheck'] === 'VAV';
  web.post('/VehicleController/addvehdetails', managing, async ({ body, session }) => {
    if (!isRecord(body)) return { response: 'failed' };
    // The last argument tells `save` that the record is new. The edit route leaves it out.
    const added = isPerson(body) ? employees.save(session, body, true) : vehicles.save(session, [body], true);
    return { response: added ? 'persisted' : 'failed' };
  });
  const status = (done: boolean) => ({ jsonfinalstatus: done ? 'persisted' : 'failed' });
  web.post('/VehicleController/editvehdetails', managing, async ({ body, session }) => {
    if (!isRecord(body)) return status(false);
    return status(isPerson(body) ? employees.save(session, body) : vehicles.save(session, [body]));
  });
  web.post('/VehicleController/multieditvehdetails', managing, async request => {
    // Each element is itself JSON text. All records go into one call of `save`, which gives one
    // answer for the whole list.
    const records = list(request).map(text => parsed<Sent>(text, {}));
    // Without the check of the length, an empty list could be reported as persisted.
    return status(records.length > 0 && vehicles.save(request.session, records));
  });
  web.post('/VehicleController/delvehdetails', managing, async request => {
    const { user } = request.session;
    const granted = accounts.find(company(request), user)?.menu.includes('Delete');
    const vins = list(request).map(vehicle => String((vehicle as { vin?: unknown } | null)?.vin));
    // The right to delete is an extra condition on top of `managing`, and is checked before
    // anything is removed.
    return status(!!granted && vehicles.remove(company(request), vins));
  });

  /** "available" means that there is a vehicle with this id. */
  web.get('/device/validate/vin', dealersToo, async request => {
    const { vin } = fields(request);
    return vin && !vehicles.isTaken(vin) ? 'notavailable' : 'available';
  });

  web.post('/VehicleController/UnUsedDevice', async request =>
    stock
      .devices(company(request))
      .filter(device => !device['Plate Number'])
      .map(device => ({ imeiNo: device['IMEI Number'] })),
  );
  web.get('/VehicleController/getAllVehicleModelAndType', async () => ({ model: MODELS, type: MAKES }));

  const managers = (request: FastifyRequest) => accounts.managers(company(request));
  web.get('/user/fleetmanagers', async request => managers(request));
  web.get('/user/vehicleAssociatedFleetmanagers', async request => {
    const known = managers(request);
    // Filtering the known managers, not the vehicle's own list, drops names that are no longer
    // managers and keeps one order. With a and b known and b and c on the vehicle, the result is
    // b.
    const own = (asset: Asset) => known.filter(name => vehicles.of(asset).managers.includes(name));
    return Object.fromEntries(fleet.choose(company(request)).map(asset => [asset.vin, own(asset).join(',')]));
  });
  web.get('/device/filtervin', async request => {
    // Every manager starts with an empty list, so one without vehicles is still in the reply.
    // Names on a vehicle that are not among the managers find no list and are skipped.
    const found: Record<string, string[]> = Object.fromEntries(managers(request).map(name => [name, []]));
    for (const asset of fleet.choose(company(request)))
      for (const name of vehicles.of(asset).managers) found[name]?.push(asset.vin);
    return found;
  });

  web.post('/VehicleController/AnalogInfo', async () => []);
  web.get('/sensor/Generalparam/Analog', async () => LABELS);
  /** The question is no valid JSON: the vehicle's id has no quotes. */
  web.get('/sensor/fuelconfig/*', async request => {
    // Takes the id from between the fixed parts: `{ "Vin": CRL00001, "Status": "9-Analog input 1"
    // }` gives CRL00001. The spaces have to match exactly; any other text leads to an empty
    // object.
    const asked = /^\{ "Vin": (.+), "Status": "[^"]*" \}$/.exec((request.params as { '*': string })['*']);
    const asset = fleet.find(company(request), asked?.[1]);
    return asset ? vehicles.of(asset).calibration : {};
  });
}
