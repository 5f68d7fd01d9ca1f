import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { TripsApi } from '../components/trip-card/trips-api';
import type { TripSummaryEdit } from '../interfaces/trips';
import { CommonService } from '../services/common.service';

@Injectable({ providedIn: 'root' })
export class NewTrips {
  private readonly common = inject(CommonService);
  private readonly trips = inject(TripsApi);

  /** Adds a trip, and tells the user and the caller whether it is there now. */
  async add(trip: TripSummaryEdit): Promise<boolean> {
    if (this.common.isLoading) return false; // who clicks twice means one trip
    const added = await this.common.waitFor(firstValueFrom(this.trips.add(trip), { defaultValue: false }));
    void this.common.presentToast(added ? 'Trip started successfully..!' : 'Contact support team');
    return added;
  }
}
