/*
 * Shows the given options as tick boxes below one head box, and shares the ticked values with the
 * parent through a two-way model. Those values are the only state. The head box is worked out from
 * them: full when every option is ticked, half when something is ticked but not every option.
 */
import { ChangeDetectionStrategy, Component, computed, input, model } from '@angular/core';
import { TextPipe } from '../../services/texts';
import type { ComboOption } from '../../shared-mod/combo-box/combo-box';

/** A list of tick boxes that can be folded, with one box for all. It is as high as its content. */
@Component({
  selector: 'app-tick-tree',
  imports: [TextPipe],
  template: `
    <details open>
      <summary>
        <label class="pick">
          <input
            type="checkbox"
            class="tick"
            [checked]="all()"
            [indeterminate]="ticked().length && !all()"
            (change)="ticked.set(all() ? [] : values())"
          />{{ root() | t }}
        </label>
      </summary>
      @for (option of options(); track option.value) {
        <label class="pick">
          <input
            type="checkbox"
            class="tick"
            [checked]="ticked().includes(option.value)"
            (change)="turn(option.value)"
          />{{ option.label }}
        </label>
      }
    </details>
  `,
  styles: `
    details {
      columns: 2;
    }
    summary {
      column-span: all;
      list-style: none;
      font-weight: 600;
      background: var(--caret) no-repeat var(--end) 4px center / 16px;
      cursor: pointer;
    }
    .pick {
      display: flex;
      inline-size: fit-content;
      break-inside: avoid;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TickTree {
  /** The name of the box that ticks all. */
  readonly root = input.required<string>();
  readonly options = input.required<readonly ComboOption<unknown>[]>();
  readonly ticked = model.required<readonly unknown[]>();

  protected readonly values = computed(() => this.options().map(({ value }) => value));
  /**
   * Looks for each value instead of comparing counts: with options A and B and ticks A and C it is
   * false, though both have two entries. With no options it is true.
   */
  protected readonly all = computed(() => this.values().every(value => this.ticked().includes(value)));

  protected turn(value: unknown) {
    // Puts a new array in place of the old one, since a signal doesn't notice a change inside the
    // same array.
    this.ticked.update(ticked => (ticked.includes(value) ? ticked.filter(each => each !== value) : [...ticked, value]));
  }
}
