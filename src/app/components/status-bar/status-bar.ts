import { afterRenderEffect, ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { whenShown } from '../../services/while-shown';
import { keepInView } from '../../shared-mod/keep-in-view';
import { Mark } from '../mark/mark';

export interface StatusCountEntry {
  /** A status, or `ALL_VEHICLES` or `HANDED_OVER` of `services/fleet-selection.ts`. */
  type: string;
  count: number;
  /** The text for entries that are no status, and have no symbol and name; a text key. */
  word?: string;
}

/**
 * The fleet's statuses with their counts, of which one is chosen. With the class `chips`, it is a row in a phone's
 * header that scrolls.
 */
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
    const reveal = keepInView('[aria-pressed=true]');
    afterRenderEffect(() => {
      this.chosen();
      reveal();
    });
    // scrolls to the chosen status, which may have changed while another page was open
    whenShown(reveal);
  }
}
