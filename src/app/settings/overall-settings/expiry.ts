/*
 * Loads a vehicle's details by vin and lists the inspection dates found in them. A failed load
 * shows an answer with a way to try again instead. Without a failure or any dates neither block is
 * drawn, and the style for an empty host then removes the element, so it takes up no space in the
 * page.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { load } from '../../services/load';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { expiryDates, VehicleDetails } from '../../services/vehicle/vehicle-details';

/** The dates on which a vehicle's inspections end. */
@Component({
  selector: 'app-expiry',
  imports: [Blank, DigitsPipe, TextPipe],
  template: `
    @if (details().state === 'failed') {
      <app-blank class="card" [answer]="details()" (again)="details.again()" />
    } @else if (dates().length) {
      <dl class="card facts facts--lines">
        @for (inspection of dates(); track inspection.label) {
          <div>
            <dt>{{ inspection.label | t }}</dt>
            <dd>
              <bdi class="num">{{ inspection.date | n }}</bdi>
            </dd>
          </div>
        }
      </dl>
    }
  `,
  styles: `
    :host:empty {
      display: none;
    }
    .card {
      padding: 6px 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Expiry {
  private readonly api = inject(VehicleDetails);
  readonly vin = input.required<string>();
  /**
   * Gets the signal itself, not its current value, so the loader can follow a change of vehicle.
   */
  protected readonly details = load(this.vin, vin => this.api.of(vin));
  /**
   * Before there is an answer, an empty object stands in for the details, so expiryDates can be
   * called at any time.
   */
  protected readonly dates = computed(() => expiryDates(this.details().value || {}));
}
