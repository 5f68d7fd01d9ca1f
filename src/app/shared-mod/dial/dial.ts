/*
 * Draws a gauge from path strings that the functions of `face.ts` compute. Each layer is a
 * computed signal of its own, so a new value recomputes the needle but not the bands, marks or
 * numbers. The template's order is the stacking order, with the needle and its hub on top. The
 * drawing is hidden from screen readers, for which the caption remains.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { DigitsPipe } from '../../services/texts';
import { type Band, band, marks, needle, numbers, type Scale } from './face';

/** A round gauge with coloured bands. A small one has no numbers on its scale, but its value is as large as ever. */
@Component({
  selector: 'app-dial',
  imports: [DigitsPipe],
  template: `
    <svg viewBox="0 0 168 133" aria-hidden="true">
      @for (part of bands(); track $index) {
        <path [attr.d]="part.path" [attr.fill]="part.color" />
      }
      <path class="marks" [attr.d]="minor()" />
      <path class="marks major" [attr.d]="major()" />
      @for (number of numbers(); track number.value) {
        <text [attr.x]="number.x" [attr.y]="number.y">{{ number.value | n }}</text>
      }
      <path class="needle" [attr.d]="needle()" />
      <circle cx="84" cy="84" r="5" />
    </svg>
    <p>
      <b class="num">{{ caption()[0] | n }}</b> {{ caption()[1] }}
    </p>
  `,
  styleUrl: './dial.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Dial {
  readonly scale = input.required<Scale>();
  readonly ranges = input.required<readonly Band[]>();
  /**
   * May lie beyond the scale: from 0 to 100, a value of 130 turns the needle by 270 degrees, just
   * as 100 does.
   */
  readonly value = input.required<number>();
  /** The value in words, and its unit. */
  readonly caption = input<readonly [string | number, string]>(['', '']);

  protected readonly bands = computed(() =>
    this.ranges().map(range => ({ path: band(this.scale(), range), color: range.color })),
  );
  /**
   * These also stand where long marks are, which are drawn over them.
   */
  protected readonly minor = computed(() => marks(this.scale(), this.scale().minor, 2.5));
  protected readonly major = computed(() => marks(this.scale(), this.scale().major, 5));
  protected readonly numbers = computed(() => numbers(this.scale()));
  protected readonly needle = computed(() => needle(this.scale(), this.value()));
}
