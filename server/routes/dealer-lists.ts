/*
 * Answers a dealer's questions about devices: whose service ends in a period, which were bought in
 * one, which have gone silent, and whom a number belongs to. The lists start from `installed`, the
 * sold devices that are in a vehicle, and pass them through a function that builds the row; the
 * look-ups search a wider set. One route changes data, the renewal. The dealer is taken from the
 * session, and two routes send their JSON as text, which the caller has to parse again.
 */
import type { FastifyInstance } from 'fastify';
import type { ExpiryListRow, InstalledRow, SilentRow, SoldRow } from '../../src/app/interfaces/dealer-lists';
import type { Account } from '../records/accounts';
import type { Customer, DealtDevice } from '../records/dealers';
import { dealersAlone } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';
import { HOUR_MS, readMoment } from '../time';
import { sendJsonText } from '../http/json-text';
import type { Asset } from '../world';

/** A device in a customer's vehicle. */
type Installed = DealtDevice & { customer: Customer; asset: Asset };
/**
 * Narrows the type, so code behind this filter can use customer and asset without further checks.
 * Sold devices that aren't in a vehicle fall out.
 */
const isInstalled = (device: DealtDevice): device is Installed => !!device.customer && !!device.asset;

const DATE = /^\d{4}-\d\d-\d\d$/;

