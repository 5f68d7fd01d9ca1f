import { inject, Injectable } from '@angular/core';
import { app } from '../../../environments/environment';
import { settings } from '../../../environments/settings';
import type { Position } from '../../domain/place';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { CommonService } from '../common.service';
import { FleetStore } from '../fleet-store';
import { Sharing } from '../platform/sharing';

const publicMap = () => settings.placeLinks ?? 'http://www.google.com';

type Placed = Pick<LiveVehicleRecord, 'vin' | 'latitude' | 'longitude'>;

/** Where a vehicle is, as a page of the public map that anybody can open. */
@Injectable({ providedIn: 'root' })
export class PlaceLinks {
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);
  private readonly sharing = inject(Sharing);

  to = ({ latitude, longitude }: Placed) => `${publicMap()}/maps/place/${latitude},${longitude}`;

  /** Opens the place where the vehicle is now. */
  open({ vin }: Placed) {
    const now = this.fleet.vehicle(vin);
    if (now) open(this.to(now), '_blank', 'noopener');
  }

  /** Opens the way by car to a place that the public map finds by its name and address. */
  directions({ lat, lng }: Position, destination: string) {
    const way = { api: '1', origin: `${lat},${lng}`, destination, travelmode: 'driving' };
    open(`${publicMap()}/maps/dir/?${new URLSearchParams(way)}`, '_blank', 'noopener');
  }

  /** Copies the place where the vehicle is now. */
  async copy({ vin }: Placed) {
    const now = this.fleet.vehicle(vin);
    if (now && (await this.sharing.copy(this.to(now)))) await this.common.presentToast('Link copied');
  }

  /** Shares the place as the user sees it. */
  share(seen: Placed) {
    const company = app.appName === 'Brisel-rvk' ? 'Brisel' : app.appName;
    return this.sharing.share({ text: `${company} - Location Share`, url: this.to(seen) });
  }
}
