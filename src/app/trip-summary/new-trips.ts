import { inject, Injectable } from '@angular/core';
import { TripsApi } from '../components/trip-card/trips-api';
import type { TripSummaryEdit } from '../interfaces/trips';
import { answerOf } from '../services/answer-of';
import { CommonService } from '../services/common.service';

@Injectable({ providedIn: 'root' })
export class NewTrips {
  private readonly common = inject(CommonService);
  private readonly trips = inject(TripsApi);
  /** How many trips were sent, including those that failed. */
  sent = 0;

  /** Adds a trip, and shows a toast with the result. */
  async add(trip: TripSummaryEdit) {
    if (this.common.isLoading) return; // ignores a second click while the first request is running
    const { tell } = await this.common.waitFor(this.send(trip));
    void this.common.presentToast(tell);
  }

  /** Adds a trip for a form, which shows the result itself. */
  async send(trip: TripSummaryEdit) {
    this.sent++;
    const saved = await answerOf(this.trips.add(trip), false);
    return { done: saved, tell: saved ? 'Trip started successfully..!' : 'Contact support team' };
  }
}
