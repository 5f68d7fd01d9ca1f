/*
 * Draws one reading as a row with a dot, a name, the range and the value. It judges nothing
 * itself: `warmth` comes with the reading, and is both the dot's class and the sign that there is
 * a range to show. Without it, the dot keeps its basic colour and the range is left out.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { DigitsPipe, TextPipe } from '../../services/texts';
import type { Temperature } from './values';

/** A temperature with its allowed range. */
@Component({
  selector: 'app-sensor',
  imports: [DigitsPipe, TextPipe],
  template: `
    @let now = reading();
    <i [class]="now.warmth"></i>
    <span class="clip">{{ now.name || ('Temperature' | t) }}</span>
    @if (now.warmth) {
      <small class="num"
        ><bdi>{{ now.min | n }}</bdi> – <bdi>{{ now.max | n }}</bdi></small
      >
    }
    <b class="num"
      ><bdi>{{ now.value ?? '--' | n }}</bdi> {{ '°C' | t }}</b
    >
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: 8px;
      block-size: 30px;
      margin-block-start: 6px;
      padding-inline: 10px;
      border-radius: 8px;
      background: var(--well);
      color: var(--text);
      font: var(--type-label);
    }
    :host-context(.on-ink) {
      background: var(--ink-800);
      color: #fff;
      small {
        color: var(--on-frame-2);
      }
    }
    span {
      flex: 1;
    }
    small {
      font-size: 12px;
      color: var(--text-2);
    }
    b {
      font-size: 13px;
      font-weight: 600;
    }
    i {
      inline-size: 8px;
      block-size: 8px;
      border-radius: 50%;
      background: var(--ink-300);
    }
    .green {
      background: var(--st-good);
    }
    .orange {
      background: var(--st-overspeed);
    }
    .red {
      background: var(--st-hightemp);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Sensor {
  /**
   * The styles have a class for each colour that `warmth` can name, so a new colour needs a rule
   * there too. A value of 0 is shown as it is; only null and undefined become "--". An empty name
   * is replaced by the general word.
   */
  readonly reading = input.required<Temperature>();
}
