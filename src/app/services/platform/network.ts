import { inject, Injectable, signal } from '@angular/core';
import { AppPlatform } from './platform';

/** Whether the device has a network. The server may be unreachable all the same. */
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

  /** A page from `localhost` may reach its server without a network, so it tries before it says "offline". */
  private async lost() {
    const near = !this.native && location.hostname === 'localhost';
    this.state.set(
      near && (await fetch(location.origin, { method: 'HEAD', cache: 'no-store' }).catch(() => null)) !== null,
    );
  }

  /** In a phone's app, the page does not always get `online` and `offline` events: this sends the missing ones. */
  private async askPhone() {
    const tell = ({ connected }: { connected: boolean }) =>
      connected === this.state() || dispatchEvent(new Event(connected ? 'online' : 'offline'));
    const { Network: network } = await import('@capacitor/network');
    await network.addListener('networkStatusChange', tell);
    tell(await network.getStatus());
  }
}
