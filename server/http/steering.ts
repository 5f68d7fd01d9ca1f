import type { FastifyInstance, FastifyRequest } from 'fastify';
import { recordInPath } from './request';

/** A request as tests can read it. */
export interface SeenRequest {
  method: string;
  path: string;
  query: Record<string, string>;
  body: unknown;
}

/** How a request fails. */
export interface Fault {
  status?: number;
  body?: unknown;
  /** The connection is cut without an answer. */
  cut?: boolean;
  /** No answer is ever sent. */
  silent?: boolean;
}

const KEPT = 2000;
/** The path of a request, without its question or the record at its end. */
const pathOf = ({ url, params }: FastifyRequest) => url.split(recordInPath(params) ? /\?|%7B/i : '?')[0];

/** Lets tests read all requests, and make some of them fail. */
export class Steering {
  readonly requests: SeenRequest[] = [];
  /** The path of the request during which the server goes away. */
  private last?: string;
  private away = false;
  private faults: { path: string; fault: Fault; times: number }[] = [];

  /** Makes the next `times` requests of a path fail. */
  fail(path: string, fault: Fault, times = 1): void {
    this.faults.push({ path, fault, times });
  }

  /** Does the next request of this path, but goes away before it answers. */
  leave(path: string): void {
    this.last = path;
  }
  comeBack(): void {
    this.away = false;
  }

  see(request: SeenRequest): void {
    this.requests.push(request);
    if (this.requests.length > KEPT) this.requests.shift();
  }

  watch(app: FastifyInstance): void {
    app.addHook('onRequest', async ({ raw }, reply) => {
      if (!this.away) return;
      reply.hijack();
      raw.socket.destroy();
    });
    app.addHook('onSend', async request => {
      if (pathOf(request) !== this.last) return;
      this.last = undefined;
      this.away = true;
      request.raw.socket.destroy();
    });
    app.addHook('preValidation', async (request, reply) => {
      const path = pathOf(request);
      const query = request.query as Record<string, string>;
      this.see({ method: request.method, path, query, body: recordInPath(request.params) ?? request.body });

      const entry = this.faults.find(({ path: faulty, times }) => faulty === path && times > 0);
      if (!entry) return;
      entry.times--;
      const { status, body, cut, silent } = entry.fault;
      if (cut || silent) {
        reply.hijack();
        if (cut) request.raw.socket.destroy();
      } else if (status !== undefined || body !== undefined) {
        return reply.code(status ?? 200).send(body ?? '');
      }
    });
  }
}
