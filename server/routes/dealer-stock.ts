/*
 * Registers the calls with which a dealer uploads devices, lists them, moves them between dealers
 * and creates further dealers. The dealer who asks is taken from the session, and the dealers'
 * registry holds the shelves that the calls read and change. Creating a dealer records its
 * creator, and this link later decides who may give devices to whom. A transfer leaves a trace of
 * the former holder, which the list for revoking and the way back depend on.
 */
import type { FastifyInstance } from 'fastify';
import type { DealerDeviceRecord } from '../../src/app/interfaces/dealer';
import type {
  DealerCreationRequest,
  DealerListRecord,
  StockSheetRow,
  StockTransferRequest,
  StockUploadVerdict,
} from '../../src/app/interfaces/dealer-stock';
import { personNamed } from '../records/account-seeds';
import { shelfRecord } from './dealer-records';
import { dealersAlone, newIds } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';
import { dateAfter } from '../time';

/** Stands for an empty cell of a spreadsheet. */
const NONE = 'undefined';
const ZONES = {
  Delhi: ['DL-01 Mall Road', 'DL-03 Sheikh Sarai', 'DL-08 Wazirpur'],
  Karnataka: ['KA-01 Koramangala', 'KA-03 Indiranagar', 'KA-09 Mysuru West'],
  'Tamil Nadu': ['TN-01 Chennai Central', 'TN-37 Coimbatore South'],
};

/** Routes for a dealer's stock, for giving devices to other dealers, and for creating dealers. */
export function dealerStockCalls(web: FastifyInstance, { dealers, now, stock }: Service): void {
  // Answers with one verdict per row, in the order of the sheet. A refused row doesn't stop the
  // rows after it.
  web.post<{ Body: StockSheetRow[] }>('/global/comp/inventory', dealersAlone, async ({ body, session }) => {
    const devices = dealers.devices();
    const known = new Set(devices.map(({ imei }) => imei));
    // Devices without a second card put undefined into this set, so a missing second card must not
    // be looked up in it.
    const cards = new Set(devices.flatMap(({ sim, sim2 }) => [sim, sim2]));
    // A missing model becomes an empty text, and a number such as 303 is stored as "303".
    return body.map(({ MODEL = '', ...row }): StockUploadVerdict => {
      const { IMEI_NO: imei, SIM_NO: sim, MANUFACTURE: maker } = row;
      const sim2 = row.SIM_NO2 === NONE ? undefined : row.SIM_NO2;
      if (known.has(imei)) return { [imei]: 'IMEI number already exists' };
      if (cards.has(sim) || (sim2 && cards.has(sim2))) return { [imei]: 'SIM card already exists' };
      const device = { imei, sim, sim2, maker, model: String(MODEL), bought: dateAfter(0, now()), warranty: '' };
      dealers.stockUp(session.dealer!, device, [row.PROVIDER, row.PROVIDER2]);
      // Both sets must grow with each stored row, since they were filled before the loop.
      // Otherwise two rows of one sheet could share an IMEI or a card.
      known.add(imei);
      cards.add(sim).add(sim2);
      return { [imei]: 'Device Persisted' };
    });
  });

  /**
   * The dealers to whom devices can be given: those whom this one has created, and the one who has created this one.
   */
  const partners = (suffix: string) =>
    [...dealers.all.values()].filter(dealer => dealer.by === suffix || dealer.suffix === dealers.all.get(suffix)?.by);
  // Who asks is read from the session, and the suffix in the query is not used.
  web.get('/global/getdealerlist', dealersAlone, async ({ session }) =>
    partners(session.dealer!).map(({ name, suffix }): DealerListRecord => ({ name, suffix })),
  );

  web.post('/global/getImeiNoDetails', dealersAlone, async (request): Promise<DealerDeviceRecord[]> => {
    const own = request.session.dealer!;
    // Any mode other than "revoke", also a missing one, gives the dealer's own shelf.
    if (fields(request)['mode'] !== 'revoke') return dealers.shelf(own).map(shelfRecord);
    const others = [...dealers.all.keys()].filter(suffix => suffix !== own);
    return others
      .flatMap(suffix => dealers.shelf(suffix))
      .filter(({ former }) => former === own)
      .map(shelfRecord);
  });

  web.post<{ Body: StockTransferRequest }>('/simcard/update/asset/manager', dealersAlone, async ({ body, session }) => {
    const { fromDelar: from, toDelar: to, imeiNo } = body;
    const own = session.dealer!;
    const giver = dealers.all.get(from);
    // Giving needs both: the device leaves the dealer's own shelf, and the receiver is a partner.
    const gives = from === own && partners(own).some(({ suffix }) => suffix === to);
    // The device must be in the stock of the named giver. Beyond that, a dealer may give it to a
    // partner or take it back as its former holder, for which no partnership is asked.
    const mayMove = (imei: string) => {
      const device = giver && stock.deviceOf(giver.company, { imeiNo: imei });
      return !!device && (gives || (to === own && device.former === own));
    };
    // All devices are checked before the first one moves, so one bad IMEI leaves the whole list
    // where it was. An empty list passes and moves nothing.
    if (!imeiNo.every(mayMove)) return { message: 'Error' };
    for (const imei of imeiNo) dealers.transfer(imei, from, to);
    return { message: 'updated' };
  });

  web.post<{ Body: DealerCreationRequest }>('/global/dealer', newIds, async ({ body, session }) => {
    const { companyId: company, password, delaarId: name, Address: address1, countryCode: country = '' } = body;
    if (!company || !password || !name) return { Message: 'Details missing' };
    if (!dealers.isFree(company)) return { Message: 'Dealer already exist.' };
    // The next suffix is one above the highest number in use: with 21 and 34 it is 35. Comparing
    // numbers rather than texts keeps 100 above 99.
    const suffix = String(Math.max(...[...dealers.all.keys()].map(Number)) + 1);
    const about = { ...personNamed(name), address1, country };
    // The creator's suffix in "by" makes the two dealers partners in both directions.
    dealers.add({ suffix, company, user: company, name, by: session.dealer }, about, password);
    return { Message: 'Dealer Added Successfully.' };
  });
  web.get('/global/getrtozones', dealersAlone, async () => ZONES);
}
