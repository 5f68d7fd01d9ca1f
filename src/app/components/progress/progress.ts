/*
 * Draws a bar and a line of text from two inputs and holds no state, so the parent must raise
 * `value` after each step. A `value` of 0.256 makes the bar 25.6% wide and is announced as 26,
 * because only the announced number is rounded.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TextPipe } from '../../services/texts';

/** The progress of a save with several steps, and the result of the last one. */
@Component({
  selector: 'app-progress',
  imports: [TextPipe],
  template: `
    <span role="status">{{ says() | t }}</span>
    <div
      role="progressbar"
      [attr.aria-label]="says() | t"
      [attr.aria-valuenow]="(value() * 100).toFixed()"
      aria-valuemin="0"
      aria-valuemax="100"
    >
      <i [style.inline-size.%]="value() * 100"></i>
    </div>
  `,
  styles: `
    :host {
      flex: 1;
      display: grid;
      align-content: center;
      gap: 8px;
      min-block-size: 44px;
      font: var(--type-button);
    }
    div {
      block-size: 6px;
      overflow: hidden;
      border-radius: 3px;
      background: var(--ink-100);
    }
    i {
      display: block;
      block-size: 100%;
      border-radius: inherit;
      background: var(--ink-900);
      transition: inline-size var(--t-move);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Progress {
  /** The progress, from 0 to 1. */
  readonly value = input.required<number>();
  /**
   * Translated in the template, both for the visible status, which screen readers announce when it
   * changes, and for the bar's label.
   */
  readonly says = input.required<string>();
}
