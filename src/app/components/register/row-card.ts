/*
 * Turns one record and its column descriptions into a card, and holds the rule for which fields
 * are plates. The first column becomes the heading; the others become facts that the template
 * draws by a given template, as a plate or as text, in that order. Both are computed from the
 * inputs through `cell`, so a new row or new columns redraw the card. At least one column is
 * needed, since the heading reads the first without a check.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { DigitsPipe, NamePipe, Texts } from '../../services/texts';
import { type GridColumn, hasWord, isFigure } from '../../shared-mod/data-grid/columns';
import type { GridCell } from '../../shared-mod/data-grid/data-grid';
import { Plate } from '../plate/plate';

/** Longer texts take a whole line of the card, shorter ones half of it. Digits of a code are wider than letters. */
const SHORT = { text: 20, code: 17 };
/** The names that the server has for a vehicle's plate. */
const PLATES = ['plateNo', 'Plate Number'];
/**
 * Compares the exact field name, case included. The list also uses it, to write a plate's digits
 * in the question before a deletion.
 */
export const isPlate = ({ field }: { field: string }) => PLATES.includes(field);

/**
 * One record of a list: its first column heads the card, between a tick and what can be pressed; the others follow.
 * Further buttons stand below, with the attribute `foot`.
 */
@Component({
  selector: 'app-row-card',
  imports: [DigitsPipe, NamePipe, NgTemplateOutlet, Plate],
  template: `
    @if (opens()) {
      <button type="button" class="whole" [attr.aria-label]="name() | name | n" (click)="open.emit()"></button>
    }
    <div class="card__head">
      <ng-content select=".tick" />
      @if (isPlate(columns()[0])) {
        <app-plate [name]="$any(row())[columns()[0].field] || name()" />
      } @else {
        <h2>
          <bdi>{{ name() | name }}</bdi>
        </h2>
      }
      <ng-content />
    </div>
    <dl class="num facts facts--halves">
      @for (fact of facts(); track fact.head) {
        <div [class.wide]="fact.wide">
          <dt>{{ fact.head }}</dt>
          <dd [class.num]="fact.number">
            @if (fact.look) {
              <ng-container [ngTemplateOutlet]="fact.look" [ngTemplateOutletContext]="{ $implicit: row() }" />
            } @else if (fact.plate) {
              <app-plate size="s" [name]="fact.plate" />
            } @else {
              <bdi [attr.dir]="fact.words ? 'auto' : null">{{ fact.text }}</bdi>
            }
          </dd>
        </div>
      }
    </dl>
    <div class="foot"><ng-content select="[foot]" /></div>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
    }
    .card__head ::ng-deep :is(.btn, .tick) {
      position: relative;
    }
    .card__head ::ng-deep .btn {
      margin-inline-start: auto;
    }
    .foot {
      position: relative;
      display: flex;
      flex-wrap: wrap;
      gap: 4px;
      inline-size: fit-content;
      margin-block-start: auto;
      padding-block-start: 12px;
      &:empty {
        display: none;
      }
      ::ng-deep .btn--quiet {
        padding-inline: 6px;
      }
    }
  `,
  host: { class: 'card card--row' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RowCard<Row extends object> {
  private readonly texts = inject(Texts);

  readonly row = input.required<Row>();
  readonly columns = input.required<readonly GridColumn<Row>[]>();
  /** Templates for the values of some columns, as in the table. */
  readonly cells = input<readonly GridCell[]>([]);
  /**
   * Without it, the template leaves out the button that emits `open`.
   */
  readonly opens = input(false);
  readonly open = output();

  protected readonly name = computed(() => this.cell(this.columns()[0]) || '-NA-');
  protected readonly facts = computed(() =>
    this.columns()
      .slice(1)
      .map(column => {
        // The template tracks the facts by this text, so the columns of one card need different
        // heads.
        const head = column.asWritten ? column.head : this.texts.t(column.head);
        const cell = this.cell(column);
        // In a `number` column, "1500" is tested as the number 1500, while "n/a" is tested as
        // text. Codes never count as words.
        const words = !column.code && !isFigure(column.number && !isNaN(Number(cell)) ? Number(cell) : cell);
        const text = this.written(cell, words, column);
        // An empty cell gets no template, so it falls through to the "-NA-" of `text`.
        const look = cell && this.cells().find(({ gridCell }) => gridCell() === column.field)?.template;
        // A text of 20 characters still fits half a line, one of 21 takes a whole one; for a code,
        // 18 is already too long.
        const wide = !look && text.length > SHORT[column.code ? 'code' : 'text'];
        // Only the digits 0 to 9 match: "125" does, "12.5" and "-3" don't.
        const number = !wide && /^\d+$/.test(text);
        return { head, look, plate: isPlate(column) && cell, text, words, wide, number };
      }),
  );

  /**
   * The template reaches only members of the class, not functions of the module.
   */
  protected readonly isPlate = isPlate;

  private cell({ field, value }: GridColumn<Row>): string {
    const cell = value ? value(this.row()) : (this.row() as Record<string, unknown>)[field];
    // Null, `false` and the number 0 all become empty here, but the text "0" is kept.
    return cell ? String(cell) : '';
  }
  private written(text: string, words: boolean, column: GridColumn<Row>) {
    // Catches the text "0", which `cell` lets through; "0.00" would pass.
    if (!text || text === '0') return '-NA-';
    // Comes before translation and digits, so that a code is shown as stored.
    if (column.code) return text;
    if (hasWord(this.row(), column)) return this.texts.t(text);
    return words ? this.texts.splitNameArabic(text) : this.texts.n(text);
  }
}
