import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import { settings } from '../../../environments/settings';
import { address } from '../../domain/address';
import type { Position } from '../../domain/place';
import { rowsOf } from '../../domain/reply';
import { latinDigits } from '../../domain/text';
import { readPoint } from '../../domain/zones';
import { CommonService } from '../common.service';

export interface FoundPlace {
  at: Position;
  /** Whether the text was a pair of coordinates. */
  exact: boolean;
}

const NUMBER = /^[+-]?(\d+\.?\d*|\.\d+)$/;
const WAIT_MS = 60_000;

/** Finds a place by its name, or by its coordinates with the latitude first. */
@Injectable({ providedIn: 'root' })
export class PlaceSearch {
  private readonly http = inject(HttpClient);
  private readonly common = inject(CommonService);

  /** Emits null if one coordinate is missing, or nothing was found. If there is no such place, shows a toast. */
  find(text: string): Observable<FoundPlace | null> {
    const parts = latinDigits(text)
      .replaceAll('٫', '.')
      .split(/[,،]/)
      .map(part => part.trim());
    const numbers = parts.filter(part => NUMBER.test(part)).map(Number);
    if (numbers.length === 1 && parts.join('') === parts[0]) return of(null);
    const [lat, lng] = numbers;
    if (numbers.length === 2 && parts.length === 2 && Math.abs(lat) <= 90 && Math.abs(lng) <= 180)
      return of({ at: { lat, lng }, exact: true });
    return this.byName(text.trim());
  }

  /** Asks an outside service, without the login's token. */
  private byName(name: string): Observable<FoundPlace | null> {
    if (!name) return of(null);
    if (!settings.geocoder) {
      void this.common.presentToast("Can't able to get your location");
      return of(null);
    }
    const url = address`${settings.geocoder}?format=json&addressdetails=1&q=${name}&limit=1`;
    return this.http.get<{ lat: string; lon: string }[]>(url, { timeout: WAIT_MS }).pipe(
      map(reply => {
        const found = rowsOf(reply);
        const at = found?.length ? readPoint(`${found[0].lat},${found[0].lon}`) : null;
        if (found && !at) void this.common.presentToast("Can't able to get your location");
        return at && { at, exact: false };
      }),
      catchError(() => of(null)),
    );
  }
}
