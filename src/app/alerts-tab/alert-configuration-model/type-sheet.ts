/*
 * Wraps the type cards in a sheet and closes the dialog with the entry that is picked, holding no
 * choice of its own.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { Sheet } from '../../components/sheet/sheet';
import type { AlertTypeEntry } from '../../interfaces/alert-rules';
import { dialogCloser } from '../../services/dialogs';
import { TextPipe } from '../../services/texts';
import { TypeCards } from './type-cards';

/** The types of alert on a phone. Closes with the chosen one. */
@Component({
  selector: 'app-type-sheet',
  imports: [Sheet, TextPipe, TypeCards],
  template: `
    <app-sheet heading="Alert type">
      <app-type-cards
        [attr.aria-label]="'Alert type' | t"
        [entries]="entries()"
        [chosen]="chosen()"
        (pick)="close($event)"
      />
    </app-sheet>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TypeSheet {
  /**
   * Both inputs are required and passed on to the cards unchanged, so whoever opens the sheet must
   * supply them.
   */
  readonly entries = input.required<readonly AlertTypeEntry[]>();
  readonly chosen = input.required<string>();
  /**
   * Receives the whole entry, not just its type name. The cards also emit for the type already
   * chosen, so tapping that one closes the sheet too.
   */
  protected readonly close = dialogCloser();
}
