import type { Server } from 'node:http';
import { WebSocketServer, type WebSocket } from 'ws';
import type {
  LiveSocketAlert,
  LiveSocketReply,
  LiveSocketRequest,
  LiveVehicleRecord,
} from '../../src/app/interfaces/live';
import { cookieOf } from './access';
import { POLLING_SECONDS } from '../routes/login-reply';
import type { Service } from '../service';
import type { Steering } from './steering';
import { alerts, type Asset, SCHOOL, type Watch } from '../world';

const ENDPOINT = '/Admin/livetrackingendpoint';

/** One screen's live feed: the fleet as it changes and, on request, one vehicle more often. */
class Feed {
  private company = '';
  private user = '';
  /** Which report each vehicle's last record was. */
  private sent = new Map<string, string>();
  private heardAt = new Date(0);
  private fleetTimer?: NodeJS.Timeout;
  private followed = '';
  private followTimer?: NodeJS.Timeout;

  constructor(
    private readonly socket: WebSocket,
    private readonly service: Service,
    private readonly steering: Steering,
    /** What the browser keeps for a parent. */
    private readonly cookie?: string,
  ) {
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

  /** No token comes with a request: it counts while its user is signed in, and then the feed ends. */
  private isWelcome(): boolean {
    const welcome = this.isParent() || this.service.sessions.holds(this.company, this.user);
    if (!welcome) this.socket.close(1008, 'Unauthorized');
    return welcome;
  }

  /** Parents go by their number alone. */
  private isParent(): boolean {
    const session = this.service.sessions.find(this.cookie);
    return !!session?.parent && session.user === this.user && session.user === this.company;
  }

  /** One that this user may see: a parent those that the children ride. */
  private find(vin: string): Asset | undefined {
    const { fleet, parents } = this.service;
    if (!this.isParent()) return fleet.find(this.company, vin);
    return parents.buses(this.user).has(vin) ? fleet.find(SCHOOL, vin) : undefined;
  }

  private openFleet(period: number): void {
    clearInterval(this.fleetTimer);
    this.sendFleet();
    this.fleetTimer = setInterval(() => this.tick(), period * 1000);
  }

  private sendFleet(): void {
    const { liveDatas, statusCount } = this.service.fleet.snapshot(this.company);
    this.sent = new Map(Object.values(liveDatas).map(record => [record.vin, reportOf(record)]));
    this.heardAt = this.service.now();
    this.send({ liveDatas, statusCount, alerts: null });
  }

  /** Sends the vehicles that have changed since the last frame, and what they raised an alert for. */
  tick(): void {
    if (!this.fleetTimer || !this.isWelcome()) return;
    const { fleet, now, rules } = this.service;
    const vehicles = fleet.choose(this.company);
    // only a whole fleet tells that a vehicle is gone
    if (vehicles.length !== this.sent.size || vehicles.some(({ vin }) => !this.sent.has(vin))) return this.sendFleet();
    const changed: Record<string, LiveVehicleRecord> = {};
    const raised: LiveSocketAlert[] = [];
    for (const asset of vehicles) {
      raised.push(...newAlerts(asset, this.heardAt, now(), rules.watches(asset))); // also between two reports: a long stop is one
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
    if (!this.sent.has(vin)) report(); // this screen doesn't know it yet
    this.followTimer = setInterval(report, period * 1000);
  }

  send(frame: LiveSocketReply): void {
    this.socket.send(JSON.stringify(frame));
  }
}

/** What tells one report from the next, and from what users have changed since. */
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

/** Screens write the event's time as UTC, beside lists in wall-clock time: so the wall clock goes out as UTC. */
const newAlerts = (asset: Asset, since: Date, now: Date, watches?: readonly Watch[]) =>
  alerts(asset, new Date(+since + 1000), now, watches).map(
    ({ alertTypes, additionalInfo, description, timeStamp }) => ({
      vin: asset.vin,
      alerttype: alertTypes,
      additionalInfo,
      description,
      eventTimeStamp: `${timeStamp.replace(' ', 'T')}Z`,
    }),
  );

/** The live socket, on the same port as everything else. */
export class Live {
  private readonly sockets = new WebSocketServer({ noServer: true, perMessageDeflate: { threshold: 4096 } });
  private readonly feeds = new Set<Feed>();

  constructor(server: Server, service: Service, steering: Steering) {
    service.fleet.changed = () => this.refresh();
    server.on('upgrade', (request, socket, head) => {
      // a browser says which site asks: others have no business with this one's users
      const { host, origin } = request.headers;
      if (request.url?.split('?')[0] !== ENDPOINT || (origin && origin !== `http://${host}`)) {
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

  /** Sends a frame of a test's own making to every open socket. */
  push(frame: LiveSocketReply): void {
    for (const feed of this.feeds) feed.send(frame);
  }

  /** Tells at once what has changed. */
  refresh(): void {
    for (const feed of this.feeds) feed.tick();
  }

  /** Cuts every open socket. */
  drop(): void {
    for (const client of this.sockets.clients) client.terminate();
  }
}
