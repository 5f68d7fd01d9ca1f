/*
 * Puts one vehicle record through the three functions of `levels.ts` and draws the results as
 * signal bars, a battery and a bolt. A signal or battery that is not reported looks like zero
 * bars, but its label says "--", so the two differ only in what is read out.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Texts, TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';
import { batteryBars, powerState, signalBars } from './levels';

/**
 * The index is the number of bars, from 0 to 4, so the order matters and there must be five names.
 */
const BATTERIES = ['battery-empty', 'battery-low', 'battery-medium', 'battery-high', 'battery-full'];

/** The device's signal, battery and power supply. */
@Component({
  selector: 'app-health',
  imports: [Icon, TextPipe],
  template: `
    <svg viewBox="0 0 16 15" role="img" [attr.aria-label]="say('GSM signal', signal())">
      @for (bar of [1, 2, 3, 4]; track bar) {
        <rect
          width="3"
          rx="1"
          [attr.x]="bar * 4 - 3.5"
          [attr.y]="15 - bar * 3.5"
          [attr.height]="bar * 3.5"
          [class.off]="bar > (signal() ?? 0)"
        />
      }
    </svg>
    <app-icon [name]="picture()" role="img" [attr.aria-label]="say('Battery', battery())" />
    <app-icon
      [name]="power() === 'OFF' ? 'lightning-slash' : 'lightning'"
      [class]="power()"
      role="img"
      [attr.aria-label]="('Power supply' | t) + ' ' + (power() ? (power() | t) : '--')"
    />
  `,
  styleUrl: './health.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Health {
  private readonly texts = inject(Texts);
  readonly vehicle = input.required<LiveVehicleRecord>();

  /**
   * With 2 bars, the template marks the third and fourth as off; without a reading, all four.
   */
  protected readonly signal = computed(() => signalBars(this.vehicle()));
  protected readonly battery = computed(() => batteryBars(this.vehicle()));
  /**
   * Only "OFF" gets the struck-out bolt. "unknown" is read out as a word, and the empty text as
   * "--".
   */
  protected readonly power = computed(() => powerState(this.vehicle()));
  protected readonly picture = computed(() => BATTERIES[this.battery() ?? 0]);

  /**
   * Compares with undefined because 0 is a real reading: it gives "0/4", not "--".
   */
  protected say(key: string, bars: number | undefined) {
    return `${this.texts.t(key)} ${bars === undefined ? '--' : this.texts.n(`${bars}/4`)}`;
  }
}
