import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, contentChild, inject, input, TemplateRef } from '@angular/core';
import { AppPlatform } from '../../services/platform/platform';
import { FleetStore } from '../../services/fleet-store';
import { Session } from '../../services/session';
import { NoVehicle } from '../no-vehicle/no-vehicle';
import { PageFrame } from '../page-frame/page-frame';
import { Plate } from '../plate/plate';

/**
 * The page of a screen that a desktop also shows as a pane beside the grid. The screen is its content, in an
 * `ng-template`: it is created once a vehicle is chosen.
 */
@Component({
  selector: 'app-vehicle-page',
  imports: [NgTemplateOutlet, NoVehicle, PageFrame, Plate],
  template: `
    <app-frame [heading]="heading()" [back]="back()" [leaving]="leaving()" [alone]="shared()" [still]="true">
      @if (named(); as vehicle) {
        <app-plate end [name]="vehicle.plateNo" />
      }
      @if (names() || named()) {
        <div class="screen" [class.on-desktop]="desktop">
          <ng-container [ngTemplateOutlet]="screen()" />
        </div>
      } @else {
        <app-no-vehicle />
      }
    </app-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
    .screen {
      display: grid;
      grid-template: minmax(0, 1fr) / minmax(0, 1fr);
      block-size: 100%;
    }
    .on-desktop {
      padding: var(--edge);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehiclePage {
  private readonly fleet = inject(FleetStore);
  protected readonly shared = inject(Session).shared;
  protected readonly desktop = inject(AppPlatform).desktop;

  /** A text key. */
  readonly heading = input.required<string>();
  /** Whether the screen itself shows the vehicle's name, and a list to choose from if there is none. */
  readonly names = input(false);
  /** Whether the page has an entry in the menu. It then has the menu button in place of the arrow. */
  readonly menu = input(false);
  /** What the arrow does instead of going back to the grid. */
  readonly leaving = input<() => void>();

  protected readonly named = computed(() => (this.names() ? null : this.fleet.chosen()));
  protected readonly screen = contentChild.required<TemplateRef<unknown>>(TemplateRef);
  protected readonly back = computed(() => (this.menu() || this.shared() ? undefined : '/tabs/gridview/All'));
}
