import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { defer, of } from 'rxjs';
import { settings } from '../../environments/settings';
import type { Form } from '../components/record-form/form';
import { AjaxService } from '../services/ajax.service';
import { Dealer } from '../services/sessions/dealer';
import { Newcomer } from '../services/sessions/newcomer';
import { FakeCommon } from '../services/testing/fake-common';
import AddCompanyPage from './add-company/add-company.page';
import AddDelarPage from './add-delar/add-delar.page';
import AddCompanyVehiclePage from './company-vehicle/add-company-vehicle/add-company-vehicle.page';
import { FakeDealerServer, OWN } from './testing/fake-dealer-server';
import { NOTHING_ENTERED } from './vehicle-creation/entries';
import { VehicleCreation } from './vehicle-creation/vehicle-creation';

/** When the first answer is lost. What the list shows afterwards was created either by that try or by somebody else. */
const LOSSES = ['before it acts', 'after it has acted'] as const;
const IMEI = '359710049095095';

let server: FakeDealerServer;
let common: FakeCommon;
let number = '';
beforeEach(() => {
  server = new FakeDealerServer();
  common = new FakeCommon();
  number = '';
  TestBed.configureTestingModule({
    providers: [
      { provide: AjaxService, useValue: server.ajax },
      common.provider,
      provideRouter([{ path: '**', children: [] }]),
      { provide: Dealer, useValue: { company: () => 'najdtrack', suffix: () => OWN, user: () => 'najd' } },
      { provide: Newcomer, useValue: { number: () => number } },
    ],
  });
  const unseen = { set: { template: '', imports: [] } };
  TestBed.overrideComponent(AddCompanyPage, unseen);
  TestBed.overrideComponent(AddDelarPage, unseen);
  TestBed.overrideComponent(AddCompanyVehiclePage, unseen);
});
const told = () => common.presentToast.mock.lastCall?.[0];

/** Fills in a form, and returns the function that sends it. */
async function fill(screen: new () => object, entries: object, inputs: object = {}) {
  const fixture = TestBed.createComponent(screen);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const { form } = fixture.componentInstance as { form: Form<Record<string, string>> };
  const enter = (entries: object) => {
    for (const [name, text] of Object.entries(entries)) form.at(name).set(text);
  };
  enter(entries);
  return { form, enter, save: () => form.submit() };
}

