/*
 * Fills a form field with a place, held as text, by way of one of two buttons. One opens the map
 * picker and the other asks for the position of the device; both end in `take`, which writes the
 * place and its circle together. The line below the buttons is computed from the field's value, so
 * it follows whichever button was used.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Field } from '../../components/field/field';
import { Icon } from '../../components/icon/icon';
import { pickPlace } from '../../components/place-picker/pick-place';
import type { Form } from '../../components/record-form/form';
import { readPoint } from '../../domain/zones';
import { CommonService } from '../../services/common.service';
import { Dialogs } from '../../services/dialogs';
import { Positioning } from '../../services/platform/position';
import { DigitsPipe, TextPipe } from '../../services/texts';
import type { FleetEntries } from './entries';

/** The place where a vehicle belongs: tapped on a map, or the place where this device is. */
@Component({
  selector: 'app-place-field',
  imports: [DigitsPipe, Icon, TextPipe],
  template: `
    <div role="group" [attr.aria-labelledby]="field.id + '-name'">
      <button type="button" class="btn" (click)="mapLocation()">
        <app-icon name="map-pin" />{{ 'On the map' | t }}
      </button>
      <button type="button" class="btn" (click)="currentLocation()">
        <app-icon name="gps-fix" />{{ 'Where I am' | t }}
      </button>
    </div>
    @if (point(); as point) {
      <p class="num">
        <bdi>{{ point | n }}</bdi>
      </p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 6px;
    }
    div {
      display: grid;
      grid-template-columns: repeat(2, minmax(0, 1fr));
      gap: 8px;
    }
    .btn {
      block-size: var(--fill);
    }
    p {
      font: var(--type-value);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlaceField {
  private readonly common = inject(CommonService);
  private readonly dialogs = inject(Dialogs);
  private readonly positioning = inject(Positioning);
  protected readonly field = inject(Field);
  readonly form = input.required<Form<FleetEntries>>();

  private readonly text = computed(() => String(this.field.at().value() ?? ''));
  /** The coordinates with five decimals, which is exact to about a metre. */
  protected readonly point = computed(() => {
    // Only the display is rounded: lat 25.2 and lng 55.3 show as "25.20000, 55.30000". Text that
    // can't be read as a point is shown as it is, and an empty one hides the line.
    const point = readPoint(this.text());
    return point ? `${point.lat.toFixed(5)}, ${point.lng.toFixed(5)}` : this.text();
  });

  protected async mapLocation() {
    const picked = await pickPlace(this.dialogs, this.text());
    if (picked) this.take(picked.point, picked.circle);
  }

  /** Takes the place where this device is. It has no circle around it. */
  protected async currentLocation() {
    // Remembered because locating takes time. If the text differs afterwards, the position is
    // dropped, and so is a message about a failure.
    const before = this.text();
    const found = await this.positioning.locate();
    if (this.text() !== before) return; // the user has already tapped a place
    if ('failure' in found) void this.common.presentToast(found.failure);
    else this.take(`${found.lat},${found.lng}`);
  }

  /**
   * Without a circle the entry is emptied. Otherwise the circle of an earlier pick on the map
   * would stay with the new place.
   */
  private take(place: string, circle = '') {
    this.field.at().set(place);
    this.form().at('circle').set(circle);
  }
}
