import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { CatalogueCommand } from '../../src/app/interfaces/commands';
import { COMMAND_PASSWORD } from '../http/client';
import { dealersToo } from '../http/access';
import { fields } from '../http/request';
import { COMMANDS } from './login-reply';
import type { Service } from '../service';
import { wound } from '../world';

const OVER_THE_AIR = ['powerOFF', 'vibratorOFF', 'restart', 'vibratorON', 'LEDON', 'LEDOFF'];
const SILENT = ['No Transmission', 'Yet_to_transmit'];

/** The commands that dealers can choose, by the device's model. Some models have none. */
export const DEALER_COMMANDS: Record<string, CatalogueCommand[]> = Object.fromEntries(
  ['FMB920', 'TK003'].map(model => {
    const { immobilizeOn, immobilizeOff } = COMMANDS[model];
    return [
      model,
      [
        { label: 'Cut the engine', value: immobilizeOn },
        { label: 'Release the engine', value: immobilizeOff },
        { label: 'Restart the device', value: 'restart' },
      ],
    ];
  }),
);

/** Commands for the devices in vehicles. These routes belong to the admin server. */
export function commandCalls(admin: FastifyInstance, { accounts, dealers, fleet }: Service): void {
  /** Passes on a dealer's command. The answer only says that it is on its way. */
  const passOn = (dealer: string, { imeiNo, command = '', ...sent }: ReturnType<typeof fields>) => {
    if (sent['pass'] !== COMMAND_PASSWORD) return 'Invalid password';
    const { asset } = dealers.sold(dealer).find(({ imei }) => imei === imeiNo) ?? {};
    if (!asset || SILENT.includes(fleet.record(asset).status)) return 'noresponse';
    if (asset.make === 'deepseaNew' && sent['commandType'] !== 'slaveId') return 'ERR: no slave';
    const { immobilizeOn, immobilizeOff } = COMMANDS[asset.model] ?? {};
    if (command === immobilizeOn || command === immobilizeOff)
      fleet.change(asset, { lockstatus: Number(command === immobilizeOn) });
    return asset.model === 'TK003' ? 'Sended' : 'pending';
  };

  admin.post('/api/device/command', dealersToo, async request => {
    const { company, user, dealer } = request.session;
    if (dealer) return passOn(dealer, fields(request));
    const { imeiNo, command = '', pass = '' } = fields(request);
    const configures = /^(ResetOdometre|harsh\w+)-\d*\.?\d+$/.test(command);
    const allowed = configures ? pass === COMMAND_PASSWORD : accounts.check(accounts.find(company, user), pass);
    if (!allowed) return 'Invalid password';

    const asset = fleet.choose(company).find(vehicle => vehicle.imeiNo === imeiNo);
    if (!asset || SILENT.includes(fleet.record(asset).status)) return 'noresponse';
    const [, kilometres] = /^ResetOdometre-(.+)/.exec(command) ?? [];
    if (kilometres)
      fleet.save(company, [wound(asset, Number(kilometres) * 1000 - Number(fleet.record(asset).odometer))]);
    if (configures) return 'pending';
    if (OVER_THE_AIR.includes(command)) return 'OK';
    const known = COMMANDS[asset.model];
    if (!known || (command !== known.immobilizeOn && command !== known.immobilizeOff)) return 'ERR: unknown command';
    const lockstatus = command === known.immobilizeOn ? 1 : 0;
    fleet.change(asset, { lockstatus });
    return `${known.immobilizeSuccess[0]}${lockstatus}`;
  });
}

/** Settings of a vehicle that the tracking server itself keeps. */
export function switchCalls(web: FastifyInstance, { fleet }: Service): void {
  /**
   * The watch mode. Two screens of the app use different HTTP methods for it. The value has the digits of all alarms
   * that are on, or 0.
   */
  const watch = async (request: FastifyRequest) => {
    const { vin, value = '' } = fields(request);
    const asset = fleet.find(request.session.company, vin);
    if (!asset || !/^(0|(?=.)1?2?3?)$/.test(value)) return '0';
    fleet.change(asset, { watchmode: value.length > 1 ? value : Number(value) });
    return 'Success';
  };
  web.post('/device/updatewatchmode', watch);
  web.get('/device/updatewatchmode', watch);

  /** Answers with a text that holds JSON. */
  web.put('/device/resetpreventiveMaintenance', async request => {
    const { vin, currenttime, reset } = fields(request);
    const asset = fleet.find(request.session.company, vin);
    const valid = asset && /^\d+$/.test(currenttime ?? '') && Number(reset) > 0;
    const done = valid && fleet.countToService(asset, Number(reset), Number(currenttime));
    return JSON.stringify({ devicestatus: done ? 'persisted' : 'failed' });
  });
}
