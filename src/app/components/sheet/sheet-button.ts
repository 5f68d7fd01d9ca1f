/*
 * Draws the inside of a button that stands for a choice made elsewhere: an optional number, then
 * either the given names or the projected content. Names win over the content as soon as there is
 * one. They are tracked by position, so the same name may occur twice. The component only
 * displays: it handles no click itself, and whoever places the button has to open the sheet.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { DigitsPipe, Texts } from '../../services/texts';

/** A button that looks like a field and opens a sheet. Its content, or its `names`, show what is chosen. */
@Component({
  selector: 'button[app-sheet-button]',
  imports: [DigitsPipe],
  template: `
    <!-- read out first, so that the number comes before a long list -->
    @if (count(); as count) {
      <b class="num">{{ count | n }}</b>
    }
    @if (names().length) {
      <span class="names" dir="auto">
        @for (name of names(); track $index) {
          <span class="clip">{{ $first ? name : comma() + name }}</span>
        }
      </span>
    } @else {
      <span class="clip" dir="auto"><ng-content /></span>
    }
  `,
  styles: `
    :host {
      gap: 8px;
      text-align: start;
    }
    :host > span {
      flex: 1;
      text-align: match-parent;
    }
    /*
     * Shows as many names as fit. The others are on further lines, out of view, each with its comma: a plate that is cut
     * off would read as another one.
     */
    .names {
      display: flex;
      flex-wrap: wrap;
      gap: 20px 0;
      block-size: 1lh;
      min-inline-size: 0;
      padding-block-end: 6px;
      margin-block-end: -6px;
      box-sizing: content-box;
      overflow: hidden;
      .clip {
        max-inline-size: 100%;
      }
    }
    /* They keep the order of their own script, but begin at the same side as in other fields. */
    .names {
      justify-content: left;
    }
    :host-context([dir='rtl']) .names {
      justify-content: right;
    }
    b {
      order: 1;
      padding: 0 7px;
      border-radius: 10px;
      background: var(--ink-100);
      font: var(--type-word);
      line-height: 20px;
    }
  `,
  host: { type: 'button', class: 'in', '[attr.aria-labelledby]': 'labels()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SheetButton {
  private readonly texts = inject(Texts);
  /** Plates, or names of people. */
  readonly names = input<readonly string[]>([]);
  /**
   * A list of two blank entries leaves just what the language puts between them. The template sets
   * it before every name but the first, so A and B become "A" and the separator followed by "B".
   */
  protected readonly comma = computed(() => this.texts.list(['', '']));
  /**
   * Zero shows no number. It is not derived from `names`, so both have to be passed if both should
   * show.
   */
  readonly count = input(0);
  /** The ids of what names it, outside of an `app-field`. */
  readonly labels = input<string>();
}
