import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';

/** Has the user choose files. The same one can be chosen again: it may have changed since. */
@Component({
  selector: 'app-file-button',
  imports: [Icon, TextPipe],
  template: `
    <label class="btn">
      <app-icon [name]="icon()" />{{ label() | t }}
      <input #field type="file" class="sr" [accept]="accept()" [multiple]="many()" (change)="take(field)" />
    </label>
  `,
  styles: `
    .btn {
      position: relative;
      cursor: pointer;
      &:has(:focus-visible) {
        outline: 2px solid var(--ink-900);
        outline-offset: 2px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FileButton {
  readonly label = input.required<string>();
  readonly icon = input.required<string>();
  /** The kinds that are offered; others may come all the same. */
  readonly accept = input('');
  readonly many = input(false);
  readonly chosen = output<readonly File[]>();

  protected take(field: HTMLInputElement) {
    const files = [...(field.files ?? [])];
    field.value = '';
    if (files.length) this.chosen.emit(files);
  }
}
