import type { LiveSocketReply } from '../../interfaces/live';
import { connect, type SocketEvent } from './connect';
import { JsonPieces } from './json-pieces';

/**
 * A socket in a worker. On the page, a large fleet's first message would freeze the screen: the browser reads a message
 * in one go. The worker hands long ones over in pieces.
 */
export class LiveSocket {
  state: 'opening' | 'open' | 'closed' = 'opening';
  onopen?: () => void;
  onmessage?: (frame: LiveSocketReply) => void;
  /** Called when the connection fails or is cut, or the server has refused the user, and for a message that is no JSON. */
  onfail?: (refused: boolean) => void;

  private readonly worker = new Worker(new URL('./live-socket.worker', import.meta.url), { type: 'module' });
  /** The page's own socket, if the worker's file can't be loaded, as after an update of the app. */
  private socket?: WebSocket;
  private readonly pieces = new JsonPieces();

  constructor(readonly url: string) {
    const hear = (told: SocketEvent) => {
      if (this.state !== 'closed') this.hear(told);
    };
    this.worker.onmessage = ({ data }: MessageEvent<SocketEvent>) => hear(data);
    this.worker.onerror = () => {
      this.worker.terminate();
      if (this.state !== 'closed') this.socket = connect(url, hear);
    };
    this.worker.postMessage(url);
  }

  send(text: string) {
    if (this.socket) this.socket.send(text);
    else this.worker.postMessage(text);
  }

  close() {
    this.state = 'closed';
    this.worker.terminate();
    this.socket?.close();
  }

  private hear([what, told]: SocketEvent) {
    if (what === 'open') {
      this.state = 'open';
      this.onopen?.();
    } else if (what === 'piece') this.pieces.add(told);
    else if (what === 'message') this.take(told);
    else {
      // browsers log no error for a socket in a worker
      if (this.state === 'opening') console.warn(`No live data: ${this.url} does not open`);
      this.close();
      if (!told) this.onfail?.(what === 'refused');
    }
  }

  private take(last: string) {
    let frame;
    try {
      frame = this.pieces.end(last) as LiveSocketReply;
    } catch {
      return this.onfail?.(false);
    }
    this.onmessage?.(frame);
  }
}
