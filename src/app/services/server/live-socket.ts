type Told = ['open'] | ['piece' | 'message', string] | ['error'] | ['close', boolean];

/**
 * A socket in a thread of its own: the browser takes a whole message in at one go, and a large fleet's first one would
 * hold up the page. Long messages come here in pieces.
 */
export class LiveSocket {
  state: 'opening' | 'open' | 'closed' = 'opening';
  onopen?: () => void;
  onmessage?: (pieces: string[]) => void;
  /** Also for a connection that was cut. */
  onfail?: () => void;

  private readonly worker = new Worker(new URL('./live-socket.worker', import.meta.url), { type: 'module' });
  private pieces: string[] = [];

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
    } else if (what === 'piece' || what === 'message') {
      this.pieces.push(told);
      if (what === 'message') this.onmessage?.(this.pieces.splice(0));
    } else {
      this.close();
      if (!told) this.onfail?.();
    }
  }
}
