import { computed, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { Subject, type Subscription } from 'rxjs';
import { app, serverUrl, storageVariable } from '../../environments/environment';
import { engineStatus, Fleet, isQuiet, receive } from '../domain/fleet';
import type {
  FleetSnapshot,
  FleetSnapshotRequest,
  LiveSocketReply,
  LiveSocketRequest,
  LiveVehicleRecord,
  StatusCount,
  Vehicles,
} from '../interfaces/live';
import type { websocket } from '../interfaces/websocket';
import { AjaxService } from './ajax.service';
import type { Load } from './load';
import { Notifications } from './shell/notifications';
import { Session } from './session';
import { WebsocketService } from './server/websocket.service';

export type Followed = Pick<LiveVehicleRecord, 'vin' | 'make' | 'model' | 'imeiNo'>;

/** After so long without a sign of life the feed is opened anew: a connection that looks alive may be long dead. */
const SILENCE_MS = 60_000;
const RECHECK_MS = 30_000;
const NO_TRANSMISSION = 'No Transmission';

/** The live fleet, from login to logout: the socket's one consumer. Its records are read by all and written by none. */
@Injectable({ providedIn: 'root' })
export class FleetStore implements websocket {
  private readonly ajax = inject(AjaxService);
  private readonly notifications = inject(Notifications);
  private readonly session = inject(Session);
  private readonly socket = inject(WebsocketService);

  private readonly fleet = signal<Fleet | null>(null);
  private readonly failed = signal(false);
  private readonly heard = signal<Date | null>(null);
  private readonly passing = new Subject<LiveSocketReply>();
  /** The session's request for live data; none without a session. */
  private readonly request = computed(() => (this.session.active() ? this.session.fleetRequest() : null));
  private attended: LiveSocketRequest | null = null;
  private followed?: Followed;
  private snapshot?: Subscription;
  private watch?: ReturnType<typeof setTimeout>;
  private recheck?: ReturnType<typeof setInterval>;

  readonly list = computed<readonly LiveVehicleRecord[]>(() => this.fleet()?.list ?? []);
  /** By vehicle id. Who needs a few only asks `vehicle` for them: this table is made anew for each frame. */
  readonly vehicles = computed<Vehicles>(() => this.fleet()?.liveDatas ?? {});
  /** Until live data comes, what the login counted. */
  readonly counts = computed<StatusCount>(() => this.fleet()?.statusCount ?? this.session.counts());
  readonly state = computed<'loading' | 'ready' | 'failed'>(() =>
    this.fleet() ? 'ready' : this.failed() ? 'failed' : 'loading',
  );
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
    document.addEventListener('pause', () => this.sleep());
    for (const event of ['resume', 'visibilitychange']) document.addEventListener(event, () => this.wake());
    addEventListener('online', () => this.wake());
  }

  /** The chosen vehicle as it is now; as it was stored while the fleet is not there, or has it no longer. */
  readonly chosen = computed(() => {
    const chosen = this.session.vehicle();
    return chosen && (this.vehicle(chosen.vin) ?? chosen);
  });

  vehicle(vin: string): LiveVehicleRecord | undefined {
    return this.fleet()?.vehicle(vin);
  }

  /** Asks for the whole fleet again. */
  refresh(): void {
    untracked(() => {
      this.failed.set(false);
      this.snapshot?.unsubscribe();
      this.snapshot = this.ajax
        .ajaxPostWithBody<Partial<FleetSnapshot>>(serverUrl.web + '/Dashboarddata/dashboard', this.wholeFleet())
        .subscribe(reply => this.take(reply || {}));
    });
  }

  /** Shows what the user has just changed about a vehicle, ahead of the frame that will tell it. */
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
      if (this.attended) this.socket.reSendRequest(this.attended);
    };
  }

  wsResponse(reply: LiveSocketReply) {
    this.watchOver();
    const { liveDatas, statusCount } = reply;
    receive(liveDatas);
    if (liveDatas && statusCount) this.hold(Fleet.of({ liveDatas, statusCount }));
    else this.hold(this.fleet()?.merge(liveDatas));
    this.heard.set(new Date());
    this.passing.next(reply);
  }

  wsOnError() {
    this.watchOver();
  }

  private take({ liveDatas, statusCount }: Partial<FleetSnapshot>) {
    if (!liveDatas) return this.failed.set(this.isSilent());
    receive(liveDatas);
    if (app.entryPoint === 'DRAVO') for (const record of Object.values(liveDatas)) record.status = engineStatus(record);
    this.hold(Fleet.of({ liveDatas, statusCount }));
    this.heard.set(new Date());
  }

  private hold(fleet: Fleet | undefined) {
    if (!fleet) return;
    this.failed.set(false);
    this.fleet.set(fleet);
    storageVariable.upDatedJsonData = storageVariable.dashboardData = fleet;
  }

  /** Serves the session that is open now: each login has a request of its own. */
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
    if (!request) return;
    this.open();
    // This company's server leaves it to the client to notice who has gone quiet.
    if (request.companyID.toUpperCase() === 'ZOV') this.recheck = setInterval(() => this.findQuiet(), RECHECK_MS);
  }

  private open() {
    this.refresh();
    this.connect();
  }

  private connect() {
    if (!this.attended) return;
    this.socket.connectSocket(this.attended, 'livetrack');
    if (this.followed) this.ask('liveTrackConnect', this.followed);
    this.watchOver();
  }

  private watchOver() {
    clearTimeout(this.watch);
    this.watch = setTimeout(() => {
      const unanswered = this.snapshot?.closed === false;
      this.open();
      if (unanswered) this.failed.set(true);
    }, SILENCE_MS);
  }

  /** A phone sends the app to the background. */
  private sleep() {
    clearTimeout(this.watch);
    if (this.followed) this.ask('liveTrackDisConnect', this.followed);
    this.socket.disConnectSocket();
  }

  /** The app is seen again, or the network is back. */
  private wake() {
    if (!this.attended || document.visibilityState === 'hidden') return;
    if (this.isSilent() || !this.socket.isAlive('livetrack')) this.open();
  }

  private isSilent() {
    return Date.now() - Number(this.heard()) > SILENCE_MS;
  }

  private findQuiet() {
    const now = new Date();
    const quiet = this.list().filter(record => record.status !== NO_TRANSMISSION && isQuiet(record, now));
    quiet.forEach(record => this.notifications.desktopNotification({ ...record, alertTypes: NO_TRANSMISSION }));
    const changed = quiet.map(record => [record.vin, { ...record, status: NO_TRANSMISSION }]);
    this.hold(this.fleet()?.merge(Object.fromEntries(changed)));
  }

  private wholeFleet(): FleetSnapshotRequest {
    const company = this.session.company();
    return {
      companyID: company,
      branchID: company,
      emailId: this.session.user(),
      Check: 'false',
      entryPoint: app.entryPoint,
      dashboardMode: 'mobile',
    };
  }

  private ask(mode: 'liveTrackConnect' | 'liveTrackDisConnect', { vin, make, model, imeiNo }: Followed) {
    const request = untracked((): LiveSocketRequest => {
      const { liveTrackingDelay, liveTrackingDisconnect = liveTrackingDelay } = this.session.settings();
      const delay = mode === 'liveTrackConnect' ? liveTrackingDelay : liveTrackingDisconnect;
      const company = this.session.company();
      const held = this.vehicle(vin);
      return {
        companyID: company,
        branchID: company,
        emailId: this.session.user(),
        Check: false,
        entryPoint: app.entryPoint,
        mode,
        dashboardVin: vin,
        defaultInterval: delay,
        make: make ?? held?.make ?? '',
        model: model ?? held?.model ?? '',
        delay,
        ImeiNo: imeiNo ?? held?.imeiNo ?? '',
      };
    });
    this.socket.reSendRequest(request);
  }
}
