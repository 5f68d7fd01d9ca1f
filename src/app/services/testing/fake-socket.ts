import type { LiveSocketReply, LiveSocketRequest } from '../../interfaces/live';

/** Stands in for the browser's WebSocket; a test plays the server. */
export class FakeSocket {
  static readonly CONNECTING = 0;
  static readonly OPEN = 1;
  /** Every socket since `install`, the newest last. */
  static all: FakeSocket[] = [];
  static get last() {
    return FakeSocket.all[FakeSocket.all.length - 1];
  }
  static install() {
    FakeSocket.all = [];
    vi.stubGlobal('WebSocket', FakeSocket);
  }

  readyState = 0;
  readonly sent: LiveSocketRequest[] = [];
  onopen?: (() => void) | null;
  onmessage?: ((event: { data: string }) => void) | null;
  onerror?: (() => void) | null;
  onclose?: ((event: { wasClean: boolean }) => void) | null;

  constructor(readonly url: string) {
    FakeSocket.all.push(this);
  }
  get modes() {
    return this.sent.map(({ mode, dashboardVin }) => [mode, dashboardVin].filter(Boolean).join(' '));
  }
  send(text: string) {
    this.sent.push(JSON.parse(text));
  }
  close() {
    this.readyState = 3;
  }

  open() {
    this.readyState = 1;
    this.onopen?.();
    return this;
  }
  tell(frame: Partial<LiveSocketReply> | string) {
    this.onmessage?.({ data: typeof frame === 'string' ? frame : JSON.stringify(frame) });
  }
  end(wasClean: boolean) {
    this.readyState = 3;
    this.onclose?.({ wasClean });
  }
}
