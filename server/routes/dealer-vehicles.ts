/*
 * Serves the form with which a dealer sets up a customer's vehicle: lists to choose from, a check
 * of the entries, and the storing of a new device. The check reports problems but reserves
 * nothing, so storing tests the IMEI and the cards again. Both use the same rule for cards in use,
 * which looks at the devices of all dealers and not just at those of the one who asks. A last call
 * lists a customer's vehicles to which commands can be sent.
 */
import type { FastifyInstance } from 'fastify';
import type { CommandedVehicle } from '../../src/app/interfaces/commands';
import type { InventoryDeviceReply } from '../../src/app/interfaces/stock';
import type {
  DeviceValidationReply,
  InventoryDeviceRecord,
  InventoryDeviceRequest,
} from '../../src/app/interfaces/vehicle-creation';
import { dealersAlone, newIds } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';
import { dateAfter } from '../time';

/** The IMEI of a device that was reported as stolen. */
const STOLEN = '356000000000002';
/**
 * A card number with fewer characters counts as missing: five are too few, six are enough.
 */
const SHORTEST_SIM = 6;

/** Routes for the form with which dealers create a vehicle for a customer. */
export function dealerVehicleCalls(web: FastifyInstance, { accounts, dealers, fleet, now, stock }: Service): void {
  web.get('/global/getdealercompanylist', dealersAlone, async ({ session }) =>
    dealers.customersOf(session.dealer!).map(({ id }) => id),
  );
  // The contact is left out when the customer's account isn't found, but the company stays in the
  // list.
  web.get('/global/getdealercontactlist', dealersAlone, async ({ session }) =>
    dealers
      .customersOf(session.dealer!)
      .map(({ id, user }) => ({ contact: accounts.find(id, user)?.contact, companyId: id })),
  );
  web.get('/global/getdealerimeilist', dealersAlone, async ({ session }) =>
    dealers.shelf(session.dealer!).map(({ imei }) => imei),
  );

  web.get('/global/getInventorydevice', dealersAlone, async (request): Promise<InventoryDeviceRecord | ''> => {
    const { company } = request.session;
    // The device is looked up in the stock of the session's own company. An unknown IMEI gives an
    // empty text instead of a record.
    const device = stock.deviceOf(company, { imeiNo: fields(request)['imeiNo'] ?? '' });
    if (!device) return '';
    const { maker: manufacturerName, model: modelName, sim: simCardNo, sim2: additionalSimcard1 } = device;
    // The providers come back in the order of the cards, so the first belongs to the main card and
    // the second to the additional one.
    const [provider, additionalProvider1] = [simCardNo, additionalSimcard1].map(sim => stock.providerOf(company, sim));
    return { manufacturerName, modelName, provider, simCardNo, additionalSimcard1, additionalProvider1 };
  });

  // Tells whether another device has this card in either of its two places. The device itself is
  // left out, or a stocked device would be refused because of its own card.
  const isTaken = (sim: string, imei: string) =>
    dealers.devices().some(device => device.imei !== imei && (device.sim === sim || device.sim2 === sim));
  /** Answers with the first problem that it finds, or with "Ok". */
  web.get('/device/validate/info', newIds, async (request): Promise<DeviceValidationReply> => {
    const { companyId = '', imeiNo = '', simcardNo = '' } = fields(request);
    // These cases give a plain text instead of a list, and callers have to tell the two apart.
    if (!companyId || imeiNo.length !== 15 || imeiNo === STOLEN) return { message: 'Error' };
    const device = dealers.find(imeiNo);
    // A device can be had if nobody knows its IMEI, or if it lies unsold on the shelf of the
    // dealer who asks.
    const isFree = !device || (!device.customer && device.dealer === request.session.dealer);
    const found = [
      !dealers.isFree(companyId) && 'Company Name Already Available',
      !isFree && 'ImeiNo Already Exist',
      // a card is only missing in a device that can be had
      isFree && simcardNo.length < SHORTEST_SIM && 'SimNo Not Available',
      simcardNo && isTaken(simcardNo, imeiNo) && 'SimNo Already Exist',
    ];
    // "Ok" closes the list even after problems, so it doesn't mean that the entries are good. For
    // a taken name and a free device with a good card the answer is the name's message and then
    // "Ok".
    return { message: [...found.filter(verdict => !!verdict), 'Ok'] as string[] };
  });

  web.post<{ Body: InventoryDeviceRequest }>(
    '/simcard/company/branch/inventory',
    dealersAlone,
    async ({ body, session }): Promise<InventoryDeviceReply> => {
      const { imeiNo: imei, manufactureName: maker, modelName: model, simNo: sim, additionalSimcard1: sim2 } = body;
      // The checks run from the IMEI to the cards, and the first that fails decides the answer.
      // Nothing is stored before all have passed.
      if (dealers.find(imei)) return { imeiNo: 'exists' };
      if (sim.length < SHORTEST_SIM) return { simCardNo: 'NotAvailable' };
      // The second card is optional and is tested just when it is given.
      if (isTaken(sim, imei) || (sim2 && isTaken(sim2, imei))) return { simCardNo: 'exists' };
      const device = { imei, maker, model, sim, sim2, bought: dateAfter(0, now()), warranty: '' };
      dealers.stockUp(session.dealer!, device, [body.providerName, body.Provider2]);
      return { result: 'persisted successfully' };
    },
  );
  web.get('/device/initial/smsCommands', dealersAlone, async () => ({ message: 'sent' }));

  /** Only lists vehicles that have reported. The other list has all of them. */
  web.get('/api/rir/superadmin/company/assets/*', dealersAlone, async (request): Promise<CommandedVehicle[]> => {
    const { companyid = '' } = fields(request);
    // The status is worked out from the vehicle's current record, so a vehicle joins the list once
    // its device has reported.
    const heard = fleet.choose(companyid).filter(asset => fleet.record(asset).status !== 'Yet_to_transmit');
    return heard.map(asset => ({
      imei: asset.imeiNo,
      plateNo: asset.plateNo,
      devicetype: asset.make,
      model: asset.model,
    }));
  });
}
