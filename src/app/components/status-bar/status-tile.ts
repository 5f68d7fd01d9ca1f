import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { statusLook } from '../../domain/status';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { Mark } from '../mark/mark';

/** The number of vehicles with a status, and their share of the fleet. Without a status, the number of all vehicles. */
@Component({
  selector: 'button[app-status-tile]',
  imports: [Mark, TextPipe, DigitsPipe],
  template: `
    @if (status(); as status) {
      <app-mark [status]="status" [style.--st]="color()" />
    }
    <b class="num" [class.nought]="!count()">{{ count() | n }}</b>
    <span class="clip">{{ status() || 'All' | t }}</span>
    <i><i [class]="look()" [style.--st]="color()" [style.inline-size.%]="share()"></i></i>
  `,
  styleUrl: './status-tile.scss',
  host: { type: 'button', class: 'tile' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StatusTile {
  readonly status = input<string>();
  /** A colour in place of the status's own. */
  readonly color = input<string>();
  readonly count = input.required<number>();
  /** The number of all vehicles. */
  readonly of = input.required<number>();

  protected readonly look = computed(() => (this.status() ? `st-${statusLook(this.status()).style}` : ''));
  protected readonly share = computed(() => Math.min(100, (this.count() / (this.of() || 1)) * 100));
}
