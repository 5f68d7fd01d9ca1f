import type { LiveSocketReply } from '../../interfaces/live';
import type { ToldPiece } from './cut-json';
import { JsonPieces } from './json-pieces';

type Told = ['open'] | ToldPiece | ['error'] | ['close', boolean];

/**
 * A socket in a thread of its own: the browser takes a whole message in at one go, and a large fleet's first one would
 * hold up the page. Long messages come here in pieces.
 */
export class LiveSocket {
  state: 'opening' | 'open' | 'closed' = 'opening';
  onopen?: () => void;
  onmessage?: (frame: LiveSocketReply) => void;
  /** Also for a connection that was cut, and for what is no JSON. */
  onfail?: () => void;

  private readonly worker = new Worker(new URL('./live-socket.worker', import.meta.url), { type: 'module' });
  private readonly pieces = new JsonPieces();

  constructor(readonly url: string) {
    this.worker.onmessage = ({ data }: MessageEvent<Told>) => this.state !== 'closed' && this.hear(data);
    this.worker.onerror = () => this.onfail?.();
    this.worker.postMessage(url);
  }

  send(text: string) {
    this.worker.postMessage(text);
  }

  close() {
    this.state = 'closed';
    this.worker.terminate();
  }

  private hear([what, told]: Told) {
    if (what === 'open') {
      this.state = 'open';
      this.onopen?.();
    } else if (what === 'piece') this.pieces.add(told);
    else if (what === 'message') this.take(told);
    else {
      this.close();
      if (!told) this.onfail?.();
    }
  }

  private take(last: string) {
    let frame;
    try {
      frame = this.pieces.end(last) as LiveSocketReply;
    } catch {
      return this.onfail?.();
    }
    this.onmessage?.(frame);
  }
}
