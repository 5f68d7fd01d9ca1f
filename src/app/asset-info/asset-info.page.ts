/*
 * Lays out the vehicle chosen in the fleet store as a map with three cards. The page requests
 * nothing itself: the map and the head get the whole vehicle, while the device and detail cards
 * get only its `vin` and load their own data from it. With no vehicle chosen, none of these parts
 * is created and a notice takes their place.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MapPanel } from '../components/map/map-panel';
import { NoVehicle } from '../components/no-vehicle/no-vehicle';
import { PageFrame } from '../components/page-frame/page-frame';
import { VehicleHead } from '../components/vehicle-head/vehicle-head';
import { VehicleMap } from '../components/vehicle-map/vehicle-map';
import { FleetStore } from '../services/fleet-store';
import { AppPlatform } from '../services/platform/platform';
import { DeviceCard } from './device-card';
import { RirInfoComponent } from './rir-info/rir-info.component';

/** The chosen vehicle on a map, with its tracking device and what is registered about it. */
@Component({
  selector: 'app-asset-info',
  imports: [MapPanel, DeviceCard, NoVehicle, PageFrame, RirInfoComponent, VehicleHead, VehicleMap],
  template: `
    <app-frame heading="Asset information" back="/detail-view" [still]="desktop">
      @if (vehicle(); as vehicle) {
        <div class="page" [class.on-desktop]="desktop">
          <app-vehicle-map [vehicle]="vehicle" />
          <div class="cards" mapPanel="start">
            <app-vehicle-head class="card" [vehicle]="vehicle" />
            <app-device-card [vin]="vehicle.vin" />
            <app-rir-info [gridView]="vehicle.vin" />
          </div>
        </div>
      } @else {
        <app-no-vehicle />
      }
    </app-frame>
  `,
  styles: `
    app-vehicle-map {
      block-size: 240px;
    }
    .cards {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 12px;
      padding: 12px;
    }
    app-vehicle-head {
      padding: 14px 16px;
    }
    .on-desktop {
      block-size: 100%;
      app-vehicle-map {
        position: absolute;
        inset: 0;
        block-size: auto;
      }
      .cards {
        position: relative;
        align-content: start;
        inline-size: 368px;
        max-block-size: 100%;
        padding: 14px;
        overflow: auto;
        > * {
          box-shadow: var(--e2);
        }
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AssetInfoPage {
  /**
   * Switches between two layouts of the same elements. On the desktop the map fills the page and
   * the cards lie over it in a scrolling column of 368px; elsewhere the map is a strip of 240px
   * above the cards.
   */
  protected readonly desktop = inject(AppPlatform).desktop;

  /**
   * The store's own signal, not a copy of its value: choosing another vehicle passes new inputs to
   * the map and the cards.
   */
  protected readonly vehicle = inject(FleetStore).chosen;
}
