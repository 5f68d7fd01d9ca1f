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

/**
 * A screen about one vehicle inside the pane. Its area offers a form of it for this place (`pane` in its list of
 * screens).
 */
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

  /** The name in the list of screens. */
  readonly name = input.required<string>();
  /** The vehicle as it was when it was chosen: with each live record, the screen would begin again. */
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
      // the user may have opened another screen while this one was loading
      if (name === this.name()) this.screen.set(loaded.default);
    });
  }
}