describe('a new customer', () => {
  const entries = {
    companyName: 'Acme',
    loginId: 'acme',
    password: 'secret',
    email: 'office@example.com',
    contactNo: '0551234567',
    address: '1 King Rd',
    country: 'India',
  };

  it.each(LOSSES)('is made once, with the password that was typed, though the first answer was lost %s', async when => {
    const { save } = await fill(AddCompanyPage, entries);
    server.lose('company', when);
    expect(await save()).toBe(false);
    expect(await save()).toBe(true);
    expect([...server.companies.keys()]).toEqual(['acme']);
    expect(Object.fromEntries(server.logins)).toEqual({ acme: 'secret', 'acme-ca': 'secret' });
  });

  it.each([
    ['another dealer’s customer', { name: 'Acme', dealer: '34' }],
    ['a customer of one’s own', { name: 'Acme', dealer: OWN }],
  ])('never takes over %s with the same id', async (_, other) => {
    server.companies.set('acme', other);
    const { save } = await fill(AddCompanyPage, entries);
    server.lose('company', 'before it acts');
    for (const words of ['Something went wrong', 'Company already exist.', 'Company already exist.']) {
      expect(await save()).toBe(false);
      expect(told()).toBe(words);
    }
    expect(server.logins.size).toBe(0);
    expect(server.sent.filter(name => name === 'contact')).toHaveLength(3);
  });

  it('is not mistaken for one that a colleague has created with the same id meanwhile', async () => {
    const { save } = await fill(AddCompanyPage, entries);
    server.lose('company', 'before it acts');
    await save();
    server.companies.set('acme', { name: 'Acme Logistics', dealer: OWN });
    expect(await save()).toBe(false);
    expect(told()).toBe('Company already exist.');
    expect(server.logins.size).toBe(0);
  });

  it('can be finished with the first entries, even if others were refused meanwhile', async () => {
    const { enter, save } = await fill(AddCompanyPage, entries);
    server.lose('company', 'after it has acted');
    await save();
    enter({ password: 'corrected' });
    expect(await save()).toBe(false);
    expect(told()).toBe('Company already exist.');
    enter(entries);
    expect(await save()).toBe(true);
    expect(Object.fromEntries(server.logins)).toEqual({ acme: 'secret', 'acme-ca': 'secret' });
  });

  it('is registered whatever the server answers to its first login', async () => {
    const { ajaxPostMethod } = server.ajax;
    const failed = { status: 500, statusText: '', error: { message: 'exists' }, url: '' };
    server.ajax['ajaxPostMethod'] = (url, body) =>
      url.includes('newFleetCreation') ? of(failed) : ajaxPostMethod(url, body);
    const { save } = await fill(AddCompanyPage, entries);
    expect(await save()).toBe(true);
    expect(server.sent.at(-1)).toBe('companyCreation');
  });

  it('has its first login though the server failed once', async () => {
    const { ajaxPostMethod } = server.ajax;
    const answers = [of({ status: 500, statusText: '', error: null, url: '' })];
    server.ajax['ajaxPostMethod'] = (url, body) =>
      defer(() => (url.includes('newFleetCreation') && answers.pop()) || ajaxPostMethod(url, body));
    const { save } = await fill(AddCompanyPage, entries);
    expect(await save()).toBe(true);
    expect([...server.logins.keys()]).toEqual(['acme', 'acme-ca']);
  });

  it('can’t be changed any more once its company exists', async () => {
    const { save, form } = await fill(AddCompanyPage, entries);
    server.lose('companyCreation', 'before it acts');
    expect(await save()).toBe(false);
    expect(form.fields().every(({ locked }) => locked)).toBe(true);
    server.sent = [];
    expect(await save()).toBe(true);
    expect(server.sent).toEqual(['newFleetCreation', 'companyCreation']);
  });

  it.each(LOSSES)(
    'who registers alone goes on with the own number, though the first answer was lost %s',
    async when => {
      number = '9876512345';
      const own = { firstName: 'Asha', lastname: 'Rao', date: '1990-02-03', email: 'a@example.com' };
      const { save } = await fill(AddCompanyPage, { ...own, address: '1 King Rd', country: 'India' });
      server.lose('company', when);
      expect(await save()).toBe(false);
      expect(await save()).toBe(true);
      expect(Object.fromEntries(server.logins)).toEqual({ [number]: number });
    },
  );

  it.each(['company', 'newFleetCreation'])(
    'who registers alone can also go on in a new form after "%s" was lost',
    async step => {
      number = '9876512345';
      const own = { firstName: 'Asha', lastname: 'Rao', date: '1990-02-03', email: 'a@example.com' };
      const open = () => fill(AddCompanyPage, { ...own, address: '1 King Rd', country: 'India' });
      server.lose(step, step === 'company' ? 'after it has acted' : 'before it acts');
      expect(await (await open()).save()).toBe(false);
      expect(await (await open()).save()).toBe(true);
      expect(Object.fromEntries(server.logins)).toEqual({ [number]: number });
    },
  );
});

describe('a new dealer', () => {
  const entries = {
    dealerName: 'Gulf GPS',
    delaarID: 'gulfgps',
    password: 'secret',
    address: 'Pier 4',
    country: 'India',
  };

  it.each(LOSSES)('is made once, though the first answer was lost %s', async when => {
    const { save } = await fill(AddDelarPage, entries);
    server.lose('dealer', when);
    expect(await save()).toBe(false);
    expect(await save()).toBe(true);
    expect([...server.dealers.keys()]).toEqual(['gulfgps']);
  });

  it('is not mistaken for an earlier dealer with the same id', async () => {
    server.dealers.set('gulfgps', 'Gulf Garage');
    const { save } = await fill(AddDelarPage, entries);
    server.lose('dealer', 'before it acts');
    expect(await save()).toBe(false);
    expect(await save()).toBe(false);
    expect(told()).toBe('Dealer already exist.');
  });
});

describe('a customer’s vehicle', () => {
  const open = (plateNo: string) =>
    fill(
      AddCompanyVehiclePage,
      { plateNo, imeiNo: IMEI, assert: 'CAR', fleetManager: 'No Fleet' },
      { selectedCompany: { companyId: 'acme', userId: 'acme' } },
    );
  beforeEach(() => {
    server.companies.set('acme', { name: 'Acme', dealer: OWN });
    server.devices.set(IMEI, 'acme');
  });

  it('is refused where another window has just used the device', async () => {
    const one = await open('TST 1000');
    const other = await open('TST 1000');
    expect(await one.save()).toBe(true);
    expect(await other.save()).toBe(false);
    expect(told()).toBe('Another vehicle has this device by now.');
    expect(server.vehicles.size).toBe(1);
  });

  it.each(LOSSES)('is there once, though the first answer was lost %s', async when => {
    const { save } = await open('TST 1000');
    server.lose('assets', when);
    expect((await save()) || (await save())).toBe(true);
    expect(server.vehicles.size).toBe(1);
  });

  it('is not told as saved with a plate that was corrected after the line was gone', async () => {
    const { enter, save } = await open('TST 1000');
    server.lose('assets', 'after it has acted');
    server.lose('getlistofvehiclesinfo', 'before it acts');
    expect(await save()).toBe(false);
    enter({ plateNo: 'TST 2000' });
    expect(await save()).toBe(false);
    expect(told()).toBe('The vehicle was added with your first entries.');
    enter({ plateNo: 'TST 1000' });
    expect(await save()).toBe(true);
    expect(server.vehicles.size).toBe(1);
  });
});

