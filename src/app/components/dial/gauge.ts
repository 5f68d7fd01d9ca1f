/*
 * Turns a gauge's data into what the dial draws: a scale, three coloured ranges and a caption. The
 * caption is also the basis of the text for screen readers.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { Gauge } from '../../domain/generator';
import { TextPipe, Texts } from '../../services/texts';
import { Dial } from '../../shared-mod/dial/dial';

/**
 * The ring's width at the start and end of a band. Each band starts as wide as the one before it
 * ends, so the ring grows without a step.
 */
const BANDS = [
  { color: '#4bb648', widths: [1, 5] },
  { color: '#fbd109', widths: [5, 8] },
  { color: '#ff8000', widths: [8, 10] },
] as const;

/** A dial with three coloured bands. Its ring gets thicker towards the end. */
@Component({
  selector: 'app-gauge',
  imports: [Dial, TextPipe],
  template: `
    <app-dial [scale]="scale()" [ranges]="ranges()" [value]="liveDataGauge().count" [caption]="caption()" />
    <p>{{ name() | t }}</p>
  `,
  styles: `
    :host {
      display: block;
      text-align: center;
    }
    p {
      margin-block-start: 2px;
      font: var(--type-word);
      color: var(--text-2);
    }
  `,
  host: { role: 'img', '[attr.aria-label]': 'spoken()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GaugeComponent {
  private readonly texts = inject(Texts);
  readonly liveDataGauge = input.required<Gauge>();
  readonly name = input('');
  readonly min = input(0);
  /** The end of the scale, if it is not the end of the last band. */
  readonly max = input<number>();

  protected readonly scale = computed(() => {
    const { minor, major, label, end } = this.liveDataGauge();
    // A `max` of 0 counts as given; the end of the third band is used when `max` is undefined.
    return {
      min: this.min(),
      max: this.max() ?? end[2],
      minor: minor.interval,
      major: major.interval,
      label: label.interval,
      outside: label.position === 'outside',
    };
  });
  protected readonly ranges = computed(() => {
    const { end } = this.liveDataGauge();
    // A band starts where the previous one ends: ends of 50, 80 and 100 give 0 to 50, 50 to 80 and
    // 80 to 100. `end` needs a value for each of the bands.
    return BANDS.map((band, i) => ({ ...band, from: i ? end[i - 1] : 0, to: end[i] }));
  });
  protected readonly caption = computed(() => {
    // "230 V" gives the count "230" and the text key "unit.V". Without a blank there is no unit,
    // and no text is looked up.
    const [count, unit = ''] = this.liveDataGauge().caption.value.split(' ');
    return [count, unit && this.texts.t(`unit.${unit}`)] as const;
  });
  /**
   * The host has the role of an image, so screen readers read this label and not the elements
   * inside. The unit comes from `caption` already translated.
   */
  protected readonly spoken = computed(() => {
    const [count, unit] = this.caption();
    return [this.texts.t(this.name()), this.texts.n(count), unit].join(' ');
  });
}
