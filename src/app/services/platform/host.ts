import { inject, Injectable } from '@angular/core';
import { AppPlatform } from './platform';

/** The phone's app around the page. In a browser, these methods do nothing. */
@Injectable({ providedIn: 'root' })
export class Host {
  private readonly platform = inject(AppPlatform);

  /** Once the page is drawn: hides the splash screen, and makes the phone's bars readable on the dark frame. */
  async uncover(): Promise<void> {
    if (!this.platform.native) return;
    await attempt(async () => {
      const { SystemBars, SystemBarsStyle } = await import('@capacitor/core');
      await SystemBars.setStyle({ style: SystemBarsStyle.Dark });
    });
    await attempt(async () => (await import('@capacitor/splash-screen')).SplashScreen.hide());
  }

  /** Closes the app. On an iPhone, only the user can do that. */
  async exit(): Promise<void> {
    if (this.platform.native) await attempt(async () => (await import('@capacitor/app')).App.exitApp());
  }

  /** Opens the store at an app: by its number at Apple, by its package name elsewhere. */
  openStore(id: string) {
    const store = this.platform.ios
      ? 'https://apps.apple.com/app/id'
      : 'https://play.google.com/store/apps/details?id=';
    open(store + encodeURIComponent(id), '_blank', 'noopener');
  }
}

/** What the Android app itself offers, beside Capacitor's plugins. */
interface AndroidBridge {
  stopMediaPlayer?(): void;
  /** From then on, each SMS that arrives is an event `onSMSArrive` of the document, with the message as its `data`. */
  watchMessages?(): void;
  /** The cameras that it knows, as JSON. */
  getDeviceList?(): string;
  /** Shows a camera's live video. */
  onClickVideo?(devId: string, account: string, password: string): void;
  addDeviceInAdmin?(devId: string, user: string, password: string): void;
  /** Adds a camera over Wi-Fi. */
  wifiAccess?(): void;
}
export const androidBridge = (): AndroidBridge => (window as { Android?: AndroidBridge }).Android ?? {};

const attempt = (ask: () => Promise<unknown>) => ask().catch(error => console.error(error));
