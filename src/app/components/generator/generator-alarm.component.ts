import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';

/** The alarms that a generator's controller has raised. It tells their names alone. */
@Component({
  selector: 'app-generator-alarm',
  imports: [Icon, TextPipe, DigitsPipe],
  template: `
    <div class="card__head">
      <h2>{{ 'Alarms' | t }}</h2>
      <b class="num">{{ alarms().length | n }}</b>
    </div>
    @if (alarms().length) {
      <table>
        <tr>
          @for (column of ['ALARM', 'SEVERITY', 'TIME', 'AGING(HH:MM)']; track column) {
            <th scope="col">{{ column | t }}</th>
          }
        </tr>
        @for (alarm of alarms(); track $index) {
          <tr>
            <td><app-icon name="warning" />{{ alarm }}</td>
            <td>--</td>
            <td>--</td>
            <td>--</td>
          </tr>
        }
      </table>
    } @else {
      <p class="none">{{ 'No alarm is active' | t }}</p>
    }
  `,
  styles: `
    :host {
      container-type: inline-size;
      display: flex;
      flex-direction: column;
      gap: 8px;
      padding: 12px 16px;
    }
    table {
      border-collapse: collapse;
    }
    th {
      padding-block-end: 4px;
      font: 400 10px/14px var(--font);
      color: var(--text-2);
      text-align: start;
    }
    :is(th, td) + * {
      padding-inline-start: 8px;
    }
    td {
      block-size: 30px;
      border-block-start: 1px solid var(--line);
      &:first-child {
        font-weight: 500;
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
    /* Without room the names stand alone: nothing else is known. */
    @container (width < 280px) {
      :is(th, td):not(:first-child) {
        display: none;
      }
    }
  `,
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GeneratorAlarmComponent {
  readonly alarms = input.required<readonly string[]>();
}
