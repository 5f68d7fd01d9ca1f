import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';

/** A button that lets the user choose files. The same file can be chosen again, because it may have changed. */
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
  /** The types of files that the browser offers. The user can still choose others. */
  readonly accept = input('');
  readonly many = input(false);
  readonly chosen = output<readonly File[]>();

  protected take(field: HTMLInputElement) {
    const files = [...(field.files ?? [])];
    field.value = '';
    if (files.length) this.chosen.emit(files);
  }
}
