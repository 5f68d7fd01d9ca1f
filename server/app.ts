import type { AddressInfo } from 'node:net';
import { fileURLToPath } from 'node:url';
import fastifyCompress from '@fastify/compress';
import fastify from 'fastify';
import type { LiveSocketReply } from '../src/app/interfaces/live';
import type { Account } from './records/accounts';
import { serveClient, squeeze, type Edition } from './http/client';
import { checkAccess } from './http/access';
import { readAnyBody } from './http/request';
import { Live } from './http/live-socket';
import { BASES } from './routes';
import { createService } from './service';
import { Steering, type Fault, type SeenRequest } from './http/steering';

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

export async function createServer(options: ServerOptions = {}): Promise<TrackingServer> {
  let standing = options.clock ? new Date(options.clock) : undefined;
  const now = () => standing ?? new Date();
  const { log = () => {} } = options;

  const service = createService(now, log, options.fleetSize);
  const steering = new Steering();
  // some addresses have the ids of a whole fleet in them, twice
  const http = { maxHeaderSize: 1_000_000 };
  const app = fastify({ forceCloseConnections: true, bodyLimit: 100_000_000, http });

  readAnyBody(app);
  steering.watch(app);
  await app.register(scope => serveClient(scope, options.client ?? CLIENT, options.edition));

  for (const { address, calls, open } of BASES)
    await app.register(
      async scope => {
        await scope.register(fastifyCompress, squeeze(1));
        if (!open) checkAccess(scope, service);
        for (const add of calls) add(scope, service);
      },
      { prefix: address },
    );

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
