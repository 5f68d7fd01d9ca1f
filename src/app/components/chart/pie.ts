/*
 * Draws slices as SVG paths with labels, from the geometry that `pie` computes. A tap changes
 * which slice is pulled out and so computes the parts again, while pointing only selects the part
 * whose share the card shows. Both states hold a slice's place in the input list, not its place in
 * `parts`, which runs from back to front and lacks slices without a value.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';
import { pie, type PieSlice } from './pie-shape';

/**
 * Shares of a whole as a solid pie. One slice is moved outwards: the first one, or the one that the user has tapped.
 */
@Component({
  selector: 'app-pie',
  imports: [DigitsPipe, TextPipe],
  template: `
    <svg viewBox="0 0 320 250" width="320" height="250" role="img" [attr.aria-label]="told()">
      @for (part of parts(); track part.index) {
        <g
          [style.color]="part.color"
          (click)="choose(part.index)"
          (pointerenter)="pointed.set(part.index)"
          (pointerleave)="pointed.set(undefined)"
        >
          @for (side of part.sides; track $index) {
            <path class="side" [attr.d]="side" />
          }
          <path [attr.d]="part.top" />
        </g>
      }
      @for (part of parts(); track part.index) {
        <text [attr.x]="part.label.x" [attr.y]="part.label.y" [attr.text-anchor]="part.label.anchor">
          <tspan class="name">{{ part.name | t }}</tspan>
          <tspan [attr.x]="part.label.x" dy="17">{{ percent(part.share) }}</tspan>
        </text>
      }
    </svg>
    @if (tip(); as part) {
      <span class="card card--float" dir="auto"
        >{{ series() | t }}: <b>{{ part.share.toFixed(1) | n }}%</b></span
      >
    }
  `,
  styles: `
    :host {
      position: relative;
      display: grid;
      justify-items: center;
      direction: ltr;
    }
    svg {
      max-inline-size: 100%;
      block-size: auto;
    }
    g {
      fill: currentColor;
      cursor: pointer;
    }
    .side {
      fill: color-mix(in srgb, currentColor 80%, #000);
    }
    text {
      font: 400 14.4px/17px var(--font);
      fill: var(--text);
      pointer-events: none;
    }
    .name {
      font-weight: 700;
    }
    span {
      position: absolute;
      inset-block-start: 0;
      padding: 6px 10px;
      font: var(--type-label);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Pie {
  private readonly texts = inject(Texts);
  readonly slices = input.required<readonly PieSlice[]>();
  /** The name of what the shares belong to. */
  readonly series = input.required<string>();

  /**
   * Another list puts the choice back to the first slice, so that an index chosen in the old list
   * isn't carried over. If the first slice has the value 0, it isn't drawn and no slice is pulled
   * out.
   */
  private readonly chosen = linkedSignal<readonly PieSlice[], number | undefined>({
    source: this.slices,
    computation: () => 0,
  });
  protected readonly pointed = signal<number | undefined>(undefined);
  protected readonly parts = computed(() => pie(this.slices(), this.chosen()));
  /** The drawing runs from the left. In Arabic, the marks at both ends keep the sign behind the number all the same. */
  protected percent(share: number) {
    // One of three equal slices reads 33.33% here, but 33.3% in the card, which rounds to one
    // place.
    const text = this.texts.n(`${share.toFixed(2)}%`);
    return this.texts.lang() === 'ar' ? `\u200f${text}\u200f` : text;
  }
  /**
   * Undefined while nothing is pointed at, and also when the slice at that index has no value and
   * so no part. The card is then left out.
   */
  protected readonly tip = computed(() => this.parts().find(({ index }) => index === this.pointed()));
  protected readonly told = computed(() =>
    this.parts()
      .map(({ name, share }) => `${this.texts.t(name)} ${this.texts.n(share.toFixed(2))}%`)
      .join(', '),
  );

  /**
   * A second tap on the same slice moves it back, which leaves none pulled out.
   */
  protected choose = (index: number) => this.chosen.update(now => (now === index ? undefined : index));
}
