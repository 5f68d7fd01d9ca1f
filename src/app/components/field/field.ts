import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';

/** Label, the field itself as content, and what to enter while it is wrong. */
@Component({
  selector: 'app-field',
  imports: [Icon, TextPipe],
  template: `
    <!-- eslint-disable-next-line @angular-eslint/template/label-has-associated-control -- the field is the content -->
    <label class="f">
      <span>
        {{ label() | t }}
        @if (optional()) {
          <em>{{ 'optional' | t }}</em>
        }
      </span>
      <ng-content />
      @if (error(); as error) {
        <small role="alert"><app-icon name="warning-circle" />{{ error | t }}</small>
      }
    </label>
  `,
  styles: `
    :host {
      display: block;
      min-inline-size: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Field {
  readonly label = input.required<string>();
  readonly optional = input(false);
  readonly error = input<string | null>();
}
