import { ChangeDetectionStrategy, Component, computed, effect, input } from '@angular/core';
import { gauges } from '../../domain/generator';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { GaugeComponent } from '../dial/gauge';

/** The ten dials of a generator, at most five in a row. `--dial` is the smallest width of a dial. */
@Component({
  selector: 'app-gauges',
  imports: [GaugeComponent],
  template: `
    @for (dial of dials(); track dial.name) {
      <app-gauge [liveDataGauge]="dial.gauge" [name]="dial.name" />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(max(var(--dial, 136px), 18%), 1fr));
      gap: 16px 8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Gauges {
  readonly vehicle = input.required<LiveVehicleRecord>();
  /** Whether readings are shown as whole numbers. */
  readonly whole = input(true);
  protected readonly dials = computed(() => gauges(this.vehicle(), this.whole()));
  private readonly subject = computed(() => this.vehicle().subject);

  constructor() {
    // the tables beside the dials are left out if this text can't be read: log the reason
    effect(() => {
      try {
        JSON.parse(this.subject()!);
      } catch (error) {
        console.error(`DEEPSEA ERROR${error}`);
      }
    });
  }
}
