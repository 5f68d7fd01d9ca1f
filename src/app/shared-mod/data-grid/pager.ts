import { ChangeDetectionStrategy, Component, computed, inject, input, model } from '@angular/core';
import { latinDigits } from '../../domain/text';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';

/**
 * Turns the pages of a table. On the last page, the button for the next one keeps the focus: a disabled one would lose
 * it.
 */
@Component({
  selector: 'app-pager',
  imports: [DigitsPipe, TextPipe],
  template: `
    <button
      type="button"
      class="back"
      [attr.aria-label]="'Previous page' | t"
      [attr.aria-disabled]="page() <= 1"
      (click)="turn(page() - 1)"
    ></button>
    <button
      type="button"
      [attr.aria-label]="'Next page' | t"
      [attr.aria-disabled]="page() >= pages()"
      (click)="turn(page() + 1)"
    ></button>
    <label>
      <span>{{ 'Go to page' | t }}</span>
      <input #field class="in" inputmode="numeric" [value]="page() | n" (change)="go(field)" />
    </label>
    <label>
      <span>{{ 'Show rows' | t }}</span>
      <select #choice class="in" (change)="show(sizes()[choice.selectedIndex])">
        @for (rows of sizes(); track rows) {
          <option [selected]="rows === size()">{{ rows | n }}</option>
        }
      </select>
    </label>
    <span class="num" role="status">
      {{ first() + 1 | n }} {{ 'to' | t }} {{ last() | n }} {{ 'of' | t }} {{ total() | n }}
    </span>
  `,
  styleUrl: './pager.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Pager {
  private readonly texts = inject(Texts);

  readonly total = input.required<number>();
  readonly sizes = input.required<readonly number[]>();
  /** Rows a page. */
  readonly size = model.required<number>();
  /** How many rows come before this page. */
  readonly first = model.required<number>();

  protected readonly page = computed(() => Math.floor(this.first() / this.size()) + 1);
  protected readonly pages = computed(() => Math.ceil(this.total() / this.size()));
  protected readonly last = computed(() => Math.min(this.first() + this.size(), this.total()));

  protected turn(page: number) {
    this.first.set((Math.min(Math.max(page, 1), this.pages()) - 1) * this.size());
  }
  protected go(field: HTMLInputElement) {
    this.turn(parseInt(latinDigits(field.value), 10) || this.page());
    field.value = this.texts.n(this.page());
  }
  /** Changes the page's size, and goes to the page with the row that was first. */
  protected show(size: number) {
    this.first.update(first => first - (first % size));
    this.size.set(size);
  }
}
