/*
 * Plays the server for a dealer in memory, so that tests can run several calls in a row and see
 * what they changed. Each function in `ajax` leads to `call`, which picks the answer by a word in
 * the URL and hands it the query and body as one record. The answers read and change the shared
 * maps of companies, logins, devices and vehicles. `lose` makes one later call fail, which lets a
 * test try again from a half-finished state.
 */
import { defer, of } from 'rxjs';
import type { RestFailure } from '../../interfaces/rest';

type Sent = Record<string, string | undefined>;
interface Company {
  name: string;
  /** The suffix of its dealer. */
  dealer: string;
}

/**
 * The dealer whose calls are answered. Companies of other dealers stay out of its lists, but their
 * IDs still count as taken.
 */
export const OWN = '21';
/**
 * What `ajaxPostMethod` emits for a lost answer. It arrives as a value, not as an error of the
 * stream; the other operations emit null.
 */
const LOST: RestFailure = { status: 0, statusText: '', error: null, url: '' };
const OPERATIONS = [
  'ajaxGet',
  'ajaxGetJson',
  'ajaxGetPerference',
  'ajaxGetWithErr',
  'ajaxGetWithString',
  'ajaxPostMethod',
  'ajaxPostWithBody',
  'ajaxPostWithString',
  'ajaxPutMethod',
];

/** Answers a dealer's calls as the tracking server does. It remembers what they change. */
export class FakeDealerServer {
  readonly companies = new Map<string, Company>();
  readonly dealers = new Map<string, string>();
  /** Passwords by user names. */
  readonly logins = new Map<string, string>();
  /** Where each device is, by its IMEI: in the dealer's stock, or at a company. */
  readonly devices = new Map<string, string>();
  /** The devices with new SIM cards, by the cards' numbers. */
  private readonly cards = new Map<string, string>();
  readonly vehicles = new Map<string, { company: string; imei: string; plate: string }>();
  /** The names of the calls that were received. */
  sent: string[] = [];
  /** The answers that get lost, by the names of their calls, and whether the server acts all the same. */
  private readonly losses = new Map<string, { acts: boolean }>();

  /** Makes the next call of this name fail without an answer, either before the server has acted or after it. */
  lose(name: string, when: 'before it acts' | 'after it has acted') {
    // Stays until a call of that name arrives, and `call` then removes it, so a second try gets
    // its answer.
    this.losses.set(name, { acts: when === 'after it has acted' });
  }

  /** Deletes a company with its logins, vehicles and devices. */
  deleteCompany(id: string) {
    this.companies.delete(id);
    for (const user of [id, `${id}-ca`]) this.logins.delete(user);
    for (const [imei, holder] of this.devices) if (holder === id) this.devices.delete(imei);
    for (const [vin, { company }] of this.vehicles) if (company === id) this.vehicles.delete(vin);
  }

  private call(operation: string, url: string, body: unknown) {
    const [path, query] = decodeURIComponent(url).split('?');
    // The last known word wins, so values after it in the path do no harm: in
    // `unused/{"companyID":"acme"}` the name is `unused`. A URL without a known word gives null
    // and is not noted in `sent`.
    const name = path.split('/').findLast(part => this.answers[part]);
    if (!name) return null;
    this.sent.push(name);
    // A body may be JSON text, an object or a list. Of a list, only the first record counts.
    const given = [typeof body === 'string' ? JSON.parse(body) : body].flat()[0] as Sent;
    const answer = () => this.answers[name]({ ...Object.fromEntries(new URLSearchParams(query)), ...given }, path);
    const loss = this.losses.get(name);
    if (!loss) return answer() ?? null;
    // The server has acted but its answer is dropped, so a repeated call meets what the first one
    // left, such as a company that already exists.
    if (loss.acts) answer();
    this.losses.delete(name);
    return operation === 'ajaxPostMethod' ? LOST : null;
  }

  private own = () => [...this.companies].filter(([, { dealer }]) => dealer === OWN);
  private at = (holder: string) => [...this.devices].flatMap(([imei, at]) => (at === holder ? imei : []));
  private isFitted = (imei?: string) => [...this.vehicles.values()].some(vehicle => vehicle.imei === imei);
  /**
   * Adds a login only for a known company, with a password, under a name that is not taken.
   */
  private login(company = '', user = '', password = '') {
    if (!this.companies.has(company) || !password || this.logins.has(user)) return false;
    this.logins.set(user, password);
    return true;
  }
  /**
   * A device can be fitted only if it has been assigned to this very company and is in no other
   * vehicle, so `assignimei` has to come first.
   */
  private fit({ companyID: company = '', vin = '', imeiNo: imei = '', plateNo: plate = '' }: Sent) {
    if (this.devices.get(imei) !== company || this.isFitted(imei) || this.vehicles.has(vin)) return 'failed';
    this.vehicles.set(vin, { company, imei, plate });
    return 'persisted';
  }

