/*
 * Takes the place of the global `Worker` and records what the code posts to it. In the other
 * direction a test calls `open`, `tell`, `fail`, `refuse` or `end`, each of which hands
 * `onmessage` an array that starts with the event's name.
 */
import type { LiveSocketReply, LiveSocketRequest } from '../../interfaces/live';

/** Stands in for the worker that holds the live socket; a test plays the server. */
export class FakeSocket {
  /** Every socket since `install`, the newest last. */
  static all: FakeSocket[] = [];
  static get last() {
    return FakeSocket.all[FakeSocket.all.length - 1];
  }
  static install() {
    // Forgets the sockets of earlier tests, so that `last` can't return one of them.
    FakeSocket.all = [];
    vi.stubGlobal('Worker', FakeSocket);
  }

  url = '';
  closed = false;
  readonly sent: LiveSocketRequest[] = [];
  onmessage?: (event: { data: unknown }) => void;
  onerror?: () => void;

  constructor() {
    FakeSocket.all.push(this);
  }
  get modes() {
    return this.sent.map(({ mode, dashboardVin }) => [mode, dashboardVin].filter(Boolean).join(' '));
  }
  postMessage(text: string) {
    // The first text posted is the address, taken as it is; each later one must be JSON.
    if (this.url) this.sent.push(JSON.parse(text));
    else this.url = text;
  }
  terminate() {
    this.closed = true;
  }

  open() {
    this.onmessage?.({ data: ['open'] });
    return this;
  }
  /**
   * A string goes out unchanged, so a test can also send text that is not JSON.
   */
  tell(frame: Partial<LiveSocketReply> | string) {
    this.onmessage?.({ data: ['message', typeof frame === 'string' ? frame : JSON.stringify(frame)] });
  }
  fail() {
    this.onmessage?.({ data: ['error'] });
  }
  refuse() {
    this.onmessage?.({ data: ['refused'] });
  }
  end(wasClean: boolean) {
    this.onmessage?.({ data: ['close', wasClean] });
  }
}
