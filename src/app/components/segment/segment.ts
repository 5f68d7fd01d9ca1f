import { ChangeDetectionStrategy, Component, input, model } from '@angular/core';
import { DigitsPipe, TextPipe } from '../../services/texts';

let groups = 0;

/**
 * A choice between a few values that are all in view. The class `tabs` turns it into the tabs of a screen; `seg--l`
 * makes it wide.
 */
@Component({
  selector: 'app-segment',
  imports: [DigitsPipe, TextPipe],
  template: `
    @for (choice of choices(); track choice) {
      <label>
        <input type="radio" class="sr" [name]="group" [checked]="choice === chosen()" (change)="chosen.set(choice)" />
        {{ choice | t }}
        @if (counts(); as counts) {
          <b class="num">{{ counts[choice] | n }}</b>
        }
      </label>
    }
  `,
  styles: `
    b {
      margin-inline-start: 4px;
      font-weight: 600;
    }
    /* In a narrow place, the number stands below the word. */
    @media (max-width: 600px) {
      :host(.is-counted) {
        inline-size: 100%;
        label {
          flex: 1;
          flex-direction: column;
          block-size: 44px;
          padding-inline: 4px;
          line-height: 18px;
        }
        b {
          margin: 0;
        }
      }
    }
  `,
  host: { class: 'seg', role: 'radiogroup', '[class.is-counted]': '!!counts()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Segment<Choice extends string> {
  /** The values, which are also text keys. */
  readonly choices = input.required<readonly Choice[]>();
  readonly chosen = model.required<Choice>();
  /** A number for each value, shown beside its word. */
  readonly counts = input<Readonly<Record<Choice, number>>>();
  protected readonly group = `segment-${groups++}`;
}
