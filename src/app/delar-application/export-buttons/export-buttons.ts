import { ChangeDetectionStrategy, Component, input, signal } from '@angular/core';
import { Icon } from '../../components/icon/icon';
import { TextPipe } from '../../services/texts';

/** The buttons that export a list as a PDF or a spreadsheet. They are disabled while a file is written. */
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
