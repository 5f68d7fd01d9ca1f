import { ChangeDetectionStrategy, Component, input, model } from '@angular/core';
import { DigitsPipe, TextPipe } from '../../services/texts';

let groups = 0;

/** One of a few, all in view. The class `tabs` makes it the tabs of a screen, `seg--l` a wide one. */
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
    /* Where there is no room beside it, the figure stands below its word. */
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
  /** Text keys. */
  readonly choices = input.required<readonly Choice[]>();
  readonly chosen = model.required<Choice>();
  /** How much each choice holds. */
  readonly counts = input<Readonly<Record<Choice, number>>>();
  protected readonly group = `segment-${groups++}`;
}
