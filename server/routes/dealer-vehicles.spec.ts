/*
 * Runs the dealer's form for a new vehicle against a real server, using the request builders and
 * the verdict function of the app itself, so that both sides are tested for agreement. The main
 * test follows the order of the form: check, company, accounts, device, assignment, vehicle. It
 * then signs in as the customer to see the result. The other tests cover ids that are taken, the
 * texts that the check can lead to, and commands to customers' devices. Each test has its own
 * server and dealer login.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { Settings } from '../../src/environments/settings';
import { companyRequest } from '../../src/app/delar-application/add-company/records';
import { NOTHING_ENTERED } from '../../src/app/delar-application/vehicle-creation/entries';
import {
  adminRequest,
  assignmentRecord,
  inventoryRequest,
  managerRecord,
  newCompany,
  vehicleRecord,
} from '../../src/app/delar-application/vehicle-creation/records';
import { verdict } from '../../src/app/delar-application/vehicle-creation/verdict';
import { createServer, type TrackingServer } from '../app';
import { NOW, type Client, clientOf, signInDealer } from '../testing';

let server: TrackingServer;
let me: Client;
beforeEach(async () => {
  server = await createServer({ clock: NOW });
  me = await signInDealer(server);
});
afterEach(() => server.close());

/**
 * One complete set of form entries, on which the requests for company, accounts, device and
 * vehicle are built. The IMEI has the 15 digits that the check demands, and neither it nor the
 * card is in the stock at the start.
 */
const entries = {
  ...NOTHING_ENTERED,
  companyName: 'acme',
  contact: '0551234567',
  password: 'secret',
  email: 'a@acme.example',
  country: 'India',
  address1: '1 King Rd',
  city: 'Pune',
  imeiNo: '359710049095095',
  simNo: '8996612345',
  provider: 'Idea',
  manufacture: 'M2',
  model: 'FM2200',
  plateNo: 'TST 1000',
  assetCategory: 'CAR',
  odometer: '12',
};

test('a new customer with a new device signs in and finds the vehicle', async () => {
  // The check changes nothing, so the same id, IMEI and card are still free for the calls below.
  expect(await me.json('/device/validate/info?companyId=acme&imeiNo=359710049095095&simcardNo=8996612345')).toEqual({
    message: ['Ok'],
  });
  const company = companyRequest(newCompany(entries, '12345'), {});
  // Called twice on purpose: the first call takes the id, and the second must be refused.
  const make = () => me.json('/user/provider/company?providerName=najdtrack&companyid=acme', company);
  expect(await make()).toEqual({ Message: 'Company added successfully.' });
  expect(await make()).toEqual({ 'Error Message': 'Company already exist.' });
  const manager = managerRecord(entries, {});
  await me.json('/global/newFleetCreation', manager);
  await me.json('/global/companyCreation', adminRequest(manager, '21'));
  const stockUp = () => me.json('/simcard/company/branch/inventory', inventoryRequest(entries));
  // Array elements are evaluated in order, so the first call stores the device and the second
  // finds its IMEI in use.
  expect([await stockUp(), await stockUp()]).toEqual([{ result: 'persisted successfully' }, { imeiNo: 'exists' }]);
  // The assignment is built from the device as the server returns it, which also proves that the
  // stocked device can be read back.
  const device = await me.json(`/global/getInventorydevice?imeiNo=${entries.imeiNo}`);
  const assignment = assignmentRecord(entries, device, new Date('2026-10-20T12:00'));
  expect(await me.json('/simcard/assignimei', [assignment])).toEqual({ devicestatus: 'persisted' });
  expect(await me.text('/site/add/vehicle', vehicleRecord(entries, 'acme101', []))).toBe('persisted');

  // Both accounts of the new customer share the password of the form and must see the same single
  // vehicle.
  for (const username of ['acme', 'acme-ca']) {
    const [{ Yet_to_transmit }, { token }] = await me.json('/login/company', {
      corpid: 'acme',
      username,
      password: 'secret',
    });
    // The vehicle is counted as one that has yet to transmit, since its device hasn't sent
    // anything.
    expect(Yet_to_transmit).toBe(1);
    expect(
      Object.keys((await clientOf(server, token).json('/Dashboarddata/dashboard', { companyID: 'acme' })).liveDatas),
    ).toEqual(['acme101']);
    // the device has never reported, so nobody knows what the vehicle did
    const report = (name: string, asked: object) =>
      clientOf(server, token).json(
        `/ReportController/${name}/${encodeURIComponent(JSON.stringify({ vin: 'acme101', ...asked }))}`,
      );
    // A report on stops is empty rather than an error for a vehicle without any history.
    expect(await report('StopReport', { fromDate: '2026-10-19 00:00:00', toDate: '2026-10-19 23:59:59' })).toEqual([]);
    // The summary still has a row for the vehicle, with its plate and an empty date of purchase.
    expect(await report('FleetSummaryReport', {})).toMatchObject([{ 'Plate No': 'TST 1000', 'Date Of Purchase': '' }]);
  }
});

