import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import type { TripSummaryRecord } from '../../interfaces/trips';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { AppPlatform } from '../../services/platform/platform';
import { DigitsPipe, Texts, TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';
import { TripsApi } from './trips-api';
import { endedTrip } from './written-trips';

/** A trip that was marked by hand, with buttons to end, change or delete it. */
@Component({
  selector: 'app-trip-card',
  imports: [DigitsPipe, Icon, TextPipe],
  templateUrl: './trip-card.component.html',
  styleUrl: './trip-card.component.scss',
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TripCardComponent {
  private readonly common = inject(CommonService);
  private readonly texts = inject(Texts);
  private readonly trips = inject(TripsApi);
  /** Buttons are larger on a phone. */
  protected readonly phone = inject(AppPlatform).phone;

  readonly tripSummary = input.required<TripSummaryRecord>();
  /** Whether the trip is still running, and can be ended. */
  readonly runs = input(false);
  /** The trip was changed. */
  readonly getDatas = output<'data'>();
  /** Tells the trip from the others in what is read out, and in the question before a change. */
  protected readonly start = computed(() => this.texts.n(this.tripSummary().tripStartTime));

  protected async submit(type: 'edit' | 'delete') {
    const { t } = this.texts;
    const trip = this.tripSummary();
    const ends = type === 'edit';
    const answer = await this.common.ask({
      header: t('Are you sure?'),
      subHeader: this.start(),
      message: t(ends ? 'want Inactive the trip' : 'want Delete the trip'),
      buttons: ['Cancel', 'Ok'],
    });
    if (answer !== 'Ok') return;
    const change = ends ? this.trips.end(endedTrip(trip, new Date())) : this.trips.delete(trip.id);
    const done = await this.common.waitFor(answerOf(change, false));
    // also after a failure: the server may have changed the trip although its answer was lost
    this.getDatas.emit('data');
    if (!done) return this.common.presentToast('Contact support team');
    return this.common.presentToast(ends ? 'Trip Inactived successfully..!' : 'Trip has deleted successfully..!');
  }
}
