import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { AppPlatform } from '../../services/platform/platform';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';
import { scale } from './scale';
import { Steps } from './steps';

interface Column {
  name: string;
  value: number;
}

/** On a laptop, ranges such as "1000-1500" with more characters than this altogether don't fit into one line. */
const ONE_LINE = 26;
const SOLID_COLORS = ['#00b359', '#ff3399', '#80aaff', '#ff751a', '#00b3b3'];

/** Columns with their values above them: pale with a strong upper edge, or solid, each in its own colour. */
@Component({
  selector: 'app-columns',
  imports: [NgTemplateOutlet, Steps, TextPipe, DigitsPipe],
  template: `
    @if (y()) {
      <app-steps [heading]="y()" [steps]="steps()" [top]="top()" />
    }
    <ol class="plot" [class.worded]="worded()">
      @for (column of columns(); track $index) {
        <li>
          @if (opens()) {
            <button type="button" [style.--size]="column.value / top()" (click)="pick.emit($index)">
              <ng-container *ngTemplateOutlet="bar; context: { $implicit: column, index: $index }" />
            </button>
          } @else {
            <div [style.--size]="column.value / top()">
              <ng-container *ngTemplateOutlet="bar; context: { $implicit: column, index: $index }" />
            </div>
          }
        </li>
      }
    </ol>
    @if (x()) {
      <span class="x">{{ x() | t }}</span>
    }
    <ng-template #bar let-column let-index="index">
      <i [class.flat]="!column.value" [style.--color]="solid() ? solidColors[index % solidColors.length] : null">
        <b class="num">{{ column.value | n }}</b>
      </i>
      <span>{{ named(column.name) | n }}</span>
    </ng-template>
  `,
  styleUrl: './columns.scss',
  host: {
    '[style.--color]': 'color()',
    '[class.solid]': 'solid()',
    '[class.long]': 'long()',
    '[attr.tabindex]': 'scrolls() ? 0 : null',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Columns {
  readonly columns = input.required<readonly Column[]>();
  readonly color = input('');
  /** The titles of the axes. Without a title, the axis shows no scale. */
  readonly x = input('');
  readonly y = input('');
  /** The distance between two lines of the scale. Without it, round numbers are chosen. */
  readonly step = input(0);
  readonly solid = input(false);
  /** Whether the user can click a column. */
  readonly opens = input(false);
  /** The place of the clicked column in the list. */
  readonly pick = output<number>();

  private readonly texts = inject(Texts);
  /** On a phone, there may be more columns than fit. The arrow keys then scroll them. */
  private readonly phone = inject(AppPlatform).phone;
  protected readonly scrolls = computed(() => this.phone && !this.opens());

  /** Whether the ranges are too long for one line. */
  protected readonly long = computed(() => {
    const ranges = this.columns().filter(({ name }) => name.includes('-'));
    return ranges.map(({ name }) => name).join('').length > ONE_LINE;
  });
  /** Whether there are names of several words. On a phone, they take two lines. */
  protected readonly worded = computed(() => this.columns().some(({ name }) => name.includes(' ')));
  /**
   * A name breaks after its first word alone: a third line would be cut off. A range in two lines has a word in place of
   * its dash, which Arabic would show as a minus.
   */
  protected named = (name: string) =>
    (this.long() ? name.replace('-', ` ${this.texts.t('to')} `) : name).replace(/(?<= .*) /g, '\u00a0');

  protected readonly solidColors = SOLID_COLORS;
  private readonly most = computed(() => Math.max(0, ...this.columns().map(column => column.value)));
  protected readonly steps = computed(() => {
    const step = this.step();
    if (!step) return scale(this.most(), 2);
    return Array.from({ length: Math.ceil(this.most() / step) + 1 }, (_, i) => i * step);
  });
  protected readonly top = computed(() => (this.y() ? this.steps().at(-1)! : this.most() || 1));
}
