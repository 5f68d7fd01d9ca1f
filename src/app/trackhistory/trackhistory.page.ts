import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { AccountButton } from '../components/account/account';
import { PageFrame } from '../components/page-frame/page-frame';
import { PlateList } from '../components/plate-list/plate-list';
import { Plate } from '../components/plate/plate';
import { FleetStore } from '../services/fleet-store';
import { Device } from '../services/platform/platform';
import { Session } from '../services/session';
import RirTrackhistoryComponent from './rir-trackhistory/rir-trackhistory.component';

/** Track history on a page of its own. A phone without a chosen vehicle has one chosen first. */
@Component({
  selector: 'app-trackhistory',
  imports: [AccountButton, PageFrame, Plate, PlateList, RirTrackhistoryComponent],
  template: `
    <app-frame title="Track history" [still]="true" [alone]="shared()" [back]="back">
      @if (phone && vehicle(); as vehicle) {
        <app-plate end [name]="vehicle.plateNo" />
      } @else if (!shared()) {
        <app-account end />
      }
      @if (!phone || vehicle()) {
        <app-rir-trackhistory [class.on-desktop]="!phone" />
      } @else {
        <app-plate-list [vehicles]="fleet()" (pick)="choose($event)" />
      }
    </app-frame>
  `,
  styles: `
    .on-desktop {
      block-size: 100%;
      padding: 14px;
    }
    app-plate-list {
      block-size: 100%;
      padding: 12px;
      background: var(--card);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TrackhistoryPage {
  private readonly store = inject(FleetStore);
  private readonly session = inject(Session);
  protected readonly phone = inject(Device).phone;
  protected readonly shared = this.session.shared;
  protected readonly vehicle = this.session.vehicle;
  /** A phone opens it from a vehicle's card; whoever came by a link has nothing to go back to. */
  protected readonly back = this.phone && !this.shared() ? '/tabs/gridview/All' : undefined;
  protected readonly fleet = computed(() => this.store.list().filter(({ warrantyExpiry }) => !warrantyExpiry));

  protected choose = (vin: string) => this.session.choose(this.store.vehicle(vin) ?? null);
}
