/*
 * Prepares the trips of the loaded track for display and marks the chosen one. The answer and the
 * choice both live in `LoadedTrack`, so the rows are computed anew when either changes. The card
 * keeps no copy of them.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { app } from '../../../environments/environment';
import { Blank } from '../../components/answer/blank';
import { PlateCombo } from '../../components/plate-list/plate-combo';
import type { Named } from '../../components/plate-list/plate-list';
import { Plate } from '../../components/plate/plate';
import { isWorkforce } from '../../domain/product-mode';
import { localClock, localDay } from '../../domain/time';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { LinkedPeriod } from './linked-period';
import { LoadedTrack } from './loaded-track';
import { TRACK_PERIODS } from './periods';

/** The vehicle and the period of the track, with a list of trips. */
@Component({
  selector: 'app-trips-card',
  imports: [Blank, DigitsPipe, LinkedPeriod, Plate, PlateCombo, TextPipe],
  templateUrl: './trips-card.html',
  styleUrl: './trips-card.scss',
  host: { class: 'card card--float' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TripsCard {
  protected readonly loaded = inject(LoadedTrack);

  /** The vehicles to choose from. Without them, the vehicle can't be changed. */
  readonly vehicles = input<readonly Named[]>();
  readonly pick = output<string>();

  protected readonly periods = TRACK_PERIODS;
  protected readonly both = computed(() => isWorkforce(app.entryPoint));
  protected readonly rows = computed(() => {
    // Compared by identity below: a trip from a newly loaded list isn't marked, even if its times
    // are the same.
    const chosen = this.loaded.trip();
    // Gives two parts in either case, so the template needs no test for null. A trip without an
    // end has its day and clock as the first pair and '----' with an empty text as the second.
    const parts = (time: Date | null) => (time ? [localDay(time), localClock(time)] : ['----', '']);
    // Stays undefined as long as there is no list, whereas a list without trips gives an empty
    // array.
    return this.loaded.trips().value?.map(trip => ({
      trip,
      here: trip === chosen,
      ends: [parts(trip.from), parts(trip.to)],
    }));
  });
}
