import { inject, Injectable, signal } from '@angular/core';
import { Device } from './platform';

/** Whether there is a network at all; a server may still be away. */
@Injectable({ providedIn: 'root' })
export class Network {
  private readonly state = signal(navigator.onLine);
  readonly online = this.state.asReadonly();

  constructor() {
    for (const event of ['online', 'offline']) addEventListener(event, () => this.state.set(event === 'online'));
    if (inject(Device).native) void this.askPhone().catch(error => console.error(error));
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