/** Dealers list their customers' devices, renew them, and look up whose they are. */
export function dealerListCalls(web: FastifyInstance, { accounts, dealers, now }: Service): void {
  const installed = (suffix: string) => dealers.sold(suffix).filter(isInstalled);
  // Dates such as 2026-10-31 sort as text in the order of time, and both ends count. Without
  // `from` the start is open; without `to` no dated device passes.
  const between = (date: string, from = '', to = '') => from <= date && date <= to;
  // A missing account becomes an empty object, so the rows lack its values instead of failing.
  const holderOf = ({ id, user }: Customer): Partial<Account> => accounts.find(id, user) ?? {};

  // installedRow is built from this row too, so a change here reaches both answers.
  const expiryRow = (device: Installed): ExpiryListRow => {
    const { customer, asset } = device;
    const { status, first, last } = dealers.heard(device);
    const { contact, mail } = holderOf(customer);
    return {
      companyId: customer.id,
      vin: asset.vin,
      plateNo: asset.plateNo,
      companyName: customer.name,
      initialTrans: first,
      lastTrans: last,
      contactNo: contact,
      email: mail,
      imeiNo: device.imei,
      simCardNo: device.sim,
      status,
      suffix: device.dealer,
      warrantyExpiryDate: device.warranty,
    };
  };
  web.post('/global/getExpiryList', dealersAlone, async request => {
    const { fromExpiryDate, toExpiryDate } = fields(request);
    return installed(request.session.dealer!)
      .filter(({ warranty }) => between(warranty, fromExpiryDate, toExpiryDate))
      .map(expiryRow);
  });

  web.post('/global/updateExpirydate', dealersAlone, async (request, reply) => {
    const { imeiNo = '', warrantyExpiryDate = '' } = fields(request);
    // Only the dealer's own sold devices are searched, so another dealer's device fails just like
    // an unknown one.
    const device = dealers.sold(request.session.dealer!).find(({ imei }) => imei === imeiNo);
    // The order matters: renew is called only with a device that was found and a date in the right
    // form, and its result then decides the answer.
    const renewed = !!device && DATE.test(warrantyExpiryDate) && dealers.renew(device, warrantyExpiryDate);
    return sendJsonText(reply, { message: renewed ? 'Success' : 'Failed' });
  });

  /** The row of a sold device. If the request has the dealer's id, the answer uses other names for the same values. */
  const soldRow = (device: Installed): SoldRow => {
    const { first, last } = dealers.heard(device);
    return {
      companyId: device.customer.id,
      imei: device.imei,
      plateNo: device.asset.plateNo,
      simNo: device.sim,
      manufacturerName: device.maker,
      modelName: device.model,
      fax: holderOf(device.customer).mail,
      dop: device.bought,
      warrantyExpiryDate: device.warranty,
      initialTrans: first,
      lastTrans: last,
    };
  };
  const installedRow = (device: Installed): InstalledRow => {
    // Each value is copied under its other name by hand, so a new field in expiryRow doesn't
    // appear here by itself.
    const { companyName, vin, contactNo, suffix, ...row } = expiryRow(device);
    return {
      CompanyId: row.companyId,
      CompanyName: companyName,
      Vin: vin,
      PlateNo: row.plateNo,
      Suffix: suffix,
      InitialTrans: row.initialTrans,
      LastTrans: row.lastTrans,
      ContactNo: contactNo,
      Fax: row.email,
      ManufacturerName: device.maker,
      ModelName: device.model,
      SimCardNo: device.sim,
      Imei: device.imei,
      WarrantyExpiryDate: device.warranty,
      ExpiredDate: device.warranty,
    };
  };
  web.post('/device/installationreport/', dealersAlone, async (request, reply) => {
    const { fromDate, toDate, sAId } = fields(request);
    const { dealer, company } = request.session;
    // sAId can only be the dealer's own company. It selects the names in the rows, not the
    // devices, which come from the session's dealer either way.
    if (sAId && sAId !== company) return reply.code(403).send({ error: 'Forbidden' });
    const devices = installed(dealer!).filter(({ bought }) => between(bought, fromDate, toDate));
    return sAId ? devices.map(soldRow) : devices.map(installedRow);
  });

  // Leaves out lastTrans, which only the route for devices that stopped sending adds.
  const silentRow = (device: Installed): SilentRow => ({
    companyId: device.customer.id,
    imeiNo: device.imei,
    plateNo: device.asset.plateNo,
    simNo: device.sim,
    modelName: device.model,
    manufacturerName: device.maker,
    dop: device.bought,
    warrantyExpiryDate: device.warranty,
  });
  web.get<{ Params: { hours: string } }>('/report/noTransForSA/:companyId/:hours', dealersAlone, async request => {
    // At 2026-10-20 10:42:07, 24 hours give 2026-10-19 10:42:07. Hours that aren't a number give
    // NaN, and then no device is listed.
    const since = +now() - Number(request.params.hours) * HOUR_MS;
    return installed(request.session.dealer!).flatMap((device): SilentRow[] => {
      const lastTrans = dealers.heard(device).last;
      // A device that was never heard is left out here and listed by the next route instead, so
      // the two lists don't overlap.
      return lastTrans && +readMoment(lastTrans)! < since ? [{ ...silentRow(device), lastTrans }] : [];
    });
  });
  web.get('/report/yetToTransForSA/:companyId', dealersAlone, async (request, reply) => {
    const silent = installed(request.session.dealer!).filter(device => !dealers.heard(device).last);
    return sendJsonText(reply, silent.map(silentRow));
  });

  /** Everything that is known about a dealer's device. */
  const deviceRecord = (device: DealtDevice) => {
    // Spreading undefined adds nothing: a device without a customer gets only its stock fields, a
    // sold one also its customer and warranty, and one in a vehicle the vehicle's fields as well.
    const { customer, asset } = device;
    const { contact, mail } = customer ? holderOf(customer) : {};
    return {
      imeiNo: device.imei,
      simCardNo: device.sim,
      provider: device.provider,
      manufacturerName: device.maker,
      modelName: device.model,
      dateOfPurchase: device.bought,
      ...(customer && { companyId: customer.id, companyName: customer.name, userId: customer.user }),
      ...(customer && { contactNo: contact, email: mail, warrantyExpiryDate: device.warranty }),
      ...(asset && { vin: asset.vin, plateNo: asset.plateNo, lastTrans: dealers.heard(device).last }),
    };
  };
  // Joins shelf and sold devices, so the look-ups also find those that have no customer yet.
  const own = (suffix: string) => [...dealers.shelf(suffix), ...dealers.sold(suffix)];
  web.get('/global/searchimei', dealersAlone, async request => {
    const { imeiNo } = fields(request);
    return own(request.session.dealer!)
      .filter(({ imei }) => imei === imeiNo)
      .map(deviceRecord);
  });
  web.get('/global/searchcontact', dealersAlone, async request => {
    const { contactNo } = fields(request);
    const customers = dealers.customersOf(request.session.dealer!);
    const customer = customers.find(each => holderOf(each).contact === contactNo);
    if (!customer) return { contact: '-' };
    const { contact, mail, firstName, lastName, city } = holderOf(customer);
    const { id: companyId, name: companyName, user: userId } = customer;
    return { contact, companyId, companyName, userId, firstName, lastName, email: mail, city };
  });
  web.get('/global/getDetailsOfUser', dealersAlone, async request => {
    const { type, data } = fields(request);
    // Either SIM of a device can match. Missing data becomes '-', since undefined would otherwise
    // match a device without a second SIM. Any type but 'sim' searches by IMEI.
    const device = own(request.session.dealer!).find(({ imei, sim, sim2 }) =>
      type === 'sim' ? [sim, sim2].includes(data || '-') : imei === data,
    );
    return device
      ? deviceRecord(device)
      : { status: type === 'sim' ? 'SIM card number not available' : 'IMEI number not available' };
  });
}
