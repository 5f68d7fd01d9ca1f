import { inject, Injectable } from '@angular/core';
import { CommonService } from '../common.service';
import { Session } from '../session';
import { stored } from '../stored';
import { Texts } from '../texts';
import { loadGoogleMaps } from './google-script';
import type { MapAdapter } from './map-adapter';

/** Gives each screen a map service of its own. The engines are large: each is loaded with its first map. */
@Injectable({ providedIn: 'root' })
export class MapEngine {
  private readonly common = inject(CommonService);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly chosen = stored('map');
  private told = false;

  /** Google Maps if the login's settings say so. OpenLayers with `tilesOnly`, or if Google Maps can't be loaded. */
  async open(tilesOnly = false): Promise<MapAdapter> {
    if (!tilesOnly && this.chosen() === 'GoogleMap') {
      if (await loadGoogleMaps(this.session.settings().GoogleMapKey)) {
        const { GoogleMapService } = await import('./google-map.service');
        return new GoogleMapService(this.texts);
      }
      if (!this.told) void this.common.presentToast("Google's map could not be loaded. Another one takes its place.");
      this.told = true;
    }
    const { OpenlayerMapService } = await import('./openlayer-map.service');
    return new OpenlayerMapService();
  }
}
