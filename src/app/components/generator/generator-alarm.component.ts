/*
 * Renders a card that shows how many alarms there are and, below that, one line per alarm or a
 * sentence saying that none is active. The parent hands in the finished names, which appear
 * exactly as given, while the fixed words go through the translation pipe.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';

/** The names of the alarms that a generator's controller has raised. */
@Component({
  selector: 'app-generator-alarm',
  imports: [Icon, TextPipe, DigitsPipe],
  template: `
    <div class="card__head">
      <h2>{{ 'Alarms' | t }}</h2>
      <b class="num">{{ alarms().length | n }}</b>
    </div>
    @if (alarms().length) {
      <ul>
        @for (alarm of alarms(); track $index) {
          <li><app-icon name="warning" />{{ alarm }}</li>
        }
      </ul>
    } @else {
      <p class="none">{{ 'No alarm is active' | t }}</p>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      gap: 8px;
      padding: 12px 16px;
    }
    li {
      padding-block: 5px;
      border-block-start: 1px solid var(--line);
      font-weight: 500;
      &:first-child {
        border: 0;
      }
    }
    app-icon {
      display: inline-block;
      margin-inline-end: 6px;
      font-size: 16px;
      vertical-align: -4px;
      color: var(--danger);
    }
    .none {
      flex: 1;
    }
  `,
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GeneratorAlarmComponent {
  /**
   * An empty array gives the count 0 and the sentence. Rows are tracked by index, so two equal
   * names make two rows.
   */
  readonly alarms = input.required<readonly string[]>();
}
