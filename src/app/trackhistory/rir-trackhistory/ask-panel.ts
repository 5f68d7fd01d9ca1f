/*
 * Ties a panel's list to the period in LoadedTrack: another period loads the list anew, and an
 * effect watches the answer for an empty one. It must be called where Angular allows inject, such
 * as a field initializer.
 */
import { effect, inject, type OutputEmitterRef, untracked } from '@angular/core';
import { NEVER, type Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { load } from '../../services/load';
import { Texts } from '../../services/texts';
import { LoadedTrack } from './loaded-track';
import type { TrackPeriod } from './periods';

/** Loads a panel's list about the chosen period. If it is empty, tells the user and closes the panel. */
export function askPanel<Row>(
  ask: (vin: string, period: TrackPeriod) => Observable<readonly Row[] | null>,
  none: OutputEmitterRef<void>,
  message: string,
) {
  const common = inject(CommonService);
  const { t } = inject(Texts);
  const { period, vehicle } = inject(LoadedTrack);
  // Without a period nothing is asked and no answer comes, so the panel isn't closed as empty.
  const answer = load(period, asked => (asked ? ask(vehicle()!.vin, asked) : NEVER));
  effect(() => {
    const { state, value } = answer();
    if (state !== 'ready' || value!.length) return;
    none.emit();
    // Signals read while the alert is made must not become dependencies of the effect, or their
    // changes would show it again.
    untracked(() => void common.presentAlert(t('Warning'), t(message)));
  });
  return answer;
}
