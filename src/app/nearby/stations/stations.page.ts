/*
 * Lists the places of the kind named in the address around the chosen vehicle. The vehicle's id
 * and the kind determine `from`, which also holds the position at that moment; `answer` loads the
 * places for it through `StationsApi`. Distances and directions start from that same position, so
 * they fit the list even while the vehicle drives on. Refusals and missing contacts are reported
 * in an alert.
 */
import { ChangeDetectionStrategy, Component, computed, inject, untracked } from '@angular/core';
import { map, of, tap } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { Icon } from '../../components/icon/icon';
import { NoVehicle } from '../../components/no-vehicle/no-vehicle';
import { PageFrame } from '../../components/page-frame/page-frame';
import { Plate } from '../../components/plate/plate';
import { distanceBetween, placeOf } from '../../domain/place';
import type { NearbyPlace } from '../../interfaces/nearby';
import { addressParam } from '../../services/address-param';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { FleetStore } from '../../services/fleet-store';
import { load } from '../../services/load';
import { PlaceLinks } from '../../services/vehicle/place-links';
import { PAGE } from '../../services/session';
import { DigitsPipe, Texts, TextPipe } from '../../services/texts';
import { isKind, NEARBY_KINDS } from '../kinds';
import { StationsApi } from './stations-api';

/** Places of one kind around the chosen vehicle, with their opening hours, distance and a button for the way there. */
@Component({
  selector: 'app-stations',
  imports: [Blank, DigitsPipe, Icon, NoVehicle, PageFrame, Plate, TextPipe],
  templateUrl: './stations.page.html',
  styleUrl: './stations.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class StationsPage {
  private readonly api = inject(StationsApi);
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);
  private readonly links = inject(PlaceLinks);
  private readonly page = inject(PAGE);
  private readonly texts = inject(Texts);

  protected readonly nearbyType = addressParam('type');
  protected readonly title = computed(() => {
    const type = this.nearbyType();
    return isKind(type) ? NEARBY_KINDS[type].text : 'Nearby places';
  });
  protected readonly vehicle = this.fleet.chosen;
  /**
   * Live data may replace the vehicle's record, but a computed string with the same value does not
   * notify its readers, so `from` stays as it is.
   */
  private readonly vin = computed(() => this.vehicle()?.vin);
  /** The vehicle's place when the page was opened. Live data does not change the list while the user reads it. */
  protected readonly from = computed(() => {
    const vin = this.vin();
    const type = this.nearbyType();
    // Untracked, since reading the record normally would renew the position, and with it the list,
    // on every change of the vehicle. Only another vehicle or another kind does that.
    const vehicle = untracked(this.vehicle);
    return { vin, type, place: vehicle && placeOf(vehicle) };
  });

  /**
   * Without a vehicle, a position or a known kind there is nothing to ask, and the answer is an
   * empty list instead of a failure. The kind comes from the address and can be any text, so
   * `isKind` must pass before it is used as a key.
   */
  protected readonly answer = load(this.from, ({ vin, type, place }) =>
    !vin || !place || !isKind(type)
      ? of([])
      : this.api.around(vin, type, place).pipe(
          tap(found => {
            // A refusal is told here, because the next step turns it into null, and from then on
            // it looks the same as no answer.
            if (found === 'refused') this.tell('Something went wrong');
          }),
          map(found => (found === 'refused' ? null : found)),
        ),
  );

  /**
   * Tells apart the two reasons for an empty list: nothing was found, or there was no position to
   * search from.
   */
  protected readonly missing = computed(() =>
    this.from().place ? 'No place of this kind nearby' : 'This vehicle has no position yet',
  );
  protected readonly hoursOf = hoursOf;

  /**
   * One decimal, such as '2.0', or '--' if either end has no position.
   */
  protected distanceTo({ geometry }: NearbyPlace): string {
    const from = this.from().place;
    const to = geometry?.location;
    return from && to ? distanceBetween(from, to).toFixed(1) : '--';
  }

  protected async contactSelected({ place_id }: NearbyPlace) {
    // Null covers both a failed request and a refusal. A place that merely has no telephone gives
    // an object without `phone`, hence the separate message.
    const contact = await this.common.waitFor(answerOf(this.api.contact(place_id)));
    if (!contact) this.tell('Something went wrong');
    else if (!contact.phone) this.tell('Sorry,Contact is Not Available');
    else this.page.href = `tel:${contact.phone.replace(/\s/g, '')}`;
  }

  protected locationSelected({ name, vicinity }: NearbyPlace) {
    // The position is certain to exist for a listed place, because `answer` stays empty without
    // one.
    this.links.directions(this.from().place!, `${name},${vicinity}`);
  }

  private tell(message: string) {
    const { t } = this.texts;
    void this.common.presentAlert(t('Alert'), t(message));
  }
}

/** Whether the place is open now. The service does not know this for all places. */
function hoursOf({ opening_hours: hours }: NearbyPlace): string {
  // An empty object counts as unknown too; without this check it would be shown as closed.
  if (!hours || !Object.keys(hours).length) return 'Hours unknown';
  return hours.open_now === true ? 'Open now' : 'Closed now';
}
