/*
 * Puts the description from `installed` into the shared device page; the field initializer gives
 * its `inject` call the context that it needs.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DevicePage } from '../subscription/device-page';
import { installed } from './installed';

/** Which devices were installed in a period. */
@Component({
  selector: 'app-sales-report',
  imports: [DevicePage],
  template: `<app-device-page [of]="list" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SalesReportPage {
  protected readonly list = installed();
}
