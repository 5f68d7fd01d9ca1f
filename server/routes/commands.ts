import type { FastifyInstance, FastifyRequest } from 'fastify';
import { fields } from '../gate';
import { COMMAND_PASSWORD } from '../client';
import { COMMANDS } from '../login-reply';
import type { Service } from '../service';

const OVER_THE_AIR = ['powerOFF', 'vibratorOFF', 'restart', 'vibratorON', 'LEDON', 'LEDOFF'];
const SILENT = ['No Transmission', 'Yet_to_transmit'];

/** Commands to a vehicle's device, under the admin base. */
export function commandCalls(admin: FastifyInstance, { accounts, fleet }: Service): void {
  admin.post('/api/device/command', async request => {
    const { company, user } = request.session;
    const { imeiNo, command = '', pass = '' } = fields(request);
    const configures = /^(ResetOdometre|harsh\w+)-\d*\.?\d+$/.test(command);
    const allowed = configures ? pass === COMMAND_PASSWORD : accounts.check(accounts.find(company, user), pass);
    if (!allowed) return 'Invalid password';

    const asset = fleet.choose(company).find(vehicle => vehicle.imeiNo === imeiNo);
    if (!asset || SILENT.includes(fleet.record(asset).status)) return 'noresponse';
    if (configures) return 'pending';
    if (OVER_THE_AIR.includes(command)) return 'OK';
    const known = COMMANDS[asset.model];
    if (!known || (command !== known.immobilizeOn && command !== known.immobilizeOff)) return 'ERR: unknown command';
    const lockstatus = command === known.immobilizeOn ? 1 : 0;
    fleet.change(asset, { lockstatus });
    return `${known.immobilizeSuccess[0]}${lockstatus}`;
  });
}

/** What is switched at the tracking server itself. */
export function switchCalls(web: FastifyInstance, { fleet }: Service): void {
  /** Two screens ask, each with its own verb. The value holds the digits of the alarms; 0 is off. */
  const watch = async (request: FastifyRequest) => {
    const { vin, value = '' } = fields(request);
    const asset = fleet.find(request.session.company, vin);
    if (!asset || !/^(0|(?=.)1?2?3?)$/.test(value)) return '0';
    fleet.change(asset, { watchmode: value.length > 1 ? value : Number(value) });
    return 'Success';
  };
  web.post('/device/updatewatchmode', watch);
  web.get('/device/updatewatchmode', watch);

  /** The text holds JSON. */
  web.put('/device/resetpreventiveMaintenance', async request => {
    const { vin, currenttime, reset } = fields(request);
    const asset = fleet.find(request.session.company, vin);
    const valid = asset && /^\d+$/.test(currenttime ?? '') && Number(reset) > 0;
    if (valid) fleet.countToService(asset, Number(reset));
    return JSON.stringify({ devicestatus: valid ? 'persisted' : 'failed' });
  });
}
