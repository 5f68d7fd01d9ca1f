import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { NoVehicle } from '../components/no-vehicle/no-vehicle';
import { PageFrame } from '../components/page-frame/page-frame';
import { Plate } from '../components/plate/plate';
import { addressParam } from '../services/address-param';
import { keepFirstAddress } from '../services/first-address';
import { FleetStore } from '../services/fleet-store';
import { Session } from '../services/session';
import { whileShown } from '../services/while-shown';
import { AlertSettingsComponent } from './alert-settings/alert-settings.component';
import { FuelLevelConfigurationComponent } from './fuel-level-configuration/fuel-level-configuration.component';
import { OverallSettingsComponent } from './overall-settings/overall-settings.component';
import { SensorConfigurationComponent } from './sensor-configuration/sensor-configuration.component';
import { TemperatureSettingsComponent } from './temperature-settings/temperature-settings.component';
import { Unsent } from './unsent';

/** The settings of the whole company, or of the chosen vehicle. */
@Component({
  selector: 'app-settings',
  imports: [
    AlertSettingsComponent,
    FuelLevelConfigurationComponent,
    NoVehicle,
    OverallSettingsComponent,
    PageFrame,
    Plate,
    SensorConfigurationComponent,
    TemperatureSettingsComponent,
  ],
  template: `
    <!-- creates the content anew for each of the two, so that it is scrolled to its top -->
    @for (type of [pageType()]; track type) {
      <app-frame heading="Settings" [back]="type === 'All' ? undefined : '/tabs/gridview/All'">
        @if (type !== 'All' && named(); as vehicle) {
          <app-plate end [name]="vehicle.plateNo" />
        }
        @if (shown()) {
          @if (type === 'All' || vehicle()) {
            <div class="cards" (focusin)="keepAddress()">
              <div>
                <app-overall-settings [pageType]="type" />
                @if (type === 'Vin') {
                  <app-sensor-configuration [paraVin]="type" />
                  <app-fuel-level-configuration />
                }
              </div>
              <div>
                <app-alert-settings [paraVin]="type" />
                <app-temperature-settings [paraVin]="type" />
              </div>
            </div>
          } @else {
            <app-no-vehicle />
          }
        }
      </app-frame>
    }
  `,
  styles: `
    .cards {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      align-items: start;
      gap: 12px;
      padding: var(--edge);
      > div {
        display: grid;
        grid-template-columns: minmax(0, 1fr);
        gap: 12px;
      }
    }
    @container (min-width: 860px) {
      .cards {
        grid-template-columns: minmax(340px, 2fr) minmax(0, 5fr);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SettingsPage {
  private readonly type = addressParam('type');
  /**
   * "All" for the company. Any other address means the vehicle, so that nobody changes the whole company by mistake.
   */
  protected readonly pageType = computed(() => (this.type() === 'All' ? 'All' : 'Vin'));
  protected readonly vehicle = inject(Session).vehicle;
  /** The same vehicle with its newest name. */
  protected readonly named = inject(FleetStore).chosen;
  /**
   * Whether the page is in view. The settings are created again whenever the user comes back, and load their current
   * values.
   */
  protected readonly shown = signal(false);

  private readonly router = inject(Router);
  /** Back asks about entries that are not sent, also if the user began with this page. */
  protected keepAddress = () => keepFirstAddress(this.router);

  constructor() {
    inject(Unsent).vehicle = () => (this.pageType() === 'All' ? null : this.vehicle());
    whileShown(() => {
      this.shown.set(true);
      return () => this.shown.set(false);
    });
  }
}
