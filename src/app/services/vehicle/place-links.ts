import { inject, Injectable } from '@angular/core';
import { app } from '../../../environments/environment';
import { settings } from '../../../environments/settings';
import { placeOf, type Position } from '../../domain/place';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { CommonService } from '../common.service';
import { FleetStore } from '../fleet-store';
import { Sharing } from '../platform/sharing';

const publicMap = () => settings.placeLinks ?? 'http://www.google.com';

/** A second tap within this time opens no second window. */
const AGAIN_MS = 1000;

type Point = Pick<LiveVehicleRecord, 'latitude' | 'longitude'>;
type Placed = Pick<LiveVehicleRecord, 'vin' | 'latitude' | 'longitude'>;

/** Links to places on a public map, such as where a vehicle is. */
@Injectable({ providedIn: 'root' })
export class PlaceLinks {
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);
  private readonly sharing = inject(Sharing);
  private shown = { address: '', at: 0 };

  to = ({ latitude, longitude }: Point) => `${publicMap()}/maps/place/${latitude},${longitude}`;

  /** Opens any place, for example that of a report's row. */
  openAt = (place: Point) => this.show(this.to(place));

  /** Opens the place where the vehicle is now. */
  open({ vin }: Placed) {
    const now = this.placed(this.fleet.vehicle(vin));
    if (now) this.show(this.to(now));
  }

  /** Opens the way by car to a place, which the public map finds by its name and address. */
  directions({ lat, lng }: Position, destination: string) {
    const way = { api: '1', origin: `${lat},${lng}`, destination, travelmode: 'driving' };
    this.show(`${publicMap()}/maps/dir/?${new URLSearchParams(way)}`);
  }

  private show(address: string) {
    const now = Date.now();
    if (address === this.shown.address && now - this.shown.at < AGAIN_MS) return;
    this.shown = { address, at: now };
    open(address, '_blank', 'noopener');
  }

  /** Copies the place where the vehicle is now. */
  async copy({ vin }: Placed) {
    const now = this.placed(this.fleet.vehicle(vin));
    if (now && (await this.sharing.copy(this.to(now)))) await this.common.presentToast('Link copied');
  }

  /**
   * Shares the place that the user sees, even if the vehicle has moved meanwhile. Without a share sheet, its link is
   * copied.
   */
  async share(seen: Placed) {
    if (!this.placed(seen)) return;
    const company = app.appName === 'Brisel-rvk' ? 'Brisel' : app.appName;
    const url = this.to(seen);
    if (await this.sharing.share({ text: `${company} - Location Share`, url })) return;
    if (await this.sharing.copy(url)) await this.common.presentToast('Link copied');
  }

  /** The vehicle, if it has a position. If not, shows a toast. */
  private placed(vehicle?: Placed) {
    if (vehicle && placeOf(vehicle)) return vehicle;
    void this.common.presentToast('This vehicle has no position yet');
    return undefined;
  }
}
