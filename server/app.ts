import type { AddressInfo } from 'node:net';
import { fileURLToPath } from 'node:url';
import fastifyCompress from '@fastify/compress';
import fastify, { type FastifyInstance } from 'fastify';
import type { LiveSocketReply } from '../src/app/interfaces/live';
import { Accounts, type Account } from './records/accounts';
import { serveClient, squeeze, type Edition } from './http/client';
import { Codes } from './records/codes';
import { Dealers } from './records/dealers';
import { Drivers } from './records/drivers';
import { Employees } from './records/employees';
import { Fleet } from './records/fleet';
import { checkAccess } from './http/access';
import { readAnyBody } from './http/request';
import { Live } from './http/live-socket';
import { Logos } from './records/logos';
import { alertRuleCalls, ruleCacheCalls } from './routes/alert-rules';
import { alertCalls } from './routes/alerts';
import { chartCalls } from './routes/charts';
import { commandCalls, switchCalls } from './routes/commands';
import { consolidatedReportCalls } from './routes/consolidated-report';
import { dealerCustomerCalls } from './routes/dealer-customers';
import { dealerListCalls } from './routes/dealer-lists';
import { dealerLoginCalls } from './routes/dealer-login';
import { dealerStockCalls } from './routes/dealer-stock';
import { dealerVehicleCalls } from './routes/dealer-vehicles';
import { deviceStateCalls, diagnosticCalls } from './routes/diagnostics';
import { driverCalls } from './routes/drivers';
import { employeeCalls } from './routes/employees';
import { fleetCalls } from './routes/fleet';
import { fleetFormCalls } from './routes/fleet-form';
import { helpDeskCalls } from './routes/helpdesk';
import { loginCalls } from './routes/login';
import { logoCalls } from './routes/logos';
import { nearbyCalls, placeSearch } from './routes/nearby';
import { newCustomerCalls } from './routes/new-customers';
import { preferenceCalls } from './routes/preferences';
import { parentCalls } from './routes/parents';
import { peopleReportCalls } from './routes/people-reports';
import { reportMailCalls } from './routes/report-mails';
import { reportCalls } from './routes/reports';
import { roadReportCalls } from './routes/road-reports';
import { schoolCalls } from './routes/school';
import { schoolTripCalls } from './routes/school-trips';
import { sensorReportCalls } from './routes/sensor-reports';
import { settingsCalls } from './routes/settings';
import { shareCalls } from './routes/share';
import { stockCalls } from './routes/stock';
import { trackCalls } from './routes/track';
import { tripCalls } from './routes/trips';
import { upkeepCalls } from './routes/upkeep';
import { userCalls } from './routes/users';
import { vehicleCalls } from './routes/vehicle';
import { vehicleRecordCalls } from './routes/vehicle-records';
import { zoneCacheCalls, zoneLinkCalls } from './routes/zone-links';
import { zoneCalls } from './routes/zones';
import { Parents } from './records/parents';
import { Rules } from './records/rules';
import { School } from './records/school';
import type { Service } from './service';
import { Sessions } from './records/sessions';
import { Stock } from './records/stock';
import { DeviceSettings } from './records/device-settings';
import { Upkeep } from './records/upkeep';
import { Steering, type Fault, type SeenRequest } from './http/steering';
import { VehicleRecords } from './records/vehicles';
import { Zones } from './records/zones';

interface ServerOptions {
  /** The time of the simulated fleet, at which it then stands still. Without it, the real time is used. */
  clock?: Date | string;
  /** A free port is chosen if it is missing. */
  port?: number;
  fleetSize?: number;
  edition?: Edition;
  /** The folder of the built client. */
  client?: string;
  /** Called with each SMS and mail: none is really sent. */
  log?: (line: string) => void;
}

export interface TrackingServer {
  url: string;
  /** The logins that the demo offers. */
  logins: Account[];
  /** The phone numbers with which parents sign in; the first one has two children. */
  parents: string[];
  /** The login of a company that the demo does not offer. */
  account(company: string): Account | undefined;
  /** All requests so far, the oldest first. Messages of the live socket are among them. */
  requests: SeenRequest[];
  /** The last code that was sent to a phone number, or to "user@company". */
  code(to: string): string | undefined;
  /** Sends a frame to all open live sockets. */
  push(frame: LiveSocketReply): void;
  /** Cuts all live sockets, like a lost connection. */
  drop(): void;
  /** Ends the sessions of this user, or of all users. */
  expire(user?: string): void;
  /** Makes the next requests of a path fail. */
  fail(path: string, fault: Fault, times?: number): void;
  /** Does the next request of this path, but goes away before it answers. Live sockets stay open: see `drop`. */
  leave(path: string): void;
  comeBack(): void;
  /** Stops the clock at this time. Open live sockets get the changes at once. */
  setClock(time: Date | string): void;
  advance(ms: number): void;
  close(): Promise<void>;
}

