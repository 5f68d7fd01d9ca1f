/*
 * Shows one figure of a driving record as a coloured badge with a plus sign, or two dashes if
 * there is nothing to show. The colour map is also the list of known fields: the type and the
 * guard both come from its keys, so a field that passes the guard has a colour.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { textOf } from '../../domain/text';
import { DigitsPipe } from '../../services/texts';

/** The fields that tell how somebody drove, each with its colour. */
const COLORS = {
  HARSHBRAKING: 'brown',
  SEATBELT: 'blue',
  HARSHACCELERATION: 'grey',
  DRIFT: 'black',
  avgSpeed: 'yellow',
  topSpeed: 'orange',
  overAllScore: 'green',
} as const;
type DrivingField = keyof typeof COLORS;
/**
 * Looks at the map's own keys only. With `in`, a field called "constructor" would pass through the
 * prototype.
 */
export const isDriving = (field: string): field is DrivingField => Object.hasOwn(COLORS, field);

/** One of these values, such as "+3". */
@Component({
  selector: 'app-driving',
  imports: [DigitsPipe],
  template: `
    @if (figure(); as figure) {
      <b class="num" dir="ltr" [class]="color()">{{ '+' + figure | n }}</b>
    } @else {
      --
    }
  `,
  styles: `
    b {
      padding: 3px 9px;
      border-radius: 11px;
      font-weight: 600;
      color: #fff;
    }
    .brown {
      background: #7d410f;
    }
    .blue {
      background: #1f5fae;
    }
    .grey {
      background: #5a6b7b;
    }
    .black {
      background: #000;
    }
    .yellow {
      background: #f4d642;
      color: var(--ink-900);
    }
    .orange {
      background: #b8560a;
    }
    .green {
      background: #157a41;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Driving {
  readonly field = input.required<DrivingField>();
  readonly value = input.required<unknown>();
  /**
   * An empty text is falsy, so the template shows the dashes and not a lone plus.
   */
  protected readonly figure = computed(() => textOf(this.value()));
  protected readonly color = computed(() => COLORS[this.field()]);
}
