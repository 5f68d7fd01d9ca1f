import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { whenShown } from '../../services/while-shown';
import { Mark } from '../mark/mark';

export interface StatusCountEntry {
  /** A status, or a name for what has several. */
  type: string;
  count: number;
  /** What is shown in place of a status's mark and name; a text key. */
  word?: string;
}

/** The fleet's statuses with their counts; one is chosen. On the frame of a phone, with the class `chips`, it scrolls. */
@Component({
  selector: 'app-status-bar',
  imports: [Mark, TextPipe, DigitsPipe],
  template: `
    @for (entry of entries(); track entry.type) {
      <button type="button" [attr.aria-pressed]="entry.type === chosen()" (click)="choose.emit(entry)">
        @if (!entry.word) {
          <app-mark [status]="entry.type" />
        }
        <b class="num" [class.nought]="!entry.count">{{ entry.count | n }}</b>
        <span>{{ entry.word ?? entry.type | t }}</span>
      </button>
    }
  `,
  styleUrl: './status-bar.scss',
  host: { role: 'group' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StatusBar {
  readonly entries = input.required<readonly StatusCountEntry[]>();
  readonly chosen = input<string>();
  readonly choose = output<StatusCountEntry>();

  constructor() {
    const host: HTMLElement = inject(ElementRef).nativeElement;
    const reveal = () =>
      host.querySelector('[aria-pressed=true]')?.scrollIntoView({ block: 'nearest', inline: 'center' });
    afterRenderEffect(() => {
      this.chosen();
      reveal();
    });
    // the choice may have changed behind another page
    whenShown(reveal);
  }
}
