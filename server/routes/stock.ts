/*
 * Lets a company manage its stock of devices and SIM cards: lists, checks of a number before it is
 * entered, adding, editing and deleting. The records live in the stock service, and each call that
 * touches them passes the session's company along. Forms send their own field names, which are
 * translated here into those of the stock. Answers are short words or small JSON texts that tell
 * success or failure, and deletions also use a status code.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { parsed } from '../../src/app/domain/reply';
import { managingAndDeleting, managing } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';
import { PLANS, PROVIDERS } from '../records/stock';

/** The IMEI of a device that belongs to another company. */
const FOREIGN_IMEI = '356000000000001';
/**
 * The answer for a number that the company doesn't have yet, which means that it can still be
 * entered.
 */
const FREE = 'notavailable';

/** The company's devices and SIM cards. */
export function stockCalls(web: FastifyInstance, { stock }: Service): void {
  const company = (request: FastifyRequest) => request.session.company;

  web.get('/DCFramework/getDeviceDetails', managing, async request => stock.devices(company(request)));
  web.get('/DCFramework/getSimCardDetails', managing, async request => stock.sims(company(request)));
  web.get('/DCFramework/getDeviceModelsAndManufactureName', managing, async request =>
    stock.catalogue(company(request)),
  );
  web.get('/DCFramework/getSimCardModels', managing, async () => ({ manufacturer: PROVIDERS, model: PLANS }));
  // A card counts as unused as long as no device's IMEI is written on it.
  web.get('/DCFramework/getUnusedSimCard', managing, async request =>
    stock
      .sims(company(request))
      .filter(({ imeiNo }) => !imeiNo)
      .map(({ simCardNo }) => ({ simCardNo })),
  );

  web.get('/DCFramework/checkSimAvailabilty', managing, async request => {
    const { simCard, corpId } = fields(request);
    // corpId only has to be present. The lookup itself goes by the session's company.
    if (!simCard || !corpId) return 'key missing';
    return stock.hasSim(company(request), simCard) ? 'available' : FREE;
  });
  web.get('/DCFramework/getimeiNoValidation', managing, async request => {
    const { imeiNo, corpId } = fields(request);
    if (!imeiNo || !corpId) return 'key missing';
    // Tested before the company's own stock, so this number gets its own answer whatever the stock
    // holds.
    if (imeiNo === FOREIGN_IMEI) return 'This device belongs to another company';
    return stock.hasDevice(company(request), imeiNo) ? 'Imei number already exists' : FREE;
  });

  web.post('/DCFramework/addSimCard', managing, async request => {
    const { serialNo, purchaseDt, servcePrvdr, selectPln, pukCode, supportNo, pinCode, mode } = fields(request);
    // A known serial number is an error for a new card but expected in edit mode, where the card
    // is saved under the number it already has.
    if (!serialNo || (mode !== 'edit' && stock.hasSim(company(request), serialNo))) return 'error';
    const card = { simCardNo: serialNo, DOP: purchaseDt, provider: servcePrvdr, plan: selectPln };
    stock.saveSim(company(request), { ...card, pukCode, supportNo, pinCode });
    return 'successfully inserted-->';
  });
  // Translates the form's fields into a stock record. IMEI, maker and model are required, and
  // without one of them the result is null, which both callers answer with "error". The SIM
  // number, the purchase date and the warranty may be missing and become empty texts.
  const device = (request: FastifyRequest) => {
    const { IMEINo: imei, ManufacturerName: maker, Model: model, simNo: sim = '', ...dates } = fields(request);
    const { DateOfPurchase: bought = '', DefaultWarnty: warranty = '' } = dates;
    return imei && maker && model ? { imei, maker, model, sim, bought, warranty } : null;
  };
  const status = (deviceStatus: string) => JSON.stringify({ deviceStatus });
  web.post('/DCFramework/getAddDeviceDetails', managing, async request => {
    const added = device(request);
    // Both checks run before the device is added, so a known IMEI or a card that isn't free leaves
    // the stock unchanged.
    if (!added || stock.hasDevice(company(request), added.imei)) return status('error');
    if (!stock.isFreeCard(company(request), added.sim)) return status('error');
    stock.addDevice(company(request), added);
    return status('persisted');
  });
  web.post('/DCFramework/getEditDeviceDetails', managing, async request => {
    const changed = device(request);
    // the request has the device's old IMEI only in its log of changes
    const { IMEINo: imei = changed?.imei } = parsed<{ IMEINo?: string }>(fields(request)['oldValue'], {});
    // The device is looked up by its old IMEI and then gets the new data. If the log names A and
    // the form B, device A becomes B; if the log has no IMEI, the form's own is used. An
    // incomplete form stops before the lookup, so imei is set whenever it is passed on.
    return status(changed && stock.changeDevice(company(request), imei!, changed) ? 'updated' : 'error');
  });

  web.post('/DCFramework/deleteDeviceDetails', managingAndDeleting, async (request, reply) => {
    // A missing number becomes an empty text. When the stock refuses the deletion, the client gets
    // status 409.
    const gone = stock.deleteDevice(company(request), fields(request)['IMEIno'] ?? '');
    return gone ? 'deleted' : reply.code(409).send('in use');
  });
  web.delete('/DCFramework/deleteSimCard', managingAndDeleting, async (request, reply) => {
    const gone = stock.deleteSim(company(request), fields(request)['simCardNo'] ?? '');
    return gone ? 'deleted' : reply.code(409).send('in use');
  });
}
