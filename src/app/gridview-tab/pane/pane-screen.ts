import { NgComponentOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  reflectComponentType,
  signal,
  type Type,
} from '@angular/core';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Screens } from '../../services/screens';

/** A screen about one vehicle, in the form that its area offers for the pane. */
@Component({
  selector: 'app-pane-screen',
  imports: [NgComponentOutlet],
  template: `
    @if (screen(); as screen) {
      <ng-container *ngComponentOutlet="screen; inputs: inputs()" />
    }
  `,
  host: { class: 'fills' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PaneScreen {
  private readonly screens = inject(Screens);

  /** Its name in the list of screens. */
  readonly name = input.required<string>();
  /** The vehicle as it was chosen: its live frames don't make the screen start anew. */
  readonly vehicle = input.required<LiveVehicleRecord>();

  protected readonly screen = signal<Type<unknown> | null>(null);
  protected readonly inputs = computed(() => {
    const inList = reflectComponentType(this.screen()!)?.inputs.some(({ templateName }) => templateName === 'vinGrid');
    return { gridLiveChange: this.vehicle(), ...(inList && { vinGrid: true }) };
  });

  constructor() {
    effect(async () => {
      const name = this.name();
      this.screen.set(null);
      const loaded = await this.screens.get(name)!.pane!();
      if (name === this.name()) this.screen.set(loaded.default); // or another one was asked for meanwhile
    });
  }
}
