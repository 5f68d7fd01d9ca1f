/*
 * Connects the `zones` entry of the vehicle form to the zone choice: the choice shows the entry's
 * value, or an empty list if there is none, and writes changes straight back. If a zone editor is
 * available, a button opens it as a dialog, and the choice is refreshed afterwards.
 */
import { ChangeDetectionStrategy, Component, inject, input, viewChild } from '@angular/core';
import { Icon } from '../../components/icon/icon';
import { ZoneChoice } from '../../components/zones/zone-choice';
import { Dialogs } from '../../services/dialogs';
import { Screens } from '../../services/screens';
import { TextPipe } from '../../services/texts';
import type { VehicleForm } from './vehicle-form';

/** The zones to which a vehicle is linked, with a button that draws a new zone. */
@Component({
  selector: 'app-zones-field',
  imports: [Icon, TextPipe, ZoneChoice],
  template: `
    @let zones = form().at('zones');
    <app-zone-choice [ticked]="zones.value() ?? []" (tickedChange)="zones.set($event)">
      @if (editor) {
        <button type="button" class="btn btn--icon" [attr.aria-label]="'New zone' | t" (click)="openGeofence()">
          <app-icon name="plus" />
        </button>
      }
    </app-zone-choice>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      min-block-size: 500px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ZonesField {
  private readonly dialogs = inject(Dialogs);
  /**
   * Looked up once, when the component is created. Without an editor the button is not rendered,
   * which is why `openGeofence` may use `!`.
   */
  protected readonly editor = inject(Screens).get('geofence-model');
  readonly form = input.required<VehicleForm>();
  private readonly choice = viewChild.required(ZoneChoice);

  protected async openGeofence() {
    await this.dialogs.open(this.editor!.load, { mode: 'add' } as object, 'geoFenceCreationModal');
    // Has to wait for the dialog, or the refresh could miss the new zone. The dialog's result is
    // not used.
    this.choice().again();
  }
}
