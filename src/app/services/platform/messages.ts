import { inject, Injectable } from '@angular/core';
import { androidBridge } from './host';
import { AppPlatform } from './platform';

/** An SMS that has arrived. */
export interface Message {
  /** The sender's number. */
  address: string;
  body: string;
}

/** What the package @byteowls/capacitor-sms adds to the phone. */
interface SmsManager {
  send(message: { numbers: string[]; text: string }): Promise<void>;
}

/** Text messages from and to this phone. */
@Injectable({ providedIn: 'root' })
export class Messages {
  private readonly native = inject(AppPlatform).native;
  private manager?: SmsManager;

  /** Whether the phone hands its messages to the app. */
  get arrive(): boolean {
    return !!androidBridge().watchMessages;
  }

  /** Puts a message into the phone's SMS app, where the user reads and sends it. False where it did not get there. */
  async write(number: string, text: string): Promise<boolean> {
    if (!this.native) return false;
    try {
      const { registerPlugin } = await import('@capacitor/core');
      this.manager ??= registerPlugin<SmsManager>('SmsManager');
      await this.manager.send({ numbers: [number], text });
      return true;
    } catch (error) {
      // Android says this whether it was sent or not
      return (error as Error).message === 'SEND_CANCELLED';
    }
  }

  /** Tells each message that arrives, until what it returns is called; nothing where the phone keeps them to itself. */
  listen(take: (message: Message) => void): (() => void) | undefined {
    if (!this.arrive) return undefined;
    const hear = (event: Event) => take((event as Event & { data: Message }).data);
    document.addEventListener('onSMSArrive', hear);
    androidBridge().watchMessages!();
    return () => document.removeEventListener('onSMSArrive', hear);
  }
}
