/*
 * Puts the reports into a page frame, for one vehicle or for the fleet. The plate in the address
 * decides: the text "null" means the fleet, and then neither the plate nor a way back to the grid
 * is given to the frame. As long as the plate is empty, the reports are not created, so they start
 * with a plate or "null".
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { PageFrame } from '../components/page-frame/page-frame';
import { Plate } from '../components/plate/plate';
import { addressParam } from '../services/address-param';
import { AppPlatform } from '../services/platform/platform';
import RirReportsComponent from './rir-reports/rir-reports.component';

/** The reports of the whole fleet, or of the vehicle whose plate is in the page's address. */
@Component({
  selector: 'app-reports',
  imports: [PageFrame, Plate, RirReportsComponent],
  template: `
    <app-frame heading="Reports" [back]="plateNo() === 'null' ? undefined : '/tabs/gridview/All'" [still]="desktop">
      @if (plateNo() !== 'null') {
        <app-plate end [name]="plateNo()" />
      }
      @if (plateNo()) {
        <app-rir-reports [plateNo]="plateNo()" />
      }
    </app-frame>
  `,
  styles: `
    app-rir-reports {
      padding: var(--edge);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ReportsPage {
  protected readonly desktop = inject(AppPlatform).desktop;
  protected readonly plateNo = addressParam('plateNo');
}
