import { inject, Injectable } from '@angular/core';
import { TripsApi } from '../components/trip-card/trips-api';
import type { TripSummaryEdit } from '../interfaces/trips';
import { answerOf } from '../services/answer-of';
import { CommonService } from '../services/common.service';

@Injectable({ providedIn: 'root' })
export class NewTrips {
  private readonly common = inject(CommonService);
  private readonly trips = inject(TripsApi);

  /** Adds a trip, and shows a toast with the result. Resolves to whether it worked. */
  async add(trip: TripSummaryEdit): Promise<boolean> {
    if (this.common.isLoading) return false; // ignores a second click while the first request is running
    const { done: saved, tell } = await this.common.waitFor(this.send(trip));
    void this.common.presentToast(tell);
    return saved;
  }

  /** Adds a trip for a form, which shows the result itself. */
  async send(trip: TripSummaryEdit) {
    const saved = await answerOf(this.trips.add(trip), false);
    return { done: saved, tell: saved ? 'Trip started successfully..!' : 'Contact support team' };
  }
}
