/*
 * Shows what is registered about a vehicle as pairs of label and value, with its inspection dates
 * at the end. One loaded record feeds both: `details` keeps the entries that are not expiry dates,
 * `dates` gets the expiry dates, and `shown` shortens the details until the user asks for more.
 * All of it is derived from signals, so a change of vehicle needs no further call.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { EMPTY } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { Late } from '../../components/answer/late';
import { load } from '../../services/load';
import { Session } from '../../services/session';
import { DigitsPipe, Texts, TextPipe } from '../../services/texts';
import { expiryDates, isExpiry, VehicleDetails } from '../../services/vehicle/vehicle-details';

/**
 * With 6 details, the first 4 show and a button opens the other 2; with exactly 4 there is no
 * button. Dates do not count towards the limit.
 */
const FEW = 4;

/** What is registered about one vehicle. */
@Component({
  selector: 'app-rir-info',
  imports: [Blank, Late, DigitsPipe, TextPipe],
  template: `
    <div class="card__head">
      <h2>{{ 'Vehicle details' | t }}</h2>
      <app-late [answer]="liveData()" (again)="liveData.again()" />
    </div>
    @if (details().length || dates().length) {
      <dl class="facts facts--columns">
        @for (detail of shown(); track detail[0]) {
          <dt>{{ detail[0] | t }}</dt>
          <dd>
            <bdi>{{ text(detail) }}</bdi>
          </dd>
        }
        @for (inspection of dates(); track inspection.label) {
          <dt>{{ inspection.label | t }}</dt>
          <dd>
            <bdi class="num">{{ inspection.date | n }}</bdi>
          </dd>
        }
      </dl>
      @if (details().length > few) {
        <button type="button" class="link" [attr.aria-expanded]="moreData()" (click)="toggleData()">
          {{ (moreData() ? 'Less' : 'More') | t }}
        </button>
      }
    } @else {
      <app-blank [answer]="liveData()" (again)="liveData.again()" />
    }
  `,
  styleUrl: '../details.scss',
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RirInfoComponent {
  private readonly api = inject(VehicleDetails);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** The vehicle's id. Without it the chosen vehicle is shown, without the expiry dates. */
  readonly gridView = input<string>();

  private readonly vin = computed(() => this.gridView() ?? this.session.vehicle()?.vin);
  /**
   * `EMPTY` completes without a value, so while no vehicle is known nothing is asked of the
   * server.
   */
  protected readonly liveData = load(this.vin, vin => (vin ? this.api.of(vin) : EMPTY));
  protected readonly details = computed(() =>
    Object.entries(this.liveData().value || {}).filter(([name]) => !isExpiry(name)),
  );
  /**
   * After a failed load the dates are withheld even if a value is still there; the details have no
   * such condition.
   */
  protected readonly dates = computed(() => {
    const { state, value } = this.liveData();
    return this.gridView() && value && state !== 'failed' ? expiryDates(value) : [];
  });
  protected readonly few = FEW;
  /**
   * Nothing resets this when `gridView` changes, so an opened list stays open for the next
   * vehicle.
   */
  protected readonly moreData = signal(false);
  protected readonly shown = computed(() => (this.moreData() ? this.details() : this.details().slice(0, FEW)));

  /** A detail in the user's language. Latin names and codes, such as "FMB920" or an IMEI, keep their digits. */
  protected text([name, detail]: [string, unknown]) {
    // Without `?? ''`, a missing detail would turn into the word "null" or "undefined" instead of
    // the dashes.
    const text = this.texts.splitNameArabic(String(detail ?? '')) || '--';
    if (name === 'Asset type') return this.texts.t(text);
    // One Latin letter anywhere, or ten digits at the start, keeps the text as it is: "1234567890"
    // stays, while "2019" goes through `n`. The asset type has returned before this test, so it is
    // translated even though it has letters.
    return /[a-z]|^\d{10}/i.test(text) ? text : this.texts.n(text);
  }
  protected toggleData() {
    this.moreData.update(more => !more);
  }
}
