import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import type { Load } from '../../services/load';
import { TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';
import { NodataImageComponent } from '../nodata-image/nodata-image';

const BONES = {
  list: [46, 34, 54, 40, 50, 30],
  cards: [38, 52, 44, 38],
  rows: [96, 91, 84, 78, 72],
  columns: [88, 80, 32, 84, 92, 99, 64],
  ring: [1],
} as const;

/**
 * Stands in place of data: grey blocks while it loads, a message if there is none, or a message and a button if loading
 * has failed.
 */
@Component({
  selector: 'app-blank',
  imports: [Icon, NodataImageComponent, TextPipe],
  template: `
    @switch (shows()) {
      @case ('loading') {
        <div class="bones" [class]="form()" role="status" [attr.aria-label]="'Loading' | t">
          @for (size of bones(); track $index) {
            <i [style.--size.%]="size"><b></b></i>
          }
        </div>
      }
      @case ('failed') {
        <div class="none" role="alert">
          <b>{{ failed() | t }}</b>
          <button type="button" class="btn btn--s" (click)="again.emit()">
            <app-icon name="arrow-clockwise" />{{ 'Retry' | t }}
          </button>
        </div>
      }
      @case ('empty') {
        <div class="none" role="status">
          @if (icon(); as icon) {
            <app-nodata-image [imageName]="icon" />
          }
          <b>{{ empty() | t }}</b>
          @if (why(); as why) {
            <span>{{ why | t }}</span>
          }
          <ng-content />
        </div>
      }
    }
  `,
  styleUrl: './blank.scss',
  host: { '[class.for-cards]': "form() === 'cards'" },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Blank {
  readonly answer = input.required<Load<unknown>>();
  /** The shape of the grey blocks. */
  readonly form = input<keyof typeof BONES>('list');
  readonly empty = input('No data available');
  /** A second line that explains why there is no data. What the user can do about it is the component's content. */
  readonly why = input<string>();
  readonly icon = input<string>();
  readonly failed = input('The data did not load');
  readonly again = output();

  protected readonly bones = computed(() => BONES[this.form()]);
  protected readonly shows = computed(() => {
    const { state, value } = this.answer();
    if (state === 'failed') return 'failed';
    return state === 'loading' && value === undefined ? 'loading' : 'empty';
  });
}
