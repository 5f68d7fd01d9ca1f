import { computed, inject, Injectable, InjectionToken, signal, type Signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import {
  app,
  companyReportData,
  languageInitializer,
  serverUrl,
  storageVariable,
} from '../../environments/environment';
import { parsed } from '../domain/reply';
import type { LiveVehicleRecord, StatusCount } from '../interfaces/live';
import type { InputSetup, LoginDetails, LoginReply, LoginSettings, LogoutNotice } from '../interfaces/login';
import { AppPlatform } from './platform/platform';
import { keepSignedIn } from './platform/tabs';
import { Rest } from './server/rest';
import { fleetRequest } from './sessions/fleet-request';
import type { SessionKind } from './sessions/kinds';
import { keepLogin, LOGIN_COPIES, SETTINGS_OF_A_LOGIN } from './sessions/login-copies';
import { type Credentials, TypedPassword } from './sessions/password';
import { Remembered } from './sessions/remembered';
import { forgetStored, stored } from './stored';
import { Unsaved } from './unsaved';
import { within } from './within';

/** The browser's page. A unit test puts another in its place. */
export const PAGE = new InjectionToken<Pick<Location, 'href' | 'origin' | 'hash' | 'reload'>>('page', {
  providedIn: 'root',
  factory: () => location,
});

/** How a session is ended. */
interface WayOut {
  /** The server already knows that the session has ended. */
  noticeSent?: boolean;
  /** Sends nothing to the server: it has ended the session itself, or need not know. */
  silent?: boolean;
  /** Header and message for the login page, as text keys. */
  says?: readonly [header: string, message: string] | null;
}

/** The entries of a login. Parents have no password. */
type Opening = Pick<Credentials, 'company' | 'user'> & Partial<Credentials>;

const LONGEST_GOODBYE_MS = 3000;
/** The time for requests that still need the token, before the logout ends it. */
const LONGEST_FAREWELLS_MS = 2000;

/** Who is signed in on this browser tab, and what the login granted. Storage only keeps a copy. */
@Injectable({ providedIn: 'root' })
export class Session {
  private readonly rest = inject(Rest);
  private readonly typed = inject(TypedPassword);
  private readonly logins = inject(Remembered);
  private readonly platform = inject(AppPlatform);
  private readonly page = inject(PAGE);
  private readonly unsaved = inject(Unsaved);

  private readonly round = signal(0);
  private readonly whose = signal<SessionKind>('fleet');
  private readonly linkCompany = signal('');
  private readonly linkVehicle = signal<LiveVehicleRecord | null>(null);
  private readonly farewells: (() => Promise<unknown>)[] = [];
  private ending?: Promise<void>;

  /** What kind of user is signed in; 'fleet' if nobody is. */
  readonly kind = this.whose.asReadonly();
  /** Somebody has signed in since the page was loaded. Parents get no token. */
  readonly active = computed(() => !!storageVariable.authentication || this.kind() === 'parent');
  /** Changes with every login and logout. Compare it to drop an answer that comes after its session has ended. */
  readonly number = this.round.asReadonly();
  /** This tab was opened by a share link: it has a token, but nobody's login. */
  readonly shared = computed(() => stored('seprateLogin')() === 'true');

  readonly company = this.own(stored('corpId'), this.linkCompany);
  readonly user = this.own(stored('userName'), () => '');
  /** The user's role in the company, such as "CompanyAdmin". */
  readonly role = this.own(stored('companyRole'), () => '');
  private readonly reply = this.own(stored('loginData'), () => null);
  /** What the login told about user and company, without the token. */
  readonly details = computed<Partial<LoginDetails>>(() => this.reply()?.[1] ?? {});
  readonly settings = this.granted<LoginSettings>('appSettings', {});
  /** Menu titles and feature keys. */
  readonly menu = this.granted<string[]>('mainMenu', []);
  /** Asset type to card actions; null where the server has sent none. */
  readonly cardMenu = computed(() => parsed<Record<string, string[]> | null>(this.details().cardmenu, null));
  /** Vehicle id to its sensors. */
  readonly inputs = this.own<Record<string, InputSetup[]>>(stored('staticIOData'), () => ({}));
  /** Vehicles by status as the login counted them. */
  readonly counts = computed<StatusCount>(() => {
    const { staticIODatas: _, ...counts } = this.reply()?.[0] ?? {};
    return counts as StatusCount;
  });
  private readonly keptRequest = stored('dashboardWebSocketData');
  /** Asks the live socket for the fleet, if this is a fleet's user. Where the copy is lost or damaged, it is made anew. */
  readonly fleetRequest = computed(() => {
    if (!this.user() || this.kind() !== 'fleet') return null;
    const kept = this.keptRequest();
    return kept?.companyID === this.company() ? kept : this.requestFleet();
  });
  /** This phone keeps its user signed in. */
  readonly remembered = computed(() => stored('login')() === 'true' && !!this.user() && !stored('left')());
  /** The chosen vehicle, as it was when it was chosen. */
  readonly vehicle = this.own(stored('selectedVin'), this.linkVehicle);

  choose(vehicle: LiveVehicleRecord | null) {
    const chosen = this.shared() ? this.linkVehicle : stored('selectedVin');
    chosen.set(vehicle);
  }

  /** Begins a session of any kind, after removing all data of the one before. */
  open(kind: SessionKind, { company, user, password }: Opening, token = '') {
    this.empty({ theirs: true });
    stored('dealerCustomer').set(null); // the customer for whom a dealer had opened the login page
    this.whose.set(kind);
    stored('corpId').set(company);
    stored('userName').set(user);
    // only a fleet's user is signed in again when a phone's app is started anew
    if (password) this.typed.keep({ company, user, password }, { restart: kind === 'fleet' && this.platform.phone });
    storageVariable.authentication = token;
    keepSignedIn();
  }

  /** Sets up all that a successful fleet login grants. */
  begin(login: Credentials, reply: LoginReply) {
    const [, { token, entryPoint }] = reply;
    this.open('fleet', login, token);
    keepLogin(reply, SETTINGS_OF_A_LOGIN);
    this.takeInputs(reply);
    stored('login').set(String(this.platform.phone));
    app.entryPoint = entryPoint;
    this.keptRequest.set(this.requestFleet());
  }

  /** What the user typed at the login; null where this device no longer knows it. */
  password = () => this.typed.of(this.company(), this.user());
  /** From now on the user signs in with this one. */
  keepPassword(password: string) {
    const login = { company: this.company(), user: this.user(), password };
    this.typed.keep(login, { restart: this.platform.phone });
    void this.logins.renew(login);
  }

  /** A restarted phone has no copy of a large fleet's sensors: each new token brings them along. */
  takeInputs([{ staticIODatas }]: LoginReply) {
    stored('staticIOData').set((staticIODatas ?? {}) as Record<string, InputSetup[]>);
  }

  /** Takes newer settings for the same login. */
  update(reply: LoginReply) {
    keepLogin(reply, LOGIN_COPIES);
    if (app.entryPoint === 'unknown') app.entryPoint = reply[1].entryPoint;
  }

  /** Looks at what a share link shows, and leaves this device's own login alone. */
  visit(token: string, company: string) {
    this.round.update(n => n + 1);
    this.linkCompany.set(company);
    storageVariable.authentication = token;
  }

  /** What has to happen before a session ends, while its token still counts: the logout waits for it. */
  onEnd(farewell: () => Promise<unknown>) {
    this.farewells.push(farewell);
  }

  /** The one way out. The page loads anew, in the same language, so that nothing can be left over. */
  end(way: WayOut = {}): Promise<void> {
    return (this.ending ??= this.leave(way));
  }

  /** Whether the user is signed in, or the phone can sign them in again, and they are not signing out. */
  isOpen() {
    return !this.ending && (this.active() || this.remembered());
  }
  isEnding = () => !!this.ending;

  private async leave({ noticeSent = false, silent = false, says = null }: WayOut) {
    stored('login').set(''); // a phone's app may be closed during the goodbye: it must not sign in again
    if (!silent) await within(LONGEST_GOODBYE_MS, this.sayGoodbye(noticeSent));
    this.rest.end();
    await this.forget();
    stored('language').set(languageInitializer.selectedLang);
    stored('farewell').set(says);
    stored('left').set('true');
    this.unsaved.giveUp();
    this.page.reload();
  }

  /** The notice ends the token, so all that needs one goes before. */
  private async sayGoodbye(noticeSent: boolean) {
    const farewells = this.farewells.map(async farewell => farewell());
    await within(LONGEST_FAREWELLS_MS, Promise.allSettled(farewells));
    if (!noticeSent) await this.sendNotice();
  }

  /** Tells the server that the user leaves. */
  async sendNotice() {
    const company = this.company() || null;
    const notice: LogoutNotice = {
      userId: this.user() || null,
      branchId: company,
      companyId: company,
      role: this.role() || null,
      macIp: '',
    };
    const url = serverUrl.web + '/login/logOut';
    await firstValueFrom(this.rest.send('POST', url, 'httpOptionsWithString', notice, 'notice'));
  }

  /** Empties everything that belongs to a customer. */
  async forget() {
    await this.typed.forget({ kept: this.empty() });
  }

  private empty(whose?: { theirs: boolean }) {
    this.round.update(n => n + 1);
    this.whose.set('fleet');
    storageVariable.authentication = '';
    storageVariable.upDatedJsonData = storageVariable.dashboardData = undefined;
    storageVariable.groupAndVin = storageVariable.comboReports = undefined;
    companyReportData.reportData = companyReportData.report = companyReportData.recurrenceData = undefined;
    return forgetStored(whose);
  }

  /** A stored value; in a tab that a share link opened, `visitors`: what is stored belongs to another login. */
  private own<T>(kept: Signal<T>, visitors: () => T) {
    return computed(() => (this.shared() ? visitors() : kept()));
  }

  private granted<T>(key: keyof typeof LOGIN_COPIES, none: T) {
    const text = this.own(stored(key), () => '');
    return computed(() => parsed(text(), none));
  }

  private requestFleet() {
    return fleetRequest(this.company(), this.user(), this.details().entryPoint ?? app.entryPoint, this.settings());
  }
}
