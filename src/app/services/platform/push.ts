import { inject, Injectable } from '@angular/core';
import { AppPlatform } from './platform';

export interface PushAddress {
  token: string;
  /** This phone's own id. */
  id: string;
}

/** Where the server's messages reach this phone. */
@Injectable({ providedIn: 'root' })
export class Push {
  private readonly native = inject(AppPlatform).native;

  /** Whether the app can get push messages: an Android app that was built without Firebase can't. */
  async isBuiltIn(): Promise<boolean> {
    return this.native && (await import('@capacitor/core')).Capacitor.isPluginAvailable('PushNotifications');
  }

  /** Asks the user to allow notifications. Null if no messages can arrive, as in a browser. */
  async address(): Promise<PushAddress | null> {
    if (!this.native) return null;
    try {
      const [{ PushNotifications }, { Device: device }] = await Promise.all([
        import('@capacitor/push-notifications'),
        import('@capacitor/device'),
      ]);
      // after a refusal, too, the phone gets an address: it only shows no messages
      await PushNotifications.requestPermissions();
      const token = await new Promise<string>((resolve, reject) => {
        void PushNotifications.addListener('registration', ({ value }) => resolve(value));
        void PushNotifications.addListener('registrationError', ({ error }) => reject(error));
        void PushNotifications.register();
      }).finally(() => PushNotifications.removeAllListeners());
      return { token, id: (await device.getId()).identifier };
    } catch (error) {
      console.error(error);
      return null;
    }
  }
}
