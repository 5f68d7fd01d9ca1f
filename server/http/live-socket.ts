import type { Server } from 'node:http';
import { WebSocketServer, type WebSocket } from 'ws';
import type {
  LiveSocketAlert,
  LiveSocketReply,
  LiveSocketRequest,
  LiveVehicleRecord,
} from '../../src/app/interfaces/live';
import { cookieOf } from './request';
import { POLLING_SECONDS } from '../routes/login-reply';
import type { Service } from '../service';
import type { Steering } from './steering';
import { alerts, type Asset, SCHOOL_ID, type AlertWatch } from '../world';

const ENDPOINT = '/Admin/livetrackingendpoint';

/**
 * The live data for one open socket: the changes of the whole fleet and, if the app asks for it, one vehicle more
 * often.
 */
class Feed {
  private company = '';
  private user = '';
  /** The last report of each vehicle that was sent, by the vehicle's id. */
  private sent = new Map<string, string>();
  /** Until when the app knows of alerts: the next frame with changes brings the later ones. */
  private heardAt: Date;
  private fleetTimer?: NodeJS.Timeout;
  private followed = '';
  private followTimer?: NodeJS.Timeout;

  constructor(
    private readonly socket: WebSocket,
    private readonly service: Service,
    private readonly steering: Steering,
    /** The parent's cookie, if the browser has sent one. */
    private readonly cookie?: string,
  ) {
    this.heardAt = service.now();
    socket.on('message', data => this.hear(String(data)));
    socket.on('error', () => socket.terminate());
    socket.on('close', () => {
      clearInterval(this.fleetTimer);
      clearInterval(this.followTimer);
    });
  }

  private hear(frame: string): void {
    const request = readRequest(frame);
    if (!request) return;
    this.steering.see({ method: 'SOCKET', path: ENDPOINT, query: {}, body: request });
    const { companyID, emailId, mode, dashboardVin } = request;
    this.company = companyID;
    this.user = emailId;
    if (!this.isWelcome()) return;
    if (mode === 'dashboardData' && !this.isParent()) this.openFleet(seconds(request.pollingDuration));
    if (mode === 'liveTrackConnect') this.follow(dashboardVin, seconds(request.delay));
    if (mode === 'liveTrackDisConnect' && dashboardVin === this.followed) clearInterval(this.followTimer);
  }

  /** Whether the user is still signed in. The socket's messages have no token. After a logout, no more data is sent. */
  private isWelcome(): boolean {
    const welcome = this.isParent() || this.service.sessions.holds(this.company, this.user);
    if (!welcome) this.socket.close(1008, 'Unauthorized');
    return welcome;
  }

  /** Whether the user is a parent, who is identified by the phone number. */
  private isParent(): boolean {
    const session = this.service.sessions.find(this.cookie);
    return !!session?.parent && session.user === this.user && session.user === this.company;
  }

  /** The vehicle with this id, if the user may see it. Parents see the buses of their children. */
  private find(vin: string): Asset | undefined {
    const { fleet, parents } = this.service;
    if (!this.isParent()) return fleet.find(this.company, vin);
    return parents.buses(this.user).has(vin) ? fleet.find(SCHOOL_ID, vin) : undefined;
  }

  private openFleet(period: number): void {
    clearInterval(this.fleetTimer);
    this.sendFleet();
    this.fleetTimer = setInterval(() => this.tick(), period * 1000);
  }

  private sendFleet(): void {
    const { liveDatas, statusCount } = this.service.fleet.snapshot(this.company);
    this.sent = new Map(Object.values(liveDatas).map(record => [record.vin, reportOf(record)]));
    this.send({ liveDatas, statusCount, alerts: null });
  }

