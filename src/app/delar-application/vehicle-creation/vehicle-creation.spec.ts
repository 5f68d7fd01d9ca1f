/*
 * Runs the real VehicleCreation with the services behind it, and replaces only AjaxService and the
 * common service. Each call is noted by name and answered from a table that the tests change to
 * let single steps fail. The tests then compare the result of a try, a fault or the missing
 * logins, and the order of the calls. Within one test the tries share the same service, so a
 * second try builds on what the first has sent.
 */
import { TestBed } from '@angular/core/testing';
import { defer, of } from 'rxjs';
import { settings } from '../../../environments/settings';
import { AjaxService } from '../../services/ajax.service';
import { stored } from '../../services/stored';
import { FakeCommon } from '../../services/testing/fake-common';
import { NOTHING_ENTERED } from './entries';
import { VehicleCreation } from './vehicle-creation';

/**
 * Complete details for a new company and a new device, so a try stops only where an answer makes
 * it stop.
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
  simNo: '89966123',
  plateNo: 'TST 1000',
};
/**
 * A failed call delivers this as an ordinary value, not as an error of the observable.
 */
const failure = { status: 500, statusText: '', error: null, url: '' };

describe('a vehicle of a customer and a device', () => {
  /** The server's answers, by the last part of the call's address. */
  let answers: Record<string, unknown>;
  let sent: string[];
  const common = new FakeCommon();
  // Works only when subscribed to. A login that is not confirmed subscribes to the same observable
  // again, and defer makes that count as a second call with an answer of its own.
  const ask = (url: string) =>
    defer(() => {
      const name = url.split('?')[0].split('/').at(-1)!;
      sent.push(name);
      return of(answers[name]);
    });

  beforeEach(() => {
    sent = [];
    // By default company and device are new and every step succeeds.
    answers = {
      getdealercompanylist: [],
      getdealerimeilist: [],
      info: { message: 'Ok' },
      company: { Message: 'Company added successfully.' },
      newFleetCreation: {},
      companyCreation: { result: 'updated successfully' },
      inventory: { result: 'persisted successfully' },
      getInventorydevice: { modelName: 'FMB920', simCardNo: '89966123' },
      assignimei: { devicestatus: 'persisted' },
      fleetmanager: [{ fleetManager: 'acme' }, { fleetManager: 'omar' }],
      vin: 'notavailable',
      vehicle: 'persisted',
    };
    settings.initialCompanyPassword = '12345';
    const operations = ['ajaxGet', 'ajaxGetJson', 'ajaxGetWithString', 'ajaxPostWithBody', 'ajaxPostWithString'];
    // All operations share one fake, so the order of calls is kept across reading and sending.
    const ajax = Object.fromEntries([...operations, 'ajaxPostMethod'].map(name => [name, vi.fn(ask)]));
    TestBed.configureTestingModule({ providers: [common.provider, { provide: AjaxService, useValue: ajax }] });
  });
  afterEach(() => delete settings.initialCompanyPassword);
  const create = (changes = {}) => TestBed.inject(VehicleCreation).create({ ...entries, ...changes }, { India: 'IN' });
  // Each try begins with these two calls.
  const LISTS = 'getdealercompanylist getdealerimeilist';

  it('creates what is new, and names the login that the company lacks', async () => {
    // The login is sent twice and then given up, but the steps after it still run. It is reported
    // as missing instead of failing the try.
    answers['companyCreation'] = failure;
    expect(await create()).toEqual({ lacks: ['acme-ca'] });
    expect(sent.join(' ')).toBe(
      `${LISTS} info company newFleetCreation companyCreation companyCreation inventory getInventorydevice assignimei vin vehicle smsCommands`,
    );
    expect(stored('fleetData')()).toMatchObject({ userName: 'acme', userCountry: 'IN' });
    // The manager's record is stored for later use, but without its password.
    expect(JSON.stringify(localStorage)).not.toContain('secret');
  });

  it('does not report a login as missing that was created although its answer was lost', async () => {
    const replies = [failure, { result: 'updated successfully' }];
    // Each reading takes the next reply, so the first request seems to fail and the repeated one
    // is confirmed.
    Object.defineProperty(answers, 'companyCreation', { get: () => replies.shift() });
    expect(await create()).toEqual({ lacks: [] });
  });

  it('takes a device of the stock as it is listed there, for a customer with other managers', async () => {
    Object.assign(answers, { getdealercompanylist: ['acme'], getdealerimeilist: [entries.imeiNo] });
    expect(await create()).toEqual({ lacks: [] });
    // The stock entry is read twice: once for the SIM card to check, once for the assignment. The
    // managers are asked for because the company is not new.
    expect(sent.join(' ')).toBe(
      `${LISTS} getInventorydevice info getInventorydevice assignimei fleetmanager vin vehicle smsCommands`,
    );
  });

  it('tries a missing login again, also with another device', async () => {
    // The first try creates the company and its login acme-ca, fails with the login acme, and
    // stops at the stock.
    Object.assign(answers, { newFleetCreation: failure, inventory: { imeiNo: 'exists' } });
    expect(await create()).toEqual({ fault: 'imeiNo already available' });
    Object.assign(answers, { getdealercompanylist: ['acme'], inventory: { result: 'persisted successfully' } });
    // Only the second try is compared. It sends newFleetCreation again, twice, but not
    // companyCreation, since that login is known to exist.
    sent = [];
    expect(await create({ imeiNo: '359710049095103' })).toEqual({ lacks: ['acme'] });
    expect(sent.join(' ')).toBe(
      `${LISTS} info newFleetCreation newFleetCreation inventory getInventorydevice assignimei vin vehicle smsCommands`,
    );
  });

  // If both IMEI and SIM card exist, the IMEI is named. An empty answer or an empty record counts
  // as no answer, which gives the general message.
  it.each<[string, unknown, string]>([
    ['getdealerimeilist', null, 'Your companies and devices did not load'],
    ['info', null, 'Something went wrong'],
    ['company', { 'Error Message': 'Company already exist.' }, 'Company Id Already Exist'],
    ['inventory', { imeiNo: 'exists', simCardNo: 'exists' }, 'imeiNo already available'],
    ['inventory', { simCardNo: 'NotAvailable' }, 'sim card not available'],
    ['inventory', '', 'Something went wrong'],
    ['getInventorydevice', {}, 'Something went wrong'],
    ['vin', null, 'please contact support team'],
    ['vehicle', 'failed', 'Something went wrong'],
  ])('when "%s" answers %j it says "%s"', async (name, answer, fault) => {
    answers[name] = answer;
    expect(await create()).toEqual({ fault });
    // The failing call has to be the last one, so no later step may run after it.
    expect(sent.at(-1)).toBe(name);
  });
});