  private readonly answers: Record<string, (sent: Sent, path: string) => unknown> = {
    emailvalidation: () => '{"status":true}',
    contact: () => ({ message: 'Not Available' }),
    getcompanylist: () => this.own().map(([companyId, { name: companyName }]) => ({ companyId, companyName })),
    getdealercompanylist: () => this.own().map(([id]) => id),
    getdealerimeilist: () => this.at('shelf'),
    getdealerlist: () => [...this.dealers].map(([, name]) => ({ name, suffix: '' })),
    fleetmanager: () => [],

    company: ({ companyID: id = '', companyName: name = '' }) => {
      if (this.companies.has(id)) return { 'Error Message': 'Company already exist.' };
      this.companies.set(id, { name, dealer: OWN });
      return { Message: 'Company added successfully.' };
    },
    newFleetCreation: sent => ({ result: this.login(sent['companyId'], sent['userName'], sent['password']) }),
    // Unlike `newFleetCreation`, this succeeds for a login that exists, whose password stays as it
    // was.
    companyCreation: ({ companyId, userId = '', password }) => {
      const isThere = this.logins.has(userId) || this.login(companyId, userId, password);
      return { result: isThere ? 'updated successfully' : 'failed' };
    },
    dealer: ({ companyId: id = '', delaarId: name = '' }) => {
      if (this.dealers.has(id)) return { Message: 'Dealer already exist.' };
      this.dealers.set(id, name);
      return { Message: 'Dealer Added Successfully.' };
    },

    info: ({ companyId = '', imeiNo = '', simcardNo = '' }) => {
      // An unknown device counts as free, like one on the shelf; only a device at a company is
      // taken.
      const isFree = (this.devices.get(imeiNo) ?? 'shelf') === 'shelf';
      const found = [
        this.companies.has(companyId) && 'Company Name Already Available',
        !isFree && 'ImeiNo Already Exist',
        (this.cards.get(simcardNo) ?? imeiNo) !== imeiNo && 'SimNo Already Exist',
        'Ok',
      ];
      // The complaints come before "Ok", which is there in any case. A device at a company gives
      // "ImeiNo Already Exist" and "Ok", so "Ok" alone means that nothing is wrong.
      return { message: found.filter(word => !!word) };
    },
    inventory: ({ imeiNo = '', simNo = '' }) => {
      if (this.devices.has(imeiNo)) return { imeiNo: 'exists' };
      this.devices.set(imeiNo, 'shelf');
      this.cards.set(simNo, imeiNo);
      return { result: 'persisted successfully' };
    },
    // False, not null, for a device that is not on the shelf.
    getInventorydevice: ({ imeiNo = '' }) => this.devices.get(imeiNo) === 'shelf' && { simCardNo: '89966123' },
    assignimei: ({ imei = '', companyId = '' }) => {
      if (this.devices.get(imei) !== 'shelf' || !this.companies.has(companyId)) return { devicestatus: 'error' };
      this.devices.set(imei, companyId);
      return { devicestatus: 'persisted' };
    },
    unused: (_, path) => {
      // The company comes as JSON within the path, which `call` has already decoded.
      const { companyID } = JSON.parse(path.slice(path.indexOf('{'))) as { companyID: string };
      return this.at(companyID).flatMap(imeiNo => (this.isFitted(imeiNo) ? [] : { imeiNo }));
    },
    getlistofvehiclesinfo: ({ companyId }) =>
      [...this.vehicles].flatMap(([vin, { company, imei }]) => (company === companyId ? { vin, imei } : [])),
    vin: () => 'notavailable',
    vehicle: sent => this.fit(sent),
    assets: sent => this.fit(sent),
    smsCommands: () => ({}),
  };

  /** Stands in for `AjaxService`. */
  readonly ajax = Object.fromEntries(
    OPERATIONS.map(name => [name, (url: string, body?: unknown) => defer(() => of(this.call(name, url, body)))]),
  );
}