describe('a vehicle of a new customer and a new device', () => {
  const entries = {
    ...NOTHING_ENTERED,
    companyName: 'zeta',
    contact: '0551234567',
    password: 'secret',
    email: 'a@zeta.example',
    country: 'India',
    address1: '1 King Rd',
    city: 'Pune',
    imeiNo: IMEI,
    simNo: '89966123',
    plateNo: 'TST 1000',
  };
  beforeEach(() => (settings.initialCompanyPassword = '12345'));
  afterEach(() => delete settings.initialCompanyPassword);
  const create = (changes = {}) => TestBed.inject(VehicleCreation).create({ ...entries, ...changes });
  const there = () => ({
    companies: [...server.companies.keys()],
    logins: [...server.logins.keys()],
    devices: Object.fromEntries(server.devices),
    vehicles: server.vehicles.size,
  });
  const ALL = {
    companies: ['zeta'],
    logins: ['zeta', 'zeta-ca'],
    devices: { [IMEI]: 'zeta' },
    vehicles: 1,
  };

  const STEPS = ['company', 'inventory', 'assignimei', 'vehicle'];
  it.each(STEPS.flatMap(step => LOSSES.map(when => [step, when] as const)))(
    'is there once, though the answer to "%s" was lost %s',
    async (step, when) => {
      server.lose(step, when);
      const isFound = step === 'vehicle' && when === 'after it has acted';
      if (!isFound) expect(await create()).toHaveProperty('fault');
      expect(await create()).toEqual({ lacks: [] });
      expect(there()).toEqual(ALL);
    },
  );

  it.each([{ plateNo: 'TST 2000' }, { imeiNo: '359710049095103' }])(
    'is not made again, nor told as changed, after the line was gone and %j was corrected',
    async corrected => {
      server.lose('vehicle', 'after it has acted');
      server.lose('getlistofvehiclesinfo', 'before it acts');
      expect(await create()).toHaveProperty('fault');
      expect(await create(corrected)).toEqual({ fault: 'The vehicle was added with your first entries.' });
      expect(there()).toEqual(ALL);
    },
  );

  it.each([
    ['company', { contact: '0557654321' }, 'The company was added with your first entries.'],
    ['vehicle', { email: 'corrected@zeta.example' }, 'The company was added with your first entries.'],
    ['inventory', { simNo: '89966124' }, 'The device was added with your first entries.'],
    ['vehicle', { simNo: '89966124' }, 'The device was added with your first entries.'],
    ['inventory', { imeiNo: '359710049095103' }, 'The device was added with your first entries.'],
    ['assignimei', { companyName: 'zetta' }, 'The device was added with your first entries.'],
  ])('says that it comes too late if, after "%s" was lost, %j is corrected', async (step, corrected, fault) => {
    server.lose(step, 'after it has acted');
    server.lose('getlistofvehiclesinfo', 'before it acts');
    expect(await create()).toHaveProperty('fault');
    expect(await create(corrected)).toEqual({ fault });
    expect(await create()).toEqual({ lacks: [] });
    expect(there()).toEqual(ALL);
  });

  it('can be made anew after its company was deleted, also while the form is still open', async () => {
    await create();
    server.deleteCompany('zeta');
    expect(await create()).toEqual({ lacks: [] });
    server.deleteCompany('zeta');
    server.lose('vehicle', 'before it acts');
    await create();
    server.deleteCompany('zeta');
    expect(await create()).toEqual({ lacks: [] });
    expect(there()).toEqual(ALL);
  });

  it('adds a device to the stock again that was deleted there', async () => {
    server.lose('assignimei', 'before it acts');
    await create();
    server.devices.delete(IMEI);
    expect(await create()).toEqual({ lacks: [] });
  });

  it.each([
    ['another dealer’s', '34', 'Company Name is used by Another Person'],
    ['a colleague’s', OWN, 'Company Id Already Exist'],
  ])('gives no login to %s company that was there first', async (_, dealer, fault) => {
    server.lose('company', 'before it acts');
    await create();
    server.companies.set('zeta', { name: 'Zeta Ltd', dealer });
    expect(await create()).toEqual({ fault });
    expect(server.logins.size).toBe(0);
  });

  it('is not the one that a colleague has made with the device', async () => {
    server.lose('vehicle', 'before it acts');
    await create();
    server.vehicles.set('zeta999', { company: 'zeta', imei: IMEI, plate: 'TST 2000' });
    expect(await create()).toEqual({ fault: 'Company Name Already Available and ImeiNo Already Exist' });
  });
});
