import { ChangeDetectionStrategy, Component } from '@angular/core';
import { PageFrame } from '../../components/page-frame/page-frame';
import RouteCommonComponent from './route-common.component';

/** The school's bus trips on a page of their own. */
@Component({
  selector: 'app-route-trip',
  imports: [PageFrame, RouteCommonComponent],
  template: `
    <app-frame heading="Route n Trip" [still]="true">
      <div class="stack"><app-route-common [inPage]="true" /></div>
    </app-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RouteTripPage {}
