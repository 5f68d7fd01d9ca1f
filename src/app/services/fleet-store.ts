import { computed, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { Subject, type Subscription } from 'rxjs';
import { app, serverUrl, storageVariable } from '../../environments/environment';
import { address } from '../domain/address';
import { Fleet } from '../domain/fleet';
import { type Followed, followRequest } from '../domain/follow-request';
import { receiving } from '../domain/receive';
import { isRecord, rowsOf } from '../domain/reply';
import { splitNameArabic } from '../domain/text';
import type {
  FleetSnapshot,
  FleetSnapshotRequest,
  LiveSocketReply,
  LiveSocketRequest,
  LiveVehicleRecord,
  StatusCount,
  VehiclesByVin,
} from '../interfaces/live';
import type { websocket } from '../interfaces/websocket';
import { AjaxService } from './ajax.service';
import { answerOf } from './answer-of';
import type { Load } from './load';
import { Pauses } from './pauses';
import { onAppRest } from './platform/app-rest';
import { Notifications } from './shell/notifications';
import { Session } from './session';
import { WebsocketService } from './server/websocket.service';
import { hiddenTask } from './tasks';
import { Silences } from './vehicle/silences';

/** After so long without a message the socket is opened anew: a connection can be dead without an error. */
const SILENCE_MS = 60_000;
const RECHECK_MS = 30_000;
/** After so long without a message, screens ask again for what it would have told. A parked fleet sends one a minute. */
const PAUSE_MS = 180_000;
/** How old the whole fleet may be when something opens that shows or offers all vehicles. */
const WHOLE_MS = 60_000;
/** How often a parent gets the bus's position, in seconds. Fleet users get this setting with their login. */
const PARENTS_DELAY = { liveTrackingDelay: 10 };
/** The id of a company whose silent devices the server doesn't notice: the app itself has to. */
const UNWATCHED = 'ZOV';

/** The live fleet, from login to logout: the socket's one consumer. Its records are read by all and written by none. */
@Injectable({ providedIn: 'root' })
export class FleetStore implements websocket {
  private readonly ajax = inject(AjaxService);
  private readonly notifications = inject(Notifications);
  private readonly pauses = inject(Pauses);
  private readonly session = inject(Session);
  private readonly socket = inject(WebsocketService);

  private readonly fleet = signal<Fleet | null>(null);
  private readonly failed = signal(false);
  private readonly heard = signal<Date | null>(null);
  private readonly passing = new Subject<LiveSocketReply>();
  /** The session's request for live data; none without a session. */
  private readonly request = computed(() => (this.session.active() ? this.session.fleetRequest() : null));
  private attended: LiveSocketRequest | null = null;
  /** When the live connection was last asked for the whole fleet. */
  private askedAt = 0;
  private followed?: Followed;
  private snapshot?: Subscription;
  private watch?: ReturnType<typeof setTimeout>;
  private recheck?: ReturnType<typeof setInterval>;
  private silences?: Silences;

  readonly list = computed<readonly LiveVehicleRecord[]>(() => this.fleet()?.list ?? []);
  /** Until live data comes, what the login counted. */
  readonly counts = computed<StatusCount>(() => this.fleet()?.statusCount ?? this.session.counts());
  readonly state = computed<'loading' | 'ready' | 'failed'>(() => {
    if (this.fleet()) return 'ready';
    return this.failed() ? 'failed' : 'loading';
  });
  /** With the time when live data last came; failed while the server is silent. */
  readonly live = computed((): Load<true> => ({
    state: this.failed() ? 'failed' : 'ready',
    value: true,
    at: this.heard() ?? undefined,
  }));
  /** Every frame, its records as the store holds them. */
  readonly frames = this.passing.asObservable();

  constructor() {
    this.socket.setProductService(this);
    this.attend();
    effect(() => {
      this.request();
      untracked(() => this.attend());
    });
    onAppRest(
      () => this.sleep(),
      () => this.wake(),
    );
  }

  /** The chosen vehicle as it is now; as it was stored while the fleet is not there, or has it no longer. */
  readonly chosen = computed(() => {
    const chosen = this.session.vehicle();
    return chosen && (this.vehicle(chosen.vin) ?? chosen);
  });

  private readonly plates = computed(
    () => new Map(this.list().map(({ plateNo }) => [splitNameArabic(plateNo, 'ltr'), plateNo])),
  );
  /** The name in both languages of a vehicle that the server has named in English alone. */
  plateOf = (name: string) => untracked(this.plates).get(name) ?? name;

  vehicle(vin: string): LiveVehicleRecord | undefined {
    return this.fleet()?.vehicle(vin);
  }

  /** Asks for the whole fleet again. Until the answer comes, the old data stay, marked as such. */
  refresh(renewed = false): void {
    untracked(() => {
      if (this.isParents()) return this.open();
      if (!this.fleet()) this.failed.set(false);
      this.snapshot?.unsubscribe();
      const token = storageVariable.authentication;
      const asked = this.fleet();
      this.snapshot = this.ajax
        .ajaxPostWithBody<Partial<FleetSnapshot>>(this.dashboard, this.wholeFleet())
        .subscribe(reply => {
          if (reply || renewed || token === storageVariable.authentication) return void this.take(reply, asked);
          // the token was renewed during the call: ask again with the new one, and open a new socket
          this.refresh(true);
          this.connect();
        });
    });
  }

  /**
   * For what shows or offers all vehicles, when it opens: asks for the whole fleet again. Otherwise the live connection
   * only tells of vehicles that the app has, and not which ones colleagues have added or deleted.
   */
  catchUp(): void {
    if (Date.now() - this.askedAt >= WHOLE_MS) this.askForAll();
  }

  /**
   * The fleet as the server has it now; null if it doesn't answer. Of some changes the live connection learns late, such
   * as a device that was moved to another vehicle.
   */
  async renewed(): Promise<Fleet | null> {
    const asked = this.fleet();
    const call = this.ajax.ajaxPostWithBody<Partial<FleetSnapshot>>(this.dashboard, this.wholeFleet());
    return this.take(await answerOf(call), asked);
  }

  /** A vehicle as it is now: as it was given while the fleet is not there, null once it was deleted. */
  current<V extends { vin: string }>(vehicle: V): V | LiveVehicleRecord | null {
    return this.vehicle(vehicle.vin) ?? (this.fleet() ? null : vehicle);
  }

  /** Shows the user's change to a vehicle at once, before the server sends it. */
  amend(vin: string, change: Partial<LiveVehicleRecord>): void {
    const held = this.vehicle(vin);
    if (held) this.hold(this.fleet()?.merge({ [vin]: { ...held, ...change } }));
  }

  /** Has the server report one vehicle more often, until the answer is called or another vehicle is followed. */
  follow(vehicle: Followed): () => void {
    const own = { ...vehicle };
    if (this.followed) this.ask('liveTrackDisConnect', this.followed);
    this.followed = own;
    if (this.socket.isAlive('livetrack')) this.ask('liveTrackConnect', own);
    else this.connect();
    return () => {
      if (this.followed !== own) return;
      this.followed = undefined;
      this.ask('liveTrackDisConnect', own);
      if (this.attended) this.askForAll();
      else this.rest();
    };
  }

  wsResponse(reply: Partial<LiveSocketReply> | null) {
    this.watchOver();
    return this.receive(reply?.liveDatas, liveDatas => {
      const statusCount = isRecord(reply?.statusCount) ? reply.statusCount : null;
      const isWhole = statusCount || (this.isParents() && !this.fleet());
      if (liveDatas) this.hold(isWhole ? Fleet.of({ liveDatas, statusCount }) : this.fleet()?.merge(liveDatas));
      this.hear();
      this.passing.next({ liveDatas, statusCount, alerts: rowsOf(reply?.alerts) });
    });
  }

  wsOnError(refused = false) {
    this.watchOver();
    if (refused) this.askAnew(); // this call is refused as well, and the user is told
  }

  /** Takes the answer of a question that was asked when the fleet was `asked`, and returns it as the server gave it. */
  private async take(reply: Partial<FleetSnapshot> | '' | null | undefined, asked: Fleet | null) {
    const { liveDatas, statusCount } = reply || {};
    let answer: Fleet | null = null;
    await this.receive(liveDatas, records => {
      if (!records) return this.failed.set(this.isSilent());
      answer = Fleet.of({ liveDatas: records, statusCount: isRecord(statusCount) ? statusCount : null });
      this.hold(answer.upToDate(asked, untracked(this.fleet)));
      // a vehicle was added: until it is asked again, the live connection may tell only of the others
      if (asked && answer.list.some(({ vin }) => !asked.vehicle(vin))) this.askForAll();
      this.hear();
    });
    return answer;
  }

  /** Takes the records in, and hands them over together: at once, or those of a large fleet after some tasks. */
  private receive(liveDatas: unknown, use: (records: VehiclesByVin | null) => void): Promise<void> | void {
    const session = untracked(this.session.number);
    const held = untracked(this.fleet);
    const steps = receiving(liveDatas, { mode: app.entryPoint, now: new Date(), held: vin => held?.vehicle(vin) });
    const handOver = (records: VehiclesByVin | null) =>
      use(records && this.silences ? { ...records, ...this.silences.among(Object.values(records)) } : records);
    const goOn = async () => {
      for (;;) {
        await hiddenTask();
        const { done, value } = steps.next();
        if (session !== untracked(this.session.number)) return;
        if (done) return handOver(value);
      }
    };
    const { done, value } = steps.next();
    return done ? handOver(value) : goOn();
  }

  private hear() {
    const now = new Date();
    const last = untracked(this.heard);
    this.heard.set(now);
    if (last && +now - +last >= PAUSE_MS) this.pauses.end();
  }

  private hold(fleet: Fleet | undefined) {
    if (!fleet) return;
    this.failed.set(false);
    this.fleet.set(fleet);
    storageVariable.upDatedJsonData = storageVariable.dashboardData = fleet;
  }

  /** Begins to serve the session that is open now, and ends what served the one before. */
  private attend() {
    const request = this.request();
    if (request === this.attended) return;
    this.attended = request;
    clearTimeout(this.watch);
    clearInterval(this.recheck);
    this.snapshot?.unsubscribe();
    this.socket.disConnectSocket();
    this.fleet.set(null);
    this.heard.set(null);
    this.silences = undefined;
    if (!request) return;
    if (this.session.company().toUpperCase() === UNWATCHED) {
      const tell = (quiet: LiveVehicleRecord) =>
        this.notifications.desktopNotification({ ...quiet, alertTypes: 'No Transmission' });
      const silences = new Silences(tell);
      this.silences = silences;
      this.recheck = setInterval(() => this.hold(this.fleet()?.merge(silences.among(this.list()))), RECHECK_MS);
    }
    this.open();
  }

  private open() {
    this.askAnew();
    this.connect();
  }
  private askAnew() {
    if (this.attended) this.refresh();
    else this.askForParent();
  }
  /** If a parent's login has expired, the socket says nothing. This call is refused then, and the parent is told. */
  private askForParent() {
    this.ajax.ajaxGet(address`${serverUrl.web}/parentapp/dashboard?parentId=${this.session.user()}`).subscribe();
  }

  private connect() {
    if (!this.isAwaited()) return;
    const following = this.followed && this.following('liveTrackConnect', this.followed);
    this.askedAt = Date.now();
    this.socket.connectSocket((this.attended ?? following)!, 'livetrack');
    if (this.attended && following) this.socket.reSendRequest(following);
    this.watchOver();
  }

  /** Asks the open connection for the whole fleet again. */
  private askForAll() {
    if (!this.attended) return;
    this.askedAt = Date.now();
    this.socket.reSendRequest(this.attended);
  }

  /** Parents have no fleet, only the bus that they follow. */
  private isParents = () => this.session.kind() === 'parent';
  private isAwaited = () => !!this.attended || (this.isParents() && !!this.followed);

  /** Closes the socket: no screen needs live data. */
  private rest() {
    clearTimeout(this.watch);
    this.socket.disConnectSocket();
  }

  private watchOver() {
    clearTimeout(this.watch);
    this.watch = setTimeout(() => {
      const unanswered = this.snapshot?.closed === false || this.isParents();
      this.open();
      if (unanswered) this.failed.set(true);
    }, SILENCE_MS);
  }

  private sleep() {
    if (this.followed) this.ask('liveTrackDisConnect', this.followed);
    this.rest();
  }

  private wake() {
    if (!this.isAwaited() || document.visibilityState === 'hidden') return;
    if (this.isSilent() || !this.socket.isAlive('livetrack')) this.open();
  }

  private isSilent() {
    return Date.now() - Number(this.heard()) > SILENCE_MS;
  }

  private asker() {
    const company = this.session.company();
    return { companyID: company, branchID: company, emailId: this.session.user() };
  }

  private get dashboard() {
    return serverUrl.web + '/Dashboarddata/dashboard';
  }
  private wholeFleet(): FleetSnapshotRequest {
    return { ...this.asker(), Check: 'false', entryPoint: app.entryPoint, dashboardMode: 'mobile' };
  }

  private ask(mode: 'liveTrackConnect' | 'liveTrackDisConnect', followed: Followed) {
    this.socket.reSendRequest(this.following(mode, followed));
  }

  private following(mode: 'liveTrackConnect' | 'liveTrackDisConnect', followed: Followed) {
    return untracked(() => {
      const asker = { ...this.asker(), entryPoint: app.entryPoint };
      const vehicle = this.vehicle(followed.vin) ?? followed;
      return followRequest(mode, vehicle, asker, this.isParents() ? PARENTS_DELAY : this.session.settings());
    });
  }
}