test('a company can’t get an id that another dealer’s company already has', async () => {
  expect(
    await me.json('/device/validate/info?companyId=redseagps&imeiNo=359710049095095&simcardNo=8996612345'),
  ).toEqual({
    message: ['Company Name Already Available', 'Ok'],
  });
  // Creation refuses a taken id by itself, so a client that skips or ignores the check gets no
  // further.
  const company = companyRequest(newCompany({ ...entries, companyName: 'redseagps' }, '12345'), {});
  expect(await me.json('/user/provider/company?providerName=najdtrack&companyid=redseagps', company)).toEqual({
    'Error Message': 'Company already exist.',
  });
});

test('the check of a company’s name, device and SIM card can give each of its verdicts', async () => {
  const stock: string[] = await me.json('/global/getdealerimeilist?suffix=21');
  const device = (imei: string) => me.json(`/global/getInventorydevice?imeiNo=${imei}`);
  // This card belongs to the device stock[0]. It passes together with that device but counts as
  // taken with any other IMEI.
  const { simCardNo: sim } = await device(stock[0]);
  // The card number of this device is too short to count as a card, which gives the case of a
  // stocked device without one.
  const { simCardNo: none } = await device(stock[4]);
  // A device that a customer already has, so its IMEI is not free for the dealer.
  const [{ imei: sold }] = JSON.parse(
    await me.text(`/api/rir/superadmin/company/assets/${encodeURIComponent('{"companyid":"powergen"}')}`),
  );
  // Sends the server's answer through the verdict function, together with what the form knows:
  // whether the company is an existing customer, here just powergen, and whether the device was
  // picked from the stock.
  const judge = async (company: string, imei: string, simcard: string, inStock = false) => {
    const query = new URLSearchParams({ companyId: company, imeiNo: imei, simcardNo: simcard });
    return verdict(await me.json(`/device/validate/info?${query}`), {
      company: company === 'powergen',
      device: inStock,
    });
  };
  const free = '359710049095095';
  const card = '8996612345';
  // The server reports the company's name as taken, but for an existing customer that is expected.
  // The device is free and the card is its own, so nothing is wrong.
  expect(await judge('powergen', stock[0], sim, true)).toBeNull();
  expect(await judge('redseagps', free, card)).toBe('Company Name is used by Another Person');
  expect(await judge('acme', sold, card)).toBe('ImeiNo Already Exist');
  expect(await judge('acme', free, sim)).toBe('SimNo Already Exist');
  expect(await judge('powergen', sold, sim)).toBe('SimNo Already Exist and ImeiNo Already Exist');
  // The server finds the name and the card taken but not the IMEI. The text is still the same as
  // in the case before, where all three are taken.
  expect(await judge('powergen', free, sim)).toBe('SimNo Already Exist and ImeiNo Already Exist');
  expect(await judge('powergen', sold, card)).toBe('Company Name Already Available and ImeiNo Already Exist');
  // The missing card goes unmentioned because the server reports it just for a device that is
  // free. The result is therefore the same as with a good card.
  expect(await judge('powergen', sold, '')).toBe('Company Name Already Available and ImeiNo Already Exist');
  expect(await judge('acme', stock[4], none, true)).toBe('SimNo Not Available/SerialNo Not Available');
  // The server reports a missing card here as it does for stock[4]. The text differs because this
  // device is not from the stock.
  expect(await judge('acme', free, '')).toBe('Sim No / Serial No Invalid or SimNo Not Available');
  expect(await judge('powergen', free, '')).toBe('SimNo Not Available');
  // For this IMEI the server answers with the plain text "Error" instead of a list, which leads to
  // the general message.
  expect(await judge('powergen', '356000000000002', card)).toBe('check the given details');
});

test('a dealer commands customers’ devices, with the password of the settings', async () => {
  const { commandPassword: pass } = (await (await fetch(`${server.url}/settings.json`)).json()) as Settings;
  const vehicles = (company: string) =>
    me.json(`/api/rir/superadmin/company/assets/${encodeURIComponent(JSON.stringify({ companyid: company }))}`);
  // The list has just vehicles that have reported, so its first one can be sent a command.
  const [generator] = await vehicles('powergen');
  expect(generator.devicetype).toBe('deepseaNew');
  // Each call adds only the fields under test. What is left out, such as the password, is missing
  // from the request.
  const send = (more: object) =>
    me.text('/Admin/api/device/command', { imeiNo: generator.imei, command: 'restart', ...more });
  expect(await send({ pass, commandType: 'slaveId' })).toBe('pending');
  // With the right password but no command type the generator's device has no slave to address.
  // Without a password the command is refused.
  expect([await send({ pass }), await send({})]).toEqual(['ERR: no slave', 'Invalid password']);
});
