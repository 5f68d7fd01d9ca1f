import { inject, Injectable, signal } from '@angular/core';
import { AppPlatform } from './platform';

/** Whether there is a network at all; a server may still be away. */
@Injectable({ providedIn: 'root' })
export class Network {
  private readonly native = inject(AppPlatform).native;
  private readonly state = signal(true);
  readonly online = this.state.asReadonly();

  constructor() {
    addEventListener('online', () => this.state.set(true));
    addEventListener('offline', () => void this.lost());
    if (!navigator.onLine) void this.lost();
    if (this.native) void this.askPhone().catch(error => console.error(error));
  }

  /** Without a network, a page that this very machine serves still reaches its server. */
  private async lost() {
    const near = !this.native && location.hostname === 'localhost';
    this.state.set(
      near && (await fetch(location.origin, { method: 'HEAD', cache: 'no-store' }).catch(() => null)) !== null,
    );
  }

  /** The page inside a phone's app doesn't always hear of a change: then everybody who listens hears it from here. */
  private async askPhone() {
    const tell = ({ connected }: { connected: boolean }) =>
      connected === this.state() || dispatchEvent(new Event(connected ? 'online' : 'offline'));
    const { Network: network } = await import('@capacitor/network');
    await network.addListener('networkStatusChange', tell);
    tell(await network.getStatus());
  }
}
