/*
 * Lists the assets of an expiry reply, each with its plate, or `imeiNo` where the plate is empty,
 * and its expiry date. Rows are tracked by position, so assets with equal or missing names can't
 * clash.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { Plate } from '../../components/plate/plate';
import type { DeviceExpiryReply } from '../../interfaces/vehicle';
import { dialogCloser } from '../../services/dialogs';
import { DigitsPipe, TextPipe } from '../../services/texts';

/** The devices whose subscription has ended. */
@Component({
  selector: 'app-subscription-alert',
  imports: [DigitsPipe, Plate, TextPipe],
  template: `
    <h2>{{ 'Subscription ended' | t }}</h2>
    <ul class="num">
      @for (asset of value().assets; track $index) {
        <li>
          <app-plate [name]="asset['plateNo'] || asset['imeiNo']" size="s" />
          <bdi>{{ asset['warrantyExpiryDate'] | n }}</bdi>
        </li>
      }
    </ul>
    <button type="button" class="btn btn--l btn--ink" (click)="closeModal()">{{ 'OK' | t }}</button>
  `,
  styleUrl: './subscription-alert.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SubscriptionAlertComponent {
  /**
   * `SubscriptionReminder` passes the reply under this very name when it opens the dialog, so both
   * must be renamed together.
   */
  readonly value = input.required<DeviceExpiryReply>();

  protected readonly closeModal = dialogCloser();
}
