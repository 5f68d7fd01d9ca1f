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

  /** Opens the phone's SMS app with a message for the user to send. False if it could not be opened. */
  async write(number: string, text: string): Promise<boolean> {
    if (!this.native) return false;
    try {
      const { registerPlugin } = await import('@capacitor/core');
      this.manager ??= registerPlugin<SmsManager>('SmsManager');
      await this.manager.send({ numbers: [number], text });
      return true;
    } catch (error) {
      // Android reports this even if the message was sent
      return (error as Error).message === 'SEND_CANCELLED';
    }
  }

  /** Calls `take` for each new SMS, until the returned function is called. Undefined if the phone does not allow it. */
  listen(take: (message: Message) => void): (() => void) | undefined {
    if (!this.arrive) return undefined;
    const hear = (event: Event) => take((event as Event & { data: Message }).data);
    document.addEventListener('onSMSArrive', hear);
    androidBridge().watchMessages!();
    return () => document.removeEventListener('onSMSArrive', hear);
  }
}
