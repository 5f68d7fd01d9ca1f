import { inject, Injectable } from '@angular/core';
import { TripsApi } from '../components/trip-card/trips-api';
import type { TripSummaryEdit } from '../interfaces/trips';
import { answerOf } from '../services/answer-of';
import { CommonService } from '../services/common.service';
import { mayBeSentAgain } from '../services/send-again';
import { LostAnswers } from '../services/server/lost-answers';
import { Texts } from '../services/texts';

@Injectable({ providedIn: 'root' })
export class NewTrips {
  private readonly common = inject(CommonService);
  private readonly lostAnswers = inject(LostAnswers);
  private readonly texts = inject(Texts);
  private readonly trips = inject(TripsApi);
  /** How many trips may run now: also those whose answers were lost. */
  begun = 0;
  /** Vehicles whose new trip got no answer, until the list of their running trips has loaded. */
  readonly unsure = new Set<string>();

  /** Adds a trip, and shows a toast with the result. */
  async add(trip: TripSummaryEdit) {
    if (this.common.isLoading) return; // ignores a second click while the first request is running
    if (this.unsure.has(trip.vin) && !(await mayBeSentAgain(this.common, this.texts))) return;
    const { tell } = await this.common.waitFor(this.send(trip));
    void this.common.presentToast(tell);
  }

  /** Adds a trip for a form, which shows the result itself. */
  async send(trip: TripSummaryEdit) {
    const lost = this.lostAnswers.count;
    const saved = await answerOf(this.trips.add(trip), false);
    const isLost = this.lostAnswers.count > lost;
    if (isLost) this.unsure.add(trip.vin);
    if (saved || isLost) this.begun++;
    return { done: saved, tell: saved ? 'Trip started successfully..!' : 'Contact support team' };
  }
}
