import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DevicePage } from './device-page';
import { expiring } from './expiring';

/** Which devices expire in a period, or on one day. */
@Component({
  selector: 'app-subscription',
  imports: [DevicePage],
  template: `<app-device-page [of]="list" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SubscriptionPage {
  protected readonly list = expiring();
}
