/*
 * Edits the filter of one column with a select for the way to compare and a text field, both
 * filled from the current filter. Nothing is kept while the user types: `apply` reads both
 * controls on submit and hands out a new filter, or undefined if there is nothing to filter by.
 * The dialog does not remove itself, so its parent has to react to both outputs.
 */
import { CdkTrapFocus } from '@angular/cdk/a11y';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  type ElementRef,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { figureOf, latinDigits } from '../../domain/text';
import { pageCover } from '../../services/covers';
import { TextPipe } from '../../services/texts';
import { FIGURE_WAYS, type Filter, TEXT_WAYS, type Way } from './filter';

/** The dialog with a column's filter. */
@Component({
  selector: 'app-column-filter',
  imports: [CdkTrapFocus, TextPipe],
  template: `
    <form cdkTrapFocus (submit)="$event.preventDefault(); apply(ways()[mode.selectedIndex][0], field.value)">
      <select #mode class="in" [attr.aria-label]="'Filter' | t">
        @for (way of ways(); track way[0]) {
          <option [value]="way[0]" [selected]="way[0] === chosen()">{{ way[1] | t }}</option>
        }
      </select>
      <input
        #field
        class="in"
        autocomplete="off"
        [attr.aria-label]="heading()"
        [attr.inputmode]="number() ? 'decimal' : null"
        [value]="filter()?.value ?? ''"
      />
      <div class="ends">
        <button type="button" class="btn btn--s" (click)="filtered.emit(undefined)">{{ 'Clear' | t }}</button>
        <button type="submit" class="btn btn--s btn--ink">{{ 'Apply' | t }}</button>
      </div>
    </form>
  `,
  styles: `
    form {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 8px;
      inline-size: min(280px, 90vw);
      padding: 12px;
    }
  `,
  host: { class: 'card card--float', role: 'dialog', '[attr.aria-label]': 'heading()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ColumnFilter {
  /** The head of the column. */
  readonly heading = input.required<string>();
  /**
   * Whether the column holds figures. This decides the ways on offer, the way chosen at first, the
   * on-screen keyboard and how `apply` reads the text.
   */
  readonly number = input(false);
  /** The current filter. */
  readonly filter = input<Filter>();
  /** The new filter. Undefined shows all rows again. */
  readonly filtered = output<Filter | undefined>();
  /** The dialog was closed without a change. */
  readonly closed = output();

  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');
  /**
   * The template draws its options in this order, and the submit looks the way up here by
   * `selectedIndex`, so the two must not differ.
   */
  protected readonly ways = computed(() => Object.entries(this.number() ? FIGURE_WAYS : TEXT_WAYS) as [Way, string][]);
  protected readonly chosen = computed(() => this.filter()?.way ?? (this.number() ? 'equals' : 'contains'));

  constructor() {
    afterNextRender(() => this.field().nativeElement.focus());
    inject(DestroyRef).onDestroy(pageCover()(() => this.closed.emit()));
  }

  protected apply(way: Way, typed: string) {
    const amount = this.number() && !typed.includes(':'); // "43:50" is a time, which stays a text
    // `Number('')` is 0, so an empty figure is made NaN first, or an empty field would filter by
    // zero.
    const value = amount ? Number(figureOf(typed) || NaN) : latinDigits(typed.trim());
    // An empty text and an unreadable amount both clear the filter, but an amount of 0 is kept.
    this.filtered.emit(value === '' || Number.isNaN(value) ? undefined : { way, value });
  }
}
