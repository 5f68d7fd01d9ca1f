import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { Texts } from '../../services/texts';
import { ring, ROUND, type Slice } from './ring';

/** Shares of a whole as a ring. What stands in the middle is the component's content. */
@Component({
  selector: 'app-donut',
  template: `
    <svg viewBox="0 0 200 200" [attr.role]="label() && 'img'" [attr.aria-label]="label()">
      @for (arc of arcs(); track $index) {
        <g [attr.data-name]="arc.name" [attr.fill]="arc.color" [attr.stroke]="arc.color">
          <title>{{ told(arc) }}</title>
          <path class="body" [attr.d]="arc.body" />
          <path [attr.d]="arc.rim" [attr.stroke-width]="2 * round" stroke-linejoin="round" />
        </g>
      } @empty {
        <circle cx="100" cy="100" r="94" fill="none" stroke="var(--line)" stroke-width="11" />
      }
    </svg>
    <div><ng-content /></div>
  `,
  styleUrl: './donut.scss',
  // Not for the keyboard: the tiles beside the ring lead to the same pages.
  host: { '(click)': 'find($event.target)', '[class.opens]': 'opens()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Donut {
  private readonly texts = inject(Texts);

  readonly slices = input.required<readonly Slice[]>();
  /** The size of the hole, as a part of the whole width. */
  readonly hole = input(0.5);
  /** Whether the values are shown in per cent. */
  readonly shares = input(false);
  /** Whether the user can click a slice. */
  readonly opens = input(false);
  readonly pick = output<Slice>();

  protected readonly round = ROUND;
  protected readonly arcs = computed(() => ring(this.slices(), this.hole()));
  private readonly sum = computed(() => this.slices().reduce((all, slice) => all + slice.value, 0));
  protected readonly label = computed(() => this.texts.list(this.arcs().map(arc => this.told(arc))) || null);

  protected told = ({ name, value }: Slice) => {
    const { t, n } = this.texts;
    const figure = this.shares() ? `${Math.floor((value / this.sum()) * 100 + 0.5)}%` : value;
    return `${t(name).toUpperCase()} : ${n(figure)}`;
  };
  protected find(target: EventTarget | null) {
    const name = (target as Element | null)?.closest('g')?.dataset['name'];
    const slice = this.slices().find(each => each.name === name);
    if (slice && this.opens()) this.pick.emit(slice);
  }
}
