import { inject, Injectable } from '@angular/core';
import type { Position } from '../../domain/place';
import { AppPlatform } from './platform';

/** The errors of browsers and of Capacitor's plugin that say: the user or the device's settings don't allow it. */
const REFUSED = [1, 'OS-PLUG-GLOC-0003', 'OS-PLUG-GLOC-0008', 'OS-PLUG-GLOC-0009'];
const SWITCHED_OFF = 'OS-PLUG-GLOC-0007';

/** Where this device is. */
@Injectable({ providedIn: 'root' })
export class Positioning {
  private readonly native = inject(AppPlatform).native;

  /** A failure is a text key. */
  async locate(): Promise<Position | { failure: string }> {
    try {
      const { coords } = this.native
        ? await (await import('@capacitor/geolocation')).Geolocation.getCurrentPosition()
        : await new Promise<GeolocationPosition>((resolve, reject) =>
            navigator.geolocation.getCurrentPosition(resolve, reject),
          );
      return { lat: coords.latitude, lng: coords.longitude };
    } catch (error) {
      const { code } = error as { code?: number | string };
      if (code === SWITCHED_OFF) return { failure: 'Location services are switched off' };
      return {
        failure: REFUSED.includes(code!)
          ? 'This app is not allowed to see your location'
          : 'Your position was not found',
      };
    }
  }
}
