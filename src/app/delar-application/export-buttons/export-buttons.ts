import { ChangeDetectionStrategy, Component, input, signal } from '@angular/core';
import { Icon } from '../../components/icon/icon';
import { TextPipe } from '../../services/texts';

/** Takes a list along in either form. They rest while a file is written: a long one takes its time. */
@Component({
  selector: 'app-export-buttons',
  imports: [Icon, TextPipe],
  template: `
    <button type="button" class="btn btn--s" [disabled]="busy()" (click)="run(excel())">
      <app-icon name="file-xls" />{{ 'Excel' | t }}
    </button>
    <button type="button" class="btn btn--s" [disabled]="busy()" (click)="run(pdf())">
      <app-icon name="file-pdf" />{{ 'PDF' | t }}
    </button>
  `,
  host: { class: 'joined', '[attr.aria-busy]': 'busy()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ExportButtons {
  readonly excel = input.required<() => Promise<unknown>>();
  readonly pdf = input.required<() => Promise<unknown>>();
  protected readonly busy = signal(false);

  protected async run(work: () => Promise<unknown>) {
    this.busy.set(true);
    await work().finally(() => this.busy.set(false));
  }
}
