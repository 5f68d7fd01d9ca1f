/*
 * Chooses which cards the settings page shows. The page type "All" brings the start page, the air
 * command and, on a phone, the notifications. With another page type the chosen vehicle is handed
 * to the cards of its device, and as long as no vehicle is chosen, nothing is rendered. The
 * component itself neither loads nor saves anything.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { FleetStore } from '../../services/fleet-store';
import { AppPlatform } from '../../services/platform/platform';
import { AirCommand } from './air-command';
import { DeviceValues } from './device-values';
import { Expiry } from './expiry';
import { NotificationSettings } from './notifications';
import { StartSettings } from './start';
import { WatchMode } from './watch-mode';

/** The general settings: of the user and the company, or of the chosen vehicle's device. */
@Component({
  selector: 'app-overall-settings',
  imports: [AirCommand, DeviceValues, Expiry, NotificationSettings, StartSettings, WatchMode],
  template: `
    @if (pageType() === 'All') {
      <app-start-settings />
      @if (phone) {
        <app-notification-settings />
      }
      <app-air-command />
    } @else if (vehicle(); as vehicle) {
      <app-watch-mode [vehicle]="vehicle" />
      <app-device-values [vehicle]="vehicle" />
      <app-expiry [vin]="vehicle.vin" />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      align-content: start;
      gap: 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OverallSettingsComponent {
  /**
   * A plain value read once on creation, so the notification card cannot appear or vanish later.
   */
  protected readonly phone = inject(AppPlatform).phone;
  /**
   * Called in the template, so the device cards get the vehicle that is chosen now.
   */
  protected readonly vehicle = inject(FleetStore).chosen;
  /** "All" for user and company. Any other text means the vehicle. */
  readonly pageType = input.required<string>();
}