  /** Sends all vehicles that have changed since the last frame, with their new alerts. */
  tick(): void {
    if (!this.fleetTimer || !this.isWelcome()) return;
    const { fleet, now, watches } = this.service;
    const vehicles = fleet.choose(this.company);
    // if a vehicle was added or removed, send the whole fleet: only that tells the app which vehicles are gone
    if (vehicles.length !== this.sent.size || vehicles.some(({ vin }) => !this.sent.has(vin))) return this.sendFleet();
    const changed: Record<string, LiveVehicleRecord> = {};
    const raised: LiveSocketAlert[] = [];
    for (const asset of vehicles) {
      // looks for new alerts even without a new report: a long stop becomes an alert while the vehicle is silent
      raised.push(...newAlerts(asset, this.heardAt, now(), watches(asset)));
      const record = fleet.record(asset);
      const report = reportOf(record);
      if (this.sent.get(asset.vin) === report) continue;
      this.sent.set(asset.vin, report);
      changed[asset.vin] = record;
    }
    this.heardAt = now();
    if (raised.length || Object.keys(changed).length) {
      this.send({ liveDatas: changed, statusCount: null, alerts: raised });
    }
  }

  private follow(vin: string, period: number): void {
    clearInterval(this.followTimer);
    this.followed = vin;
    if (!this.find(vin)) return;
    const report = () => {
      const asset = this.isWelcome() && this.find(vin);
      if (!asset) return;
      this.send({ liveDatas: { [vin]: this.service.fleet.record(asset) }, statusCount: null, alerts: null });
    };
    if (!this.sent.has(vin)) report(); // the app does not have this vehicle yet
    this.followTimer = setInterval(report, period * 1000);
  }

  send(frame: LiveSocketReply): void {
    this.socket.send(JSON.stringify(frame));
  }
}

/** The values that decide whether a record is new: the report itself, and what users have changed since. */
const TOLD = [
  ...(['timeStamp', 'status', 'lockstatus', 'watchmode', 'preventiveMaintenance'] as const),
  ...(['plateNo', 'icon', 'group', 'operatorName', 'imeiNo', 'model', 'odometer', 'warrantyExpiry'] as const),
];
const reportOf = (record: LiveVehicleRecord) => [...TOLD.map(name => record[name]), record.empDetails?.workZone].join();

const seconds = (value: unknown) => Math.min(Math.max(Number(value) || POLLING_SECONDS, 1), 600);

function readRequest(frame: string): LiveSocketRequest | undefined {
  try {
    const request = JSON.parse(frame) as LiveSocketRequest | null;
    const texts = [request?.companyID, request?.emailId, request?.mode];
    return request && texts.every(text => typeof text === 'string') ? request : undefined;
  } catch {
    return undefined;
  }
}

/** The new alerts. Their time is Riyadh's, but marked as UTC: the app shows it without converting, as in its lists. */
const newAlerts = (asset: Asset, since: Date, now: Date, watches?: readonly AlertWatch[]) =>
  alerts(asset, new Date(+since + 1000), now, watches).map(
    ({ alertTypes, additionalInfo, description, timeStamp }) => ({
      vin: asset.vin,
      alerttype: alertTypes,
      additionalInfo,
      description,
      eventTimeStamp: `${timeStamp.replace(' ', 'T')}Z`,
    }),
  );

/** Answers the live socket. It uses the same port as all other requests. */
export class Live {
  private readonly sockets = new WebSocketServer({ noServer: true, perMessageDeflate: { threshold: 4096 } });
  private readonly feeds = new Set<Feed>();

  constructor(server: Server, service: Service, steering: Steering) {
    service.fleet.changed = () => this.refresh();
    server.on('upgrade', (request, socket, head) => {
      // refuses sockets that another web site has opened in the user's browser; a proxy in front may add the encryption
      const { host, origin } = request.headers;
      if (request.url?.split('?')[0] !== ENDPOINT || (origin && origin.replace(/^https?:/, '') !== `//${host}`)) {
        socket.destroy();
        return;
      }
      this.sockets.handleUpgrade(request, socket, head, client => {
        const feed = new Feed(client, service, steering, cookieOf(request.headers));
        this.feeds.add(feed);
        client.on('close', () => this.feeds.delete(feed));
      });
    });
  }

  /** Sends a frame that a test has made to all open sockets. */
  push(frame: LiveSocketReply): void {
    for (const feed of this.feeds) feed.send(frame);
  }

  /** Sends all changes at once, without waiting for the next frame. */
  refresh(): void {
    for (const feed of this.feeds) feed.tick();
  }

  /** Cuts all open sockets. */
  drop(): void {
    for (const client of this.sockets.clients) client.terminate();
  }
}
