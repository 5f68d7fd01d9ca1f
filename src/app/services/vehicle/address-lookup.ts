import { inject, Injectable } from '@angular/core';
import { map, type Observable, tap } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { textIn } from '../../domain/reply';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { AjaxService } from '../ajax.service';
import { FleetStore } from '../fleet-store';
import { Session } from '../session';

/** Street addresses of places. */
@Injectable({ providedIn: 'root' })
export class AddressLookup {
  private readonly ajax = inject(AjaxService);
  private readonly fleet = inject(FleetStore);
  private readonly session = inject(Session);

  /** Empty where the server knows no address; null when it did not answer. */
  find(latitude: number, longitude: number): Observable<string | null> {
    const url = address`${serverUrl.web}/login/company/latlngtoaddress/${latitude}/${longitude}/${this.session.company()}`;
    return this.ajax.ajaxGetObject(url).pipe(map(textIn));
  }

  /** The place's latitude and longitude where the server knows no address; null when it did not answer. */
  at(latitude: number, longitude: number): Observable<string | null> {
    return this.find(latitude, longitude).pipe(map(text => (text === '' ? `${latitude},${longitude}` : text)));
  }

  showLocation({ vin, latitude, longitude }: LiveVehicleRecord): void {
    if (latitude && longitude) this.locate(vin, latitude, longitude).subscribe();
  }

  /** Also writes the address into the vehicle's live record, unless the vehicle has moved meanwhile. */
  locate(vin: string, latitude: number, longitude: number): Observable<string | null> {
    return this.at(latitude, longitude).pipe(
      tap(location => {
        const held = this.fleet.vehicle(vin);
        if (location && held?.latitude === latitude && held.longitude === longitude)
          this.fleet.amend(vin, { location });
      }),
    );
  }
}
