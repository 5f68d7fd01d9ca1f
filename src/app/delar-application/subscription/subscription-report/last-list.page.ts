/*
 * Shows the rows stored under `SubscriptionDatas` in the subscription report, or a blank card if
 * there are none.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { Blank } from '../../../components/answer/blank';
import { PageFrame } from '../../../components/page-frame/page-frame';
import { stored } from '../../../services/stored';
import { expiring } from '../expiring';
import { SubscriptionReportComponent } from './subscription-report.component';

/** The last list of expiring devices that was loaded. */
@Component({
  selector: 'app-last-list',
  imports: [Blank, PageFrame, SubscriptionReportComponent],
  template: `
    <app-frame heading="Subscription" back="/tabs-login/subscription">
      <div class="flow">
        @if (rows().length) {
          <app-subscription-report [of]="list" [rows]="rows()" />
        } @else {
          <app-blank class="card" [answer]="{ state: 'ready' }" />
        }
      </div>
    </app-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class LastListPage {
  /**
   * Tells the report which keys of a row to read, so the stored rows must have the shape that
   * `expiring` describes.
   */
  protected readonly list = expiring();
  protected readonly rows = stored('SubscriptionDatas');
}
