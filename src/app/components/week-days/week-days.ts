/*
 * Edits the list of days held by the surrounding field. The component keeps no copy: the boxes
 * read the field's entry, and each change writes a whole new list back to it.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { WEEK_DAYS, type WeekDay } from '../../domain/week-days';
import { TextPipe } from '../../services/texts';
import type { Entry } from '../field/entry';
import { Field } from '../field/field';

/** Tick boxes for the days of the week, as the control of the field around it. The value is a list of `WeekDay`. */
@Component({
  selector: 'app-week-days',
  imports: [TextPipe],
  template: `
    <div role="group" [attr.aria-labelledby]="name">
      @for (day of days; track day) {
        <label>
          <input
            #box
            type="checkbox"
            class="sr"
            [checked]="at().value().includes(day)"
            (change)="turn(day, box.checked)"
          />
          {{ day | t }}
        </label>
      }
    </div>
  `,
  styles: `
    div {
      display: flex;
      gap: 4px;
    }
    label {
      flex: 1;
      display: grid;
      place-items: center;
      block-size: var(--fill);
      border-radius: var(--r-sm);
      box-shadow: inset 0 0 0 1px var(--line-field);
      font: var(--type-word);
      cursor: pointer;
      transition: background var(--t-fast);
      &:has(:checked) {
        background: var(--ink-900);
        color: #fff;
        box-shadow: none;
      }
      &:has(:focus-visible) {
        outline: 2px solid var(--ink-900);
        outline-offset: 2px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WeekDays {
  /**
   * Must be placed inside a `Field`; without one the injection throws.
   */
  private readonly around = inject(Field);
  protected readonly name = `${this.around.id}-name`;
  protected readonly days = WEEK_DAYS;
  /**
   * A function, so that the entry is looked up at each use. The cast is unchecked: the field's
   * value must be a list of days.
   */
  protected readonly at = () => this.around.at() as Entry<readonly WeekDay[]>;

  protected turn(changed: WeekDay, on: boolean) {
    const chosen = this.at().value();
    // Built from `WEEK_DAYS` and not by appending, so the result is in week order and without
    // duplicates, whatever the order of the taps. With the first and third day chosen, ticking the
    // second gives first, second, third.
    this.at().set(WEEK_DAYS.filter(day => (day === changed ? on : chosen.includes(day))));
  }
}
