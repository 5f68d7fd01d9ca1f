import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, contentChild, inject, input, TemplateRef } from '@angular/core';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { NoVehicle } from '../no-vehicle/no-vehicle';
import { PageFrame } from '../page-frame/page-frame';
import { Plate } from '../plate/plate';

/**
 * The page of a screen that a desktop's grid also shows as a pane. The screen is its content, in an `ng-template`: it
 * begins once a vehicle is chosen.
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
  protected readonly session = inject(Session);
  protected readonly shared = this.session.shared;
  protected readonly desktop = inject(AppPlatform).desktop;

  /** A text key. */
  readonly heading = input.required<string>();
  /** The screen says by itself which vehicle it is about, and offers them where there is none. */
  readonly names = input(false);
  /** The menu has led here, and leads on. */
  readonly menu = input(false);
  /** What the back button does where it leads to more than the grid. */
  readonly leaving = input<() => void>();

  protected readonly named = computed(() => (this.names() ? null : this.session.vehicle()));
  protected readonly screen = contentChild.required<TemplateRef<unknown>>(TemplateRef);
  protected readonly back = computed(() => (this.menu() || this.shared() ? undefined : '/tabs/gridview/All'));
}
