import { inject, Injectable } from '@angular/core';
import { Device } from './platform';

export type Position = { lat: number; lng: number } | { failure: string };

/** Where this device is. */
@Injectable({ providedIn: 'root' })
export class Positioning {
  private readonly native = inject(Device).native;

  async locate(): Promise<Position> {
    try {
      const { coords } = this.native
        ? await (await import('@capacitor/geolocation')).Geolocation.getCurrentPosition()
        : await new Promise<GeolocationPosition>((resolve, reject) =>
            navigator.geolocation.getCurrentPosition(resolve, reject),
          );
      return { lat: coords.latitude, lng: coords.longitude };
    } catch (error) {
      return { failure: (error as Error).message };
    }
  }
}
