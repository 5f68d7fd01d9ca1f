import { ChangeDetectionStrategy, Component, input, model } from '@angular/core';
import { TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';

/** Where a list is searched. What is typed counts at once. */
@Component({
  selector: 'app-search',
  imports: [Icon, TextPipe],
  template: `
    <label class="field-find">
      <app-icon name="magnifying-glass" />
      <input
        #field
        type="search"
        enterkeyhint="search"
        autocomplete="off"
        [placeholder]="hint() | t"
        [attr.aria-label]="hint() | t"
        [value]="text()"
        (input)="text.set(field.value)"
      />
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
export class Search {
  /** What can be found; a text key. */
  readonly hint = input.required<string>();
  readonly text = model('');
}
