import type { FastifyInstance } from 'fastify';
import { fields } from '../gate';
import { COMMANDS } from '../login-reply';
import type { Service } from '../service';

const SILENT = ['No Transmission', 'Yet_to_transmit'];

/** Commands to a vehicle's device, under the admin base. */
export function commandCalls(admin: FastifyInstance, { accounts, fleet }: Service): void {
  admin.post('/api/device/command', async request => {
    const { company, user } = request.session;
    const { imeiNo, command, pass = '' } = fields(request);
    if (!accounts.check(accounts.find(company, user), pass)) return 'Invalid password';

    const asset = fleet.choose(company).find(vehicle => vehicle.imeiNo === imeiNo);
    if (!asset || SILENT.includes(fleet.record(asset).status)) return 'noresponse';
    const known = COMMANDS[asset.model];
    if (!known || (command !== known.immobilizeOn && command !== known.immobilizeOff)) return 'ERR: unknown command';
    const lockstatus = command === known.immobilizeOn ? 1 : 0;
    fleet.change(asset, { lockstatus });
    return `${known.immobilizeSuccess[0]}${lockstatus}`;
  });
}

/** What is switched at the tracking server itself. */
export function switchCalls(web: FastifyInstance, { fleet }: Service): void {
  web.post('/device/updatewatchmode', async request => {
    const { vin, value } = fields(request);
    const asset = fleet.find(request.session.company, vin);
    if (!asset || !/^[01]$/.test(value ?? '')) return '0';
    fleet.change(asset, { watchmode: Number(value) });
    return 'Success';
  });

  /** The text holds JSON. */
  web.put('/device/resetpreventiveMaintenance', async request => {
    const { vin, currenttime, reset } = fields(request);
    const asset = fleet.find(request.session.company, vin);
    const valid = asset && /^\d+$/.test(currenttime ?? '') && Number(reset) > 0;
    if (valid) fleet.countToService(asset, Number(reset));
    return JSON.stringify({ devicestatus: valid ? 'persisted' : 'failed' });
  });
}