const CLIENT = fileURLToPath(new URL('../dist', import.meta.url));

/** The routes of each area, below the tracking server's base address. */
const AREAS = [
  loginCalls,
  preferenceCalls,
  fleetCalls,
  chartCalls,
  alertCalls,
  alertRuleCalls,
  vehicleCalls,
  switchCalls,
  trackCalls,
  tripCalls,
  shareCalls,
  zoneCalls,
  zoneLinkCalls,
  nearbyCalls,
  stockCalls,
  vehicleRecordCalls,
  reportCalls,
  roadReportCalls,
  consolidatedReportCalls,
  peopleReportCalls,
  sensorReportCalls,
  reportMailCalls,
  settingsCalls,
  upkeepCalls,
  driverCalls,
  userCalls,
  employeeCalls,
  fleetFormCalls,
  logoCalls,
  schoolCalls,
  schoolTripCalls,
  diagnosticCalls,
  parentCalls,
  dealerLoginCalls,
  dealerCustomerCalls,
  dealerListCalls,
  dealerStockCalls,
  dealerVehicleCalls,
  newCustomerCalls,
];

export async function createServer(options: ServerOptions = {}): Promise<TrackingServer> {
  let standing = options.clock ? new Date(options.clock) : undefined;
  const now = () => standing ?? new Date();
  const { log = () => {} } = options;

  const fleet = new Fleet(now, options.fleetSize);
  const stock = new Stock(fleet, now);
  const zones = new Zones(fleet, now);
  const drivers = new Drivers(fleet, now);
  const vehicles = new VehicleRecords(fleet, stock, zones, drivers, now);
  const accounts = new Accounts();
  const sessions = new Sessions(now);
  const school = new School(fleet, now, log);
  const service: Service = {
    now,
    accounts,
    codes: new Codes(now, (to, code) => log(`Code for ${to}: ${code}`)),
    dealers: new Dealers(accounts, fleet, stock, sessions, now()),
    drivers,
    employees: new Employees(fleet, stock, vehicles, zones),
    fleet,
    logos: new Logos(),
    parents: new Parents(school, fleet, now),
    rules: new Rules(fleet, now),
    school,
    sessions,
    deviceSettings: new DeviceSettings(fleet),
    stock,
    upkeep: new Upkeep(fleet, now),
    vehicles,
    zones,
  };
  const steering = new Steering();
  // some addresses have the ids of a whole fleet in them, twice
  const http = { maxHeaderSize: 1_000_000 };
  const app = fastify({ forceCloseConnections: true, bodyLimit: 100_000_000, http });

  readAnyBody(app);
  steering.watch(app);
  await app.register(scope => serveClient(scope, options.client ?? CLIENT, options.edition));

  const base = (prefix: string, areas: ((base: FastifyInstance, service: Service) => void)[], guarded = true) =>
    app.register(
      async scope => {
        await scope.register(fastifyCompress, squeeze(1));
        if (guarded) checkAccess(scope, service);
        for (const area of areas) area(scope, service);
      },
      { prefix },
    );
  await base('/fleettracking', AREAS);
  await base('/Admin', [commandCalls, ruleCacheCalls, zoneCacheCalls, deviceStateCalls]);
  await base('/helpdesk/api/v2', [helpDeskCalls], false);
  await base('/places', [placeSearch], false);

  const live = new Live(app.server, service, steering);
  await app.listen({ port: options.port ?? 0, host: 'localhost' });
  const { port } = app.server.address() as AddressInfo;

  const setClock = (time: Date | string) => {
    standing = new Date(time);
    live.refresh();
  };
  return {
    url: `http://localhost:${port}`,
    logins: service.accounts.all.filter(({ about }) => about),
    parents: service.parents.numbers(),
    account: company => service.accounts.all.find(account => account.company === company),
    requests: steering.requests,
    code: to => service.codes.current(to),
    push: frame => live.push(frame),
    drop: () => live.drop(),
    expire: user => service.sessions.expire(user),
    fail: (path, fault, times) => steering.fail(path, fault, times),
    leave: path => steering.leave(path),
    comeBack: () => steering.comeBack(),
    setClock,
    advance: ms => setClock(new Date(+now() + ms)),
    close: async () => {
      live.drop();
      await app.close();
    },
  };
}
