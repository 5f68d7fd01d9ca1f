/*
 * Shows the location held in the vehicle's record, or "--" if it is empty, and hands the record to
 * `AddressLookup` when the button is pressed. No result is taken from that call: the text comes
 * from the `vehicle` input alone.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { placeOf } from '../../domain/place';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { AddressLookup } from '../../services/vehicle/address-lookup';
import { NamePipe, TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';

/** A vehicle's address, with a button that looks up the current one. */
@Component({
  selector: 'app-vehicle-address',
  imports: [Icon, NamePipe, TextPipe],
  template: `
    <span>{{ (vehicle().location | name) || '--' }}</span>
    @if (place()) {
      <button
        type="button"
        class="btn btn--icon btn--quiet btn--s"
        [attr.aria-label]="'Update address' | t"
        (click)="lookup.showLocation(vehicle())"
      >
        <app-icon name="arrow-clockwise" />
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
    }
    span {
      flex: 1;
      min-inline-size: 0;
      overflow-wrap: anywhere;
    }
    button {
      margin-block: -6px;
      margin-inline-end: -10px;
      color: var(--text-2);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehicleAddress {
  /**
   * Not private, because the template calls it directly.
   */
  protected readonly lookup = inject(AddressLookup);
  readonly vehicle = input.required<LiveVehicleRecord>();
  /**
   * The button is there only while `placeOf` finds something for the record. This is worked out
   * again when the input gets another record, not when a field of the same one is changed.
   */
  protected readonly place = computed(() => placeOf(this.vehicle()));
}
