/*
 * Shows one vehicle's plate and status chip in a row, with a close button pushed to its far end if
 * the host asks for one. The button closes nothing by itself: pressing it emits `closed`, and the
 * host has to take the card or dialog away.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';
import { Chip } from '../mark/mark';
import { Plate } from '../plate/plate';

/** The head of a card or dialog about a vehicle: its name, and a button to close it. */
@Component({
  selector: 'app-vehicle-head',
  imports: [Icon, Chip, Plate, TextPipe],
  template: `
    <h2><app-plate [name]="vehicle().plateNo" size="l" /></h2>
    <app-chip [status]="vehicle().status" />
    @if (closes()) {
      <button type="button" class="btn btn--icon btn--quiet" [attr.aria-label]="'Close' | t" (click)="closed.emit()">
        <app-icon name="x" />
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      flex-wrap: wrap;
      gap: 8px 12px;
    }
    h2 {
      display: flex;
      min-inline-size: 0;
    }
    button {
      margin-inline: auto -8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehicleHead {
  readonly vehicle = input.required<LiveVehicleRecord>();
  /**
   * Off by default. Without it no button is drawn, so `closed` is never emitted.
   */
  readonly closes = input(false);
  readonly closed = output();
}
