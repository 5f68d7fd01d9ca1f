import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { VehiclePage } from '../components/vehicle-page/vehicle-page';
import { AppPlatform } from '../services/platform/platform';
import RirTrackhistoryComponent from './rir-trackhistory/rir-trackhistory.component';

/** The track history on a page of its own. On a desktop, all vehicles can be chosen there. */
@Component({
  selector: 'app-trackhistory',
  imports: [RirTrackhistoryComponent, VehiclePage],
  template: `
    <app-vehicle-page heading="Track history" [names]="desktop" [menu]="desktop">
      <ng-template><app-rir-trackhistory /></ng-template>
    </app-vehicle-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TrackhistoryPage {
  protected readonly desktop = inject(AppPlatform).desktop;
}
